#pragma once

#include <string>

#include "data/partners/card_conditions.h"

namespace Zeph {

/// Which stills, or which partners' stories, a list shows.
class StillListFilter : public CardConditions {
 public:
  enum class REFINE_STATE {
    NONE = 0,
    ACQUIRED = 1,
    UNACQUIRED = 2,
    Met = 11,
    NotMet = 12,
    CompletedStory = 13,
    NotCompletedStory = 14
  };
  /// A row of the kana table.
  enum class REFINE_NAME { NONE = 0, A = 1, KA, SA, TA, NA, HA, MA, YA, LA, WA };

  // 0 and NONE mean no condition.
  REFINE_STATE refineState = REFINE_STATE::NONE;
  int cvId = 0;
  REFINE_NAME actorNameId = REFINE_NAME::NONE;
  int mainMemberId = 0;
  std::string storyName;
  int charaId = 0;
  REFINE_NAME partnerNameId = REFINE_NAME::NONE;

  /// Resets the filter: everything passes.
  void Set();
  /// Checks every condition that concerns a partner's card.
  bool PassesCard(const m_Member& card) const;
};

}  // namespace Zeph
