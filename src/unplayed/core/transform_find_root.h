#pragma once

#include <vector>

namespace engine {
class Node;
}

namespace Zeph::TransformFindRoot {

/// The top nodes of all loaded scenes.
std::vector<engine::Node*> FindRootObject();

}  // namespace Zeph::TransformFindRoot
