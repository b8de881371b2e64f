#pragma once

#include "core/engine.h"
#include "engine/scene/tween.h"

namespace engine {
class Group;
class Node;
}  // namespace engine

namespace Zeph {

class BaseDialogContent;

/// One of the two places where dialogs stand, with the dimming behind them.
class DialogLayer {
 public:
  Ref<Node> parent;
  Ref<Group> group;

  /// Hides the layer and lets touches through.
  void Reset();
  /// Raise and Lower begin with the present darkness.
  void Raise();
  /// Also lets touches through again when a page had made the layer catch them.
  void Lower();
  /// True from the beginning of Raise to the end of Lower.
  bool IsShown() const { return isUp || fade.IsRunning(); }

  /// Puts the dialog into the middle of the layer, in front of the others.
  void Take(BaseDialogContent& dialog) const;
  bool Holds(const BaseDialogContent& dialog) const;

 private:
  void FadeTo(float alpha);

  bool isUp = false;
  Tween fade;
};

}  // namespace Zeph
