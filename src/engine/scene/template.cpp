#include "engine/scene/template.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <cstring>
#include <pugixml.hpp>
#include <sstream>

#include "engine/app.h"
#include "engine/render/graphic.h"
#include "engine/render/stack.h"
#include "engine/render/texture.h"
#include "engine/scene/animator.h"
#include "engine/scene/scene.h"
#include "engine/scene/style.h"
#include "engine/scene/wires.h"
#include "engine/store/package.h"

namespace engine {
namespace {

constexpr std::string_view folder = "layouts/";
constexpr std::string_view ending = ".xml";

template <class T>
std::map<std::string, T, std::less<>>& Registry() {
  static std::map<std::string, T, std::less<>> registry;
  return registry;
}

std::vector<std::string> Words(const char* text) {
  std::istringstream stream(text);
  return {std::istream_iterator<std::string>(stream), {}};
}

bool IsNumber(const std::string& word) {
  char* end = nullptr;
  std::strtof(word.c_str(), &end);
  return end != word.c_str() && *end == 0;
}

float Number(const std::vector<std::string>& words, size_t index, float missing = 0) {
  return index < words.size() ? std::strtof(words[index].c_str(), nullptr) : missing;
}

// ---------------------------------------------------------------- placement

/// at="top 0 220": offsets count inwards from the named edge, and right and down from the middle. Without an edge
/// they count from the top left, as in the table of measures.
void PlaceAt(Node::Placement& placement, const char* text) {
  std::vector<std::string> words = Words(text);
  std::string edge = "top-left";
  if (!words.empty() && !IsNumber(words[0])) {
    edge = words[0];
    words.erase(words.begin());
  }
  const auto names = [&](const char* side) { return edge.find(side) != std::string::npos; };
  const float x = names("left") ? 0.f : names("right") ? 1.f : 0.5f;
  const float y = names("bottom") ? 0.f : names("top") ? 1.f : 0.5f;
  placement.anchorMin = placement.anchorMax = placement.pivot = {x, y};
  placement.position = {Number(words, 0) * (x == 1 ? -1 : 1), Number(words, 1) * (y == 0 ? 1 : -1)};
}

/// size="592 84"; "fill" and "fill-48" span the parent, less that much.
void SizeAxis(const std::string& word, float& low, float& high, float& size) {
  if (!word.starts_with("fill")) {
    size = std::strtof(word.c_str(), nullptr);
    return;
  }
  low = 0;
  high = 1;
  size = std::strtof(word.c_str() + std::strlen("fill"), nullptr);
}

void Place(Node& node, const pugi::xml_node& xml) {
  Node::Placement placement = node.GetPlacement();
  if (const auto at = xml.attribute("at")) PlaceAt(placement, at.value());
  const std::vector<std::string> size = Words(xml.attribute("size").value());
  if (size.size() == 2) {
    SizeAxis(size[0], placement.anchorMin.x, placement.anchorMax.x, placement.size.x);
    SizeAxis(size[1], placement.anchorMin.y, placement.anchorMax.y, placement.size.y);
  }
  if (const auto fill = xml.attribute("fill"); fill || (size.empty() && !xml.attribute("at"))) {
    const std::vector<std::string> in = Words(fill.value());  // left, top, right, bottom
    placement.anchorMin = {0, 0};
    placement.anchorMax = {1, 1};
    placement.size = {-Number(in, 0) - Number(in, 2), -Number(in, 1) - Number(in, 3)};
    placement.position = Vec2{Number(in, 0), Number(in, 3)} + placement.size * placement.pivot;
  }
  if (const auto pivot = xml.attribute("pivot")) {
    const std::vector<std::string> words = Words(pivot.value());
    placement.pivot = {Number(words, 0), Number(words, 1)};
  }
  node.SetPlacement(placement);
  if (const auto scale = xml.attribute("scale")) {
    const std::vector<std::string> words = Words(scale.value());
    node.SetScale({Number(words, 0), Number(words, 1, Number(words, 0)), 1});
  }
  if (const auto turn = xml.attribute("rotation")) node.SetRotation({0, 0, turn.as_float()});
}

// ---------------------------------------------------------------- open words

/// "$icon" in an attribute becomes the word given for it; a word that nobody gives becomes nothing.
std::string FilledIn(const std::string& text, const Templates::Words& words) {
  std::string filled;
  for (size_t at = 0; at < text.size();) {
    const size_t dollar = std::min(text.find('$', at), text.size());
    filled += text.substr(at, dollar - at);
    if (dollar == text.size()) break;
    size_t end = dollar + 1;
    while (end < text.size() && std::isalnum(static_cast<unsigned char>(text[end]))) ++end;
    const auto word = words.find(text.substr(dollar + 1, end - dollar - 1));
    if (word != words.end()) filled += word->second;
    at = end;
  }
  return filled;
}

void FillIn(pugi::xml_node xml, const Templates::Words& words) {
  for (auto attribute = xml.first_attribute(); attribute;) {
    const auto next = attribute.next_attribute();
    if (std::strchr(attribute.value(), '$')) {
      attribute.set_value(FilledIn(attribute.value(), words).c_str());
      if (!*attribute.value()) xml.remove_attribute(attribute);
    }
    attribute = next;
  }
  for (const auto& child : xml.children()) FillIn(child, words);
}

// ---------------------------------------------------------------- clips

Clip ReadClip(const pugi::xml_node& xml) {
  static const std::map<std::string, Clip::Value, std::less<>> values = {
      {"position", Clip::Value::Position}, {"offset", Clip::Value::Offset}, {"scale", Clip::Value::Scale},
      {"rotation", Clip::Value::Rotation}, {"alpha", Clip::Value::Alpha},   {"active", Clip::Value::Active}};
  Clip clip;
  clip.name = xml.attribute("name").value();
  clip.seconds = xml.attribute("seconds").as_float();
  clip.isLoop = xml.attribute("loop").as_bool();
  for (const auto& trackXml : xml.children("track")) {
    const auto value = values.find(std::string_view(trackXml.attribute("value").value()));
    if (value == values.end()) continue;
    Clip::Track track{trackXml.attribute("node").value(), value->second, {}};
    for (const auto& key : trackXml.children("key")) {
      const std::vector<std::string> to = Words(key.attribute("to").value());
      const bool isScale = value->second == Clip::Value::Scale;
      track.keys.push_back(
          {key.attribute("at").as_float(),
           {Number(to, 0), Number(to, 1, isScale ? Number(to, 0) : 0), Number(to, 2, isScale ? 1 : 0)},
           EaseNamed(key.attribute("ease").value())});
    }
    clip.tracks.push_back(std::move(track));
  }
  for (const auto& event : xml.children("event")) {
    clip.events.push_back({event.attribute("at").as_float(clip.seconds), event.attribute("call").value()});
  }
  std::stable_sort(clip.events.begin(), clip.events.end(),
                   [](const auto& a, const auto& b) { return a.at < b.at; });
  return clip;
}

}  // namespace

struct Templates::Layout {
  std::string file;
  pugi::xml_document document;
  std::map<std::string, std::shared_ptr<const Clip>, std::less<>> clips;
  bool hasOpenWords = false;
};

/// One making of a layout: the tree first, then its wires, when every node is there.
class TemplateBuild {
 public:
  TemplateBuild(Templates& owner, const std::string& file) : templates(owner), place(file) {}

  std::unique_ptr<Node> Run(const pugi::xml_node& root) {
    auto top = std::make_unique<Node>();
    Fill(*top, root);
    for (const auto& [component, xml] : placed) {
      Wires::Attributes attributes;
      for (const auto& attribute : xml.attributes()) attributes[attribute.name()] = attribute.value();
      Wires wires(*component, attributes, place);
      // Each for itself: the rest of a page still works without one of its parts.
      Attempt(*component, "WireBase", [&, part = component] { part->WireBase(wires); });
      Attempt(*component, "Wire", [&, part = component] { part->Wire(wires); });
    }
    return top;
  }

 private:
  void Fill(Node& node, const pugi::xml_node& xml) {
    node.name = xml.attribute("name").value();
    node.reference = xml.attribute("ref").value();
    if (!xml.attribute("active").as_bool(true)) node.SetActive(false);
    Place(node, xml);
    ElementBuild build{templates, xml, node, place, &node};
    AddFrame(build);
    const auto& elements = Registry<Element>();
    const auto element = elements.find(std::string_view(xml.name()));
    if (element != elements.end()) {
      Attempt(place, [&] { element->second(build); });
    } else if (std::strcmp(xml.name(), "node") != 0) {
      build.Complain("there is no element <" + std::string(xml.name()) + ">");
    }
    for (const auto& child : xml.children()) {
      const bool isPart = child.type() == pugi::node_element && std::strcmp(child.name(), "clip") != 0;
      if (isPart) AddChild(*build.inside, child);
    }
    for (const std::string& kind : Words(xml.attribute("is").value())) AddKind(build, kind);
  }

  void AddChild(Node& parent, const pugi::xml_node& xml) {
    if (std::strcmp(xml.name(), "use") != 0) return Fill(parent.AddChild(), xml);
    Templates::Words words;
    for (const auto& attribute : xml.attributes()) words[attribute.name()] = attribute.value();
    auto made = templates.Make(xml.attribute("template").value(), words);
    if (!made) return;
    if (const auto name = xml.attribute("name")) made->name = name.value();
    if (const auto reference = xml.attribute("ref")) made->reference = reference.value();
    if (xml.attribute("at") || xml.attribute("size") || xml.attribute("fill")) Place(*made, xml);
    parent.Adopt(std::move(made));
  }

  void AddFrame(const ElementBuild& build) {
    Node& node = build.node;
    const pugi::xml_node& xml = build.xml;
    if (const auto alpha = xml.attribute("alpha")) {
      auto& group = node.Add<Group>();
      group.SetAlpha(alpha.as_float());
      group.SetWhole(xml.attribute("whole").as_bool());
    }
    if (const auto layer = xml.attribute("layer")) {
      std::vector<std::string> words = Words(layer.value());
      words.resize(2);
      if (!Stack::IsSortingLayer(words[0])) build.Complain("there is no sorting layer \"" + words[0] + "\"");
      node.Add<Layer>().Set(words[0], static_cast<int>(Number(words, 1)));
    }
    if (xml.attribute("window").as_bool()) node.Add<Window>();
    if (const auto clips = xml.attribute("clips")) node.Add<Animator>().states = templates.ClipsOf(clips.value());
  }

  void AddKind(const ElementBuild& build, const std::string& kind) {
    const auto& kinds = Registry<Templates::MakeComponent>();
    const auto found = kinds.find(kind);
    if (found == kinds.end()) return build.Complain("there is no component " + kind);
    auto component = found->second();
    placed.emplace_back(component.get(), build.xml);
    build.node.AddComponent(std::move(component));
  }

  Templates& templates;
  const std::string& place;
  std::vector<std::pair<Component*, pugi::xml_node>> placed;
};

// ---------------------------------------------------------------- templates

Templates::Templates(const Package& shipped, const Styles& styleSheet, const Sprites& pictures)
    : styles(styleSheet), sprites(pictures), package(shipped) {
  for (const std::string& file : package.List(folder)) {
    if (!file.ends_with(ending)) continue;
    files[Key(file.substr(folder.size(), file.size() - folder.size() - ending.size()))] = file;
  }
}

Templates::~Templates() = default;

std::string Templates::Key(std::string_view path) {
  std::string key(path);
  std::transform(key.begin(), key.end(), key.begin(), [](unsigned char sign) { return std::tolower(sign); });
  return key;
}

bool Templates::Has(std::string_view path) const { return files.contains(Key(path)); }

std::vector<std::string> Templates::All() const {
  std::vector<std::string> keys;
  for (const auto& [key, file] : files) keys.push_back(key);
  return keys;
}

const Templates::Layout* Templates::Load(std::string_view path) {
  const auto file = files.find(Key(path));
  if (file == files.end()) {
    LogError("There is no layout \"" + std::string(path) + "\"");
    return nullptr;
  }
  auto& layout = layouts[file->second];
  if (layout) return layout.get();
  layout = std::make_unique<Layout>();
  layout->file = file->second;
  const std::string text = package.Read(file->second).value_or("");
  layout->hasOpenWords = text.find('$') != std::string::npos;
  const auto result = layout->document.load_buffer(text.data(), text.size());
  if (!result) LogError(file->second + ": " + result.description());
  for (const auto& xml : layout->document.document_element().children("clip")) {
    auto clip = std::make_shared<const Clip>(ReadClip(xml));
    layout->clips[clip->name] = clip;
  }
  return layout.get();
}

const std::map<std::string, std::shared_ptr<const Clip>, std::less<>>& Templates::ClipsOf(std::string_view path) {
  static const std::map<std::string, std::shared_ptr<const Clip>, std::less<>> none;
  const Layout* layout = Load(path);
  return layout ? layout->clips : none;
}

const Templates::Layout* Templates::LoadWith(std::string_view path, const Words& words) {
  const Layout* open = Load(path);
  if (!open || !open->hasOpenWords) return open;
  std::string key = open->file;
  for (const auto& [name, word] : words) key += "\n" + name + "=" + word;
  auto& layout = layouts[key];
  if (!layout) {
    layout = std::make_unique<Layout>();
    layout->file = open->file;
    layout->document.reset(open->document);
    FillIn(layout->document.document_element(), words);
  }
  return layout.get();
}

std::unique_ptr<Node> Templates::Make(std::string_view path, const Words& words) {
  const Layout* layout = LoadWith(path, words);
  if (!layout || !layout->document.document_element()) return nullptr;
  return TemplateBuild(*this, layout->file).Run(layout->document.document_element());
}

Node* Templates::Instantiate(std::string_view path, Node* parent) {
  auto made = Make(path);
  if (!made) return nullptr;
  return &(parent ? *parent : App::Get().scenes.Active().Root()).Adopt(std::move(made));
}

void Templates::ReadPicturesAhead(std::string_view path) {
  const Layout* layout = Has(path) ? Load(path) : nullptr;
  if (layout) ReadPicturesAhead(layout->document.document_element());
}

void Templates::ReadPicturesAhead(const pugi::xml_node& xml) {
  const auto& readers = Registry<ReadAhead>();
  const auto readSprite = [this](std::string_view name) {
    if (sprites.Has(name)) Texture::ReadAhead(sprites.Find(name)->texture);
  };
  for (const auto& attribute : xml.attributes()) {
    const auto reader = readers.find(std::string_view(attribute.name()));
    reader == readers.end() ? readSprite(attribute.value()) : reader->second(attribute.value());
  }
  if (const char* style = xml.attribute("style").value(); styles.HasLook(xml.name(), style)) {
    const auto& look = styles.Look(xml.name(), style);
    for (const auto& [name, value] : look) readSprite(value);
    const auto ink = look.find("icons");
    readSprite(std::string("icon-") + xml.attribute("icon").value() + "-" +
               (ink == look.end() ? "ink" : ink->second));
  }
  for (const char* part : {"template", "row", "ahead"}) {
    for (const std::string& path : engine::Words(xml.attribute(part).value())) ReadPicturesAhead(path);
  }
  for (const auto& child : xml.children()) ReadPicturesAhead(child);
}

bool Templates::AddReadAhead(const char* attribute, ReadAhead read) {
  return Registry<ReadAhead>().emplace(attribute, std::move(read)).second;
}

bool Templates::AddKind(const char* name, MakeComponent make) {
  return Registry<MakeComponent>().emplace(name, make).second;
}

bool Templates::AddElement(const char* tag, Element element) {
  return Registry<Element>().emplace(tag, std::move(element)).second;
}

// ---------------------------------------------------------------- one element

bool ElementBuild::Has(const char* attribute) const { return !xml.attribute(attribute).empty(); }

std::string ElementBuild::Text(const char* attribute, std::string_view missing) const {
  return Has(attribute) ? xml.attribute(attribute).value() : std::string(missing);
}

float ElementBuild::Number(const char* attribute, float missing) const {
  return xml.attribute(attribute).as_float(missing);
}

bool ElementBuild::Flag(const char* attribute, bool missing) const {
  return xml.attribute(attribute).as_bool(missing);
}

Color ElementBuild::Tint(const char* attribute, Color missing) const {
  Color color = missing;
  if (Has(attribute) && !templates.styles.ReadColor(xml.attribute(attribute).value(), color)) {
    Complain("there is no colour \"" + Text(attribute) + "\"");
  }
  return color;
}

SpriteRef ElementBuild::Picture(const char* attribute) const {
  return Has(attribute) ? templates.sprites.Find(xml.attribute(attribute).value()) : nullptr;
}

void ElementBuild::Complain(std::string_view what) const { LogError(place + ": " + std::string(what)); }

}  // namespace engine
