#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/pictures/sprite.h"
#include "quest/quest_chara_select_canvas_controller.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

class RowPicture;
class ScrollListController;
struct m_Main_Member;
struct m_Quest_Map;

namespace Quest {

class PartnerView;
class RemainTime;
struct MapData;

/// What the page "QuestFreeRenewal" is opened with: MAIN_QUEST, FREE_QUEST, YOUBI_QUEST or IKUSEI_QUEST.
struct ArgsKeepTable {
  CharaSelect::CharaSelectType charaSelectType = CharaSelect::CharaSelectType::NONE;
  /// Whose books are shown first, if he has any. Of a main story: whose it is; without him the one that the player
  /// is in is listed, with the map to which it has led.
  MainMemberId main_member_id{};
  int map_id = 0;
};

/// Quests of one kind. For the main story it lists the next episode and those that have been read, for the other
/// kinds a book for each map that a partner has.
class QuestFreeRenewalCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "QuestFreeRenewal";
  using Args = ArgsKeepTable;

  Ref<PartnerView> view;
  Ref<Node> charaPlate;
  Ref<Label> charaName;
  Ref<Button> btnPageLeft, btnPageRight;
  Ref<RemainTime> remainTime;
  Ref<ScrollListController> questSelectScrollView;
  /// The ground of the list.
  Ref<RowPicture> scrollBack;
  /// Shown when the list is empty.
  Ref<Node> txtEmpty;

  /// Opened without arguments, the page uses those of the last time. This forgets them.
  static void ClearArgs();
  static bool HasArgs();

  /// Quests have changed while the page was open: it leads back to where they are read anew.
  void ShowUpdateDataModal();
  /// Shows whose quests there are, or the quests.
  void SetLayerMode(bool isCharaSelect);
  /// Reads a picture of each partner who has a main story, to choose him by.
  void charaButtonLoad();
  std::map<MainMemberId, SpriteRef> charaButtonSpriteList;

  void Wire(Wires& w) override;

 protected:
  /// Opened first, it lists the main story.
  std::any PreSetArgs() override { return Args{CharaSelect::CharaSelectType::MAIN_QUEST}; }
  std::string GetBGName() const override;
  void OnStart() override;

 private:
  Routine Open();
  void ShowPartner(const Row<m_Main_Member>& partner, const Row<m_Quest_Map>& map);

  void ShowStory();
  void OnClickEpisode(const MapData& episode);

  void OpenBooks();
  void Turn(int steps);
  void ShowBooks();
  void SetMap(const m_Quest_Map& map);
  /// Closes a dialog, and then the page.
  Action BackToTop();

  std::vector<Row<m_Main_Member>> memberList;
  int pageNo = 0;
  int mapID = 0;  // the map of the open book
};

}  // namespace Quest
}  // namespace Zeph
