/*
 * Copies the help's master table into nodes that the list pages filter, and looks up titles by id
 * straight from the table.
 */
#include "menu/help_controller.h"

#include "data/master_data_pack.h"
#include "data/packs.h"

namespace Zeph::HelpScene {

void HelpController::Init() {
  state = State::Top;
  LoadMasterData();
}

void HelpController::LoadMasterData() {
  // Without this a second load would list each row twice.
  node.clear();
  for (const m_Asset_Help& row : Master().m_asset_help) {
    node.push_back({row.help_id, row.parent_id, row.title, row.about, row.action});
  }
}

std::string HelpController::GetNavigationName(int helpId) {
  const auto row = Master().m_asset_help.Find(&m_Asset_Help::help_id, helpId);
  return row ? row->title : "";
}

}  // namespace Zeph::HelpScene
