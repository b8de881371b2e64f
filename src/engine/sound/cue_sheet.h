#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Wave;

/// A stretch of a wave, in its own frames.
struct Part {
  int64_t start = 0, length = 0;
};

/// A sound that can be asked for by name.
struct Cue {
  std::string name;
  std::filesystem::path archive;
  std::string file;
  float gain = 1;
  std::optional<Part> loop;  // repeats for ever
  std::vector<Part> blocks;  // each repeats until the next one is asked for

  /// Only for the one thread that decodes. None when it can't be decoded.
  std::shared_ptr<Wave> Open();

 private:
  std::shared_ptr<Wave> decoded;
};

/// The cues of an archive: cues.json says which there are, and their Ogg files lie beside it or in a second
/// archive, the wave bank.
class CueSheet {
 public:
  /// None, with a line in the log, for a file that is no cue sheet. The bank may be empty.
  static std::unique_ptr<CueSheet> Open(const std::filesystem::path& sheet, const std::filesystem::path& bank);

  std::shared_ptr<Cue> Find(std::string_view name) const;
  /// Of all its cues, in their order by name.
  std::vector<std::string> Names() const;
  bool Holds(const Cue* cue) const { return cue && Find(cue->name).get() == cue; }

 private:
  std::map<std::string, std::shared_ptr<Cue>, std::less<>> cues;
};

}  // namespace engine
