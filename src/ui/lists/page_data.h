#pragma once

#include <memory>
#include <string>

#include "engine/base/geometry.h"

namespace engine {
class Texture;
}

namespace Zeph {

/// One page of a paged modal.
struct PageData {
  int pageState = 0;
  int pageNum = 0;
  /// Comes later than the page.
  std::shared_ptr<engine::Texture> pageTexture;

  // What a guide says on it, where he stands, and the page to which one may skip.
  std::string naviName;
  std::string naviMsg;
  engine::Vec3 naviPos;
  int skipPageNum = 0;

  // Layouts of what the page points out, and of what the player tries there.
  std::string naviObj;
  std::string userPlayObj;
};

}  // namespace Zeph
