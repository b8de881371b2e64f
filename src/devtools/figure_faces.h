#pragma once

#include <string>
#include <vector>

namespace engine {
class Node;
}

namespace Zeph {

/// A figure of the older kind has an image for each face, beside the eyes, which stay.
std::vector<engine::Node*> OlderFaces(const engine::Node& person);
/// The faces of a figure of either kind; none when he has a single look.
std::vector<std::string> FacesOf(const engine::Node& person);

}  // namespace Zeph
