#pragma once

#include <any>
#include <vector>

#include "core/config/member.h"
#include "data/records/rows.h"
#include "scenario/story_start.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace Zeph {

class ScrollListController;
class SmallFigure;
class UserMemberCustom;
struct User_Member;

namespace Partner {

struct CharDetailListViewData;

/// What the page "CharDetailStory" is opened with. Stories bring it back.
struct CharDetailStoryArgs {
  /// Whose stories they are. One that the player hasn't is shown as it is given.
  Row<User_Member> userMember;
  /// The route to show; without one the card's own.
  GameConfig::Member::NovelType novelType{};
  /// Handed to the page before when the player goes back.
  std::any returnData;
};

/// The stories of a partner's card, by their three routes. Opened from the library, it lists all that was ever
/// read, to be read again.
class CharDetailStoryCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "CharDetailStory";
  using Args = CharDetailStoryArgs;

  using NovelType = GameConfig::Member::NovelType;

  Ref<ScrollListController> scrollController;
  Ref<Node> txtEmpty;
  /// The tabs of the routes; hidden for a card that has only one.
  Ref<Node> goRoutes;
  Ref<Button> btnNormalStory, btnLawStory, btnChaosStory;
  /// The chosen tab, in front of the others.
  Ref<Node> imgNormalStory, imgLawStory, imgChaosStory;
  Ref<Image> imgReleaseStoryLaw, imgReleaseStoryChaos;
  /// He himself, below a list that leaves him room.
  Ref<SmallFigure> figure;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  bool IsLibrary() const { return GetPrevPageName() == "QuestPartnerStoryDetail"; }
  /// The route that the player's card is reading.
  NovelType OwnRoute() const;
  bool IsOpen(NovelType route) const;
  void ShowRoutes(const UserMemberCustom& card);

  void OnStoryButtonClick(NovelType route);
  void ShowTabs(NovelType chosen);
  void ShowRoute(NovelType route);
  static void TellOfMissingStory();
  void ShowStories(const std::vector<CharDetailListViewData>& stories);
  void OnClick(const CharDetailListViewData& story);
  void StartStory(int stageId, bool isNew);
  Novel::StoryStart::Ready OpenStory(bool isNew);

  CharDetailStoryArgs sceneArgs;
  NovelType currentNovelType{};
};

}  // namespace Partner
}  // namespace Zeph
