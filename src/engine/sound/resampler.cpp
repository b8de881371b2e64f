#include "engine/sound/resampler.h"

#include <soxr.h>

#include <stdexcept>
#include <utility>

namespace engine {

Resampler::Resampler(int sourceRate, Source from) : source(std::move(from)), converter(nullptr, soxr_delete) {
  const soxr_io_spec_t stereo = soxr_io_spec(SOXR_FLOAT32_I, SOXR_FLOAT32_I);
  soxr_error_t error = nullptr;
  converter.reset(soxr_create(sourceRate, rate, 2, &error, &stereo, nullptr, nullptr));
  if (!converter) throw std::runtime_error(error);
  const auto refill = [](void* resampler, const void** frames, size_t count) {
    auto& self = *static_cast<Resampler*>(resampler);
    *frames = self.piece.data();
    return self.source(self.piece.data(), count);
  };
  soxr_set_input_fn(converter.get(), refill, this, piece.size() / 2);
}

size_t Resampler::Read(float* stereo, size_t frames) { return soxr_output(converter.get(), stereo, frames); }

}  // namespace engine
