/*
 * Filters the state's nodes for a list page, draws each as a button with its title, and passes the
 * id of a tapped row to the page's own OnClick.
 */
#include "menu/help_list_page.h"

#include <algorithm>
#include <iterator>
#include <vector>

#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::HelpScene {

void HelpListPage::Wire(Wires& w) { w(scrollController, "scrollController"); }

void HelpListPage::Fill(const std::function<bool(const HelpNode&)>& passes) {
  std::vector<HelpNode> rows;
  // The state must be set before this, as its nodes are read without a check.
  std::copy_if(helpController->node.begin(), helpController->node.end(), std::back_inserter(rows), passes);
  const auto draw = [](ListRow& row, const HelpNode& entry) { row.Part<Button>().SetText(entry.title); };
  scrollController->SetDataList(rows, draw).OnTap(*this, [this](const HelpNode& entry) { OnClick(entry.helpId); });
  scrollController->SlideIn();
}

}  // namespace Zeph::HelpScene
