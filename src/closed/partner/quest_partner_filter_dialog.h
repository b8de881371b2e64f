#pragma once

#include <functional>
#include <vector>

#include "quest/chara_story_data.h"
#include "storylibrary/still_filter_dialogs.h"

namespace Zeph::Quest {

/// What a search for partners looks for: 0 is everything.
struct SearchCondition {
  int attr = 0;                   // an attribute
  int rare = 0;                   // so many stars
  int actorID = 0, memberID = 0;  // a voice, a card
  int state = 0;                  // a StillListFilter::REFINE_STATE
  int ipID = 0;                   // a title
};

std::vector<CharaStoryData> Search(const SearchCondition& wanted, std::vector<CharaStoryData> partners);

/// A search for partners that asks one thing after the other. The game's pages use a single dialog instead.
class QuestPartnerFilterDialog : public DialogExtension {
 public:
  using Result = std::function<void(const std::vector<CharaStoryData>&)>;

  Ref<Button> btnAttr, btnRare, btnActor, btnPartner, btnState, btnTitle;

  /// Shown at once.
  static void Open(Result found);

  void OnClickBackKey() override {}
  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  using Choices = std::vector<Partner::FilterChoice>;
  void Ask(Choices choices, int SearchCondition::* answer);
  /// Asks for the row of the kana table first, then for a name in it.
  void AskName(std::function<Choices(int row)> names, int SearchCondition::* answer);
  void ShowConditions();

  SearchCondition condition;
};

}  // namespace Zeph::Quest
