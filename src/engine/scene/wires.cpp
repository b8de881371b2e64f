/*
 * Looks up nodes by name in the tree below a component and copies attributes of its element into
 * its fields. The two searches differ in order: one goes level by level so that a single reference
 * gets the closest match, the other goes depth first for lists. Most setters leave a field alone
 * when the layout gives nothing, and they return the object so that calls can be chained.
 */
#include "engine/scene/wires.h"

#include <algorithm>
#include <deque>
#include <sstream>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/style.h"

namespace engine {
namespace {

// A reference, when set, replaces the name: such a node is no longer found by its plain name.
bool IsCalled(const Node& node, std::string_view name) {
  return node.reference.empty() ? node.name == name : node.reference == name;
}

}  // namespace

// A queue makes this breadth first, starting with the component's own node. All matches are
// returned, because the nearest may lack the wanted component and the caller then tries the next.
std::vector<Node*> Wires::FindNearestFirst(std::string_view name) const {
  std::vector<Node*> found;
  std::deque<Node*> waiting = {component.node};
  while (!waiting.empty()) {
    Node* at = waiting.front();
    waiting.pop_front();
    if (IsCalled(*at, name)) found.push_back(at);
    for (const auto& child : at->Children()) waiting.push_back(child.get());
  }
  return found;
}

std::vector<Node*> Wires::FindAll(std::string_view name) const {
  std::vector<Node*> found;
  // The lambda receives itself as an argument in order to recurse. A parent comes before its
  // children, and siblings keep their order.
  const auto search = [&](const auto& self, Node& at) -> void {
    if (IsCalled(at, name)) found.push_back(&at);
    for (const auto& child : at.Children()) self(self, *child);
  };
  search(search, *component.node);
  return found;
}

void Wires::Miss(std::string_view name) const {
  attributes.Complain(TypeName(component) + " finds nothing fitting named \"" + std::string(name) + "\"");
}

Wires& Wires::Set(bool& field, const char* name) {
  field = attributes.Flag(name, field);
  return *this;
}
Wires& Wires::Set(int& field, const char* name) {
  // The number passes through float, so 2.7 becomes 2. Asking first spares an untouched default
  // that trip, which would turn 16777217 into 16777216.
  if (attributes.Has(name)) field = static_cast<int>(attributes.Number(name, static_cast<float>(field)));
  return *this;
}
Wires& Wires::Set(float& field, const char* name) {
  field = attributes.Number(name, field);
  return *this;
}
Wires& Wires::Set(std::string& field, const char* name) {
  if (attributes.Has(name)) field = attributes.Text(name);
  return *this;
}
Wires& Wires::Set(Vec2& field, const char* name) {
  const std::vector<float> numbers = attributes.Numbers(name, {2});
  if (!numbers.empty()) field = {numbers[0], numbers[1]};
  return *this;
}
Wires& Wires::Set(Vec3& field, const char* name) {
  const std::vector<float> numbers = attributes.Numbers(name, {3});
  if (!numbers.empty()) field = {numbers[0], numbers[1], numbers[2]};
  return *this;
}
Wires& Wires::Set(Color& field, const char* name) {
  if (attributes.Has(name)) field = App::Get().styles.ColorNamed(attributes.Text(name));
  return *this;
}
Wires& Wires::Set(SpriteRef& field, const char* name) {
  if (attributes.Has(name)) field = App::Get().sprites.Find(attributes.Text(name));
  return *this;
}
Wires& Wires::Set(const std::vector<std::pair<const char*, bool*>>& fields, const char* name) {
  // All fields are cleared before a word is read, so unlike in the other setters their defaults
  // don't survive. With fields for header, title and footer, "header title" leaves footer off. An
  // unknown word is reported and the rest still count.
  for (const auto& [word, field] : fields) *field = false;
  std::istringstream words(attributes.Text(name));
  for (std::string word; words >> word;) {
    const auto meant = std::ranges::find(fields, word, [](const auto& each) { return each.first; });
    if (meant != fields.end()) {
      *meant->second = true;
    } else {
      attributes.Complain(std::string(name) + " knows no \"" + word + "\"");
    }
  }
  return *this;
}

}  // namespace engine
