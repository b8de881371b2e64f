#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "tests/support/temporary_folder.h"

/// What a recording holds at a frame, from -1 to 1.
using Shape = std::function<float(int frame)>;

/// A tone of one length of wave in frames.
Shape Tone(float loudness, int wave = 100);

/// An Ogg Vorbis file.
std::string EncodeOgg(const Shape& shape, int frames, int rate = 44100, int channels = 2);

/// What the pages of an Ogg file may claim; each is taken for all of them.
struct OggClaims {
  std::optional<uint32_t> serial{};  // of the recording: another one may follow in the same file
  std::optional<uint32_t> rate{};
  std::optional<int64_t> frames{};
};
std::string Claiming(const OggClaims& claims, std::string file);

/// Writes a cue sheet: cues.json as given, and its files.
void WriteSheet(const std::filesystem::path& file, const std::string& cues,
                const std::map<std::string, std::string>& files);
