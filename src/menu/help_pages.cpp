/*
 * Leads through the help in three pages: topics, the articles of a topic, and one article. Each
 * page takes the shared HelpController from its arguments, writes the chosen id into it and passes
 * it to the next, so the ids of all levels survive the way back. The two lists share Fill and
 * differ in their filters. The article page hands its content to a HelpDetailProduct and ties the
 * web view to its own fades.
 */
#include "menu/help_pages.h"

#include <algorithm>
#include <iterator>

#include "core/game_manager.h"
#include "data/master_data_pack.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "menu/help_detail_product.h"
#include "menu/steady_touch.h"
#include "menu/web_pages.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/record_list.h"

namespace Zeph::HelpScene {
namespace {

const Kind<HelpCanvasController> topKind("HelpCanvasController");
const Kind<HelpSubCanvasController> subKind("HelpSubCanvasController");
const Kind<HelpDetailCanvasController> detailKind("HelpDetailCanvasController");

/// Articles for another kind of phone.
constexpr int IOS_ACTION_ID = 2;

}  // namespace

// ---------------------------------------------------------------- lists

void HelpListPage::Wire(Wires& w) { w(scrollController, "scrollController"); }

void HelpListPage::Fill(const std::function<bool(const HelpNode&)>& passes) {
  std::vector<HelpNode> rows;
  std::copy_if(helpController->node.begin(), helpController->node.end(), std::back_inserter(rows), passes);
  const auto draw = [](ListRow& row, const HelpNode& entry) { row.Part<Button>().SetText(entry.title); };
  // OnClick is virtual, so the same tap leads to a topic's articles from the first list and to an
  // article from the second.
  scrollController->Show(rows, draw).OnTap(*this, [this](const HelpNode& entry) { OnClick(entry.helpId); });
  scrollController->SlideIn();
}

void HelpCanvasController::OnAwake() { SteadyTouch(*this); }

void HelpCanvasController::OnLoadComplete() {
  helpController = GetArgs<Args>();
  // Only a missing state is loaded. One that came back keeps its rows and its helpId, so the same
  // list appears again.
  if (!helpController) {
    helpController = std::make_shared<HelpController>();
    helpController->Init();
  }
  // Given for the way back as the same shared object, not a copy: ids that are set later are seen
  // there, too.
  SetPrevArgs(helpController);
  SetDataList(helpController->helpId);
}

void HelpCanvasController::SetDataList(int parentId) {
  Fill([parentId](const HelpNode& row) { return row.parentId == parentId; });
}

void HelpCanvasController::OnClick(int helpId) {
  helpController->subHelpId = helpId;
  GoTo<HelpSubCanvasController>(helpController);
}

void HelpSubCanvasController::OnLoadComplete() {
  helpController = GetArgs<Args>();
  // This state has no rows, as Init isn't called, so the list below stays empty.
  if (!helpController) helpController = std::make_shared<HelpController>();  // opened on its own: an empty topic
  helpController->state = HelpController::State::Sub;
  ChangeTitle(HelpController::GetNavigationName(helpController->subHelpId));
  SetDataList(helpController->subHelpId);
  SetPrevArgs(helpController);
}

void HelpSubCanvasController::SetDataList(int parentId) {
  // With parentId 7, a row {parentId 7, action 0} passes, while {parentId 7, action 2} is left
  // out.
  Fill([parentId](const HelpNode& row) { return row.parentId == parentId && row.action != IOS_ACTION_ID; });
}

void HelpSubCanvasController::OnClick(int helpId) {
  helpController->detailHelpId = helpId;
  GoTo<HelpDetailCanvasController>(helpController);
}

// ---------------------------------------------------------------- an article

void HelpDetailCanvasController::Wire(Wires& w) {
  w(helpDetailProduct, "helpDetailProduct")(btnContact, "btnContact");
}

void HelpDetailCanvasController::OnAwake() {
  SteadyTouch(*this);
  // The lambda reads the member when tapped, by which time OnLoadComplete has set it.
  OnTap(*btnContact, *this, [this] { GoTo<Contact::ContactCanvasController>(helpController); });
}

void HelpDetailCanvasController::OnLoadComplete() {
  helpController = GetArgs<Args>();
  if (!helpController) helpController = std::make_shared<HelpController>();
  SetPrevArgs(helpController);
  const auto& help = GameManager::Instance()->master->m_asset_help;
  const auto article = help.Find(&m_Asset_Help::help_id, helpController->detailHelpId);
  // With no article Setup isn't called, so no address waits and the end of the fade opens no web
  // view.
  if (!article) return;
  ChangeTitle(article->title);
  // An action of 0 means that about holds markup; any other makes it an address.
  SetDataList(article->about, article->action != 0);
}

void HelpDetailCanvasController::SetDataList(const std::string& about, bool isWebView) {
  helpDetailProduct->Setup({about, isWebView});
}

void HelpDetailCanvasController::OnFadeStart() { helpDetailProduct->OnDestroyWebView(); }

// Setup has only put the address aside during loading; this is what opens it the first time.
void HelpDetailCanvasController::OnFadeComplete() { helpDetailProduct->EnableWebView(); }

}  // namespace Zeph::HelpScene
