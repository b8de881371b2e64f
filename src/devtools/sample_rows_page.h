#pragma once

#include <string>

#include "ui/system/base_content_page.h"

namespace engine {
class Button;
}

namespace Zeph {

/// For developers: a page with a list of what can be tried out.
class SampleRowsPage : public BaseContentPage {
 public:
  Ref<Node> rows;

  /// Without an action the row is for who asked for it.
  Button& AddRow(const std::string& name, Action show = {});

  void Wire(Wires& w) override;
};

}  // namespace Zeph
