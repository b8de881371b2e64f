#pragma once

#include <string>

#include "ui/system/base_content_page.h"

namespace Zeph {

/// For developers: a page with a list of what can be tried out.
class SampleRowsPage : public BaseContentPage {
 public:
  Ref<Node> rows;

  void Wire(Wires& w) override;

 protected:
  void AddRow(const std::string& name, Action show);
};

}  // namespace Zeph
