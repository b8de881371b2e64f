#pragma once

#include "data/records/rows.h"
#include "localserver/model_user_member_novel.h"

namespace Zeph {

struct m_Quest_Member;

/// The rules of an episode of a partner's own story. An episode that belongs to no single partner only counts.
class ModelQuestMember {
 public:
  ModelQuestMember(int quest, int userMemberId);

  /// Whether it is the next one that the partner has to read.
  bool Check() const;
  /// It was read to its end. What isn't the next one changes nothing.
  void Cleared() const;

 private:
  const int questId;
  const Row<m_Quest_Member> masterData;
  const ModelUserMemberNovel modelUserMemberNovel;
};

}  // namespace Zeph
