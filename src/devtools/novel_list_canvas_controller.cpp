/*
 * Loads and shows the developers' list of stories, one page at a time. The answer to the request
 * brings the jump table, which the launch needs later; the rows come from FindNovelIds and
 * MakeRows. SetNovelList rebuilds the rows and the number of pages, ChangeIndex moves within them,
 * and both end in ShowPage, which fills the scroll list and emits pageShown.
 */
#include "devtools/novel_list_canvas_controller.h"

#include <algorithm>

#include "core/settings/util_player_prefs.h"
#include "data/records/json.h"
#include "devtools/novel_list_debug_info.h"
#include "devtools/refine_novel_list.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/store/json.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"
#include "net/connect_container.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::Novel {
namespace {

const Kind<NovelListCanvasController> kind("NovelListCanvasController");

}  // namespace

void NovelListCanvasController::Wire(Wires& w) {
  w(novelContent, "novelContent")(refineNovelList, "refineNovelList");
  w(novelListDebugInfo, "novelListDebugInfo");
}

void NovelListCanvasController::OnStart() {
  GameManager::Instance()->AccessRequest(
      ConnectContainer("tool/novel/list"), [this](const Answer& answer) { SuccessedCallBack(answer); }, {}, false);
}

void NovelListCanvasController::SuccessedCallBack(const Answer& answer) {
  m_novel_jump = AnswerAs<nlohmann::json>(answer).at("table").at("m_novel_jump").get<Rows<m_Novel_Jump>>();
  refineNovelList->Initialize();
  refineNovelList->LoadValue();
  // Must be read before SetNovelList, which clamps it: fewer stories may be listed now than when
  // it was saved.
  index = UtilPlayerPrefs::GetInt(NOVEL_LIST_INDEX);
  SetNovelList();
  novelListDebugInfo->SlideUp();
}

void NovelListCanvasController::SetNovelList() {
  novelListData = isLocal ? std::vector<NovelListData>() : MakeRows(FindNovelIds(filter));
  // The last index, not the number of pages: 17 rows give 16 / 8 = 2, 16 rows give 15 / 8 = 1. An
  // empty list gives 0, one empty page. The cast comes before the subtraction because size() is
  // unsigned and would wrap.
  indexMax = std::max(0, static_cast<int>(novelListData.size()) - 1) / ELEMENT_NUM;
  index = std::clamp(index, 0, indexMax);
  ShowPage();
}

void NovelListCanvasController::ChangeIndex(int num) {
  const int count = indexMax + 1;
  // In C++ the remainder of a negative number is negative, hence the added count. With 3 pages, -1
  // from index 0 gives (-1 + 3) % 3 = 2.
  index = ((index + num) % count + count) % count;
  ShowPage();
}

void NovelListCanvasController::ShowPage() {
  const auto begin = novelListData.begin() + index * ELEMENT_NUM;
  // The last page may be shorter: with 17 rows and index 2 it begins at row 16 and has length 1.
  const auto length = std::min<std::ptrdiff_t>(ELEMENT_NUM, novelListData.end() - begin);
  const std::string last = UtilPlayerPrefs::GetString(NOVEL_LIST_SELECT_ID);
  novelContent
      ->SetDataList(std::vector(begin, begin + length),
                    [last](ListRow& row, const NovelListData& story) {
                      row.Part<Button>().SetText(story.title);
                      row.Part<Node>("selectIcon").SetActive(std::to_string(story.stage_id) == last);
                    })
      .OnTap(*this, [this](const NovelListData& story) { OnClick(story); });
  pageShown.Emit();
}

}  // namespace Zeph::Novel
