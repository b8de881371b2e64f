/*
 * Throws a runtime_error that tells the node, the missing type and, if one was given, the name
 * looked for.
 */
#include "engine/scene/part_of.h"

#include <stdexcept>
#include <string>

#include "engine/base/log.h"

namespace engine {

void ThrowLack(const Node& node, std::string_view name, const std::type_info& part) {
  const std::string where = name.empty() ? "" : " named \"" + std::string(name) + "\"";
  throw std::runtime_error("The node \"" + node.name + "\" has no " + TypeName(part) + where);
}

}  // namespace engine
