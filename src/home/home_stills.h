#pragma once

#include <vector>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"

namespace engine {
class Group;
class Image;
class Label;
}  // namespace engine

namespace Zeph::Home {

/// The stills that the player has of a partner, in the order of the album.
std::vector<int> StillsOf(int mainMemberId);

/// Shows one still in the place of the partner. Two images take turns, so that each fades into the next.
class HomeStills : public Component {
 public:
  void SetStills(std::vector<int> ids);
  int Count() const { return static_cast<int>(stillIds.size()); }

  /// Shows the stills, or the partner again.
  void SetShown(bool isShown);
  /// Shows the next still; the first follows the last. Does nothing while one is being read.
  void ChangeStill();

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  Routine ReadImage();
  static void Fit(Image& image);
  /// Everything fades to where it belongs by now.
  void Fade(double seconds);
  void UpdateStillCount();

  std::vector<Ref<Image>> slots;
  Ref<Group> imgChar;
  Ref<Label> txtCount;
  std::vector<int> stillIds;
  size_t index = 0, slot = 0;
  bool areShown = false;
  Routine reading;
};

}  // namespace Zeph::Home
