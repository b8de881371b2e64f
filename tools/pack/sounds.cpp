#include "pack/sounds.h"

#include <vorbis/vorbisfile.h>

#include <cstdlib>
#include <vector>

#include "core/config/sound.h"
#include "engine/sound/resampler.h"
#include "engine/store/json.h"
#include "pack/archive.h"
#include "pack/files.h"
#include "pack/output.h"
#include "pack/refusal.h"
#include "pack/resources.h"
#include "pack/table.h"

namespace pack {

namespace fs = std::filesystem;
using nlohmann::json;

namespace {

constexpr double LONG = 1;  // seconds: what lasts longer is read while it plays, out of the wave bank

struct Recording {
  double seconds = 0;
  json loop;  // the first sample, and how many
};

Recording Listen(const fs::path& file, const Row& row) {
  OggVorbis_File ogg;
  if (ov_fopen(file.c_str(), &ogg) != 0) row.Refuse(file.string() + " is missing, or no Ogg Vorbis file");
  vorbis_comment* notes = ov_comment(&ogg, -1);
  const auto note = [notes](const char* name, int64_t missing) {
    const char* text = vorbis_comment_query(notes, name, 0);
    return text ? std::atoll(text) : missing;
  };
  const int64_t length = ov_pcm_total(&ogg, -1);
  const Recording recording{ov_time_total(&ogg, -1), {note("LOOPSTART", 0), note("LOOPLENGTH", length)}};
  const long count = ov_streams(&ogg), rate = ov_info(&ogg, -1)->rate;
  const int channels = ov_info(&ogg, -1)->channels;
  ov_clear(&ogg);
  if (count != 1) row.Refuse(file.string() + " holds several recordings, one after another: save it as one");
  if (channels > 2) row.Refuse(file.string() + " has " + std::to_string(channels) + " channels: save it with two");
  if (!engine::Resampler::IsCommon(rate))
    row.Refuse(file.string() + " has " + std::to_string(rate) + " samples a second: save it with 44100 or 48000");
  return recording;
}

float Gain(const Row& row) {
  return row["volume"].empty() ? 1 : static_cast<float>(row.Number("volume", 100)) / 100;
}

bool IsBuiltInSheet(const std::string& name) { return IsBuiltIn("sound/" + name + ".acb"); }

/// The rows of one sheet, becoming the files that the game binds.
class Sheet {
 public:
  Sheet(const Row& first, fs::path soundFolder) : row(first), folder(std::move(soundFolder)) {}

  const std::string& Name() const { return row["sheet"]; }

  void Add(const Row& cue) {
    const fs::path file = folder / cue["file"];
    const Recording recording = Listen(file, cue);
    const std::string name = file.filename();
    json& entry = cues[cue["cue"]];
    entry = {{"file", name}, {"gain", Gain(cue)}};
    if (cue.IsYes("loop")) entry["loop"] = recording.loop;
    const auto [other, isNew] = recordings.emplace(name, file);
    if (other->second != file) cue.Refuse("\"" + name + "\" is another recording's name in this sheet already");
    if (!isNew) return;  // another cue plays it, too
    (recording.seconds > LONG ? bank : sheet).emplace_back(name, ReadFile(file));
  }

  void Finish(Resources& resources) {
    // A story takes a sheet whose bank is there: where all sounds are short, one lies in it nevertheless.
    if (bank.empty() && !IsBuiltInSheet(Name())) {
      bank.push_back(sheet.back());
      sheet.pop_back();
    }
    sheet.emplace_back("cues.json", json{{"cues", cues}}.dump());
    Add(".acb", sheet, resources);
    if (!bank.empty()) Add(".awb", bank, resources);
  }

 private:
  void Add(const std::string& ending, const NamedFiles& files, Resources& resources) const {
    resources.Add({row.Where(), "sound/" + Name() + ending, Kind::SOUND, [files] { return Archive(files); }});
  }

  Row row;
  fs::path folder;
  json cues;
  NamedFiles sheet, bank;
  std::map<std::string, fs::path> recordings;
};

void CheckNames(const Row& row) {
  if (row["cue"].empty()) row.Refuse("a sound needs a \"cue\", the name to play it by");
  const std::string& name = row["sheet"];
  if (IsBuiltInSheet(name)) return;
  for (const char* kind : {"bgm/", "se/", "jingle/", "voice/"}) {
    if (name.starts_with(kind)) return;
  }
  row.Refuse("a sheet is build_system, build_title, or its name begins with bgm/ se/ jingle/ or voice/");
}

}  // namespace

std::map<std::string, std::string> AddSounds(const fs::path& content, Resources& resources, Output& output) {
  const fs::path folder = content / "sound";
  if (fs::exists(folder / "buses.json")) {
    const json settings = ReadJson(folder / "buses.json");
    if (!settings.contains("/buses/DspBusSetting_0"_json_pointer))
      throw Refusal((folder / "buses.json").string() + ": the game looks for \"buses\", \"DspBusSetting_0\"");
    const std::string buses = settings.dump();
    resources.Add({"", "sound/ProjectZeph.acf", Kind::SOUND_CONFIG, [buses] { return buses; }});
    output.Put("data/sound/ProjectZeph.acf", buses);  // the game looks for it in both places
  }
  std::map<std::string, std::string> sheetOf;
  std::map<std::string, Sheet> sheets;  // by file name alone: that is how the game binds and releases them
  for (const Row& row : ReadTable(folder / "sheets.csv", {"sheet", "cue", "file", "loop", "volume"})) {
    CheckNames(row);
    const auto [other, isNew] = sheetOf.emplace(row["cue"], row["sheet"]);
    if (!isNew)
      row.Refuse("the cue \"" + row["cue"] + "\" is in \"" + other->second +
                 "\" already; a name stands for one sound");
    Sheet& sheet = sheets.try_emplace(fs::path(row["sheet"]).filename(), row, folder).first->second;
    if (sheet.Name() != row["sheet"])
      row.Refuse("\"" + sheet.Name() + "\" ends with the same name; the game would mix them up");
    sheet.Add(row);
  }
  for (auto& [name, sheet] : sheets) sheet.Finish(resources);
  return sheetOf;
}

}  // namespace pack
