#include "pack/stories.h"

#include <algorithm>
#include <set>
#include <string_view>

#include "core/config/sound.h"
#include "engine/store/json.h"
#include "pack/files.h"
#include "pack/output.h"
#include "pack/refusal.h"
#include "pack/resources.h"
#include "pack/story_check.h"
#include "pack/table.h"

namespace pack {

namespace fs = std::filesystem;
using nlohmann::json;
using Zeph::Novel::Tag;

namespace {

/// Kinds of what a story loads before it begins, by the numbers that the game has for them.
enum Category { NONE = 0, FIGURE = 1, PLACE = 2, ITEM = 3, STILL = 4, MUSIC = 5, EFFECTS = 6, VOICES = 7 };

constexpr struct {
  std::string_view tag;
  Category category;
  std::string_view resource;  // $title: what the script's ip_set names; else the tag's own words
} LOADS[] = {
    {"persona_load", FIGURE, "asset_bundle/android/personas/$title/$storage"},
    {"persona_mod", FIGURE, "asset_bundle/android/personas/$title/$storage"},
    {"persona_remove", NONE, "asset_bundle/android/personas/$title/$storage"},
    {"bg_load", PLACE, "image/novel/background/$title/$storage.jpg"},
    {"item_window_load", ITEM, "image/novel/itemwindow/$storage.png"},
    {"still_load", STILL, "image/still/$storage/$type.jpg"},
    {"cutin_load", NONE, "image/novel/cutin/$storage.png"},
    {"title_load", NONE, "image/novel/cover/story_bg_$storage.jpg"},
    {"title_load", NONE, "image/novel/cover/chapter_text_$chapter.png"},
    {"title_load", NONE, "image/novel/cover/story_text_$story.png"},
    {"movie_load", NONE, "movie/novel/$storage.usm"},
    {"effect_movie_load", NONE, "movie/novel/$storage.usm"},
};

std::string Filled(std::string text, const std::string& word, const std::string& value) {
  const size_t place = text.find(word);
  return place == text.npos ? text : text.replace(place, word.size(), value);
}

/// Captions are kept by three digits.
std::string Digits(const Tag& tag, std::string_view word) {
  const std::string number = std::to_string(tag.Int(word));
  return std::string(3 - std::min<size_t>(3, number.size()), '0') + number;
}

/// The backlog shows a face beside whoever has one.
class BacklogFaces {
 public:
  explicit BacklogFaces(const fs::path& content) {
    for (const Row& row : ReadTable(content / "tables/m_asset_novel_chara.csv", {"novel_chara_name"})) {
      names.insert(row["novel_chara_name"]);
    }
  }

  /// What is wrong with a name plate; empty when nothing is.
  std::string Fault(const Tag& plate) const {
    const std::string &speaker = plate.Text("val"), &type = plate.Text("type");
    if (plate.Has("icon") && !names.contains(plate.Text("icon")))
      return "tables/m_asset_novel_chara.csv has no \"" + plate.Text("icon") + "\"";
    const bool isFaceless = !plate.Has("icon") && names.contains(speaker);
    if (isFaceless) return "this speaker has a face: icon=" + speaker;
    const bool isHimself = type != "2" && (type.empty() || plate.Has("icon"));
    if (!isHimself || IsSomebody(speaker)) return "";
    return "tables/m_asset_novel_chara.csv has nobody for \"" + speaker +
           "\"; a partner under another name has type=2, who is in no table type=3 and no icon";
  }

 private:
  /// "標の声" is, too.
  bool IsSomebody(const std::string& speaker) const {
    const auto isIn = [&](const std::string& name) { return speaker.find(name) != speaker.npos; };
    return isIn("user") || isIn("direction") || std::ranges::any_of(names, isIn);
  }

  std::set<std::string> names;
};

/// Writes down what one script loads, in its order.
class Script {
 public:
  Script(const Row& story, const fs::path& script, const BacklogFaces& inBacklog, const FacesByName& ofFigures,
         const std::map<std::string, std::string>& sheets, const Resources& made)
      : file(script),
        id(story.Number("id")),
        backlog(inBacklog),
        facesOf(ofFigures),
        sheetOf(sheets),
        resources(made) {}

  void Read(json& list) {
    for (const Tag& tag : ReadStory(file)) Read(tag, list);
  }

 private:
  void Read(const Tag& tag, json& list) {
    if (tag.Is("ip_set")) title = tag.Text("name");
    for (const auto& [name, category, resource] : LOADS) {
      const bool isUnnumbered = resource.ends_with("$story.png") && tag.Int("story") == 0;
      if (!tag.Is(name) || isUnnumbered) continue;
      const std::string wanted = NameOf(tag, resource);
      if (!resources.Has(wanted)) Refuse(tag, Resources::Lack(wanted));
      if (category != NONE) Add(category, tag.Text("storage"), tag.Text("name"), list);
    }
    if (tag.Is("effect_load")) DemandLayout(tag);
    if (tag.Name.starts_with("persona_")) CheckFace(tag);
    if (tag.Is("name_plate") && !backlog.Fault(tag).empty()) Refuse(tag, backlog.Fault(tag));
    if (tag.Is("bgm_play") || tag.Is("se_play") || tag.Is("voice_play")) AddSheet(tag, tag.Text("storage"), list);
    if (tag.Is("message") && tag.Has("voice")) AddSheet(tag, tag.Text("voice"), list);
  }

  std::string NameOf(const Tag& tag, std::string_view resource) const {
    std::string name = Filled(Filled(std::string(resource), "$title", title), "$storage", tag.Text("storage"));
    if (tag.Is("title_load")) {
      name = Filled(Filled(name, "$chapter", Digits(tag, "chapter")), "$story", Digits(tag, "story"));
    }
    return Filled(name, "$type", tag.Text("type", "1"));
  }

  /// A face outlasts a change of clothes: it is right when any of a person's drawings has it.
  void CheckFace(const Tag& tag) {
    const char* word = tag.Is("persona_face") ? "type" : "face";
    for (const std::string& name : tag.List("name")) {
      std::set<std::string>& there = facesHere[name];
      if (tag.Has("storage")) there.merge(std::set(facesOf.at(title + "/" + tag.Text("storage"))));
      const std::string fault = tag.Has(word) ? FaceFault(name, there, tag.Text(word)) : "";
      if (!fault.empty()) Refuse(tag, fault);
    }
  }

  void DemandLayout(const Tag& tag) const {
    const fs::path layout = file.parent_path() / "../../layouts" / ("Effect" + tag.Text("storage") + ".xml");
    if (!fs::is_regular_file(layout)) Refuse(tag, "there is no layout " + layout.lexically_normal().string());
  }

  void AddSheet(const Tag& tag, const std::string& cue, json& list) {
    const auto sheet = sheetOf.find(cue);
    if (sheet == sheetOf.end()) Refuse(tag, "sound/sheets.csv has no cue \"" + cue + "\"");
    if (IsAlwaysBound(sheet->second)) return;
    const size_t slash = sheet->second.find('/');
    const std::string kind = sheet->second.substr(0, slash), name = sheet->second.substr(slash + 1);
    Add(kind == "bgm" ? MUSIC : kind == "se" ? EFFECTS : VOICES, name, name, list);
  }

  [[noreturn]] void Refuse(const Tag& tag, const std::string& reason) const {
    throw Refusal(PlaceOf(file, tag) + reason);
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

  const fs::path& file;
  int id;
  const BacklogFaces& backlog;
  const FacesByName& facesOf;
  const std::map<std::string, std::string>& sheetOf;
  const Resources& resources;
  std::string title;
  FacesByName facesHere;  // by the names that the story gives
  std::set<std::pair<Category, std::string>> known;
};

/// Somebody wrote a story and forgot to say what it is.
void FindStrangers(const fs::path& folder, const std::set<std::string>& listed, Refusals& refused) {
  if (!fs::exists(folder / "scripts")) return;
  for (const auto& entry : fs::directory_iterator(folder / "scripts")) {
    if (listed.contains(entry.path().stem())) continue;
    refused.Gather([&] {
      throw Refusal(entry.path().string() + ": " + (folder / "stories.csv").string() +
                    " has no line for this script");
    });
  }
}

}  // namespace

void AddStories(const fs::path& content, const FacesByName& facesOf,
                const std::map<std::string, std::string>& sheetOf, Resources& resources, Output& output) {
  const fs::path folder = content / "stories";
  json needs = json::array();
  std::set<std::string> listed;
  const BacklogFaces backlog(content);
  Refusals refused;
  for (const Row& row : ReadTable(folder / "stories.csv", {"file", "id"})) {
    const fs::path file = folder / "scripts" / (row["file"] + ".txt");
    if (!fs::is_regular_file(file)) row.Refuse("there is no script " + file.string());
    refused.Gather([&] { Script(row, file, backlog, facesOf, sheetOf, resources).Read(needs); });
    resources.Add({row.Where(), "scenarios/script/" + std::to_string(row.Number("id")) + ".txt", Kind::SCENARIOS,
                   [file] { return ReadFile(file); }});
    listed.insert(row["file"]);
  }
  FindStrangers(folder, listed, refused);
  output.Put("data/resource/sys_version_resource_novel.json", json{{"list", needs}}.dump());
  refused.End();
}

}  // namespace pack
