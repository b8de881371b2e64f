#pragma once

#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "engine/video/movie_decoder.h"

namespace engine {

/// Movie files, one after another, as one strip of pictures. A thread of its own reads a few ahead.
class Reel {
 public:
  Reel(std::vector<std::string> files, bool isLoop);
  ~Reel();
  Reel(const Reel&) = delete;
  Reel& operator=(const Reel&) = delete;

  enum class State { Opening, Ready, Broken };
  State GetState() const;
  void WaitUntilOpen() const;
  /// What is wrong with files that can't be read; the others are shown all the same.
  std::string Complaints() const;
  /// Endless when it repeats.
  double Seconds() const;
  /// The movies' sound, for whoever plays it; none when all are silent, or when it has been taken.
  std::unique_ptr<SoundSource> TakeSound();

  /// The picture of this moment, good until the next call; moments don't go back. Without waiting it may be an
  /// older one, when the decoder is late.
  const MoviePicture* At(double time, bool canWait);

 private:
  using Picture = std::unique_ptr<MoviePicture>;
  struct File {
    std::string name;
    std::unique_ptr<MoviePictures> pictures;
    double seconds = 0;
  };

  void Run();
  std::vector<File> Open();
  /// All pictures of a file that begins at this moment; answers whether there were any.
  bool Read(File& file, double start);
  /// A damaged file claims any length. What has been read to its end has the true one.
  void Measure(File& file);
  /// Waits until there is room for a picture; none when the reel is to end.
  Picture TakeBlank(double& from);
  void Deliver(Picture picture, bool isRead);
  void Complain(const std::string& what);
  /// Forgets what is over at this moment. Answers whether what is left shows it.
  bool Advance(double time);

  const std::vector<std::string> files;
  const bool isLoop;

  mutable std::mutex guard;
  mutable std::condition_variable changed;
  State state = State::Opening;
  std::string complaints;
  double seconds = 0;
  double wanted = 0;
  std::unique_ptr<SoundSource> sound;
  Picture shown;
  std::deque<Picture> ahead;
  std::vector<Picture> blanks;  // their memory is used again
  bool isAtEnd = false;
  bool isEnding = false;
  std::thread reader;
};

}  // namespace engine
