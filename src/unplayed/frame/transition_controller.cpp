#include "unplayed/frame/transition_controller.h"

#include <algorithm>
#include <iterator>
#include <sstream>

#include "engine/app.h"
#include "engine/scene/animator.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph {
namespace {

const Kind<TransitionController> kind("TransitionController");
const Kind<TransitionButton> buttonKind("TransitionButton");

}  // namespace

void TransitionController::Wire(Wires& w) {
  std::string names;
  w.Set(names, "scenes");
  std::istringstream words(names);
  scenes.assign(std::istream_iterator<std::string>(words), {});
}

void TransitionController::Awake() {
  auto* animator = node->Get<Animator>();
  if (animator) animator->entered.Subscribe(*this, [this](const std::string& state) { OnStateEnter(state); });
}

void TransitionController::OnStateEnter(const std::string& state) {
  const bool isScene = std::find(scenes.begin(), scenes.end(), state) != scenes.end();
  if (isScene && !App::Get().scenes.Find(state)) StartRoutine(Change(state));
}

/// The new scene comes beside the old ones, so that the animation never stops; then they go.
Routine TransitionController::Change(std::string sceneName) {
  const auto load = App::Get().scenes.Load(sceneName, LoadMode::Additive);
  if (!load) co_return;
  const auto isLoaded = [load] { return load->isDone; };
  co_await Until(isLoaded);
  if (!load->scene) co_return;
  const auto& tops = load->scene->Root().Children();
  const bool hasOwn =
      std::any_of(tops.begin(), tops.end(), [](const auto& top) { return top->name == "TransitionController"; });
  if (!hasOwn) node->MoveToScene(*load->scene);
  for (const auto& scene : App::Get().scenes.All()) {
    if (load->scene != scene.get()) App::Get().scenes.Unload(*scene);
  }
}

}  // namespace Zeph
