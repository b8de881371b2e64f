extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include <algorithm>
#include <stdexcept>
#include <string_view>
#include <utility>

#include "engine/sound/mixer.h"
#include "engine/video/movie_decoder.h"

namespace engine {
namespace {

// Lets a unique_ptr call FFmpeg's functions that want the address of the pointer. sws_freeContext
// takes the pointer itself and so needs FreeScaler.
template <auto free>
struct Free {
  template <class T>
  void operator()(T* object) const {
    free(&object);
  }
};
struct FreeScaler {
  void operator()(SwsContext* scaler) const { sws_freeContext(scaler); }
};
using Frame = std::unique_ptr<AVFrame, Free<av_frame_free>>;
using Packet = std::unique_ptr<AVPacket, Free<av_packet_free>>;

/// So long a last picture may stay when nothing sounds any more. A damaged file claims days.
constexpr double lastStay = 3;

void Check(int answer) {
  char reason[AV_ERROR_MAX_STRING_SIZE] = {};
  if (answer < 0) throw std::runtime_error(av_make_error_string(reason, sizeof reason, answer));
}

/// One stream of a WebM file. What is damaged is left out.
class Stream {
 public:
  // Throws when the file can't be opened or decoded. When it merely has no stream of this type,
  // stream and codec stay null: ask IsThere before anything else.
  Stream(const std::string& file, AVMediaType type) {
    av_log_set_level(AV_LOG_QUIET);  // the game has its own words for it
    AVFormatContext* opened = nullptr;
    Check(avformat_open_input(&opened, file.c_str(), av_find_input_format("matroska"), nullptr));
    // Owned at once, so that the file is closed when a later Check throws.
    format.reset(opened);
    Check(avformat_find_stream_info(opened, nullptr));
    const int index = av_find_best_stream(opened, type, -1, -1, nullptr, 0);
    if (index < 0) return;
    stream = opened->streams[index];
    claimed = static_cast<double>(opened->duration) / AV_TIME_BASE;
    // Whoever reads the pictures has to know when the sound ends.
    for (unsigned i = 0; i < opened->nb_streams && type != AVMEDIA_TYPE_VIDEO; ++i) {
      if (opened->streams[i] != stream) opened->streams[i]->discard = AVDISCARD_ALL;
    }
    OpenCodec();
  }

  bool IsThere() const { return stream != nullptr; }
  AVCodecContext& Codec() { return *codec; }
  // The claim holds until the end of the file has been read. If a file claims 86400 seconds and
  // its last packet ends at 12, this gives 15 from then on; a claim of 13 would stay 13.
  double Seconds() const { return isAtEnd ? std::min(claimed, reached + lastStay) : claimed; }
  bool IsDamaged() const { return isDamaged || Seconds() < claimed || reached > claimed + lastStay; }
  double TimeOf(const AVFrame& frame) const {
    return static_cast<double>(frame.best_effort_timestamp) * av_q2d(stream->time_base);
  }

  // Asks the decoder for a frame and feeds it packets until one comes. EAGAIN only means that it
  // wants more; other errors mark the stream as damaged, and reading goes on. False comes when the
  // decoder has given out everything.
  bool Read(AVFrame& frame) {
    for (;;) {
      const int answer = avcodec_receive_frame(codec.get(), &frame);
      if (answer == 0) return true;
      if (answer == AVERROR_EOF) return false;
      isDamaged |= answer != AVERROR(EAGAIN);
      const bool isRead = ReadPacket();
      // Packets of other streams have done their work in ReadPacket, which notes how far they
      // reach. At the end of the file an empty packet tells the decoder to hand out the frames
      // that it still holds.
      if (!isRead || packet->stream_index == stream->index) {
        isDamaged |= avcodec_send_packet(codec.get(), isRead ? packet.get() : nullptr) < 0;
      }
      av_packet_unref(packet.get());
    }
  }

  void Rewind() {
    av_seek_frame(format.get(), stream->index, 0, AVSEEK_FLAG_BACKWARD);
    // Without this the decoder would hold on to its old frames and, once at the end, go on
    // answering AVERROR_EOF. What was learned about length and damage stays for the next round.
    avcodec_flush_buffers(codec.get());
  }

 private:
  /// Of any stream; none at the end of the file.
  bool ReadPacket() {
    const int answer = av_read_frame(format.get(), packet.get());
    // A read error ends the stream just as the end of the file does, but also marks it as damaged.
    isAtEnd |= answer != 0;
    isDamaged |= answer != 0 && answer != AVERROR_EOF;
    if (answer != 0) return false;
    // A packet without a time has a hugely negative pts, so max passes over it.
    const double end = static_cast<double>(packet->pts) + static_cast<double>(packet->duration);
    reached = std::max(reached, end * av_q2d(format->streams[packet->stream_index]->time_base));
    return true;
  }

  void OpenCodec() {
    const AVCodecID id = stream->codecpar->codec_id;
    const AVCodec* decoder = avcodec_find_decoder(id);
    // Transparency lies in a second picture that only this library looks at.
    const AVDictionaryEntry* alpha = av_dict_get(stream->metadata, "alpha_mode", nullptr, 0);
    if (alpha && std::string_view(alpha->value) == "1") {
      const AVCodec* whole = avcodec_find_decoder_by_name(id == AV_CODEC_ID_VP8 ? "libvpx" : "libvpx-vp9");
      // Where FFmpeg was built without libvpx, the usual decoder stays.
      if (whole) decoder = whole;
    }
    if (!decoder) throw std::runtime_error("there is no decoder for it");
    codec.reset(avcodec_alloc_context3(decoder));
    // This and the settings below have to come before avcodec_open2, which reads them.
    Check(avcodec_parameters_to_context(codec.get(), stream->codecpar));
    codec->pkt_timebase = stream->time_base;
    codec->thread_count = 1;  // one is ten times as fast as it must be
    // As for any picture: a film of half a megabyte can claim gigabytes.
    codec->max_pixels = 4096 * 4096;
    Check(avcodec_open2(codec.get(), decoder, nullptr));
  }

  std::unique_ptr<AVFormatContext, Free<avformat_close_input>> format;
  std::unique_ptr<AVCodecContext, Free<avcodec_free_context>> codec;
  // Belongs to format; null when the file has no such stream.
  AVStream* stream = nullptr;
  Packet packet{av_packet_alloc()};
  double claimed = 0, reached = 0;  // seconds
  bool isAtEnd = false;
  bool isDamaged = false;
};

void Premultiply(std::vector<uint8_t>& pixels) {
  for (size_t i = 0; i < pixels.size(); i += 4) {
    for (size_t part = i; part < i + 3; ++part) {
      // Adding 127 rounds to the nearest: 30 at an alpha of 90 is 2827 / 255, thus 11, where 2700
      // / 255 would be cut to 10.
      pixels[part] = static_cast<uint8_t>((pixels[part] * pixels[i + 3] + 127) / 255);
    }
  }
}

// Keeps one decoded picture ahead, because a picture ends when the next one begins.
class Pictures : public MoviePictures {
 public:
  explicit Pictures(const std::string& file) : stream(file, AVMEDIA_TYPE_VIDEO) {
    if (!stream.IsThere()) throw std::runtime_error("it has no pictures");
    if (stream.Seconds() <= 0) throw std::runtime_error("it doesn't say how long it is");
  }

  double Seconds() const override { return stream.Seconds(); }
  bool IsDamaged() const override { return stream.IsDamaged(); }

  bool Read(double from, MoviePicture& picture) override {
    // The first call, and the first after Rewind, has to fill next; what lay there before is
    // overwritten.
    if (!std::exchange(isBegun, true)) hasNext = stream.Read(*next);
    if (!hasNext) return false;
    do {  // a picture lasts until the next one comes
      // With pictures at 0, 0.04 and 0.08 and from at 0.05, the first ends too early and is passed
      // over; the second ends at 0.08 and is taken. Only the one taken is converted. The last
      // picture is given even if it ends before from, and the call after it answers false.
      std::swap(frame, next);
      hasNext = stream.Read(*next);
      picture.time = stream.TimeOf(*frame);
      picture.end = hasNext ? stream.TimeOf(*next) : stream.Seconds();
    } while (hasNext && picture.end <= from);
    Convert(picture);
    return true;
  }

  void Rewind() override {
    stream.Rewind();
    isBegun = false;
  }

 private:
  void Convert(MoviePicture& picture) {
    const auto format = static_cast<AVPixelFormat>(frame->format);
    const int width = frame->width, height = frame->height;
    // This call keeps the old scaler if size and format are the same, or else frees it and makes a
    // new one. So the pointer has to be released first, or it would be freed twice.
    scaler.reset(sws_getCachedContext(scaler.release(), width, height, format, width, height, AV_PIX_FMT_RGBA,
                                      SWS_POINT, nullptr, nullptr, nullptr));
    if (!scaler) throw std::runtime_error("its colours are unknown");
    const int* matrix = sws_getCoefficients(frame->colorspace);
    // The source's own matrix and range go in, full range comes out; 0 and 1 << 16 leave
    // brightness, contrast and saturation as they are.
    sws_setColorspaceDetails(scaler.get(), matrix, frame->color_range == AVCOL_RANGE_JPEG,
                             sws_getCoefficients(SWS_CS_DEFAULT), 1, 0, 1 << 16, 1 << 16);
    picture.width = width;
    picture.height = height;
    picture.pixels.resize(static_cast<size_t>(width) * height * 4);
    uint8_t* const rows[] = {picture.pixels.data()};
    const int rowSizes[] = {width * 4};
    sws_scale(scaler.get(), frame->data, frame->linesize, 0, height, rows, rowSizes);
    if (format == AV_PIX_FMT_YUVA420P) Premultiply(picture.pixels);
  }

  Stream stream;
  Frame frame{av_frame_alloc()}, next{av_frame_alloc()};
  bool isBegun = false, hasNext = false;
  std::unique_ptr<SwsContext, FreeScaler> scaler;
};

class Sound : public MovieSound {
 public:
  explicit Sound(const std::string& file) : stream(file, AVMEDIA_TYPE_AUDIO) {
    if (!stream.IsThere()) return;
    AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO;
    AVCodecContext& codec = stream.Codec();
    SwrContext* made = nullptr;
    // Whatever the stream holds becomes interleaved float stereo at the mixer's rate, which Read
    // writes straight into the caller's buffer.
    Check(swr_alloc_set_opts2(&made, &stereo, AV_SAMPLE_FMT_FLT, Mixer::rate, &codec.ch_layout, codec.sample_fmt,
                              codec.sample_rate, 0, nullptr));
    resampler.reset(made);
    Check(swr_init(made));
  }
  bool IsThere() const { return stream.IsThere(); }

  size_t Read(float* stereo, size_t frames) override {
    size_t done = 0;
    while (done < frames) {
      // Without new sound it gives what it has left over.
      auto* into = reinterpret_cast<uint8_t*>(stereo + done * 2);
      // Takes from the resampler first. Only when it gives nothing is another frame decoded and
      // put in without taking any out, for the next turn to fetch. So fewer frames than asked for
      // mean that the sound has ended or can't be converted.
      const int got = swr_convert(resampler.get(), &into, static_cast<int>(frames - done), nullptr, 0);
      if (got > 0) {
        done += static_cast<size_t>(got);
      } else if (!stream.Read(*frame) ||
                 swr_convert(resampler.get(), nullptr, 0, const_cast<const uint8_t**>(frame->extended_data),
                             frame->nb_samples) < 0) {
        break;
      }
    }
    return done;
  }

  void Rewind() override {
    stream.Rewind();
    // Starting it anew drops what it still holds; otherwise the rest of the old sound would come
    // before the beginning.
    swr_init(resampler.get());
  }

 private:
  Stream stream;
  Frame frame{av_frame_alloc()};
  std::unique_ptr<SwrContext, Free<swr_free>> resampler;
};

std::unique_ptr<MoviePictures> OpenPictures(const std::string& file) { return std::make_unique<Pictures>(file); }

std::unique_ptr<MovieSound> OpenSound(const std::string& file) {
  auto sound = std::make_unique<Sound>(file);
  // A film without sound is no error and gives null, whereas one without pictures throws.
  return sound->IsThere() ? std::move(sound) : nullptr;
}

}  // namespace
}  // namespace engine

// C linkage keeps the plain name in the symbol table, so the module's entry can be looked up by
// it, and makes the constant visible outside in spite of const.
extern "C" const engine::MovieDecoder movieDecoder{engine::OpenPictures, engine::OpenSound};
