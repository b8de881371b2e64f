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

  /// Unseen and out of the way.
  void Reset();
  /// Both start from the light that there is.
  void Raise();
  /// Also frees a layer that a page has made catch touches.
  void Lower();
  /// From the beginning of its rise to the end of its fall.
  bool IsShown() const { return isUp || fade.IsRunning(); }

  /// In the middle, in front of the others.
  void Take(BaseDialogContent& dialog) const;
  bool Holds(const BaseDialogContent& dialog) const;

 private:
  void FadeTo(float alpha);

  bool isUp = false;
  Tween fade;
};

}  // namespace Zeph
