#pragma once

#include <string>

#include "ui/system/base_content_page.h"

namespace Zeph {

/// For developers: a list that shows each standard dialog, alone and one above the other.
class DialogSamplesPage : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "DialogSamples";

  Ref<Node> rows;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  void AddRow(const std::string& name, Action show);
};

}  // namespace Zeph
