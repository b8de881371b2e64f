#include "engine/sound/wave.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>
#include <zip.h>

#include <algorithm>
#include <cerrno>
#include <cmath>
#include <utility>
#include <vector>

#include "engine/sound/resampler.h"
#include "engine/store/damaged_files.h"

namespace engine {
namespace {

/// Effects are shorter, voices and music longer.
constexpr int shortSeconds = 1;

struct CloseZip {
  void operator()(zip_t* archive) const { zip_discard(archive); }
  void operator()(zip_file_t* file) const { zip_fclose(file); }
};

/// Nothing is the end of the file, unless errno says otherwise: the decoder would look for a last page for ever.
size_t ReadFile(void* to, size_t size, size_t count, void* file) {
  const zip_int64_t got = zip_fread(static_cast<zip_file_t*>(file), to, size * count);
  errno = got < 0 ? EIO : 0;
  return got < 0 ? 0 : static_cast<size_t>(got) / size;
}
int SeekFile(void* file, ogg_int64_t offset, int whence) {
  return zip_fseek(static_cast<zip_file_t*>(file), offset, whence);
}
long TellFile(void* file) { return static_cast<long>(zip_ftell(static_cast<zip_file_t*>(file))); }

/// Decoded while it is read; what it reads lies in the archive as it is, not compressed again.
class OggWave : public Wave {
 public:
  OggWave(std::filesystem::path from, const std::string& name) : path(std::move(from)) {
    archive.reset(zip_open(path.c_str(), ZIP_RDONLY, nullptr));
    if (archive) file.reset(zip_fopen(archive.get(), name.c_str(), 0));
    if (!file || ov_open_callbacks(file.get(), &ogg, nullptr, 0, {ReadFile, SeekFile, nullptr, TellFile}) != 0)
      return;
    isOpen = true;
    const vorbis_info* info = ov_info(&ogg, -1);
    if (!Resampler::IsCommon(info->rate)) return;
    rate = static_cast<int>(info->rate);
    channels = info->channels;
    length = std::clamp<int64_t>(ov_pcm_total(&ogg, -1), 0, LONGEST);
  }
  ~OggWave() override {
    if (isOpen) ov_clear(&ogg);
  }

  size_t Read(int64_t from, float* stereo, size_t frames) override {
    if (from != place && ov_pcm_seek(&ogg, from) != 0) return TellDamaged(path), 0;
    size_t done = 0;
    while (done < frames) {
      float** sides = nullptr;
      int link = 0;
      const long got = ov_read_float(&ogg, &sides, static_cast<int>(std::min<size_t>(frames - done, 4096)), &link);
      if (got <= 0) TellDamaged(path);
      if (got == OV_HOLE) continue;
      if (got <= 0) break;
      const float* left = sides[0];
      const float* right = sides[ov_info(&ogg, link)->channels > 1 ? 1 : 0];  // another recording may follow
      for (long i = 0; i < got; ++i) {
        *stereo++ = left[i];
        *stereo++ = right[i];
      }
      done += static_cast<size_t>(got);
    }
    place = from + static_cast<int64_t>(done);
    return done;
  }

 private:
  const std::filesystem::path path;
  std::unique_ptr<zip_t, CloseZip> archive;
  std::unique_ptr<zip_file_t, CloseZip> file;
  OggVorbis_File ogg{};
  int64_t place = 0;
  bool isOpen = false;
};

class DecodedWave : public Wave {
 public:
  /// Takes room for what comes, not for what is claimed.
  explicit DecodedWave(Wave& source) {
    rate = source.rate;
    channels = std::min(source.channels, 2);
    constexpr int64_t piece = 1024;
    float stereo[piece * 2];
    while (const size_t got = source.Read(length, stereo, std::min(piece, source.length - length))) {
      for (size_t i = 0; i < got * 2; i += channels == 1 ? 2 : 1) {
        samples.push_back(static_cast<int16_t>(std::lround(std::clamp(stereo[i], -1.f, 1.f) * loudest)));
      }
      length += static_cast<int64_t>(got);
    }
    samples.shrink_to_fit();
  }

  size_t Read(int64_t from, float* stereo, size_t frames) override {
    const size_t count = std::min(frames, static_cast<size_t>(length - from));
    const size_t step = static_cast<size_t>(channels);
    const int16_t* at = samples.data() + static_cast<size_t>(from) * step;
    for (size_t i = 0; i < count; ++i, at += step) {
      *stereo++ = static_cast<float>(at[0]) / loudest;
      *stereo++ = static_cast<float>(at[step - 1]) / loudest;
    }
    return count;
  }
  bool IsInMemory() const override { return true; }

 private:
  static constexpr float loudest = 32767;
  std::vector<int16_t> samples;
};

}  // namespace

std::shared_ptr<Wave> OpenWave(const std::filesystem::path& archive, const std::string& file) {
  auto wave = std::make_shared<OggWave>(archive, file);
  if (wave->length == 0) return TellDamaged(archive), nullptr;
  if (wave->length > int64_t{wave->rate} * shortSeconds) return wave;
  return std::make_shared<DecodedWave>(*wave);
}

}  // namespace engine
