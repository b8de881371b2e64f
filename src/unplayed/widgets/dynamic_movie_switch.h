#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Material;
class MoviePlayer;
class Node;
}  // namespace engine

namespace Zeph {

/// Two movies that go round behind a page: one while it is watched, the other while the player skips.
class DynamicMovieSwitch : public Component {
 public:
  std::shared_ptr<Material> movieMaterial;
  std::vector<Ref<Node>> AnimObj;          // seen while the player skips
  std::vector<Ref<MoviePlayer>> movieObj;  // begin when he does
  std::array<Ref<MoviePlayer>, 2> moviePlayers;
  std::array<std::string, 2> moviePaths{"back.usm", "back.usm"};
  bool isSkip = false;

  void OnPushSkipButton();
  void OnPushSkipSeek() {}
  void Wire(Wires& w) override;

 protected:
  void Start() override;
  void Update() override;
};

}  // namespace Zeph
