#include "pack/stories.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <set>
#include <string_view>

#include "core/config/sound.h"
#include "pack/files.h"
#include "pack/output.h"
#include "pack/refusal.h"
#include "pack/resources.h"
#include "pack/script.h"
#include "pack/table.h"

namespace pack {

namespace fs = std::filesystem;
using nlohmann::json;

namespace {

/// Kinds of what a story loads, by the numbers that the game has for them.
enum Category { FIGURE = 1, PLACE = 2, ITEM = 3, STILL = 4, MUSIC = 5, EFFECTS = 6, VOICES = 7 };

constexpr struct {
  std::string_view tag;
  Category category;
  std::string_view resource;  // $title: what the script's ip_set names
} LOADS[] = {
    {"persona_load", FIGURE, "asset_bundle/android/personas/$title/$storage"},
    {"bg_load", PLACE, "image/novel/background/$title/$storage.jpg"},
    {"item_window_load", ITEM, "image/novel/itemwindow/$storage.png"},
    {"still_load", STILL, "image/still/$storage/1.jpg"},
};

std::string Filled(std::string text, const std::string& word, const std::string& value) {
  const size_t place = text.find(word);
  return place == text.npos ? text : text.replace(place, word.size(), value);
}

/// Writes down what one script loads, in its order.
class Script {
 public:
  Script(int number, const std::map<std::string, std::string>& sheets, const Resources& made)
      : id(number), sheetOf(sheets), resources(made) {}

  void Read(const fs::path& file, json& list) {
    for (Tag& tag : ReadScript(file)) Read(tag, list);
  }

 private:
  void Read(Tag& tag, json& list) {
    if (tag.name == "ip_set") title = tag.values["name"];
    for (const auto& [name, category, resource] : LOADS) {
      if (tag.name != name) continue;
      const std::string& storage = tag.values["storage"];
      const std::string wanted = Filled(Filled(std::string(resource), "$title", title), "$storage", storage);
      if (!resources.Has(wanted)) throw Refusal(tag.place + "nothing makes \"" + wanted + "\"");
      Add(category, storage, tag.values["name"], list);
    }
    if (tag.name == "bgm_play" || tag.name == "se_play" || tag.name == "voice_play")
      AddSheet(tag, tag.values["storage"], list);
    if (tag.name == "message" && tag.values.contains("voice")) AddSheet(tag, tag.values["voice"], list);
  }

  void AddSheet(const Tag& tag, const std::string& cue, json& list) {
    const auto sheet = sheetOf.find(cue);
    if (sheet == sheetOf.end()) throw Refusal(tag.place + "sound/sheets.csv has no cue \"" + cue + "\"");
    if (IsAlwaysBound(sheet->second)) return;
    const size_t slash = sheet->second.find('/');
    const std::string kind = sheet->second.substr(0, slash), name = sheet->second.substr(slash + 1);
    Add(kind == "bgm" ? MUSIC : kind == "se" ? EFFECTS : VOICES, name, name, list);
  }

  static bool IsAlwaysBound(const std::string& sheet) {
    const auto& kept = Zeph::GameConfig::Sound::defaultSoundList;
    return sheet.starts_with("build_") || std::any_of(kept.begin(), kept.end(), [&](const auto& each) {
             return sheet.ends_with("/" + std::string(each.name));
           });
  }

  void Add(Category category, const std::string& storage, const std::string& name, json& list) {
    if (!known.emplace(category, storage + ' ' + name).second) return;
    list.push_back(
        {{"novel_id", id}, {"category", int(category)}, {"storage", storage}, {"name", name}, {"del_flg", 0}});
  }

  int id;
  const std::map<std::string, std::string>& sheetOf;
  const Resources& resources;
  std::string title;
  std::set<std::pair<Category, std::string>> known;
};

/// Somebody wrote a story and forgot to say what it is.
void FindStrangers(const fs::path& folder, const std::set<std::string>& listed) {
  if (!fs::exists(folder / "scripts")) return;
  for (const auto& entry : fs::directory_iterator(folder / "scripts")) {
    if (listed.contains(entry.path().stem())) continue;
    throw Refusal(entry.path().string() + ": " + (folder / "stories.csv").string() +
                  " has no line for this script");
  }
}

}  // namespace

void AddStories(const fs::path& content, const std::map<std::string, std::string>& sheetOf, Resources& resources,
                Output& output) {
  const fs::path folder = content / "stories";
  json needs = json::array();
  std::set<std::string> listed;
  for (const Row& row : ReadTable(folder / "stories.csv", {"file", "id"})) {
    const fs::path file = folder / "scripts" / (row["file"] + ".txt");
    if (!fs::is_regular_file(file)) row.Refuse("there is no script " + file.string());
    const int id = row.Number("id");
    Script(id, sheetOf, resources).Read(file, needs);
    resources.Add({row.Where(), "scenarios/script/" + std::to_string(id) + ".txt", Kind::SCENARIOS,
                   [file] { return ReadFile(file); }});
    listed.insert(row["file"]);
  }
  FindStrangers(folder, listed);
  output.Put("data/resource/sys_version_resource_novel.json", json{{"list", needs}}.dump());
}

}  // namespace pack
