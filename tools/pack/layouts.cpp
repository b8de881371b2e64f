/*
 * Checks XML layouts, in two passes that can run apart. One collects the names of all layouts and
 * then walks through each file, holding attributes against their forms, references against the
 * names, and templates against loops. The other looks up the pictures that sprites name. Both
 * leave values with a "$" alone, and both gather refusals file by file and end them only after the
 * last file.
 */
#include "pack/layouts.h"

#include <algorithm>
#include <cctype>
#include <iterator>
#include <map>
#include <pugixml.hpp>
#include <set>
#include <sstream>
#include <string>
#include <vector>

#include "engine/base/number.h"
#include "pack/files.h"
#include "pack/refusal.h"
#include "pack/xml.h"

namespace pack {

namespace fs = std::filesystem;

namespace {

bool IsNumber(const std::string& word) { return engine::ReadNumber<float>(word).has_value(); }

bool IsLength(const std::string& word) {
  // "fill" may stand alone or with a number right behind it: "fill-48" leaves "-48", which is one,
  // while "fillet" leaves "et" and fails.
  const bool isFill = word.starts_with("fill");
  return isFill ? word.size() == 4 || IsNumber(word.substr(4)) : IsNumber(word);
}

bool IsEdge(const std::string& word) {
  static const std::set<std::string> edges = {"top",      "bottom",    "left",        "right",       "center",
                                              "top-left", "top-right", "bottom-left", "bottom-right"};
  return edges.contains(word);
}

using Words = std::vector<std::string>;

bool AreNumbers(const Words& words, size_t from, size_t count) {
  // The size is compared first, so the start of the numbers can't lie past the end. The words
  // before it are only counted; whoever calls has to check them.
  return words.size() == from + count &&
         std::all_of(words.begin() + static_cast<std::ptrdiff_t>(from), words.end(), IsNumber);
}

// The test gets the value split into words, and the example goes into the refusal as it stands,
// quotes included. In "top 0 220" the edge moves the start to 1, and two numbers must follow; "16
// 24" starts at 0.
struct Form {
  bool (*holds)(const Words&);
  const char* example;
};

/// What stands in the attributes that every element may have.
const std::map<std::string_view, Form> forms = {
    {"at",
     {[](const Words& w) { return AreNumbers(w, !w.empty() && IsEdge(w[0]) ? 1 : 0, 2); },
      "\"top 0 220\" or \"16 24\""}},
    {"size",
     {[](const Words& w) { return w.size() == 2 && IsLength(w[0]) && IsLength(w[1]); },
      "\"592 84\" or \"fill-48 84\""}},
    {"fill", {[](const Words& w) { return w.empty() || AreNumbers(w, 0, 4); }, "\"24 102 24 0\""}},
    {"pivot", {[](const Words& w) { return AreNumbers(w, 0, 2); }, "\"0.5 0\""}},
    {"scale", {[](const Words& w) { return AreNumbers(w, 0, 1) || AreNumbers(w, 0, 2); }, "\"0.5\""}},
    {"rotation", {[](const Words& w) { return AreNumbers(w, 0, 1); }, "\"45\""}},
    {"layer", {[](const Words& w) { return AreNumbers(w, 1, 0) || AreNumbers(w, 1, 1); }, "\"Contents 1\""}}};

/// Attributes that name another layout.
constexpr std::string_view references[] = {"template", "clips", "row"};

// Layouts are compared without regard to case, so names and references both have to pass through
// here. The sign is unsigned because tolower isn't defined for negative values other than EOF.
std::string Key(std::string name) {
  std::transform(name.begin(), name.end(), name.begin(), [](unsigned char sign) { return std::tolower(sign); });
  return name;
}

/// Which layouts each one is made of.
using Uses = std::map<std::string, std::set<std::string>>;

// Searches from the whole down through its parts. If a uses b and b uses c, then c is within a.
// What was seen before isn't entered again, so the search ends even where other layouts form a
// loop.
bool IsWithin(const std::string& layout, const std::string& whole, const Uses& uses, std::set<std::string>& seen) {
  if (layout == whole) return true;
  const auto parts = uses.find(whole);
  return parts != uses.end() && seen.insert(whole).second &&
         std::ranges::any_of(parts->second,
                             [&](const std::string& part) { return IsWithin(layout, part, uses, seen); });
}

// Walks through one file, but writes into uses that are common to all files; only so can a loop
// across several files be found. It keeps references, so the path, the text and the names must
// outlive it.
class Check : public pugi::xml_tree_walker {
 public:
  Check(const fs::path& checked, const std::string& key, const std::string& bytes, const std::set<std::string>& all,
        Uses& known)
      : file(checked), name(key), text(bytes), layouts(all), uses(known) {}

  bool for_each(pugi::xml_node& element) override {
    // A clip's keys speak of times.
    const bool isInClip =
        std::string_view(element.parent().name()) == "clip" || std::string_view(element.parent().name()) == "track";
    // Returning true goes on with the walk, while false would end it for the whole document. Only
    // direct children of a clip or track are passed over.
    if (isInClip || element.type() != pugi::node_element) return true;
    for (const auto& attribute : element.attributes()) {
      const std::string_view value = attribute.value();
      if (value.find('$') == std::string_view::npos) CheckOne(element, attribute.name(), std::string(value));
    }
    return true;
  }

 private:
  void CheckOne(const pugi::xml_node& element, std::string_view word, const std::string& value) const {
    const auto form = forms.find(word);
    std::istringstream words(value);
    // Words are split at any run of white space, so extra blanks between numbers do no harm.
    if (form != forms.end() && !form->second.holds({std::istream_iterator<std::string>(words), {}})) {
      Refuse(element, std::string(word) + "=\"" + value + "\" should be like " + form->second.example);
    }
    const bool isReference = std::find(std::begin(references), std::end(references), word) != std::end(references);
    if (isReference && !layouts.contains(Key(value))) Refuse(element, "there is no layout \"" + value + "\"");
    // Clips and rows need only exist. Since they never enter the uses, a row may even name the
    // layout in which it stands.
    if (word != "template") return;
    // Entered before the search. If a and b name each other, a passes while nothing is known of b,
    // and b is then refused, because a already leads to it. A layout that names itself is found at
    // once.
    uses[name].insert(Key(value));
    std::set<std::string> seen;
    if (IsWithin(name, Key(value), uses, seen)) Refuse(element, "the layout would lie within itself");
  }

  [[noreturn]] void Refuse(const pugi::xml_node& element, const std::string& reason) const {
    // The offset counts from the start of the parsed text, so text has to be the very one that the
    // document was read from.
    RefuseAt(file, text, element.offset_debug(), reason);
  }

  const fs::path& file;
  // A copy, since the key that is passed in is a temporary.
  const std::string name;
  const std::string& text;
  const std::set<std::string>& layouts;
  Uses& uses;
};

std::map<std::string, fs::path> LayoutsIn(const fs::path& folder) {
  std::map<std::string, fs::path> files;
  if (!fs::exists(folder)) return files;
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    if (entry.path().extension() != ".xml") continue;
    // The name is the path below the folder without its ending: "menu/main.xml" becomes
    // "menu/main". The map sorts them, so files are checked in the same order however the disk
    // lists them.
    files[entry.path().lexically_relative(folder).replace_extension().generic_string()] = entry.path();
  }
  return files;
}

}  // namespace

void CheckLayouts(const fs::path& folder) {
  const auto files = LayoutsIn(folder);
  std::set<std::string> names;
  // All names have to be known before the first check, as a layout may refer to one that comes
  // later.
  for (const auto& [name, file] : files) names.insert(Key(name));
  Uses uses;
  Refusals refused;
  for (const auto& layout : files) {
    refused.Gather([&] {
      const auto& [name, file] = layout;
      const std::string text = ReadFile(file);
      pugi::xml_document document;
      ReadXml(file, text, document);
      Check check(file, Key(name), text, names, uses);
      document.traverse(check);
    });
  }
  refused.End();
}

void CheckSprites(const fs::path& folder, const std::set<std::string>& pictures) {
  Refusals refused;
  for (const auto& layout : LayoutsIn(folder)) {
    refused.Gather([&] {
      const fs::path& file = layout.second;
      const std::string text = ReadFile(file);
      pugi::xml_document document;
      ReadXml(file, text, document);
      for (const pugi::xpath_node& shown : document.select_nodes("//@sprite")) {
        // Finds the attribute at any depth, inside clips too. Unlike layouts, pictures are
        // compared with their case.
        const std::string name = shown.attribute().value();
        if (name.find('$') != name.npos || pictures.contains(name)) continue;
        // The hit is an attribute, so the position comes from the element that bears it.
        RefuseAt(file, text, shown.parent().offset_debug(), "art/textures.json has no picture \"" + name + "\"");
      }
    });
  }
  refused.End();
}

}  // namespace pack
