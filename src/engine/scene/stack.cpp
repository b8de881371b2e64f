/*
 * Turns the trees of the loaded scenes into one flat list of graphics, sorted from back to front.
 * A Walk goes down from each root and hands every child its own copy of Surroundings, so what a
 * node's visuals set reaches its descendants but not its siblings. Graphics that can be seen or
 * touched are collected with a Rank, and sorting by rank gives the order. Cameras met on the way
 * are kept as Eyes, to which the ranks refer by number.
 */
#include "engine/scene/stack.h"

#include <algorithm>
#include <tuple>

#include "engine/scene/camera.h"
#include "engine/scene/graphic.h"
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
  int camera = 0;  // its number, so that each one's part keeps together; 0 is none
  int layer = 0;
  int order = 0;
  float depth = 0;
  friend bool operator<(const Rank& a, const Rank& b) {
    const auto places = [](const Rank& rank) {
      // Depth is negated so that the farther sorts first: depths 10 and 3 become -10 and -3, and
      // the one at 10 is drawn below.
      const float order = static_cast<float>(rank.order), nearness = -rank.depth;
      const auto [first, second] = rank.camera ? std::pair(nearness, order) : std::pair(order, nearness);
      return std::tuple(rank.cameraDepth, rank.camera, rank.layer, first, second);
    };
    return places(a) < places(b);
  }
};

/// A camera that looks at something of the present picture.
struct Eye {
  const Camera* camera;
  float depth;
  // What the camera sees is drawn into pane, which lies within outside. The two are the same if
  // the camera has no effects.
  std::shared_ptr<const Pane> pane, outside;
};

// The same plain sum of z values that Visit() gathers on its way down, so the two can be compared
// in Add().
float DepthOf(const Node& node) { return node.Position().z + (node.Parent() ? DepthOf(*node.Parent()) : 0); }

/// What a node hands down to its children.
struct Surroundings {
  float alpha = 1;
  bool isInteractable = true;
  bool blocksTouch = true;
  Box clip;
  Rank rank;
  std::shared_ptr<const Pane> pane;
  bool isWhole = false;  // a group keeps all below together
};

class Walk {
 public:
  explicit Walk(const Box& view) : top{.clip = view, .rank = {}, .pane = {}} {}

  void Through(const Scene& scene) { Visit(scene.Root(), top); }

  std::vector<StackEntry> Sorted() {
    SortFrom(0);
    std::vector<StackEntry> entries;
    entries.reserve(found.size());
    for (Found& each : found) entries.push_back(std::move(each.entry));
    return entries;
  }

 private:
  struct Found {
    Rank rank;
    StackEntry entry;
  };

  // Graphics of equal rank keep the order of the tree, as the sort is stable. Entries that already
  // lie in order are left alone.
  void SortFrom(size_t first) {
    const auto begin = found.begin() + static_cast<std::ptrdiff_t>(first);
    const auto isBelow = [](const Found& a, const Found& b) { return a.rank < b.rank; };
    if (!std::is_sorted(begin, found.end(), isBelow)) std::stable_sort(begin, found.end(), isBelow);
  }

  void Visit(const Node& node, Surroundings around) {
    if (!node.IsActive()) return;
    // Depths add up as if nothing were turned: a card that flips over keeps its words in front of its paper.
    around.rank.depth += node.Position().z;
    // Not handed down: it holds for the node whose group sets it.
    around.isWhole = false;
    // All visuals are applied before a graphic is added, so a group or layer also counts for a
    // graphic on its own node, whichever of them comes first.
    const auto visuals = node.GetAll<Visual>();
    for (const Visual* visual : visuals) {
      if (visual->IsActive()) Apply(*visual, around);
    }
    // What has faded away entirely is still walked while it may catch touches.
    const bool isSeen = around.alpha > 0 || around.blocksTouch;
    if (!isSeen || around.clip.IsEmpty()) return;
    // From this index on, all entries come from this node or from below it.
    const size_t first = found.size();
    for (Visual* visual : visuals) {
      auto* graphic = visual->IsActive() ? dynamic_cast<Graphic*>(visual) : nullptr;
      if (graphic) Add(*graphic, around);
    }
    for (const auto& child : node.Children()) Visit(*child, around);
    if (around.isWhole) KeepTogether(first, around.rank);
  }

  /// From here on nothing else comes between them.
  void KeepTogether(size_t first, const Rank& rank) {
    // The part is sorted by its own ranks first and then shares one rank, so a later stable sort
    // moves it as a block. Orders 5 and 1 within a group of order 2 are put as 1, 5, and then both
    // count as 2.
    SortFrom(first);
    for (size_t i = first; i < found.size(); ++i) found[i].rank = rank;
  }

  void Apply(const Visual& visual, Surroundings& around) {
    if (auto* group = dynamic_cast<const Group*>(&visual)) {
      around.alpha *= group->Alpha();
      around.isInteractable &= group->isInteractable;
      around.blocksTouch &= group->blocksTouch;
      around.isWhole = group->IsWhole();
      if (!group->IsWhole() || group->Alpha() >= 1 || around.alpha <= 0) return;
      // The pane takes over the fade gathered so far, and what lies in it starts again at 1. With
      // 0.5 from above and 0.5 here, the pane shows at 0.25 and its graphics are drawn in full;
      // otherwise the fade would apply twice.
      around.pane = std::make_shared<Pane>(Pane{around.pane, std::exchange(around.alpha, 1), nullptr});
    } else if (auto* layer = dynamic_cast<const Layer*>(&visual)) {
      around.rank.layer = Stack::SortingLayerIndex(layer->sortingLayer);
      around.rank.order = layer->order;
      if (layer->cameraDepth) LookAside(*layer->cameraDepth, around);
      if (layer->GetCamera()) LookThrough(*layer->GetCamera(), around);
    } else if (dynamic_cast<const Window*>(&visual)) {
      const Box bounds = visual.node->WorldBounds();
      const Camera* camera = CameraOf(around.rank);
      // Clips are kept in view measures, so bounds that a camera looks at are converted first. A
      // window can narrow the clip it was given, but not widen it.
      around.clip = Box::Common(around.clip, camera ? camera->ToView(bounds) : bounds);
    }
  }

  void LookAside(float cameraDepth, Surroundings& around) {
    // Takes the part out of the camera's pane as well, but only if it lies directly in it; a
    // group's pane opened in between stays.
    if (around.rank.camera && around.pane == eyes[around.rank.camera - 1].pane)
      around.pane = eyes[around.rank.camera - 1].outside;
    around.rank.cameraDepth = cameraDepth;
    around.rank.camera = 0;
  }

  void LookThrough(const Camera& camera, Surroundings& around) {
    if (CameraOf(around.rank) == &camera) return;
    // The same camera met within another pane gets an Eye of its own, because its pane has to lie
    // within that one.
    const auto isKnown = [&](const Eye& eye) { return eye.camera == &camera && eye.outside == around.pane; };
    const auto known = std::find_if(eyes.begin(), eyes.end(), isKnown);
    around.rank.cameraDepth = camera.depth;
    // Place in eyes plus one, as 0 means no camera. For a new camera this is already the number of
    // the entry pushed below: with two eyes known, it gets 3.
    around.rank.camera = static_cast<int>(known - eyes.begin()) + 1;
    if (known == eyes.end()) {
      const bool isChanged = !camera.Effects().empty();
      const auto pane = isChanged ? std::make_shared<const Pane>(Pane{around.pane, 1, &camera}) : around.pane;
      eyes.push_back({&camera, DepthOf(*camera.node), pane, around.pane});
    }
    around.pane = eyes[around.rank.camera - 1].pane;
  }

  const Camera* CameraOf(const Rank& rank) const { return rank.camera ? eyes[rank.camera - 1].camera : nullptr; }

  void Add(Graphic& graphic, const Surroundings& around) {
    const bool catchesTouch = graphic.catchesTouch && around.blocksTouch;
    const Rank& rank = around.rank;
    // A sum of z below the camera's own lies behind it and is left out.
    const bool isBehindCamera = rank.camera && rank.depth < eyes[rank.camera - 1].depth;
    if (isBehindCamera || (around.alpha <= 0 && !catchesTouch)) return;
    found.push_back({rank,
                     {&graphic, around.alpha, around.isInteractable, catchesTouch, around.clip, rank.cameraDepth,
                      CameraOf(rank), around.pane}});
  }

  const Surroundings top;
  std::vector<Found> found;
  std::vector<Eye> eyes;
};

}  // namespace

Vec2 StackEntry::ToWorld(Vec2 inView) const { return camera ? camera->ToWorld(inView) : inView; }

void Stack::SetSortingLayers(std::vector<std::string> names) { SortingLayers() = std::move(names); }

int Stack::SortingLayerIndex(const std::string& name) {
  const auto& names = SortingLayers();
  const auto found = std::find(names.begin(), names.end(), name);
  return found == names.end() ? 0 : static_cast<int>(found - names.begin());
}

bool Stack::IsSortingLayer(const std::string& name) {
  const auto& names = SortingLayers();
  return std::find(names.begin(), names.end(), name) != names.end();
}

std::vector<StackEntry> Stack::Build(const Scenes& scenes, const Box& view) {
  Walk walk(view);
  // Scenes come oldest first, so at equal rank the newer scene lies on top.
  for (const auto& scene : scenes.All()) walk.Through(*scene);
  return walk.Sorted();
}

}  // namespace engine
