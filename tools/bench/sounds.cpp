#include <benchmark/benchmark.h>

#include "bench/at_home.h"
#include "game/sound_manager.h"

namespace {

/// A page's own voices: its sheet is opened, and let go at the page's end.
void BindSoundSheet(benchmark::State& state) {
  const AtHome home;
  Zeph::SoundManager& sound = Zeph::SoundManager::Instance();
  sound.RemoveTempSoundPack();  // he has greeted
  for (auto _ : state) {
    if (!sound.LoadCueSheetTemp("voice_shirube", Zeph::SoundManager::SoundType::voice))
      return state.SkipWithError("the sheet can't be bound");
    sound.RemoveTempSoundPack();
  }
}
BENCHMARK(BindSoundSheet)->Unit(benchmark::kMicrosecond);

}  // namespace
