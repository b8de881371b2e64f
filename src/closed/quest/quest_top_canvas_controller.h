#pragma once

#include <string>

#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Label;
class Pager;
}  // namespace engine

namespace Zeph {

class Badge;

namespace Quest {
class PartnerView;
}

namespace Quest::Top {

/// The entrance to all quests: the main story and its partner, and the quests beside it.
class QuestTopCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "QuestTop";

  Ref<Button> btnMainQuest, btnFreeQuest, btnYoubiQuest, btnIkuseiQuest, btnEventQuest;
  Ref<Button> btnChangeCharacter, btnProfile;
  Ref<Badge> mainQuestCampaignBadge, freeQuestCampaignBadge, youbiCampaignBadge, ikuseiCampaignBadge;
  Ref<PartnerView> view;
  /// Names the next episode of the main story.
  Ref<Label> nextStory;
  /// The banners of campaigns.
  Ref<Pager> bannerScrollView;

  void Wire(Wires& w) override;

 protected:
  std::string GetBGName() const override { return "quest_bg_018"; }
  void OnStart() override;

 private:
  void BindButtons();
  void ShowStory();
  void ShowCampaigns();
  Routine Open();

  void OnClickMainQuest();
  void OnClickChangeCharacter();
};

}  // namespace Quest::Top
}  // namespace Zeph
