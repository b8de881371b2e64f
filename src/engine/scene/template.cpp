/*
 * Builds node trees from the XML layouts of a package. Templates finds a layout by its path,
 * parses it once and keeps it; a layout with "$" words also gets a filled-in copy for the words it
 * is used with. TemplateBuild then makes the nodes from the top down, nests the layouts named by
 * <use>, and wires the components when the whole tree stands. Elements, component kinds and
 * readers of pictures come from registries that other code fills. The first making of a layout
 * also notes which attributes are asked for, so that the rest can be logged.
 */
#include "engine/scene/template.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <cstring>
#include <pugixml.hpp>
#include <set>
#include <sstream>
#include <utility>

#include "engine/app.h"
#include "engine/base/number.h"
#include "engine/pictures/texture.h"
#include "engine/scene/animator.h"
#include "engine/scene/graphic.h"
#include "engine/scene/scene.h"
#include "engine/scene/stack.h"
#include "engine/scene/style.h"
#include "engine/scene/wires.h"
#include "engine/store/package.h"

namespace engine {
namespace {

constexpr std::string_view folder = "layouts/";
constexpr std::string_view ending = ".xml";

// One map for each T, made when first asked for, so entries can be added from static initialisers
// in whatever order those run.
template <class T>
std::map<std::string, T, std::less<>>& Registry() {
  static std::map<std::string, T, std::less<>> registry;
  return registry;
}

// Splits at white space. An empty text gives an empty list, which Place() takes as "not given".
std::vector<std::string> Words(const char* text) {
  std::istringstream stream(text);
  return {std::istream_iterator<std::string>(stream), {}};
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
  if (!words.empty() && !ReadNumber<float>(words[0])) {
    edge = words[0];
    words.erase(words.begin());
  }
  // Sides are found within the word, so "bottom-right" names two of them. An axis without a named
  // side stays in the middle, at 0.5.
  const auto names = [&](const char* side) { return edge.find(side) != std::string::npos; };
  const float x = names("left") ? 0.f : names("right") ? 1.f : 0.5f;
  const float y = names("bottom") ? 0.f : names("top") ? 1.f : 0.5f;
  placement.anchorMin = placement.anchorMax = placement.pivot = {x, y};
  // y grows upwards, while offsets count inwards or down. "top 0 220" gives the anchor (0.5, 1)
  // and the position (0, -220), "bottom 0 40" the position (0, 40), and "right 16 0" the position
  // (-16, 0).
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
  // For a stretched axis the size is what is added to the parent's: "fill-48" leaves "-48" to be
  // read, so the node is 48 smaller, and a bare "fill" leaves nothing, which reads as 0.
  size = std::strtof(word.c_str() + std::strlen("fill"), nullptr);
}

void Place(Node& node, const Attributes& about) {
  // Starts from the placement the node already has, so a <use> that gives only a size keeps the
  // position its layout chose.
  Node::Placement placement = node.GetPlacement();
  const auto at = about.Find("at");
  if (at) PlaceAt(placement, at.value());
  const std::vector<std::string> size = Words(about.Find("size").value());
  if (size.size() == 2) {
    SizeAxis(size[0], placement.anchorMin.x, placement.anchorMax.x, placement.size.x);
    SizeAxis(size[1], placement.anchorMin.y, placement.anchorMax.y, placement.size.y);
  }
  // A node with neither a place nor a size covers its parent.
  if (const auto fill = about.Find("fill"); fill || (size.empty() && !at)) {
    const std::vector<std::string> in = Words(fill.value());  // left, top, right, bottom
    placement.anchorMin = {0, 0};
    placement.anchorMax = {1, 1};
    placement.size = {-Number(in, 0) - Number(in, 2), -Number(in, 1) - Number(in, 3)};
    // The position is that of the pivot. With fill="10 20 30 40" the size is (-40, -60), and with
    // the pivot in the middle the position is (10, 40) + (-20, -30) = (-10, 10).
    placement.position = Vec2{Number(in, 0), Number(in, 3)} + placement.size * placement.pivot;
  }
  if (const auto pivot = about.Find("pivot")) {
    const std::vector<std::string> words = Words(pivot.value());
    placement.pivot = {Number(words, 0), Number(words, 1)};
  }
  node.SetPlacement(placement);
  if (const auto scale = about.Find("scale")) {
    const std::vector<std::string> words = Words(scale.value());
    // A single number scales both axes.
    node.SetScale({Number(words, 0), Number(words, 1, Number(words, 0)), 1});
  }
  if (const float turn = about.Number("rotation")) node.SetRotation({0, 0, turn});
}

// ---------------------------------------------------------------- open words

/// The "icon" of "$icon".
std::string WordBehind(const std::string& text, size_t dollar) {
  // The word ends before the first sign that is neither letter nor digit, so "$icon-ink" opens
  // "icon". The signs are taken as unsigned because isalnum() isn't defined for negative values.
  const auto begin = text.begin() + static_cast<std::ptrdiff_t>(dollar) + 1;
  return {begin, std::find_if_not(begin, text.end(), [](unsigned char sign) { return std::isalnum(sign); })};
}

std::set<std::string> OpenWordsOf(const std::string& text) {
  std::set<std::string> words;
  for (size_t at = text.find('$'); at != text.npos; at = text.find('$', at + 1)) words.insert(WordBehind(text, at));
  return words;
}

/// "$icon" in an attribute becomes the word given for it; a word that nobody gives becomes nothing.
std::string FilledIn(const std::string& text, const Templates::Words& words) {
  // With the word name given as "key", "icon-$name-ink" becomes "icon-" + "key" + "-ink". Words
  // put in aren't searched again, so a "$" within one stays as it is.
  std::string filled;
  for (size_t at = 0; at < text.size();) {
    const size_t dollar = std::min(text.find('$', at), text.size());
    filled += text.substr(at, dollar - at);
    if (dollar == text.size()) break;
    const std::string name = WordBehind(text, dollar);
    const auto word = words.find(name);
    if (word != words.end()) filled += word->second;
    at = dollar + 1 + name.size();
  }
  return filled;
}

void FillIn(pugi::xml_node xml, const Templates::Words& words) {
  for (auto attribute = xml.first_attribute(); attribute;) {
    // Fetched first, as the attribute may be removed below.
    const auto next = attribute.next_attribute();
    if (std::strchr(attribute.value(), '$')) {
      attribute.set_value(FilledIn(attribute.value(), words).c_str());
      // An attribute left empty is taken out, so that it counts as not given and its reader falls
      // back on the default.
      if (!*attribute.value()) xml.remove_attribute(attribute);
    }
    attribute = next;
  }
  for (const auto& child : xml.children()) FillIn(child, words);
}

// ---------------------------------------------------------------- what nobody reads

bool IsClip(const pugi::xml_node& xml) { return std::strcmp(xml.name(), "clip") == 0; }

/// It is misspelt, or has lost its reader. Clips are read by themselves.
void LogUnread(const pugi::xml_node& xml, const std::string& place, const Attributes::Asked& sorted) {
  for (const auto& attribute : xml.attributes()) {
    // pugixml makes hash_value() from the attribute's place in the document, not from its text, so
    // the same name on two elements is told apart. The search needs the list sorted, which the
    // other LogUnread() sees to.
    if (std::binary_search(sorted.begin(), sorted.end(), attribute.hash_value())) continue;
    const std::string name = xml.attribute("name").value();
    LogError(place + ": nobody reads " + attribute.name() + "=\"" + attribute.value() + "\" of <" + xml.name() +
             (name.empty() ? "" : " name=\"" + name + "\"") + ">");
  }
  for (const auto& child : xml.children()) {
    if (!IsClip(child)) LogUnread(child, place, sorted);
  }
}

void LogUnread(const pugi::xml_node& xml, const std::string& place, Attributes::Asked&& asked) {
  std::sort(asked.begin(), asked.end());
  LogUnread(xml, place, asked);
}

// ---------------------------------------------------------------- clips

class ClipReader {
 public:
  // Keeps a reference to the file name, which has to outlive the reader. Read() moves the clip out
  // at its end, so each reader serves for one clip.
  explicit ClipReader(const std::string& file) : place(file) {}

  Clip Read(const pugi::xml_node& xml) {
    const Attributes about(xml, place, &asked);
    clip.name = about.Text("name");
    clip.seconds = about.Number("seconds");
    clip.isLoop = about.Flag("loop");
    for (const auto& track : xml.children("track")) ReadTrack(track);
    for (const auto& event : xml.children("event")) {
      const Attributes at(event, place, &asked);
      // An event without a time comes at the clip's end; this is why seconds is read before the
      // events.
      clip.events.push_back({at.Number("at", clip.seconds), at.Text("call")});
    }
    // Events of the same time keep the order of the file.
    std::stable_sort(clip.events.begin(), clip.events.end(),
                     [](const auto& a, const auto& b) { return a.at < b.at; });
    LogUnread(xml, place, std::move(asked));
    return std::move(clip);
  }

 private:
  void ReadTrack(const pugi::xml_node& xml) {
    static const std::map<std::string_view, Clip::Value> values = {
        {"position", Clip::Value::Position}, {"offset", Clip::Value::Offset}, {"scale", Clip::Value::Scale},
        {"rotation", Clip::Value::Rotation}, {"alpha", Clip::Value::Alpha},   {"active", Clip::Value::Active}};
    const Attributes about(xml, place, &asked);
    const std::string name = about.Text("value");
    const auto value = values.find(name);
    // Only this track is dropped; the others still play.
    if (value == values.end()) return about.Complain("clips move no \"" + name + "\"");
    Clip::Track track{about.Text("node"), value->second, {}};
    for (const auto& key : xml.children("key")) track.keys.push_back(ReadKey({key, place, &asked}, value->second));
    clip.tracks.push_back(std::move(track));
  }

  static Clip::Key ReadKey(const Attributes& about, Clip::Value value) {
    const std::vector<float> to = about.Numbers("to", {1, 2, 3});
    const bool isScale = value == Clip::Value::Scale;
    // Numbers left out depend on what moves: to="2" means (2, 2, 1) for a scale, but (2, 0, 0) for
    // a position.
    const auto number = [&](size_t index, float missing) { return index < to.size() ? to[index] : missing; };
    const auto manner = about.Find("ease");
    const Ease ease = EaseNamed(manner.value());
    // A named ease that comes out as Linear is taken as unknown. Linear motion is had by leaving
    // the attribute out.
    if (manner && ease == Ease::Linear) about.Complain(std::string("nothing moves \"") + manner.value() + "\"");
    return {about.Number("at"),
            {number(0, 0), number(1, isScale ? number(0, 0) : 0), number(2, isScale ? 1 : 0)},
            ease};
  }

  const std::string& place;
  Clip clip;
  Attributes::Asked asked;
};

}  // namespace

// One parsed layout file, or a copy with its open words filled in. Such a copy carries neither
// clips nor openWords; those are found in the layout that Load() gives.
struct Templates::Layout {
  std::string file;
  pugi::xml_document document;
  std::map<std::string, std::shared_ptr<const Clip>, std::less<>> clips;
  std::set<std::string> openWords;
  // Mutable because layouts are handed out as const, yet their first making has to clear it.
  mutable bool isNew = true;  // nothing has been made of it
};

/// One making of a layout: the tree first, then its wires, when every node is there.
class TemplateBuild {
 public:
  /// Within the making of another layout, which uses this one, or of none.
  static std::unique_ptr<Node> Make(Templates& templates, const TemplateBuild* outer, std::string_view path,
                                    const Templates::Words& words) {
    const Templates::Layout* layout = templates.LoadWith(path, words);
    if (!layout || !layout->document.document_element()) return nullptr;
    // Goes up the chain of users by file name. If A uses B and B uses A again, the second A is
    // refused here; otherwise the making would never end.
    if (outer && outer->IsWithin(layout->file)) {
      LogError(layout->file + ": it can't lie within itself");
      return nullptr;
    }
    return TemplateBuild(templates, outer, *layout).Run(layout->document.document_element());
  }

 private:
  /// The first making of a layout tells what nobody reads in it.
  TemplateBuild(Templates& owner, const TemplateBuild* user, const Templates::Layout& layout)
      : templates(owner),
        outer(user),
        place(layout.file),
        asked(std::exchange(layout.isNew, false) ? &noted : nullptr) {}

  bool IsWithin(const std::string& file) const { return place == file || (outer && outer->IsWithin(file)); }

  std::unique_ptr<Node> Run(const pugi::xml_node& root) {
    auto top = std::make_unique<Node>();
    Fill(*top, root);
    // Children are filled before their parent's components are added, so inner components are
    // wired before outer ones. Layouts brought in by <use> have been wired completely by then.
    for (const auto& [component, xml] : placed) {
      const Attributes about(xml, place, asked);
      Wires wires(*component, about);
      // Each for itself: the rest of a page still works without one of its parts.
      Attempt(*component, "WireBase", [&, part = component] { part->WireBase(wires); });
      Attempt(*component, "Wire", [&, part = component] { part->Wire(wires); });
    }
    // Must come after the wiring, as components read their attributes there, too.
    if (asked) LogUnread(root, place, std::move(noted));
    return top;
  }

  void Fill(Node& node, const pugi::xml_node& xml) {
    // Children go into build.inside. It starts as the node itself, and the element may point it at
    // another node, which is why elements run before the children are added.
    ElementBuild build{{xml, place, asked}, templates, node, &node};
    node.name = build.Find("name").value();
    node.reference = build.Find("ref").value();
    if (!build.Flag("active", true)) node.SetActive(false);
    Place(node, build);
    AddFrame(build);
    const auto& elements = Registry<Element>();
    const auto element = elements.find(std::string_view(xml.name()));
    if (element != elements.end()) {
      Attempt(place, [&] { element->second(build); });
    } else if (std::strcmp(xml.name(), "node") != 0) {
      build.Complain("there is no element <" + std::string(xml.name()) + ">");
    }
    for (const auto& child : xml.children()) {
      if (child.type() == pugi::node_element && !IsClip(child)) AddChild(*build.inside, child);
    }
    for (const std::string& kind : Words(build.Find("is").value())) AddKind(build, xml, kind);
    // Marks the attribute as read, since ReadPicturesAhead() uses it and no element here does.
    if (asked) build.Find("ahead");  // read before the page came
  }

  void AddChild(Node& parent, const pugi::xml_node& xml) {
    // Any element but <use> simply becomes a child node.
    if (std::strcmp(xml.name(), "use") != 0) return Fill(parent.AddChild(), xml);
    const Attributes about(xml, place, asked);
    Templates::Words words;
    // Every attribute of the <use> serves as a word for the layout's "$" places.
    for (const auto& attribute : xml.attributes()) words[attribute.name()] = attribute.value();
    const char* path = about.Find("template").value();
    auto made = Make(templates, this, path, words);
    if (!made) return;
    if (asked) {
      // Words that the layout opens count as read on the <use>, so they aren't logged as unread.
      // They come from Load(), as a filled-in copy doesn't list them.
      for (const std::string& word : templates.Load(path)->openWords) about.Find(word.c_str());
    }
    // The name and reference given on the <use> replace those of the layout's own top node.
    if (const auto name = about.Find("name")) made->name = name.value();
    if (const auto reference = about.Find("ref")) made->reference = reference.value();
    // Without this test Place() would find neither a place nor a size and stretch the node over
    // its parent.
    if (about.Has("at") || about.Has("size") || about.Has("fill")) Place(*made, about);
    parent.Adopt(std::move(made));
  }

  void AddFrame(const ElementBuild& build) {
    Node& node = build.node;
    if (build.Has("alpha")) {
      // "whole" is read only together with "alpha", since no group is made without it.
      auto& group = node.Add<Group>();
      group.SetAlpha(build.Number("alpha"));
      group.SetWhole(build.Flag("whole"));
    }
    if (const auto layer = build.Find("layer")) {
      std::vector<std::string> words = Words(layer.value());
      // Makes sure that both words exist. A missing order is then an empty word and reads as 0.
      words.resize(2);
      if (!Stack::IsSortingLayer(words[0])) build.Complain("there is no sorting layer \"" + words[0] + "\"");
      node.Add<Layer>().Set(words[0], static_cast<int>(Number(words, 1)));
    }
    if (build.Flag("window")) node.Add<Window>();
    if (const auto clips = build.Find("clips")) node.Add<Animator>().states = templates.ClipsOf(clips.value());
  }

  void AddKind(const ElementBuild& build, const pugi::xml_node& xml, const std::string& kind) {
    const auto& kinds = Registry<Templates::MakeComponent>();
    const auto found = kinds.find(kind);
    if (found == kinds.end()) return build.Complain("there is no component " + kind);
    auto component = found->second();
    // The plain pointer stays good when the component moves to its node, and Run() holds the tree
    // until the wiring is over.
    placed.emplace_back(component.get(), xml);
    build.node.AddComponent(std::move(component));
  }

  Templates& templates;
  const TemplateBuild* const outer;  // of the layout that uses this one
  const std::string& place;
  std::vector<std::pair<Component*, pugi::xml_node>> placed;
  Attributes::Asked noted;
  // Null except in the first making of a layout; then attributes are noted in the list above.
  Attributes::Asked* const asked;
};

// ---------------------------------------------------------------- templates

Templates::Templates(const Package& shipped, const Styles& styleSheet, const Sprites& pictures)
    : styles(styleSheet), sprites(pictures), package(shipped) {
  for (const std::string& file : package.List(folder)) {
    if (!file.ends_with(ending)) continue;
    // "layouts/Shop/Row.xml" is filed under "shop/row": folder and ending are cut off and the rest
    // is put in lower case. The value keeps the file's true spelling, which Read() is given later.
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
  // The slot is made empty at the first request and filled below. Layouts are never dropped from
  // this map, so pointers and references into them hold as long as the Templates object.
  auto& layout = layouts[file->second];
  if (layout) return layout.get();
  layout = std::make_unique<Layout>();
  layout->file = file->second;
  // A file that can't be read counts as empty text. The layout is kept all the same, so the error
  // is logged once and later makings give no node.
  const std::string text = package.Read(file->second).value_or("");
  layout->openWords = OpenWordsOf(text);
  // load_buffer() works on its own copy, so text may go at the end of this function.
  const auto result = layout->document.load_buffer(text.data(), text.size());
  if (!result) LogError(file->second + ": " + result.description());
  for (const auto& xml : layout->document.document_element().children("clip")) {
    auto clip = std::make_shared<const Clip>(ClipReader(layout->file).Read(xml));
    layout->clips[clip->name] = clip;
  }
  return layout.get();
}

// Looks for a word in a list held by an attribute of the layout's root. Has() is asked first, so
// an unknown path gives false without an error in the log.
bool Templates::Names(std::string_view path, const char* attribute, std::string_view word) {
  const Layout* layout = Has(path) ? Load(path) : nullptr;
  if (!layout) return false;
  // The namespace is needed, because within the class Words is the type of the words given.
  const auto words = engine::Words(layout->document.document_element().attribute(attribute).value());
  return std::ranges::find(words, word) != words.end();
}

const std::map<std::string, std::shared_ptr<const Clip>, std::less<>>& Templates::ClipsOf(std::string_view path) {
  static const std::map<std::string, std::shared_ptr<const Clip>, std::less<>> none;
  const Layout* layout = Load(path);
  return layout ? layout->clips : none;
}

const Templates::Layout* Templates::LoadWith(std::string_view path, const Words& words) {
  const Layout* open = Load(path);
  if (!open || open->openWords.empty()) return open;
  std::string key = open->file;
  // A copy's key is the file name followed by a line for each word, such as "layouts/row.xml",
  // then "icon=key". Each set of words thus has a copy of its own beside the open layout in the
  // same map.
  for (const auto& [name, word] : words) key += "\n" + name + "=" + word;
  auto& layout = layouts[key];
  if (!layout) {
    layout = std::make_unique<Layout>();
    layout->file = open->file;
    // Copies the whole document, so that filling in leaves the open one untouched for other words.
    layout->document.reset(open->document);
    FillIn(layout->document.document_element(), words);
  }
  return layout.get();
}

std::unique_ptr<Node> Templates::Make(std::string_view path, const Words& words) {
  return TemplateBuild::Make(*this, nullptr, path, words);
}

Node* Templates::Instantiate(std::string_view path, Node* parent) {
  auto made = Make(path);
  if (!made) return nullptr;
  // Without a parent, the tree goes under the root of the newest scene, which Active() makes if
  // there is none.
  return &(parent ? *parent : App::Get().scenes.Active().Root()).Adopt(std::move(made));
}

void Templates::ReadPicturesAhead(std::string_view path) {
  Seen seen;
  ReadPicturesAhead(path, seen);
}

void Templates::ReadPicturesAhead(std::string_view path, Seen& seen) {
  const Layout* layout = Has(path) ? Load(path) : nullptr;
  // Each layout is gone through once in a run, so layouts that name each other don't lead round in
  // circles.
  if (layout && seen.insert(layout).second) ReadPicturesAhead(layout->document.document_element(), seen);
}

void Templates::ReadPicturesAhead(const pugi::xml_node& xml, Seen& seen) {
  const auto& readers = Registry<ReadAhead>();
  const auto readSprite = [this](std::string_view name) {
    // Asks first, as most attribute values are no picture names at all.
    if (sprites.Has(name)) Texture::ReadAhead(sprites.Find(name)->texture);
  };
  for (const auto& attribute : xml.attributes()) {
    const auto reader = readers.find(std::string_view(attribute.name()));
    // An attribute with a reader of its own goes to that reader; any other value is tried as the
    // name of a sprite.
    reader == readers.end() ? readSprite(attribute.value()) : reader->second(attribute.value());
  }
  if (const char* style = xml.attribute("style").value(); styles.HasLook(xml.name(), style)) {
    const auto& look = styles.Look(xml.name(), style);
    for (const auto& [name, value] : look) readSprite(value);
    const auto ink = look.find("icons");
    // The sprite of an icon is put together from its name and the look's "icons" value: icon="key"
    // gives "icon-key-ink", or "icon-key-white" if the look says icons="white".
    readSprite(std::string("icon-") + xml.attribute("icon").value() + "-" +
               (ink == look.end() ? "ink" : ink->second));
  }
  // These attributes name further layouts, several if need be, whose pictures are then read as
  // well.
  for (const char* part : {"template", "row", "ahead"}) {
    for (const std::string& path : engine::Words(xml.attribute(part).value())) ReadPicturesAhead(path, seen);
  }
  for (const auto& child : xml.children()) ReadPicturesAhead(child, seen);
}

bool Templates::AddReadAhead(const char* attribute, ReadAhead read) {
  // The first reader for an attribute stays; a second one is not taken and gives false.
  return Registry<ReadAhead>().emplace(attribute, std::move(read)).second;
}

bool Templates::AddKind(const char* name, MakeComponent make) {
  // A name used twice is an error here, while the other two registries just answer false and keep
  // the first entry.
  if (Registry<MakeComponent>().emplace(name, make).second) return true;
  throw std::logic_error(std::string("Two components are called ") + name);
}

bool Templates::AddElement(const char* tag, Element element) {
  return Registry<Element>().emplace(tag, std::move(element)).second;
}

// ---------------------------------------------------------------- one element

Color ElementBuild::Tint(const char* attribute, Color missing) const {
  Color color = missing;
  // An attribute that isn't there gives the fallback quietly; only one that can't be read is
  // complained about.
  if (Has(attribute) && !templates.styles.ReadColor(Text(attribute), color)) {
    Complain("there is no colour \"" + Text(attribute) + "\"");
  }
  return color;
}

SpriteRef ElementBuild::Picture(const char* attribute) const {
  return Has(attribute) ? templates.sprites.Find(Text(attribute)) : nullptr;
}

Vec2 ElementBuild::Pair(const char* attribute, Vec2 missing) const {
  const std::vector<float> numbers = Numbers(attribute, {1, 2});
  // A single number serves for both: "12" gives (12, 12), and "12 8" gives (12, 8).
  return numbers.empty() ? missing : Vec2{numbers.front(), numbers.back()};
}

Box ElementBuild::Padding(const char* attribute) const {
  const std::vector<float> in = Numbers(attribute, {4});
  // The second and fourth numbers change places on their way into the Box: "1 2 3 4" becomes
  // Box{1, 4, 3, 2}.
  return in.empty() ? Box{} : Box{in[0], in[3], in[2], in[1]};
}

Vec2 ElementBuild::Align(Vec2 missing) const {
  Vec2 align = missing;
  if (!ReadAlign(Text("align"), align)) Complain("there is no alignment \"" + Text("align") + "\"");
  return align;
}

}  // namespace engine
