#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <optional>

#include "engine/sound/cue_sheet.h"
#include "engine/sound/resampler.h"
#include "engine/sound/sound_source.h"

namespace engine {

/// The way of a cue through its wave, at the mixer's rate: to its end, or round its loop or its blocks without a
/// seam.
class Track : public SoundSource {
 public:
  /// No cue is silence that is over at once. One that repeats goes round as a whole when it has no loop of its own.
  Track(std::shared_ptr<Cue> cue, bool repeats, const std::atomic<int>& nextBlock);

  size_t Read(float* stereo, size_t frames) override;
  std::optional<int64_t> Length() override;
  bool IsDamaged() const override { return isDamaged; }

 private:
  void Open();
  void Enter(const Part& part);
  bool Turn();
  size_t Take(float* stereo, size_t frames);

  const std::shared_ptr<Cue> cue;
  const bool repeats;
  const std::atomic<int>& nextBlock;
  bool isOpen = false;
  std::atomic<bool> isDamaged{false};
  std::shared_ptr<Wave> wave;
  std::optional<Resampler> resampler;
  int64_t place = 0, end = 0;
  int64_t fadeLeft = 0;
};

}  // namespace engine
