#pragma once

#include <functional>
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

/// Whom a new player follows first. All covers lie side by side, and one that is touched fills the screen.
/// Meanwhile the game fetches what the device lacks, and only with all of that it goes on.
class DownloadCharaSelectCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "DownloadCharaSelect";
  struct Args {
    /// For the tutorial, which goes on by itself.
    std::function<void(Quest::MainMemberId)> onChosen{};
  };

  /// All of them, and one at a time.
  Ref<Node> canvasA, canvasB;
  Ref<Node> charaPanels;
  Ref<Pager> scroller;
  Ref<PageIndicator> pager;
  Ref<Button> nextLeft, nextRight, btnVoice, btnReturn, btnSelect;
  /// Between the two.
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
  bool canPlayVoice = false;  // of whom one turns to
};

}  // namespace Zeph
