#include "engine/sound/sound.h"

#include <SDL.h>
#include <fcntl.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <csignal>
#include <fstream>
#include <numbers>
#include <thread>

#include "engine/sound/cue_source.h"
#include "engine/sound/sound_source.h"
#include "tests/engine/sound/sheet_maker.h"
#include "tests/support/running_app.h"

using namespace engine;

namespace {

constexpr double pi = std::numbers::pi;

/// Tones of a hundred frames at 44100 a second are 441 Hz.
double Ideal(size_t frame, double loudness) {
  return loudness * std::sin(2 * pi * 441 * static_cast<double>(frame) / 48000);
}

class SoundTest : public RunningApp {
 protected:
  void Bind(const std::string& cues, const std::map<std::string, std::string>& files,
            const std::string& name = "sheet") {
    WriteSheet(folder.path / name, "{\"cues\":{" + cues + "}}", files);
    ASSERT_TRUE(app.sound.Bind(name, folder.path / name));
  }
  void Listen() {
    app.sound.listener = [this](const float* stereo, size_t frames) {
      for (size_t i = 0; i < frames; ++i) heard.push_back(stereo[i * 2]);
    };
  }
  double Loudest(double from, double to) const {
    double loudest = 0;
    for (size_t i = At(from); i < std::min(At(to), heard.size()); ++i)
      loudest = std::max(loudest, std::fabs(double{heard[i]}));
    return loudest;
  }
  double LargestStep(double from, double to) const {
    double largest = 0;
    for (size_t i = At(from) + 1; i < std::min(At(to), heard.size()); ++i) {
      largest = std::max(largest, std::fabs(double{heard[i]} - heard[i - 1]));
    }
    return largest;
  }
  static size_t At(double second) { return static_cast<size_t>(std::lround(second * Mixer::rate)); }

  const TemporaryFolder folder;
  std::vector<float> heard;
};

TEST_F(SoundTest, ALoopGoesRoundWithoutASeam) {
  const struct {
    const char* name;
    int rate, channels, frames;  // a length of whole waves
    const char* loop;
    bool fadesIn;
  } cases[] = {
      {"streamed, all of it", 44100, 2, 66200, "[0, 66200]", true},
      {"decoded at once", 44100, 1, 22000, "[0, 22000]", true},
      {"with a beginning", 44100, 2, 66250, "[4500, 61700]", false},
      {"at the mixer's rate", 48000, 2, 72000, "[0, 72000]", true},
      {"at half the rate", 22050, 1, 33000, "[0, 33000]", true},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.name);
    const double hertz = each.rate / 100.0;
    Bind("\"x\":{\"file\":\"x.ogg\",\"loop\":" + std::string(each.loop) + "}",
         {{"x.ogg", EncodeOgg(Tone(0.5f), each.frames, each.rate, each.channels)}});
    heard.clear();
    Listen();
    const Playback playback = app.sound.Play("x", false);
    Run(12);
    EXPECT_EQ(playback.Status(), PlayStatus::Playing);
    double worst = 0;
    for (size_t i = At(0.3); i < heard.size(); ++i) {
      worst = std::max(worst,
                       std::fabs(heard[i] - 0.5 * std::sin(2 * pi * hertz * static_cast<double>(i) / Mixer::rate)));
    }
    // One frame too many or too few would be 0.03 after the first round already.
    EXPECT_LT(worst, 0.02);
    EXPECT_NEAR(Loudest(0, 0.03), each.fadesIn ? 0.05 : 0.5, 0.02);
    playback.Stop();
    Run(0.1);
  }
}

TEST_F(SoundTest, BlocksRepeatUntilTheNextIsAskedFor) {
  const auto steps = [](int frame) { return Tone(frame < 44100 ? 0.1f : frame < 88200 ? 0.3f : 0.6f)(frame); };
  Bind(R"("x":{"file":"x.ogg","blocks":[[0,44100],[44100,44100],[88200,44100]]})",
       {{"x.ogg", EncodeOgg(steps, 132300)}});
  Listen();
  const Playback playback = app.sound.Play("x", false);
  Run(2.5);
  playback.SetNextBlock(2);
  Run(2);
  playback.SetNextBlock(1);
  Run(2);
  EXPECT_NEAR(Loudest(0.4, 2.9), 0.1, 0.02);
  EXPECT_NEAR(Loudest(3.1, 4.9), 0.6, 0.03);
  EXPECT_NEAR(Loudest(5.1, 6.4), 0.3, 0.03);
}

TEST_F(SoundTest, EveryCueEndsWhenItShouldOnGameTime) {
  Bind(R"("short":{"file":"short.ogg"},"long":{"file":"long.ogg"},"music":{"file":"long.ogg","loop":[100,50000]})",
       {{"short.ogg", EncodeOgg(Tone(0.5f), 22050)}, {"long.ogg", EncodeOgg(Tone(0.5f), 88200)}});
  for (const bool isHeard : {false, true}) {
    SCOPED_TRACE(isHeard);
    if (isHeard) Listen();
    const auto length = [&](const char* cue) {
      const Playback playback = app.sound.Play(cue, false);
      EXPECT_EQ(playback.Status(), PlayStatus::Preparing);
      const double start = app.GameTime();
      while (playback.Status() != PlayStatus::Ended && app.GameTime() < start + 10) Frames(1);
      return app.GameTime() - start;
    };
    EXPECT_NEAR(length("short"), 0.5, 0.034);
    EXPECT_NEAR(length("long"), 2, 0.034);
    EXPECT_NEAR(length("nobody knows this one"), 1.0 / 30, 0.001);
  }
  // An hour of music takes no time when nobody listens.
  app.sound.listener = nullptr;
  const Playback music = app.sound.Play("music", false);
  Run(3600);
  EXPECT_EQ(music.Status(), PlayStatus::Playing);
  EXPECT_NEAR(music.Seconds(), 3600, 0.1);
}

TEST_F(SoundTest, VolumePauseAndStopComeWithoutAClick) {
  Bind(R"("x":{"file":"x.ogg","gain":0.5})", {{"x.ogg", EncodeOgg(Tone(0.8f), 441000)}});
  Listen();
  CueSource source;
  source.Play("x");
  Run(0.5);
  source.SetVolume(0.5);
  Run(0.5);
  source.Pause(true);
  Run(0.5);
  EXPECT_EQ(source.Status(), PlayStatus::Playing);
  source.Pause(false);
  Run(0.5);
  source.Stop();
  EXPECT_EQ(source.Status(), PlayStatus::Stopped);
  Run(0.5);
  EXPECT_NEAR(Loudest(0, 0.5), 0.4, 0.02) << "an effect begins at once";
  EXPECT_NEAR(Loudest(0.6, 1), 0.2, 0.02);
  EXPECT_EQ(Loudest(1.1, 1.5), 0);
  EXPECT_NEAR(Loudest(1.6, 2), 0.2, 0.02);
  EXPECT_EQ(Loudest(2.1, 2.5), 0);
  const double ownStep = 0.4 * 2 * pi * 441 / Mixer::rate;
  EXPECT_LT(LargestStep(0.1, 2.5), ownStep * 1.1);
}

/// A page is left while somebody speaks.
TEST_F(SoundTest, WhatSoundsFadesAwayWithItsSheet) {
  Bind(R"("x":{"file":"x.ogg"})", {{"x.ogg", EncodeOgg(Tone(0.8f), 441000)}});
  Listen();
  const Playback playback = app.sound.Play("x", false);
  Run(0.5);
  app.sound.Unbind("sheet");
  EXPECT_EQ(playback.Status(), PlayStatus::Ended);
  Run(0.5);
  EXPECT_NEAR(Loudest(0.6, 0.65), 0.48, 0.05);
  EXPECT_EQ(Loudest(0.8, 1), 0);
}

TEST_F(SoundTest, AMutedSourceKeepsItsVolumeAndItsTime) {
  Bind(R"("x":{"file":"x.ogg"})", {{"x.ogg", EncodeOgg(Tone(0.8f), 88200)}});
  Listen();
  app.pace = 10;
  CueSource source;
  source.Mute(true);
  source.Play("x");
  source.SetVolume(0.5);
  Run(1);
  source.Mute(false);
  Run(1.5);
  EXPECT_EQ(Loudest(0, 1), 0);
  EXPECT_NEAR(Loudest(1.1, 1.9), 0.4, 0.02);
  EXPECT_EQ(Loudest(2.1, 2.5), 0) << "two seconds are two seconds";
}

TEST_F(SoundTest, SeveralTogetherNeverBreakOff) {
  Bind(R"("x":{"file":"x.ogg"})", {{"x.ogg", EncodeOgg(Tone(0.7f), 44100)}});
  Listen();
  for (int i = 0; i < 3; ++i) app.sound.Play("x", false);
  Run(0.5);
  EXPECT_GT(Loudest(0, 0.5), 0.95);
  EXPECT_LE(Loudest(0, 0.5), 1);
}

TEST_F(SoundTest, WhatCantBePlayedIsSilenceAndOneLine) {
  const std::string whole = EncodeOgg(Tone(0.5f), 441000);
  const auto file = [this](const char* name) { return folder.path / name; };
  EXPECT_FALSE(app.sound.Bind("none", file("none")));
  std::ofstream(file("text")) << "no archive";
  EXPECT_FALSE(app.sound.Bind("text", file("text")));
  WriteSheet(file("empty"), "", {{"x.ogg", whole}});
  EXPECT_FALSE(app.sound.Bind("empty", file("empty")));
  EXPECT_EQ(TakeLog().size(), 3u);

  // One bad cue doesn't take the others along.
  Bind(
      R"("lost":{"file":"lost.ogg"},"noise":{"file":"noise.ogg"},"torn":{"file":"torn.ogg"},"good":{"file":"good.ogg"})",
      {{"noise.ogg", std::string(9000, 'x')},
       {"torn.ogg", whole.substr(0, whole.size() / 2)},
       {"good.ogg", whole}});
  EXPECT_EQ(TakeLog().size(), 1u) << "lost";
  for (const bool isHeard : {false, true}) {
    if (isHeard) Listen();
    const Playback noise = app.sound.Play("noise", true), torn = app.sound.Play("torn", false);
    Run(8);
    EXPECT_EQ(noise.Status(), PlayStatus::Ended);
    EXPECT_EQ(torn.Status(), PlayStatus::Ended);
    EXPECT_EQ(TakeLog().size(), 1u) << "noise; what is left of a torn file is played";
  }
  app.sound.Play("good", false);
  Run(1);
  EXPECT_NEAR(Loudest(8.1, 9), 0.5, 0.02);
}

/// In megabytes, for the whole process so far.
long MostMemory() {
  rusage usage{};
  getrusage(RUSAGE_SELF, &usage);
  return usage.ru_maxrss / 1024;
}

TEST_F(SoundTest, ADamagedArchiveTakesNoMoreMemoryThanItIsLong) {
  WriteSheet(folder.path / "sheet", R"({"cues":{"x":{"file":"x.ogg"}}})", {{"x.ogg", "x"}});
  std::fstream file(folder.path / "sheet", std::ios::in | std::ios::out | std::ios::binary);
  std::string bytes{std::istreambuf_iterator<char>(file), {}};
  // The archive's directory tells each length twice, packed and unpacked.
  const size_t entry = bytes.find("PK\x01\x02");
  ASSERT_NE(entry, bytes.npos);
  for (const size_t highest : {23, 27}) {
    file.seekp(static_cast<std::streamoff>(entry + highest));
    file.put('\xf0');
  }
  file.close();
  const long before = MostMemory();
  EXPECT_FALSE(app.sound.Bind("sheet", folder.path / "sheet"));
  EXPECT_LT(MostMemory() - before, 500);
  TakeLog();
}

TEST_F(SoundTest, AListOfCuesHasAnEnd) {
  WriteSheet(folder.path / "sheet", R"({"cues":{}})" + std::string(300'000, ' '), {});
  EXPECT_FALSE(app.sound.Bind("sheet", folder.path / "sheet"));
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(SoundTest, ARecordingIsNotWhatItClaims) {
  const std::string tone = EncodeOgg(Tone(0.5f), 22050);
  const struct {
    const char* what;
    std::string file;
    double seconds;
  } cases[] = {
      {"a rate that no number holds", Claiming({.rate = 4294967295}, tone), 0},
      {"a second of 99 million frames", Claiming({.rate = 100'000'000, .frames = 99'000'000}, tone), 0},
      {"a second", Claiming({.frames = 44100}, tone), 0.5},
      {"an age", Claiming({.frames = int64_t{1} << 62}, tone), 0.5},
      {"another one that follows, with fewer channels",
       EncodeOgg(Tone(0.5f), 66200) + Claiming({.serial = 77}, EncodeOgg(Tone(0.5f), 44100, 44100, 1)), 2.5},
  };
  const long before = MostMemory();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.what);
    Bind(R"("x":{"file":"x.ogg"})", {{"x.ogg", each.file}});
    heard.clear();
    Listen();
    const Playback playback = app.sound.Play("x", false);
    Run(3);
    EXPECT_EQ(playback.Status(), PlayStatus::Ended);
    const auto last = std::find_if(heard.rbegin(), heard.rend(), [](float sample) { return sample != 0; });
    EXPECT_NEAR(static_cast<double>(heard.rend() - last) / Mixer::rate, each.seconds, 0.05);
    app.sound.listener = nullptr;
    app.sound.Play("x", false);  // its length is asked for
    Run(0.1);
  }
  EXPECT_LT(MostMemory() - before, 100);
  TakeLog();
}

TEST_F(SoundTest, ASheetTakesItsSoundsAlongAndReadsItsWaveBank) {
  WriteSheet(folder.path / "v.awb", "", {{"x.ogg", EncodeOgg(Tone(0.5f), 441000)}});
  WriteSheet(folder.path / "v.acb", R"({"cues":{"x":{"file":"x.ogg"}}})", {});
  ASSERT_TRUE(app.sound.Bind("v", folder.path / "v.acb", folder.path / "v.awb"));
  const Playback playback = app.sound.Play("x", false);
  Run(1);
  EXPECT_EQ(playback.Status(), PlayStatus::Playing);
  app.sound.Unbind("v");
  EXPECT_EQ(playback.Status(), PlayStatus::Ended);
  const Playback late = app.sound.Play("x", false);
  Run(0.1);
  EXPECT_EQ(late.Status(), PlayStatus::Ended);
}

/// A device that writes to a file at the pace of a real one. Run with the thread sanitizer, too.
class SoundDeviceTest : public SoundTest {
 protected:
  SoundDeviceTest() {
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "disk");
    SDL_LogSetPriority(SDL_LOG_CATEGORY_AUDIO, SDL_NUM_LOG_PRIORITIES);  // it is critical of itself
    setenv("SDL_DISKAUDIOFILE", (folder.path / "device").c_str(), 1);
  }
  ~SoundDeviceTest() override { SDL_ResetHint(SDL_HINT_AUDIODRIVER); }

  void Close() {
    app.sound.CloseDevice();
    Hear();
  }
  /// What has come out of it so far.
  void Hear() {
    heard.clear();
    std::ifstream file(folder.path / "device", std::ios::binary);
    for (float stereo[2]; file.read(reinterpret_cast<char*>(stereo), sizeof(stereo));) heard.push_back(stereo[0]);
  }
  /// Plays until the game has said that there is none.
  void MissDevice() {
    for (int i = 0; i < 300 && log.empty(); ++i) {
      Frames(1);
      Sleep(10);
    }
    EXPECT_EQ(TakeLog().size(), 1u);
  }
  void Sleep(int milliseconds) { std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds)); }
};

/// A busy machine makes any sound stutter, but not each time.
TEST_F(SoundDeviceTest, ASlowGameDoesntMakeItStutter) {
#ifdef __SANITIZE_THREAD__
  GTEST_SKIP() << "everything is slow here";
#endif
  Bind(R"("x":{"file":"x.ogg","loop":[0,66200]})", {{"x.ogg", EncodeOgg(Tone(0.5f), 66200)}});
  double worst = 1;
  for (int times = 0; times < 10 && worst >= 0.05; ++times) {
    heard.clear();
    app.sound.OpenDevice();
    const Playback playback = app.sound.Play("x", false);
    for (int i = 0; i < 15; ++i) {
      Frames(1);
      Sleep(i % 5 == 0 ? 400 : 10);
    }
    EXPECT_EQ(playback.Status(), PlayStatus::Playing);
    Close();
    playback.Stop();
    Frames(1);
    const auto begin = std::ranges::find_if(heard, [](float sample) { return sample != 0; });
    worst = heard.end() - begin > static_cast<ptrdiff_t>(At(1)) ? 0 : 1;
    const size_t start = static_cast<size_t>(begin - heard.begin()) - 1;  // the first frame is silent
    for (size_t i = At(0.3); start + i < heard.size(); ++i)
      worst = std::max(worst, std::fabs(heard[start + i] - Ideal(i, 0.5)));
  }
  EXPECT_LT(worst, 0.05);
}

TEST_F(SoundDeviceTest, ManyThingsHappenAtOnce) {
  Bind(R"("music":{"file":"long.ogg","loop":[0,66200]},"voice":{"file":"long.ogg"},"tap":{"file":"short.ogg"})",
       {{"long.ogg", EncodeOgg(Tone(0.2f), 66200)}, {"short.ogg", EncodeOgg(Tone(0.2f), 2000)}});
  app.sound.OpenDevice();
  CueSource music, voice, taps;
  for (int i = 0; i < 150; ++i) {
    if (i % 10 == 0) music.Play("music");
    if (i % 7 == 0) music.Pause(i % 2 == 0);
    if (i % 15 == 5) music.Stop();
    if (i % 20 == 0) voice.Play("voice");
    taps.Play(i % 3 == 0 ? "unknown" : "tap");
    taps.SetVolume(static_cast<float>(i % 10) / 10);
    if (i % 40 == 39) app.sound.Unbind("sheet");
    if (i % 40 == 0) app.sound.Bind("sheet", folder.path / "sheet");
    if (i % 50 == 49) {
      app.sound.CloseDevice();
      Frames(3);
      app.sound.OpenDevice();
    }
    Frames(1);
    Sleep(8);
  }
  music.Stop();
  for (int i = 0; i < 300 && (voice.Status() != PlayStatus::Ended || taps.Status() != PlayStatus::Ended); ++i) {
    Frames(1);
    Sleep(10);
  }
  EXPECT_EQ(voice.Status(), PlayStatus::Ended);
  EXPECT_EQ(taps.Status(), PlayStatus::Ended);
  std::erase(log, "Too many sounds at once: one is left out");  // where decoding is slow
}

TEST_F(SoundDeviceTest, WhatFailsEndsAlone) {
  struct Failing : SoundSource {
    size_t Read(float*, size_t) override { throw std::bad_alloc(); }
  };
  Bind(R"("x":{"file":"x.ogg"})", {{"x.ogg", EncodeOgg(Tone(0.5f), 441000)}});
  app.sound.OpenDevice();
  const Playback good = app.sound.Play("x", false), bad = app.sound.Play(std::make_unique<Failing>());
  for (int i = 0; i < 300 && (bad.Status() != PlayStatus::Ended || good.Seconds() == 0); ++i) {
    Frames(1);
    Sleep(10);
  }
  EXPECT_EQ(bad.Status(), PlayStatus::Ended);
  EXPECT_EQ(good.Status(), PlayStatus::Playing);
  Close();
  EXPECT_EQ(TakeLog().size(), 1u);
}

/// As when the sound server starts anew: what played goes on.
TEST_F(SoundDeviceTest, ADeviceThatStopsIsOpenedAgain) {
  Bind(R"("x":{"file":"x.ogg","loop":[0,66200]})", {{"x.ogg", EncodeOgg(Tone(0.5f), 66200)}});
  const std::filesystem::path device = folder.path / "device";
  const auto before = std::signal(SIGPIPE, SIG_IGN);
  mkfifo(device.c_str(), 0600);
  const int listener = open(device.c_str(), O_RDONLY | O_NONBLOCK);
  app.sound.OpenDevice();
  const Playback playback = app.sound.Play("x", false);
  Sleep(500);
  std::filesystem::remove(device);
  close(listener);  // what is written now goes nowhere
  const auto isHeard = [&] {
    return std::filesystem::exists(device) && std::filesystem::file_size(device) > 500'000;
  };
  for (int i = 0; i < 1000 && !isHeard(); ++i) {
    Frames(1);
    Sleep(10);
  }
  EXPECT_EQ(playback.Status(), PlayStatus::Playing);
  Close();
  std::signal(SIGPIPE, before);
  EXPECT_NEAR(Loudest(0, 10), 0.5, 0.02);
}

/// As where the sound server sleeps or hangs: neither what waits for a sound nor the game's end waits for that.
TEST_F(SoundDeviceTest, ADeviceThatTakesSoundAndPlaysNothingHoldsNobodyUp) {
  Bind(R"("x":{"file":"x.ogg"})", {{"x.ogg", EncodeOgg(Tone(0.5f), 44100)}});
  const std::filesystem::path device = folder.path / "device";
  const auto before = std::signal(SIGPIPE, SIG_IGN);
  mkfifo(device.c_str(), 0600);
  const int listener = open(device.c_str(), O_RDONLY | O_NONBLOCK);  // reads no sound: it is soon full
  app.sound.OpenDevice();
  const Playback playback = app.sound.Play("x", false);
  for (int i = 0; i < 1000 && playback.Seconds() == 0; ++i) {
    char silence[4096];  // on a busy machine it would be full of this before it begins
    while (read(listener, silence, sizeof silence) > 0) continue;
    Sleep(10);
  }
  Sleep(500);
  EXPECT_LT(playback.Seconds(), 0.5);
  Run(0.9);
  EXPECT_EQ(playback.Status(), PlayStatus::Playing) << "it may only take its time";
  Run(1.2);
  EXPECT_EQ(playback.Status(), PlayStatus::Ended);
  app.sound.LeaveDevice();
  close(listener);  // now the device fails, and what was left behind ends
  for (int i = 0; i < 1000 && SDL_WasInit(SDL_INIT_AUDIO); ++i) Sleep(10);
  EXPECT_FALSE(SDL_WasInit(SDL_INIT_AUDIO));
  std::signal(SIGPIPE, before);
}

/// Its decoding takes as long as the test likes.
struct SlowSource : SoundSource {
  SlowSource(std::atomic<bool>& reading, std::atomic<bool>& over) : isReading(reading), isOver(over) {}
  size_t Read(float*, size_t) override {
    isReading = true;
    while (!isOver) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    isReading = false;
    return 0;
  }
  std::optional<int64_t> Length() override {
    EXPECT_FALSE(isReading) << "belongs to one thread at a time";
    return 0;
  }
  std::atomic<bool>&isReading, &isOver;
};

TEST_F(SoundDeviceTest, OnlyTheGamesEndLeavesASlowDeviceBehind) {
  for (const bool isEnd : {false, true}) {
    std::atomic<bool> isReading{false}, isOver{false};
    const auto endIn = [&](int milliseconds) {
      return std::jthread([=, this, &isOver] {
        Sleep(milliseconds);
        isOver = true;
      });
    };
    app.sound.OpenDevice();
    app.sound.Play(std::make_unique<SlowSource>(isReading, isOver));
    while (!isReading) Sleep(1);
    if (isEnd) {
      app.sound.LeaveDevice();
      EXPECT_TRUE(isReading);
      const std::jthread end = endIn(100);
      Frames(1);
    } else {
      const std::jthread end = endIn(1500);
      app.sound.CloseDevice();
      EXPECT_FALSE(isReading);
    }
  }
}

/// As when the sound server is away for a while: what played meanwhile has gone on.
TEST_F(SoundDeviceTest, AMissingDeviceIsHeardOnceItIsThere) {
  const auto louder = [](int frame) { return Tone(frame < 44100 ? 0.2f : 0.5f)(frame); };
  Bind(R"("x":{"file":"x.ogg"})", {{"x.ogg", EncodeOgg(louder, 22050 * 30, 22050, 1)}});
  std::filesystem::create_symlink(folder.path / "later" / "device", folder.path / "device");
  app.sound.OpenDevice();
  const Playback playback = app.sound.Play("x", false);
  MissDevice();
  Run(3);
  std::filesystem::create_directory(folder.path / "later");
  for (int i = 0; i < 1500 && heard.size() < At(0.3); ++i) {
    Frames(1, 0.01);
    Sleep(10);
    Hear();
    std::erase(heard, 0.f);  // before it begins, and where a busy machine stutters
  }
  EXPECT_EQ(playback.Status(), PlayStatus::Playing);
  EXPECT_NEAR(Loudest(0.1, 0.3), 0.5, 0.02);
}

TEST_F(SoundDeviceTest, WithoutADeviceTheGameGoesOnInSilence) {
  SDL_SetHint(SDL_HINT_AUDIODRIVER, "none of this name");
  Bind(R"("x":{"file":"x.ogg"})", {{"x.ogg", EncodeOgg(Tone(0.5f), 44100)}});
  app.sound.OpenDevice();
  const Playback playback = app.sound.Play("x", false);
  MissDevice();
  Run(1.1);
  EXPECT_EQ(playback.Status(), PlayStatus::Ended);
}

}  // namespace
