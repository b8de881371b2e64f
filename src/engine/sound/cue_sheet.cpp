#include "engine/sound/cue_sheet.h"

#include <zip.h>

#include <algorithm>

#include "engine/base/log.h"
#include "engine/sound/wave.h"
#include "engine/store/damaged_files.h"
#include "engine/store/json.h"

namespace engine {
namespace {

namespace fs = std::filesystem;
using nlohmann::json;

/// Fifty times the longest list that ships. One that is packed well can claim any length.
constexpr size_t longestList = 1 << 17;

class Archive {
 public:
  explicit Archive(fs::path file) : path(std::move(file)) {
    if (!path.empty()) archive = zip_open(path.c_str(), ZIP_RDONLY, nullptr);
  }
  ~Archive() {
    if (archive) zip_discard(archive);
  }
  Archive(const Archive&) = delete;
  Archive& operator=(const Archive&) = delete;

  bool Has(const std::string& name) const { return archive && zip_name_locate(archive, name.c_str(), 0) >= 0; }

  std::string Read(const char* name) const {
    zip_file_t* file = archive ? zip_fopen(archive, name, 0) : nullptr;
    if (!file) throw std::runtime_error(std::string("has no ") + name);
    std::string text;
    char piece[1 << 14];
    zip_int64_t got = 0;
    while (text.size() <= longestList && (got = zip_fread(file, piece, sizeof piece)) > 0) {
      text.append(piece, static_cast<size_t>(got));
    }
    zip_fclose(file);
    if (got < 0) throw std::runtime_error(std::string(name) + " can't be read");
    if (text.size() > longestList) throw std::length_error(std::string(name) + " is too long");
    return text;
  }

  const fs::path path;

 private:
  zip_t* archive = nullptr;
};

Part ReadPart(const json& stored) {
  const Part part{stored.at(0), stored.at(1)};
  if (part.start < 0 || part.length <= 0 || std::max(part.start, part.length) > Wave::LONGEST)
    throw std::runtime_error("a part that no recording has");
  return part;
}

Cue ReadCue(const std::string& name, const json& stored) {
  Cue cue;
  cue.name = name;
  cue.file = stored.at("file");
  cue.gain = stored.value("gain", 1.f);
  if (stored.contains("loop")) cue.loop = ReadPart(stored["loop"]);
  for (const json& block : stored.value("blocks", json::array())) cue.blocks.push_back(ReadPart(block));
  return cue;
}

}  // namespace

std::shared_ptr<Wave> Cue::Open() {
  if (decoded) return decoded;
  auto wave = OpenWave(archive, file);
  if (wave && wave->IsInMemory()) decoded = wave;
  return wave;
}

std::unique_ptr<CueSheet> CueSheet::Open(const fs::path& sheet, const fs::path& bank) {
  auto made = std::make_unique<CueSheet>();
  bool isWhole = true;
  const bool isRead = Attempt("Cue sheet " + sheet.string(), [&] {
    const Archive near(sheet), far(bank);
    const json stored = ParseForeign(near.Read("cues.json"));
    for (const auto& [name, entry] : stored.at("cues").items()) {
      isWhole &= Attempt("Cue " + name + " of " + sheet.string(), [&, name = name, entry = entry] {
        Cue cue = ReadCue(name, entry);
        const Archive& place = near.Has(cue.file) ? near : far;
        if (!place.Has(cue.file)) throw std::runtime_error(cue.file + " is missing");
        cue.archive = place.path;
        made->cues[name] = std::make_shared<Cue>(std::move(cue));
      });
    }
  });
  if (!isRead || !isWhole) TellDamaged(sheet);
  if (isRead && !isWhole) TellDamaged(bank);  // or it is this one that lacks something
  return isRead ? std::move(made) : nullptr;
}

std::vector<std::string> CueSheet::Names() const {
  std::vector<std::string> names;
  for (const auto& [name, cue] : cues) names.push_back(name);
  return names;
}

std::shared_ptr<Cue> CueSheet::Find(std::string_view name) const {
  const auto found = cues.find(name);
  return found == cues.end() ? nullptr : found->second;
}

}  // namespace engine
