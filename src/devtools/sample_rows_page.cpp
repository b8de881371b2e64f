#include "devtools/sample_rows_page.h"

#include "engine/app.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {

void SampleRowsPage::Wire(Wires& w) { w(rows, "rows"); }

Button& SampleRowsPage::AddRow(const std::string& name, Action show) {
  auto& row = PartOf<Button>(*Ref(App::Get().templates.Instantiate("devtools/SampleRow", rows.Get())));
  row.node->name = name;
  row.SetText(name);
  if (show) OnTap(row, *this, std::move(show));
  return row;
}

}  // namespace Zeph
