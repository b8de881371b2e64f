#pragma once

#include <string>
#include <vector>

#include "data/tables/user.h"
#include "localserver/dao_base.h"

namespace Zeph {

/// The partners whom the player has.
class ModelUserMember : public DAOTable<User_Member> {
 public:
  /// Those who have gone are only marked.
  static constexpr const char* IS_THERE = "WHERE del_flg = 0";

  ModelUserMember() : DAOTable("user_member") {}

  /// None for 0 and for a partner who isn't there.
  Row<User_Member> GetRowByUserMemberId(int userMemberId) const;

  /// Unless the player has the partner already, awakened or not.
  void InsertMember(int memberId) const;
  void InsertMembers(const std::vector<int>& memberIds) const;

  /// Points that a choice gives; the category says whether they are of Law or of Chaos.
  void AddSubAttr(int userMemberId, const std::string& category, int amount) const;
  void SetQuestId(int userMemberId, int questId) const;
  /// Another route begins, with another card when the partner awakens.
  void SetRoute(int userMemberId, int memberId, int novelStatus) const;
};

/// How far each route of their stories was ever read.
class ModelUserAlbum : public DAOTable<User_Album> {
 public:
  ModelUserAlbum() : DAOTable("user_album") {}

  /// A page for each route that the card has, unless there are some.
  void Insert(int memberId) const;
  void InsertAlbums(const std::vector<int>& memberIds) const;
  /// Only ever forward.
  void Set(int memberId, int questId, int novelType) const;
};

}  // namespace Zeph
