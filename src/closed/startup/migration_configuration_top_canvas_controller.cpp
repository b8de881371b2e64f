/*
 * Leads on from a page about migration, with one button to the page for the code and password and
 * the other to the help. OpenHelp looks up the article by this page's own title, so the title in
 * the help table and the page's title must stay the same for the button to reach the article.
 */
#include "closed/startup/migration_configuration_top_canvas_controller.h"

#include <memory>

#include "closed/startup/migration_configuration_sub_canvas_controller.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "menu/help_canvas_controller.h"
#include "menu/help_detail_canvas_controller.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<MigrationConfigurationTopCanvasController> kind("MigrationConfigurationTopCanvasController");

}  // namespace

void MigrationConfigurationTopCanvasController::Wire(Wires& w) { w(btnCommit, "btnCommit")(btnHelp, "btnHelp"); }

void MigrationConfigurationTopCanvasController::OnAwake() {
  OnTap(*btnCommit, *this, [this] { GoTo<MigrationConfigurationSubCanvasController>(); });
  OnTap(*btnHelp, *this, [this] { OpenHelp(); });
}

/// The article of the same title; without one the whole help.
void MigrationConfigurationTopCanvasController::OpenHelp() {
  const auto article = Master().m_asset_help.Find(&m_Asset_Help::title, GetPageTitle());
  if (!article) return GoTo<HelpScene::HelpCanvasController>();
  // The article's id travels as the detail page's argument. The object is shared so that it can
  // outlive this call.
  const auto help = std::make_shared<HelpScene::HelpController>();
  help->detailHelpId = article->help_id;
  GoTo<HelpScene::HelpDetailCanvasController>(help);
}

}  // namespace Zeph
