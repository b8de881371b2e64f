#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/log.h"
#include "engine/pictures/sprite.h"
#include "engine/scene/attributes.h"
#include "engine/scene/node.h"

namespace engine {

class Package;
class Sprites;
struct Clip;
class Styles;

/// A component that layouts can place by its name. Stands as a constant beside the class:
///   static const Kind<SimpleDialog> kind("SimpleDialog");
template <class T>
class Kind;

/// What builds the content of one element: "label", "button". Adds components and children to a placed node.
struct ElementBuild;
using Element = std::function<void(ElementBuild&)>;

/// Makes nodes from the layouts of the package (layouts/**.xml). A layout is read once, then copied from memory.
class Templates {
 public:
  Templates(const Package& package, const Styles& styles, const Sprites& sprites);
  ~Templates();

  /// Paths count in any case: "menu/MenuRow".
  bool Has(std::string_view path) const;
  /// A tree that belongs to nobody yet; none (and a log line) when there is no such layout.
  /// A layout may leave words open ("$icon"); given ones are filled in.
  using Words = std::map<std::string, std::string, std::less<>>;
  std::unique_ptr<Node> Make(std::string_view path, const Words& words = {});
  /// Makes the layout's tree and puts it under the parent, or on top of the active scene; its components awake
  /// inside this call.
  Node* Instantiate(std::string_view path, Node* parent = nullptr);
  /// Begins to read the pictures that a layout names, beside the game. Where code adds another layout later, the
  /// first one names that: ahead="page/TextPage".
  void ReadPicturesAhead(std::string_view path);
  /// Whether a layout's top element has this word in an attribute. It needn't be made for that, nor be there.
  bool Names(std::string_view path, const char* attribute, std::string_view word);
  /// The animations (<clip> elements) that a layout file holds, by name.
  const std::map<std::string, std::shared_ptr<const Clip>, std::less<>>& ClipsOf(std::string_view path);
  /// All layouts there are.
  std::vector<std::string> All() const;

  using MakeComponent = std::unique_ptr<Component> (*)();
  static bool AddKind(const char* name, MakeComponent make);
  /// Makes an element known to all layouts, by its tag.
  static bool AddElement(const char* tag, Element element);
  /// Reads ahead what an attribute names. Sprites need none of this.
  using ReadAhead = std::function<void(const std::string& value)>;
  static bool AddReadAhead(const char* attribute, ReadAhead read);

  const Styles& styles;
  const Sprites& sprites;

 private:
  friend class TemplateBuild;
  struct Layout;
  const Layout* Load(std::string_view path);
  const Layout* LoadWith(std::string_view path, const Words& words);
  /// Each layout once: they may name each other.
  using Seen = std::set<const Layout*>;
  void ReadPicturesAhead(std::string_view path, Seen& seen);
  void ReadPicturesAhead(const pugi::xml_node& xml, Seen& seen);
  static std::string Key(std::string_view path);

  const Package& package;
  std::map<std::string, std::string, std::less<>> files;  // key -> file
  std::map<std::string, std::unique_ptr<Layout>, std::less<>> layouts;
};

template <class T>
class Kind {
 public:
  explicit Kind(const char* name) {
    Templates::AddKind(name, [] { return std::unique_ptr<Component>(new T()); });
  }
};

/// One element while its node is being made.
struct ElementBuild : Attributes {
  Templates& templates;
  Node& node;
  Node* inside;  // where the element's children go, unless it says otherwise

  Color Tint(const char* attribute, Color missing = White) const;
  SpriteRef Picture(const char* attribute) const;
  /// One number counts for both directions.
  Vec2 Pair(const char* attribute, Vec2 missing = {}) const;
  /// Left, top, right, bottom.
  Box Padding(const char* attribute) const;
  Vec2 Align(Vec2 missing) const;
};

/// Registers an element beside its widget: static const ElementKind label("label", [](ElementBuild& b) { ... });
struct ElementKind {
  ElementKind(const char* tag, Element element) { Templates::AddElement(tag, std::move(element)); }
};

}  // namespace engine
