#pragma once

#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph {

/// For developers: shows what a tool for sounds takes, in the text of its own node. The list may change at any
/// time.
class DisplayText : public Component {
 public:
  /// Each has a line.
  std::vector<std::string> labels;

 protected:
  void Update() override;
};

}  // namespace Zeph
