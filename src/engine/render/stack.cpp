/*
 * Flattens the trees of all scenes into one list of graphics, bottom first. A Walk goes down each
 * tree with the Surroundings, which every node adjusts for itself and its children, and notes each
 * graphic with its rank. Sorted then orders what all the scenes gave together, so ranks count
 * across scenes and ties keep the order of the walk.
 */
#include "engine/render/stack.h"

#include <algorithm>
#include <tuple>

#include "engine/render/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"

namespace engine {
namespace {

std::vector<std::string>& SortingLayers() {
  static std::vector<std::string> names;
  return names;
}

struct Rank {
  float cameraDepth = -1;
  int layer = 0;
  int order = 0;
  float depth = 0;
  friend bool operator<(const Rank& a, const Rank& b) {
    // The depths are swapped on purpose: with all else equal, depth 5 against depth 2 compares 2 <
    // 5, so the farther one is below.
    return std::tie(a.cameraDepth, a.layer, a.order, b.depth) < std::tie(b.cameraDepth, b.layer, b.order, a.depth);
  }
};

/// What a node hands down to its children.
struct Surroundings {
  float alpha = 1;
  bool isInteractable = true;
  bool blocksTouch = true;
  Box clip;
  Rank rank;
};

class Walk {
 public:
  explicit Walk(const Box& view) : top{.clip = view, .rank = {}} {}

  void Through(const Scene& scene) { Visit(scene.Root(), top); }

  std::vector<StackEntry> Sorted() {
    const auto isBelow = [](const Found& a, const Found& b) { return a.rank < b.rank; };
    // Often the walk's order may do already, and the check is cheaper than a sort. The sort must
    // be stable, or graphics of equal rank would lose their tree order.
    if (!std::is_sorted(found.begin(), found.end(), isBelow)) std::stable_sort(found.begin(), found.end(), isBelow);
    std::vector<StackEntry> entries;
    entries.reserve(found.size());
    // The entries are moved out, so a Walk can be sorted just once.
    for (Found& each : found) entries.push_back(std::move(each.entry));
    return entries;
  }

 private:
  struct Found {
    Rank rank;
    StackEntry entry;
  };

  // Takes the surroundings by value: what a node changes reaches its children but not its
  // siblings.
  void Visit(const Node& node, Surroundings around) {
    if (!node.IsActive()) return;
    // Depths add up as if nothing were turned: a card that flips over keeps its words in front of its paper.
    around.rank.depth += node.Position().z;
    const auto visuals = node.GetAll<Visual>();
    // All visuals are applied before any graphic is added, so a group or window also affects
    // graphics that come earlier on the same node.
    for (const Visual* visual : visuals) {
      if (visual->IsActive()) Apply(*visual, around);
    }
    const bool isSeen = around.alpha > 0 || around.blocksTouch;
    // Drops the whole subtree. A fully transparent one is still walked while it can block touches.
    if (!isSeen || around.clip.IsEmpty()) return;
    for (Visual* visual : visuals) {
      auto* graphic = visual->IsActive() ? dynamic_cast<Graphic*>(visual) : nullptr;
      if (graphic) Add(*graphic, around);
    }
    for (const auto& child : node.Children()) Visit(*child, around);
  }

  static void Apply(const Visual& visual, Surroundings& around) {
    if (auto* group = dynamic_cast<const Group*>(&visual)) {
      // Alphas multiply: 0.5 inside 0.5 gives 0.25. The flags can only turn false on the way down,
      // and a window can only narrow the clip, whereas a layer replaces the rank it inherits,
      // except for the depth.
      around.alpha *= group->Alpha();
      around.isInteractable &= group->isInteractable;
      around.blocksTouch &= group->blocksTouch;
    } else if (auto* layer = dynamic_cast<const Layer*>(&visual)) {
      around.rank.cameraDepth = layer->cameraDepth;
      around.rank.layer = Stack::SortingLayerIndex(layer->sortingLayer);
      around.rank.order = layer->order;
    } else if (dynamic_cast<const Window*>(&visual)) {
      around.clip = Box::Common(around.clip, visual.node->WorldBounds());
    }
  }

  void Add(Graphic& graphic, const Surroundings& around) {
    const bool catchesTouch = graphic.catchesTouch && around.blocksTouch;
    // An invisible graphic stays in the list if it catches touches.
    if (around.alpha <= 0 && !catchesTouch) return;
    found.push_back(
        {around.rank,
         {&graphic, around.alpha, around.isInteractable, catchesTouch, around.clip, around.rank.cameraDepth}});
  }

  const Surroundings top;
  std::vector<Found> found;
};

}  // namespace

void Stack::SetSortingLayers(std::vector<std::string> names) { SortingLayers() = std::move(names); }

int Stack::SortingLayerIndex(const std::string& name) {
  const auto& names = SortingLayers();
  const auto found = std::find(names.begin(), names.end(), name);
  return found == names.end() ? 0 : static_cast<int>(found - names.begin());
}

std::vector<StackEntry> Stack::Build(const Scenes& scenes, const Box& view) {
  Walk walk(view);
  for (const auto& scene : scenes.All()) walk.Through(*scene);
  return walk.Sorted();
}

}  // namespace engine
