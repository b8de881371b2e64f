#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/partners/card_conditions.h"
#include "data/records/rows.h"

namespace Zeph {

struct m_Still;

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
  /// A row of the kana table. Partners and actors stand in the same ones.
  enum class REFINE_PARTNER_NAME { NONE = 0, A = 1, KA, SA, TA, NA, HA, MA, YA, LA, WA };
  using REFINE_ACTOR_NAME = REFINE_PARTNER_NAME;
  static constexpr std::array JAPANESE_SYLLABARY{"すべて", "あ行", "か行", "さ行", "た行", "な行",
                                                 "は行",   "ま行", "や行", "ら行", "わ行"};
  /// What the player hears when no still passes.
  static constexpr const char* MESSAGE_REFINE_ALERT =
      "絞り込みできません\n\n条件に指定したスチルが存在しません\n再度絞り込み条件を選択してください";

  // 0 and NONE mean no condition.
  REFINE_STATE refineState = REFINE_STATE::NONE;
  int cvId = 0;
  REFINE_ACTOR_NAME actorNameId = REFINE_ACTOR_NAME::NONE;
  int mainMemberId = 0;
  std::string storyName;
  int charaId = 0;
  REFINE_PARTNER_NAME partnerNameId = REFINE_PARTNER_NAME::NONE;

  /// Resets the filter: everything passes.
  void Set();

  /// Checks every condition that concerns a partner's card.
  bool PassesCard(const m_Member& card) const;
  bool FilteringActor(const m_Member& card) const;
  bool FilteringPartner(const m_Member& card) const;
  /// Whether a still belongs to the chosen main story.
  bool FilteringStory(const m_Still& still) const;

  using Stills = std::vector<Row<m_Still>>;
  // Which of the stills of partners, of main stories and of events pass, in the order of the album.
  Stills PartnerFiltering(Stills stills) const;
  Stills StoryFiltering(Stills stills) const;
  Stills EventFiltering(Stills stills) const;
};

}  // namespace Zeph
