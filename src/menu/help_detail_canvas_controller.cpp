/*
 * Looks up the article that detailHelpId names and hands it to a HelpDetailProduct, as markup or
 * as the address of a web page. The fades of the page close and open the web view, while the
 * contact button passes the help state on.
 */
#include "menu/help_detail_canvas_controller.h"

#include <memory>

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "menu/contact_canvas_controller.h"
#include "menu/help_detail_product.h"
#include "menu/steady_touch.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::HelpScene {
namespace {

const Kind<HelpDetailCanvasController> kind("HelpDetailCanvasController");

}  // namespace

void HelpDetailCanvasController::Wire(Wires& w) {
  w(helpDetailProduct, "helpDetailProduct")(btnContact, "btnContact");
}

void HelpDetailCanvasController::OnAwake() {
  SteadyTouch(*this);
  // The state is read at the tap, not here, so it doesn't matter that OnLoadComplete fills it
  // later.
  OnTap(*btnContact, *this, [this] { GoTo<Contact::ContactCanvasController>(helpController); });
}

void HelpDetailCanvasController::OnLoadComplete() {
  helpController = GetArgs<Args>();
  if (!helpController) helpController = std::make_shared<HelpController>();
  SetPrevArgs(helpController);
  const auto& help = Master().m_asset_help;
  // The article comes from the master table and not from the state's nodes, so even a new state
  // without rows will do. For an unknown id the page keeps its title and stays without content.
  const auto article = help.Find(&m_Asset_Help::help_id, helpController->detailHelpId);
  if (!article) return;
  ChangeTitle(article->title);
  SetDataList(article->about, article->action != 0);
}

void HelpDetailCanvasController::SetDataList(const std::string& about, bool isWebView) {
  helpDetailProduct->Setup({about, isWebView});
}

void HelpDetailCanvasController::OnFadeStart() { helpDetailProduct->OnDestroyWebView(); }

void HelpDetailCanvasController::OnFadeComplete() { helpDetailProduct->EnableWebView(); }

}  // namespace Zeph::HelpScene
