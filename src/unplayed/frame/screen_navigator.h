#pragma once

#include <string>

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "engine/scene/node.h"

namespace Zeph {

/// A title bar with a way back and a way on.
class ScreenNavigator : public Component {
 public:
  enum class BtnEvent { PREV = 0, NEXT = 1 };
  static constexpr double TWEEN_TIME = 0.1;

  Ref<Node> Title, Prev, Next;
  Property<std::string> TitleProperty;
  Action OnPrev, OnNext;

  /// A way without an action has no button.
  void SetProperty(const std::string& title, Action prev, Action next);
  void Show();
  void Close();
  /// Runs once, after the next Close.
  void SetEndSceneEvent(Action action) { OnEndScene = std::move(action); }
  void PlayEndSceneEvent();
  void Visible(bool visible) { node->SetActive(visible); }
  bool IsVisible() const { return node->IsActive(); }

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void SetButtons();
  void OnClick(BtnEvent event);

  Action OnEndScene;
  Signal<BtnEvent> taps;
};

}  // namespace Zeph
