/*
 * Runs the panel of the story list. Taps set flags on the list's controller or turn its pages; the
 * controller answers with pageShown, which rewrites the page number here. The way of playing is
 * saved as a word in the preferences, and SetMode turns that word into the controller's two flags.
 * Slide moves the list's container whenever a page is turned or the source changes.
 */
#include "devtools/novel_list_debug_info.h"

#include <algorithm>
#include <array>

#include "core/settings/util_player_prefs.h"
#include "data/item_data.h"
#include "devtools/novel_list_canvas_controller.h"
#include "devtools/to_novel_list.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "net/game_lib_data.h"
#include "scenario/state/novel_save.h"
#include "startup/title_canvas_controller.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"

namespace Zeph::Novel {
namespace {

const Kind<NovelListDebugInfo> kind("NovelListDebugInfo");

constexpr const char* NOVEL_STATE = "NovelState";
constexpr const char* NOVEL_LOAD_PATH = "NovelLoadPath";
/// In the order in which taps go round.
constexpr std::array<const char*, 3> modes = {"isNovelList", "isHistory", "isQuest"};

constexpr double slideSeconds = 0.5;

}  // namespace

void NovelListDebugInfo::Wire(Wires& w) {
  w(page, "page")(isText, "isText")(isTextR, "isTextR")(buttonL, "buttonL")(buttonR, "buttonR");
  w(userID, "userID")(imgItemIcon, "imgItemIcon");
  w(btnResumeDelete, "btnResumeDelete")(btnTitle, "btnTitle")(btnPersonaDraw, "btnPersonaDraw");
  novelListCanvasController = node->GetAbove<NovelListCanvasController>(true);
  // Found through the controller, so the line above has to come first.
  containts = novelListCanvasController->node->FindBelow("Container");
}

void NovelListDebugInfo::Start() {
  NovelListCanvasController& list = *novelListCanvasController;
  App::Get().runsInBackground = true;
  ToNovelList::Create();
  OnTap(*isText, *this, [this] { OnClick(); });
  OnTap(*isTextR, *this, [this] { OnClickR(); });
  OnEveryTap(*buttonL, *this, [this] { OnArrow(-1); });
  OnEveryTap(*buttonR, *this, [this] { OnArrow(1); });
  OnTap(*btnResumeDelete, *this, [] { NovelSave::Instance().DeleteData(false, ""); });
  OnTap(*btnTitle, *this, [&list] { list.GoTo<TitleCanvasController>(); });
  OnTap(*btnPersonaDraw, *this, [&list] { list.OnPersonaDrawClick(); });
  imgItemIcon->Show(ItemData::GetSpritePath(ItemData::Category::RingPiece, 0));
  SetMode();
  // The signal comes with every ShowPage, so the number follows the arrows and a rebuilt list
  // alike.
  list.pageShown.Subscribe(*this, [this] { SetPage(); });
}

void NovelListDebugInfo::Update() {
  const std::string& id = GameManager::Instance()->gameLibData->xuid;
  // The id may arrive late, so it is looked for at every update until the label has a text. After
  // that the label stays as it is.
  if (userID->Text().empty() && !id.empty()) userID->SetText("UserID : " + id);
}

// ---------------------------------------------------------------- what is played, and how

void NovelListDebugInfo::SetMode() {
  const std::string mode = UtilPlayerPrefs::GetString(NOVEL_STATE, modes[0]);
  isText->SetText(mode);
  novelListCanvasController->isHistory = mode == "isHistory";
  // Any word other than the two named counts as mere looking. "isQuest" leaves both flags false,
  // which means reading as a player does.
  novelListCanvasController->isNovelList = mode != "isHistory" && mode != "isQuest";
}

void NovelListDebugInfo::OnClick() {
  // The button's own text tells the current mode. From "isQuest", position 2, the next is (2 + 1)
  // % 3 = 0; an unknown word also leads to 0.
  const auto now = std::ranges::find(modes, isText->label->Text());
  const size_t next = now == modes.end() ? 0 : static_cast<size_t>(now - modes.begin() + 1) % modes.size();
  UtilPlayerPrefs::SetString(NOVEL_STATE, modes[next]);
  SetMode();
}

void NovelListDebugInfo::OnClickR() {
  NovelListCanvasController& list = *novelListCanvasController;
  list.isLocal = !list.isLocal;
  isTextR->SetText(list.isLocal ? "isLocal" : "isServer");
  UtilPlayerPrefs::SetString(NOVEL_LOAD_PATH, isTextR->label->Text());
  // Set before the list is rebuilt, since SetNovelList would otherwise keep the old page wherever
  // it still exists.
  NovelListCanvasController::index = 0;
  list.SetNovelList();
  SlideUp();
}

// ---------------------------------------------------------------- pages

void NovelListDebugInfo::SetPage() {
  // Counted from 0 inside and from 1 on the label: index 0 with indexMax 2 reads "1/3".
  page->SetText(std::to_string(NovelListCanvasController::index + 1) + "/" +
                std::to_string(NovelListCanvasController::indexMax + 1));
}

void NovelListDebugInfo::OnArrow(int num) {
  novelListCanvasController->ChangeIndex(num);
  // The new rows are set before the slide begins. Forward they start 250 to the right, backward
  // 250 to the left.
  Slide({static_cast<float>(num) * 250, 0}, Ease::OutElastic);
}

void NovelListDebugInfo::SlideUp() { Slide({0, -1000}, Ease::OutBounce); }

/// The list comes from aside to its place.
void NovelListDebugInfo::Slide(Vec2 from, Ease ease) {
  // Quick taps would otherwise leave two tweens moving the same container.
  slide.Cancel();
  const auto place = [this, from](float left) { containts->SetAnchoredPosition(from * left); };
  // Puts the list at its starting point at once. The factor then runs from 1 to 0, so a start of
  // 250 is at 125 when the factor is 0.5, and the list ends at offset 0.
  place(1);
  slide = App::Get().tweens.Value(*this, 1, 0, slideSeconds, place);
  slide.With(ease);
}

}  // namespace Zeph::Novel
