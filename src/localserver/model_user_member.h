#pragma once

#include <string>
#include <vector>

#include "data/tables/user.h"
#include "localserver/dao_base.h"

namespace Zeph {

/// The partners whom the player has.
class ModelUserMember : public DAOTable<User_Member> {
 public:
  /// Partners whom the player no longer has stay in the table, marked as deleted.
  static constexpr const char* IS_THERE = "WHERE del_flg = 0";
  /// Those whose cards this game has: others wait in the table for a game that has them.
  static std::string IsKnown();

  ModelUserMember() : DAOTable("user_member") {}

  /// Who stands on the pier: each partner once, dressed for the season, then the cards that endings have brought.
  static User_Member_Deck OnDuty(const Rows<User_Member>& cards);

  /// None for 0, and when the player hasn't got the partner.
  Row<User_Member> GetRowByUserMemberId(int userMemberId) const;

  /// Adds a partner, unless the player has him already, awakened or not.
  void InsertMember(int memberId) const;
  void InsertMembers(const std::vector<int>& memberIds) const;

  /// Adds the points that a choice gives. The category is "L" for Law or "C" for Chaos.
  void AddSubAttr(int userMemberId, const std::string& category, int amount) const;
  void SetQuestId(int userMemberId, int questId) const;
  /// Another route begins, with another card when the partner awakens.
  void SetRoute(int userMemberId, int memberId, int novelStatus) const;
};

/// How far each route of the partners' own stories was ever read.
class ModelUserAlbum : public DAOTable<User_Album> {
 public:
  ModelUserAlbum() : DAOTable("user_album") {}

  /// One for each route of the card.
  Rows<User_Album> GetAssocByMemberId(int memberId) const { return Read("WHERE member_id = ?", {memberId}); }

  /// Adds a row for each route that the card has, unless there are some already.
  void Insert(int memberId) const;
  void InsertAlbums(const std::vector<int>& memberIds) const;
  /// Only changes the row when the quest lies further on.
  void Set(int memberId, int questId, int novelType) const;
};

}  // namespace Zeph
