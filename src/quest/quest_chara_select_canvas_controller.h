#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "quest/data_access.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Camera;
}  // namespace engine

namespace Zeph {

class PageIndicator;
class RowPicture;

namespace Quest::CharaSelect {

class CharaView;
class ICharaSelectRole;

/// Why the page was opened, which decides what a choice does. "QuestFreeRenewal" uses the same values for the kind
/// of quests that it lists.
enum class CharaSelectType {
  NONE = -1,
  MAIN_QUEST = 1,
  FREE_QUEST = 2,
  MEMORY = 3,
  NOVEL_END = 4,
  CHARA_CHANGE = 5,
  YOUBI_QUEST = 7,
  IKUSEI_QUEST = 8,
};

/// The partners of the main stories. One fills the screen; the others are an arrow away.
class CharaSelectCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "QuestCharaSelect";
  struct Args {
    /// NONE keeps the one of the last time.
    CharaSelectType type = CharaSelectType::NONE;
    /// The partner who is shown first.
    std::optional<MainMemberId> partner{};
    /// Set by the tutorial, which then goes on by itself.
    std::function<void(MainMemberId)> onChosen{};
  };

  Ref<Node> charaContent, controls, btnBlock;
  Ref<Button> btnNext, btnPrev, btnClearRoot, btnSelect, btnVoice, changeProfBtn, btnBack;
  /// The camera that draws the partners.
  Ref<Camera> camera;
  Ref<RowPicture> imgNext, imgPrev;
  Ref<PageIndicator> indicator;
  /// What the title and the footer take of the screen.
  float titleRoom = 0, footerRoom = 0;

  void Wire(Wires& w) override;

 protected:
  /// Without arguments it is opened as from Home.
  std::any PreSetArgs() override { return Args{.type = CharaSelectType::CHARA_CHANGE}; }
  void OnStart() override;
  void OnUpdate() override;
  void OnClickBackKey() override;
  void DestroyPage() override;

 private:
  void ReadSelectType();
  void SetRole();
  void ShowFrame();
  void MakeRoom(Node& part) const;
  void BindButtons();

  Routine Open();
  Routine Come();
  void BloomOut();
  Routine ReadOthersAhead();
  void TellOfChange();

  /// Makes a hidden view. It is shown once its pictures are there.
  Ref<CharaView> MakeView();
  /// The partner so many places to the right. The first follows the last.
  const CharaSelectData& Beside(int steps) const;
  void Turn(int steps);
  Routine ChangeView(int steps);
  void ShowControls();
  void OnClickClearRoot();
  void OnClickVoice();

  CharaSelectType selectType = CharaSelectType::MAIN_QUEST;
  bool isCharaChange = false;
  bool isFramed = false;  // by the title and the footer, as the pages are to which he leads
  Ref<ICharaSelectRole> role;
  std::vector<CharaSelectData> dataList;
  int currentIndex = 0;
  Ref<CharaView> currentCharaView;
  bool isReady = false;  // no partner is sliding in or out
  double quietUntil = 0;
};

}  // namespace Quest::CharaSelect
}  // namespace Zeph
