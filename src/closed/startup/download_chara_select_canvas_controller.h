#pragma once

#include <optional>
#include <vector>

#include "quest/data_access.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Animator;
class Button;
class Pager;
}  // namespace engine

namespace Zeph {

class CharacterData;
class DownloadTextAnimation;
class PageIndicator;
class ProgressController;

/// Here a new player chooses his first partner. All covers lie side by side, and a touched one fills the screen.
/// Meanwhile missing files are fetched; the game goes on once they are there. In the tutorial that is its next
/// step.
class DownloadCharaSelectCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "DownloadCharaSelect";

  /// The overview of all partners, and the pages with one partner each.
  Ref<Node> canvasA, canvasB;
  Ref<Node> charaPanels;
  Ref<Pager> scroller;
  Ref<PageIndicator> pager;
  Ref<Button> nextLeft, nextRight, btnVoice, btnReturn, btnSelect;
  /// The dark between the two views.
  Ref<Node> filterBlack;
  Ref<ProgressController> progressController;
  Ref<DownloadTextAnimation> downloadTextAnimation;
  /// The boat arrives with the last file.
  Ref<Animator> slider;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;
  void OnClickBackKey() override;
  void DestroyPage() override;

 private:
  void SetupChara();
  void Add(int memberId, int incentiveId);
  void SetupButton();

  Routine GoOnWithChoice();
  bool HandOver(Quest::MainMemberId partner);

  /// One partner's page, or the overview.
  Routine DisplayCharaPage(std::optional<int> index);
  Routine Play(const char* clip);
  void ScrollViewFinishAction(int index);
  void PlayVoice(int index) const;
  void OnClickSelect();

  std::vector<Ref<CharacterData>> charDataList;
  std::optional<Quest::MainMemberId> selectCharacter;
  bool canPlayVoice = false;  // whether a partner speaks when his page is turned to
};

}  // namespace Zeph
