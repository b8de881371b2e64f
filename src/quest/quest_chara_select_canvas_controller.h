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

/// Where one comes from, and so what choosing means: a partner here, a quest on the page "QuestFreeRenewal".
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
    /// Without one it is what it was the last time.
    CharaSelectType type = CharaSelectType::NONE;
    /// Who is seen first.
    std::optional<MainMemberId> partner{};
    /// For the tutorial, which goes on by itself.
    std::function<void(MainMemberId)> onChosen{};
  };

  Ref<Node> charaContent, controls, btnBlock;
  Ref<Button> btnNext, btnPrev, btnClearRoot, btnSelect, btnVoice, changeProfBtn, btnBack;
  /// It looks at the partners alone.
  Ref<Camera> camera;
  Ref<RowPicture> imgNext, imgPrev;
  Ref<PageIndicator> indicator;

  void Wire(Wires& w) override;

 protected:
  /// As from Home.
  std::any PreSetArgs() override { return Args{.type = CharaSelectType::CHARA_CHANGE}; }
  void OnStart() override;
  void OnUpdate() override;
  void OnClickBackKey() override;
  void DestroyPage() override;

 private:
  void ReadSelectType();
  void SetRole();
  void BindButtons();

  Routine Open();
  Routine Come();
  void BloomOut();
  Routine ReadOthersAhead();
  void TellOfChange();

  /// Seen by nobody until he has all that belongs to him.
  Ref<CharaView> MakeView();
  /// So many to the right, around the ends.
  const CharaSelectData& Beside(int steps) const;
  void Turn(int steps);
  Routine ChangeView(int steps);
  void ShowControls();
  void OnClickClearRoot();
  void OnClickVoice();

  CharaSelectType selectType = CharaSelectType::MAIN_QUEST;
  bool isCharaChange = false;
  Ref<ICharaSelectRole> role;
  std::vector<CharaSelectData> dataList;
  int currentIndex = 0;
  Ref<CharaView> currentCharaView;
  bool isReady = false;  // nobody is on his way
};

}  // namespace Quest::CharaSelect
}  // namespace Zeph
