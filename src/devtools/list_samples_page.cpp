#include "devtools/list_samples_page.h"

#include <cmath>

#include "core/util_string.h"
#include "data/item_data.h"
#include "engine/app.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"
#include "engine/widgets/pager.h"
#include "ui/dialogs/base_use_item_modal.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/user_play_modal_controller.h"
#include "ui/input_fields/custom_slider.h"
#include "ui/input_fields/input_field_controller.h"
#include "ui/lists/page_indicator.h"
#include "ui/lists/row_picture.h"
#include "ui/lists/scroll_list_controller_ex.h"

namespace Zeph {
namespace {

const Kind<ListSampleRow> rowKind("ListSampleRow");
const Kind<PortraitView> portraitKind("PortraitView");
const Kind<ListSamplesPage::People> peopleKind("SamplePeople");
const Kind<ListSamplesPage> kind("ListSamplesPage");

constexpr int length = 500;
constexpr struct {
  int id;
  const char* name;
} cards[] = {{10103000, "標"}, {10105000, "刻"}, {10101000, "蕗"}};
constexpr const char* portraitFile = "chara_s.png";

std::string Portrait(int card) { return UtilString::Format("asset_bundle/android/chara/{0:D8}_chara", card); }

void AskHowMany() {
  DialogManager* dialogs = DialogManager::Instance();
  auto* modal = dialogs->CreateCustomDialog<BaseUseItemModal>("Dialog/UseItemModal");
  if (!modal) return;
  modal->Initialize(10, 3, 3);
  modal->SetItemImage(static_cast<int>(ItemData::Category::StoryKey), ItemData::BOOK_KEY);
  modal->SetMessageUp("古い鍵を、いくつ使いますか？\nひとつにつき、灯油が三つ要ります。");
  modal->SetNegativeBtn("やめる", [dialogs] { dialogs->Dismiss(); });
  modal->SetPositiveBtn("使う", [dialogs] { dialogs->Dismiss(); });
  dialogs->Show(modal);
}

void TellWhatCame() {
  CommonDialog::CreateEffectModal("親しくなりました", "標の新しい話が、\n棚に届いています。",
                                  App::Get().sprites.Find("icon-heart-ink"), {});
}

void LetThePlayerTry() {
  UserPlayModalController::CreateModalController("devtools/HandsOn", DialogManager::Instance()->node,
                                                 [](bool) { CommonDialog::OkOnly("", "できました。"); });
}

}  // namespace

// ---------------------------------------------------------------- rows

void ListSampleRow::Wire(Wires& w) { w(thumb, "thumb"); }

void ListSampleRow::UpdateUI(ListSampleData* row) {
  if (!row) return;
  const int kind = row->onClick ? 0 : row->number % 7;
  auto* button = node->Get<Button>();
  button->SetStyle(kind == 3 ? "row-read" : kind == 5 ? "row-locked" : "row");
  button->SetText(row->title);
  button->SetNote(std::to_string(row->number));
  thumb->node->SetActive(kind != 5);  // there hangs the lock
  thumb->Show(Portrait(row->card), portraitFile);
}

void PortraitView::Wire(Wires& w) { w(thumb, "thumb"); }

void PortraitView::UpdateUI(ListSampleData* row) {
  if (row) thumb->Show(Portrait(row->card), portraitFile);
}

// ---------------------------------------------------------------- the page

void ListSamplesPage::Wire(Wires& w) {
  BaseContentPage::Wire(w);
  w(pager, "pager")(dots, "dots")(lamp, "lamp")(people, "people")(told, "told")(scroller, "scroller");
}

void ListSamplesPage::OnStart() {
  FillPages();
  FillList();
}

void ListSamplesPage::FillPages() {
  dots->Initialize(pager->PageCount(), 0);
  pager->turned.Subscribe(*this, [this](int page) { dots->SetIndex(page); });
  lamp->SetOnPointerUpCallback(
      [this] { told->SetText(UtilString::Format("灯りは、{0}になりました。", std::lround(lamp->Value() * 10))); });

  People::Rows faces;
  for (int i = 0; i < 30; ++i) {
    const auto& [card, name] = cards[static_cast<size_t>(i) % std::size(cards)];
    auto& face = faces.emplace_back(std::make_shared<ListSampleData>());
    face->title = name;
    face->card = card;
  }
  people->viewSize = 100;
  people->OnChangeDataAsObservable().Subscribe(*this, [this](const std::shared_ptr<ListSampleData>& face) {
    told->SetText(face->title + "が、こちらを見ています。");
  });
  people->Reload(&faces);
}

void ListSamplesPage::FillList() {
  std::vector<std::shared_ptr<ListSampleData>> rows;
  const auto add = [&](const std::string& title, Action onClick = {}) {
    auto& row = rows.emplace_back(std::make_shared<ListSampleData>());
    row->number = static_cast<int>(rows.size());
    row->title = title;
    row->card = cards[rows.size() % std::size(cards)].id;
    row->onClick = std::move(onClick);
  };
  add("いくつ使いますか", AskHowMany);
  add("届いたもの", TellWhatCame);
  add("法にもとづく表示", CommonDialog::SpecificCommercialTransaction);
  add("手をうごかす", LetThePlayerTry);
  add("使えない文字", InputFieldController::CreateNGWordDialog);
  while (rows.size() < length) add("第" + std::to_string(rows.size() + 1) + "通の手紙");
  scroller->SetDataList(rows);
}

}  // namespace Zeph
