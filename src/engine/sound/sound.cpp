#include "engine/sound/sound.h"

#include <fstream>
#include <utility>
#include <vector>

#include "engine/base/log.h"
#include "engine/sound/cue_sheet.h"
#include "engine/sound/speaker.h"
#include "engine/store/json.h"

namespace engine {
namespace {

/// Seconds in which a sound goes whose sheet has gone: a page is left while somebody speaks.
constexpr float farewell = 0.25f;

}  // namespace

Sound::Sound() : mixer(std::make_shared<Mixer>()) {}
Sound::~Sound() = default;

// ---------------------------------------------------------------- cues

bool Sound::Bind(const std::string& name, const std::filesystem::path& sheet, const std::filesystem::path& bank) {
  auto opened = CueSheet::Open(sheet, bank);
  if (!opened) return false;
  Unbind(name);
  sheets[name] = std::move(opened);
  return true;
}

void Sound::Unbind(const std::string& name) {
  const auto found = sheets.find(name);
  if (found == sheets.end()) return;
  for (const auto& voice : mixer->Voices()) {
    if (found->second->Holds(voice->cue.get())) Playback(voice).Stop(farewell);
  }
  sheets.erase(found);
}

std::shared_ptr<Cue> Sound::Find(std::string_view name) {
  for (const auto& [sheetName, sheet] : sheets) {
    if (auto cue = sheet->Find(name)) return cue;
  }
  if (unknown.emplace(name).second) LogInfo("No sheet has the cue " + std::string(name));
  return nullptr;
}

Playback Sound::Play(std::string_view cue, bool repeats, float volume, bool isPaused) {
  auto found = Find(cue);
  if (found) began.Emit(found->name);
  return Start(std::make_shared<Voice>(std::move(found), repeats), volume, isPaused);
}

Playback Sound::Play(std::unique_ptr<SoundSource> source, float volume, bool isPaused) {
  return Start(std::make_shared<Voice>(std::move(source)), volume, isPaused);
}

Playback Sound::Start(std::shared_ptr<Voice> voice, float volume, bool isPaused) {
  voice->volume = volume;
  voice->isPaused = isPaused;
  if (!mixer->Add(voice)) LogWarning("Too many sounds at once: one is left out");
  Wake();
  return Playback(voice);
}

void Sound::Configure(const std::filesystem::path& file, const std::string& busSetting) {
  ForgetConfiguration();
  std::ifstream stream(file);
  if (!stream) return LogInfo("There is no sound configuration " + file.string());
  Attempt(file.string(), [&] {
    const auto buses = nlohmann::json::parse(stream).at("buses");
    mixer->volume = buses.at(busSetting).value("gain", 1.f);
  });
}

void Sound::ForgetConfiguration() { mixer->volume = 1; }

// ---------------------------------------------------------------- time

void Sound::Wake() {
  if (speaker) speaker->Wake();
}

void Sound::OpenDevice() {
  if (speaker) return;
  speaker = std::make_unique<Speaker>(mixer);
  standing = 0;
}

void Sound::CloseDevice() { speaker.reset(); }

void Sound::LeaveDevice() {
  if (speaker) speaker->Leave();
  speaker.reset();
}

/// A device may take sound and never play it, or hang. Then the game does without it until it goes on.
bool Sound::IsPlayed(double seconds) {
  constexpr double patience = 1;
  if (speaker->HasPlayed()) {
    standing = 0;
  } else if (standing < patience && mixer->IsHeard()) {
    standing += seconds;
  }
  return standing < patience;
}

void Sound::Step(double seconds) {
  const bool wasMissing = std::exchange(isMissing, speaker && speaker->IsMissing());
  if (isMissing && !wasMissing) LogWarning("There is no audio device: the game goes on in silence");
  const bool hasDevice = speaker && !isMissing;
  if (!hasDevice || !IsPlayed(seconds)) {
    owed += seconds * Mixer::rate;
    const auto frames = static_cast<size_t>(owed + 1e-6);
    owed -= static_cast<double>(frames);
    if (hasDevice || listener) {
      std::vector<float> stereo(frames * 2);
      mixer->Fill();
      mixer->Mix(stereo.data(), frames);
      if (listener) listener(stereo.data(), frames);
    } else {
      mixer->Pass(frames);
    }
  }
  mixer->Refresh();
}

}  // namespace engine
