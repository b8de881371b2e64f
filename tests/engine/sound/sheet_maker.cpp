#include "tests/engine/sound/sheet_maker.h"

#include <ogg/ogg.h>
#include <vorbis/vorbisenc.h>
#include <zip.h>

#include <cmath>
#include <cstring>
#include <numbers>
#include <stdexcept>

Shape Tone(float loudness, int wave) {
  return [=](int frame) {
    return loudness *
           std::sin(2 * std::numbers::pi_v<float> * static_cast<float>(frame % wave) / static_cast<float>(wave));
  };
}

std::string EncodeOgg(const Shape& shape, int frames, int rate, int channels) {
  vorbis_info info;
  vorbis_info_init(&info);
  if (vorbis_encode_init_vbr(&info, channels, rate, 0.9f) != 0) throw std::runtime_error("no such Ogg file");
  vorbis_comment comment;
  vorbis_comment_init(&comment);
  vorbis_dsp_state state;
  vorbis_analysis_init(&state, &info);
  vorbis_block block;
  vorbis_block_init(&state, &block);
  ogg_stream_state stream;
  ogg_stream_init(&stream, 1);

  std::string file;
  const auto write = [&](auto next) {
    for (ogg_page page; next(&stream, &page) != 0;) {
      file.append(reinterpret_cast<char*>(page.header), static_cast<size_t>(page.header_len));
      file.append(reinterpret_cast<char*>(page.body), static_cast<size_t>(page.body_len));
    }
  };
  ogg_packet headers[3];
  vorbis_analysis_headerout(&state, &comment, &headers[0], &headers[1], &headers[2]);
  for (ogg_packet& header : headers) ogg_stream_packetin(&stream, &header);
  write(ogg_stream_flush);

  for (int begin = 0; begin <= frames; begin += 1024) {
    const int count = std::min(1024, frames - begin);
    float** sides = vorbis_analysis_buffer(&state, 1024);
    for (int i = 0; i < count; ++i) {
      for (int side = 0; side < channels; ++side) sides[side][i] = shape(begin + i);
    }
    vorbis_analysis_wrote(&state, count);
    if (count < 1024 && count > 0) vorbis_analysis_wrote(&state, 0);
    while (vorbis_analysis_blockout(&state, &block) == 1) {
      vorbis_analysis(&block, nullptr);
      vorbis_bitrate_addblock(&block);
      for (ogg_packet packet; vorbis_bitrate_flushpacket(&state, &packet) != 0;)
        ogg_stream_packetin(&stream, &packet);
      write(ogg_stream_pageout);
    }
  }
  write(ogg_stream_flush);

  ogg_stream_clear(&stream);
  vorbis_block_clear(&block);
  vorbis_dsp_clear(&state);
  vorbis_comment_clear(&comment);
  vorbis_info_clear(&info);
  return file;
}

std::string Claiming(const OggClaims& claims, std::string file) {
  constexpr size_t frames = 6, serial = 14, partCount = 26, parts = 27, rate = 40;  // where they stand in a page
  for (size_t at = 0, next = 0; at < file.size(); at = next) {
    const size_t body = at + parts + static_cast<uint8_t>(file[at + partCount]);
    next = body;
    for (size_t part = at + parts; part < body; ++part) next += static_cast<uint8_t>(file[part]);
    const auto put = [&](size_t place, const auto& claim) {
      if (claim) std::memcpy(&file[at + place], &*claim, sizeof *claim);
    };
    put(serial, claims.serial);
    if (at == 0) put(rate, claims.rate);
    if (next == file.size()) put(frames, claims.frames);
    auto* bytes = reinterpret_cast<unsigned char*>(file.data());
    ogg_page page{bytes + at, static_cast<long>(body - at), bytes + body, static_cast<long>(next - body)};
    ogg_page_checksum_set(&page);
  }
  return file;
}

void WriteSheet(const std::filesystem::path& file, const std::string& cues,
                const std::map<std::string, std::string>& files) {
  std::filesystem::create_directories(file.parent_path());
  zip_t* archive = zip_open(file.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
  const auto add = [&](const std::string& name, const std::string& content) {
    const auto index =
        zip_file_add(archive, name.c_str(), zip_source_buffer(archive, content.data(), content.size(), 0), 0);
    zip_set_file_compression(archive, static_cast<zip_uint64_t>(index), ZIP_CM_STORE, 0);
  };
  if (!cues.empty()) add("cues.json", cues);
  for (const auto& [name, content] : files) add(name, content);
  if (zip_close(archive) != 0) throw std::runtime_error("can't write " + file.string());
}
