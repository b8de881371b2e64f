#pragma once

#include <string>

#include "ui/dialogs/base_dialog_content.h"

namespace engine {
class Button;
}

namespace Zeph::Library {

/// The parts of a work, to choose from. Only developers open it: this edition has one work.
class SubIpSelectScript : public BaseDialogContent {
 public:
  Ref<Node> viewContent;
  Ref<Button> btnOk;

  /// Empty, and not shown yet.
  static Ref<SubIpSelectScript> Create();
  /// Below those that are there. Without an action it only tells something.
  void AddCell(const std::string& text, Action func = {});

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
};

}  // namespace Zeph::Library
