#include "devtools/list_samples_page.h"

#include <cmath>

#include "core/util_string.h"
#include "data/item_data.h"
#include "engine/app.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/widgets/pager.h"
#include "ui/dialogs/base_use_item_modal.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/user_play_modal_controller.h"
#include "ui/input/custom_slider.h"
#include "ui/input/input_field_controller.h"
#include "ui/lists/page_indicator.h"
#include "ui/lists/record_list.h"
#include "ui/lists/row_picture.h"

namespace Zeph {
namespace {

const Kind<ListSamplesPage> kind("ListSamplesPage");

struct Person {
  int id;
  const char* name;
};
const std::vector<Person> persons = {{10103000, "標"}, {10105000, "刻"}, {10101000, "蕗"}};

struct Letter {
  int number;
  std::string title;
  /// One of the game's letters has none.
  Action open{};
};
constexpr size_t length = 500;

void ShowPortrait(ListRow& row, const Person& person) {
  row.Part<RowPicture>("thumb").Show(UtilString::Format("asset_bundle/android/chara/{0:D8}_chara", person.id),
                                     "chara_s.png");
}

void DrawLetter(ListRow& row, const Letter& letter) {
  const int look = letter.open ? 0 : letter.number % 7;
  auto& button = row.Part<Button>();
  button.SetStyle(look == 3 ? "row-read" : look == 5 ? "row-locked" : "row");
  button.SetText(letter.title);
  button.SetNote(std::to_string(letter.number));
  row.Part<Node>("thumb").SetActive(look != 5);  // there hangs the lock
  ShowPortrait(row, persons[static_cast<size_t>(letter.number) % persons.size()]);
}

float HeightOf(const Letter& letter) { return letter.number % 10 ? 84 : 112; }

void AskHowMany() {
  DialogManager* dialogs = DialogManager::Instance();
  const auto modal = dialogs->CreateCustomDialog<BaseUseItemModal>("devtools/UseItemModal");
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

void ListSamplesPage::Wire(Wires& w) {
  w(pager, "pager")(dots, "dots")(lamp, "lamp")(people, "people")(told, "told")(letters, "letters");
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

  std::vector<Person> faces;
  while (faces.size() < 30) faces.insert(faces.end(), persons.begin(), persons.end());
  people->Show(faces, ShowPortrait);
  people->scroller->snapped.Subscribe(*this, [this](int) {
    told->SetText(people->AtRest<Person>()->name + std::string("が、こちらを見ています。"));
  });
}

void ListSamplesPage::FillList() {
  std::vector<Letter> all = {{1, "いくつ使いますか", AskHowMany},
                             {2, "届いたもの", TellWhatCame},
                             {3, "法にもとづく表示", CommonDialog::SpecificCommercialTransaction},
                             {4, "手をうごかす", LetThePlayerTry},
                             {5, "使えない文字", InputFieldController::CreateNGWordDialog}};
  while (all.size() < length) {
    const int number = static_cast<int>(all.size()) + 1;
    all.push_back({number, "第" + std::to_string(number) + "通の手紙"});
  }
  letters->Show(all, DrawLetter, HeightOf).OnTap(*this, [](const Letter& letter) { Run(letter.open); });
}

}  // namespace Zeph
