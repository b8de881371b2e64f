#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/sound/sound_source.h"

namespace engine {

/// What a movie shows from one moment to another, in seconds: premultiplied colour, rows from the top.
struct MoviePicture {
  double time = 0, end = 0;
  int width = 0, height = 0;
  std::vector<uint8_t> pixels;
};

/// The pictures of one opened file, in their order. For one thread at a time, like its sound.
class MoviePictures {
 public:
  virtual ~MoviePictures() = default;
  /// How long the file says that it is, with its sound. Once it has been read, no longer than it can be.
  virtual double Seconds() const = 0;
  /// Something of what has been read was damaged.
  virtual bool IsDamaged() const = 0;
  /// The next picture that can still be seen at this moment, or the last one there is; answers whether there was
  /// any. Only what is asked for is turned into colours.
  virtual bool Read(double from, MoviePicture& picture) = 0;
  virtual void Rewind() = 0;
};

/// Its sound, at the mixer's rate.
class MovieSound : public SoundSource {
 public:
  virtual void Rewind() = 0;
};

/// Opens movie files, or throws what is wrong with them.
struct MovieDecoder {
  std::unique_ptr<MoviePictures> (*openPictures)(const std::string& file);
  /// None when the movie is silent.
  std::unique_ptr<MovieSound> (*openSound)(const std::string& file);

  /// The decoding libraries take longer to load than the game, and most evenings nobody watches a movie: they come
  /// with a module beside the program, which the first call loads.
  static const MovieDecoder& Load();
};

}  // namespace engine
