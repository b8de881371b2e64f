#include "engine/scene/wires.h"

#include <charconv>
#include <cstdlib>
#include <deque>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/style.h"

namespace engine {
namespace {

std::vector<float> Numbers(const std::string& text) {
  std::vector<float> numbers;
  const char* at = text.c_str();
  for (char* end = nullptr;; at = end) {
    const float number = std::strtof(at, &end);
    if (end == at) return numbers;
    numbers.push_back(number);
  }
}

bool IsCalled(const Node& node, std::string_view name) {
  return node.reference.empty() ? node.name == name : node.reference == name;
}

}  // namespace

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
  const auto search = [&](const auto& self, Node& at) -> void {
    if (IsCalled(at, name)) found.push_back(&at);
    for (const auto& child : at.Children()) self(self, *child);
  };
  search(search, *component.node);
  return found;
}

const std::string* Wires::Attribute(std::string_view name) const {
  const auto found = attributes.find(name);
  return found == attributes.end() ? nullptr : &found->second;
}

void Wires::Miss(std::string_view name) const {
  LogError(place + ": " + TypeName(component) + " finds nothing fitting named \"" + std::string(name) + "\"");
}

Wires& Wires::Set(bool& field, std::string_view name) {
  if (const auto* text = Attribute(name)) field = *text == "true" || *text == "1";
  return *this;
}
Wires& Wires::Set(int& field, std::string_view name) {
  if (const auto* text = Attribute(name)) field = std::atoi(text->c_str());
  return *this;
}
Wires& Wires::Set(float& field, std::string_view name) {
  if (const auto* text = Attribute(name)) field = std::strtof(text->c_str(), nullptr);
  return *this;
}
Wires& Wires::Set(std::string& field, std::string_view name) {
  if (const auto* text = Attribute(name)) field = *text;
  return *this;
}
Wires& Wires::Set(Vec2& field, std::string_view name) {
  const auto* text = Attribute(name);
  const auto numbers = text ? Numbers(*text) : std::vector<float>();
  if (numbers.size() >= 2) field = {numbers[0], numbers[1]};
  return *this;
}
Wires& Wires::Set(Vec3& field, std::string_view name) {
  const auto* text = Attribute(name);
  const auto numbers = text ? Numbers(*text) : std::vector<float>();
  if (numbers.size() >= 3) field = {numbers[0], numbers[1], numbers[2]};
  return *this;
}
Wires& Wires::Set(Color& field, std::string_view name) {
  if (const auto* text = Attribute(name)) field = App::Get().styles.ColorNamed(*text);
  return *this;
}
Wires& Wires::Set(SpriteRef& field, std::string_view name) {
  if (const auto* text = Attribute(name)) field = App::Get().sprites.Find(*text);
  return *this;
}

}  // namespace engine
