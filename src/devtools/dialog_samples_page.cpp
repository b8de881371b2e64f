/*
 * Builds the rows of a page on which a tap opens one dialog or panel to look at. OnStart fills the
 * guide tables first, then adds the rows; the functions above it build the samples that need more
 * than one call. Those usually create a dialog through the DialogManager, set its buttons and hand
 * it to Show. Two rows reach further: one replaces the loading tips and leaves for the list
 * samples, the other lays a loading panel over this page. That panel is held in `company`, which
 * the back key asks before the page's own handling.
 */
#include "devtools/dialog_samples_page.h"

#include "closed/partner/quest_partner_filter_dialog.h"
#include "closed/partner/sub_ip_select_script.h"
#include "closed/shop/purchase.h"
#include "closed/shop/shop_menu.h"
#include "closed/startup/loading_object_controller.h"
#include "closed/storylibrary/explain_modal_controller.h"
#include "core/message_config.h"
#include "data/item_data.h"
#include "data/master_data_pack.h"
#include "devtools/guide_samples.h"
#include "devtools/list_samples_page.h"
#include "devtools/shop_samples.h"
#include "engine/app.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"
#include "ui/dialogs/base_use_item_modal.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/confirmation_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/message_dialog.h"
#include "ui/dialogs/navigation_modal_controller.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/dialogs/user_play_modal_controller.h"
#include "ui/input/input_field_controller.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<DialogSamplesPage> kind("DialogSamplesPage");

// Shared by ShowMessage and two rows of OnStart. It has three lines; the long sample joins it
// twice and adds one more, which makes seven.
const std::string text = "灯油をひとつ使って、\n第三話「潮の中の手紙」を\nひらきますか？";

// The first dialog comes through the common helper, the other two are created here. The second has
// to appear before the third, or the third would not lie above it and its words about waking the
// second would be wrong.
void ShowOneAboveTheOther() {
  CommonDialog::ConfirmDialog("一枚目", "もう一枚、かさねますか？", {});
  DialogManager* dialogs = DialogManager::Instance();
  const auto below = dialogs->CreateBasicDialog("二枚目", "この下に、三枚目があります。");
  dialogs->Appear(below);
  dialogs->Appear(dialogs->CreateBasicDialog("三枚目", "閉じると、二枚目がめざめます。"));
}

// After the title and the words come pairs of a label and its action. The empty braces give the
// three buttons no action of their own.
void ShowThreeButtons() {
  DialogManager* dialogs = DialogManager::Instance();
  dialogs->Show(dialogs->CreateBasicDialog("灯りを落としますか", "ここまでの話は、\nしおりに残ります。", "つづける",
                                           {}, "書庫へ", {}, "タイトルへ", {}));
}

// Here a button is given as a label together with a picture, which is looked up by its name at the
// tap.
void ShowPicturesAsButtons() {
  DialogManager* dialogs = DialogManager::Instance();
  const Sprites& sprites = App::Get().sprites;
  dialogs->Show(dialogs->CreateBasicDialog("どちらの話にしますか", "ボタンの紙を、ほかの絵にかえられます。",
                                           {"つぎの話", sprites.Find("place-next")}, {},
                                           {"読んだ話", sprites.Find("place-read")}, {}));
}

// The extra button is added to the finished dialog, and the call returns what Show takes, so it
// can stand inside the argument.
void ShowWithLegalLink() {
  DialogManager* dialogs = DialogManager::Instance();
  dialogs->Show(dialogs->CreateBasicDialog("切手を買う", "千二百枚でよろしいですか？", "はい", {}, "いいえ", {})
                    ->SetSpecificCommercialTransactionButton());
}

// Both answers do nothing but close the dialog. The handlers call Dismiss themselves, so a new
// button here needs its own call, too.
void ShowMessage() {
  const auto dialog = MessageDialog::Create(text);
  dialog->SetPositiveBtn("はい", [] { DialogManager::Instance()->Dismiss(); });
  dialog->SetNegativeBtn("いいえ", [] { DialogManager::Instance()->Dismiss(); });
  DialogManager::Instance()->Show(dialog);
}

// If the layout gives no dialog, the tap ends without showing anything. The handler keeps the
// manager's pointer, so the manager has to outlive the dialog.
void ShowNameQuestion() {
  DialogManager* dialogs = DialogManager::Instance();
  const auto dialog = dialogs->CreateCustomDialog<ConfirmationDialog>("Dialog/Tutorial/ConfirmationDialog");
  if (!dialog) return;
  dialog->Initialize("汐見 ことは", [dialogs] { dialogs->Dismiss(); });
  dialogs->Show(dialog);
}

// The modal gets its numbers first, then picture, question and buttons, and is shown when all of
// that is set. The picture is chosen by category and item id, and the category is passed as a
// plain int. Using and giving up both just close it; no key is spent here.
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

// The modal hangs below the DialogManager's node, not below this page. Its callback ignores the
// bool, so the same words come however the trial ended.
void LetThePlayerTry() {
  UserPlayModalController::CreateModalController("devtools/HandsOn", DialogManager::Instance()->node,
                                                 [](bool) { CommonDialog::OkOnly("", "できました。"); });
}

// The filter hands over the stories that it found, and the answer tells their number: a list of
// three gives "3人、見つかりました。"
void ShowPartnerSearch() {
  Quest::QuestPartnerFilterDialog::Open([](const std::vector<Quest::CharaStoryData>& found) {
    CommonDialog::OkOnly("絞り込み", std::to_string(found.size()) + "人、見つかりました。");
  });
}

// The first cell gets no action, the two parts below it get one each. Without a dialog nothing
// happens.
void ShowPartsOfAWork() {
  const auto dialog = Library::SubIpSelectScript::Create();
  if (!dialog) return;
  dialog->AddCell("灯台書庫");
  for (const char* part : {"夏の便り", "冬の便り"}) {
    // The pointer is captured by value and points to a string literal, which lives as long as the
    // program, so the cell can be tapped long after this loop has ended.
    dialog->AddCell(part, [part] { CommonDialog::OkOnly("", std::string(part) + "、ですね。"); });
  }
  DialogManager::Instance()->Show(dialog);
}

// The panel has a single handler, on its negative button, and that one closes it.
void ShowError() {
  DialogManager* dialogs = DialogManager::Instance();
  const auto panel = dialogs->CreateCustomDialog<DialogExtension>("devtools/ErrorPanel");
  if (!panel) return;
  panel->SetNegativeBtn("閉じる", [dialogs] { dialogs->Dismiss(); });
  dialogs->Show(panel);
}

}  // namespace

/// They come up while the next page loads. The game has no table of them.
void DialogSamplesPage::ShowTips() {
  GameManager* game = GameManager::Instance();
  // The whole list is replaced, not added to: after a second visit there are still four tips, and
  // what stood there before is gone.
  game->master->m_asset_download_tips = {{"話の途中で灯りを消しても、\nしおりが、場所をおぼえています。"},
                                         {"ホームで待つ人は、\nさわると返事をします。"},
                                         {"当番の人を長くおさえると、\nその人のカードがひらきます。"},
                                         {"見つけたスチルは、\n書庫の「鑑賞」に残ります。"}};
  // Comes after the list is filled, so that it chooses among these tips, and before the page
  // changes, which is when they are seen.
  game->SelectLoadTips();
  GoTo<ListSamplesPage>();
}

/// Nobody has the number 0: then those pages come that need no table.
void DialogSamplesPage::ShowCompany() {
  // Kept in the member so that OnClickBackKey can find the panel and close it, as its own button
  // does.
  company = App::Get().templates.Instantiate("devtools/LoadingObject", node);
  auto& carousel = PartOf<System::LoadingObjectController>(*company);
  // The ids have to be set before Init and CheckCache start the carousel.
  carousel.charaIds = {0};
  carousel.Init(Access::LoaderType::DOWN_LOAD);
  carousel.CheckCache();
  OnTap(PartOf<Button>(*company, "btnClose"), *this, [this] { company->Destroy(); });
}

// Adds three rows without words and puts a product on the node of each. The click hands back the
// kind that was tapped, so one handler serves all three: EXTENSION opens the modal for using an
// item, RECOVERY and EXTRA tell that stones are short.
void DialogSamplesPage::AddProducts() {
  using Shop::Menu;
  for (const Menu menu : {Menu::RECOVERY, Menu::EXTENSION, Menu::EXTRA}) {
    auto& product = AddRow("").node->Add<Shop::Product>();
    product.Kind.Set(menu);
    product.ObservableClick().Subscribe(*this, [](Menu tapped) {
      tapped == Menu::EXTENSION ? Shop::OpenUseItemModal() : Shop::TellShortageStone();
    });
  }
}

// While the loading panel is there, back takes away the panel and the page stays. Without it the
// page goes back as others do.
void DialogSamplesPage::OnClickBackKey() { company ? company->Destroy() : BaseContentPage::OnClickBackKey(); }

void DialogSamplesPage::OnStart() {
  using namespace CommonDialog;
  // Has to run before a row can be tapped: the guide and the explanation below read the tables
  // that it fills.
  FillGuideTables();
  AddRow("かさねて三枚", ShowOneAboveTheOther);
  AddRow("ボタンふたつ", [] { ConfirmDialog("手紙をひらく", text, {}); });
  AddRow("ボタンみっつ", ShowThreeButtons);
  AddRow("お知らせだけ", [] { OkOnly("灯油がたりません", "あと十二分で、ひとつ溜まります。"); });
  AddRow("題なし、長い文", [] { OkOnly("", text + "\n" + text + "\n閉じたあとも、手紙は棚にのこります。"); });
  AddRow("案内", [this] {
    // STEP1 is one of the groups for which FillGuideTables has sentences; a group without rows
    // would have nothing to say.
    NavigationModalController::CreateModalController(GameConfig::Navigation::Group::STEP1, node, {},
                                                     {"", "devtools/GuideHole", "devtools/GuideRaised"});
  });
  AddRow("説明", [this] {
    // The same constant under which FillGuideTables files its three pictures.
    ExplainModalController::CreateModalController(GameConfig::Explain::SUB_TUTORIAL_CURRENTSTORY_TOP, node, {});
  });
  AddRow("メッセージ", ShowMessage);
  AddRow("名前の確認", ShowNameQuestion);
  AddRow("使えない文字", InputFieldController::CreateNGWordDialog);
  AddRow("タイトルへ？", [] { GoTitleOnClickBackKey(); });
  AddRow("アプリ終了？", [] { AppEndOnClickBackKey(); });
  AddRow("通信エラー", [] { NetworkConnectError(); });
  AddRow("通信エラー、タイトルかリトライ",
         [] { TitleConfirmDialog(MessageConfig::NETWORK_ERROR_TITLE, MessageConfig::NETWORK_ERROR_TEXT, {}); });
  AddRow("システムエラー", [] { SystemError(); });
  AddRow("アプリの終わり", [] { AppEndOnly(MessageConfig::COMMON_ERROR_TITLE, "つづけられません"); });
  AddRow("日付が変わりました", [] { TitleOnly("", "日付が変わりました\nタイトルへ戻ります"); });
  AddRow("開催期間外", [] { OutOfTerm(); });
  AddRow("不正な文字列", [] { NGWord(); });
  AddRow("所持数上限", [] { ItemMax("古い鍵"); });
  AddRow("新しいバージョン", [] { VersionUpModal(); });
  // Of the two actions the first is left empty; the second closes the dialog itself.
  AddRow("大容量通信", [] { DownloadAlert(1, 204'800'000, {}, [] { DialogManager::Instance()->Dismiss(); }); });
  AddRow("パートナーの絞り込み", ShowPartnerSearch);
  AddRow("作品の続きもの", ShowPartsOfAWork);
  AddRow("エラーの記録", ShowError);
  AddRow("ヒントを見ながら、リスト見本へ", [this] { ShowTips(); });
  AddRow("待つあいだの話し相手", [this] { ShowCompany(); });
  AddRow("法律の表示つき", ShowWithLegalLink);
  AddRow("法にもとづく表示", [] { SpecificCommercialTransaction(); });
  AddRow("もたらしたもの",
         [] { CreateEffectModal("灯油", "ひとつ溜まりました。", App::Get().sprites.Find("icon-oil-ink")); });
  AddRow("いくつ使いますか", AskHowMany);
  AddRow("手をうごかす", LetThePlayerTry);
  AddRow("ボタンの絵", ShowPicturesAsButtons);
  AddProducts();
  AddShopDialogs(*this);
}

}  // namespace Zeph
