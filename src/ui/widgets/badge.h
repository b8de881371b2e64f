#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Zeph {

/// A count or a "new" mark on something that can be tapped.
class Badge : public Component {
 public:
  /// May be missing: then the badge is a mark without a number.
  Ref<Label> txtNum;
  /// Whether the last count showed the badge.
  bool enable = false;

  /// Shown from 1 on; "99+" above 99.
  void SetNum(int num);
  /// Shows or hides the badge whatever its count says.
  void SetNew(bool isEnable);

  void Wire(Wires& w) override;

 private:
  void ShowText(const std::string& text);
};

}  // namespace Zeph
