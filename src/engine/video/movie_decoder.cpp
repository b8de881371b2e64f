#include "engine/video/movie_decoder.h"

#include "engine/platform/module.h"

namespace engine {

const MovieDecoder& MovieDecoder::Load() {
  static const auto& decoder = FromModule<const MovieDecoder>("movies", "movieDecoder");
  return decoder;
}

}  // namespace engine
