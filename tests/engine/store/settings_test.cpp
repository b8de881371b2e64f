/*
 * Checks what Settings leaves on disk by opening the same file with a fresh one, so that nothing
 * still in memory can pass for saved. Two tests hold a write open with a promise, which works
 * because writes run on another thread than the one that sets values. The last test puts something
 * damaged or unreadable at the file's path and follows it through three openings: the loss, the
 * report of it, and its end.
 */
#include "engine/store/settings.h"

#include <sys/stat.h>

#include <chrono>
#include <fstream>
#include <functional>
#include <future>

#include "tests/support/running_app.h"
#include "tests/support/temporary_folder.h"

using namespace engine;

namespace {

TEST(SettingsTest, KeepsFourKindsAndOldOnesWhenAWriteFails) {
  const TemporaryFolder folder;
  const auto file = folder.path / "home" / "settings.json";
  {
    Settings settings(file);
    settings.SetInt("int", -3);
    settings.SetFloat("float", 0.1f);
    settings.SetLong("long", 1LL << 60);
    settings.SetString("text", "灯台\n\"書庫\"");
    settings.Save();
    // Set after the save, so it must not reach the file, not even when the scope ends.
    settings.SetInt("never saved", 1);
  }
  const Settings again(file);
  EXPECT_EQ(again.GetInt("int"), -3);
  EXPECT_EQ(again.GetFloat("float"), 0.1f);
  EXPECT_EQ(again.GetLong("long"), 1LL << 60);
  EXPECT_EQ(again.GetString("text"), "灯台\n\"書庫\"");
  EXPECT_EQ(again.GetInt("text", 7), 7);
  EXPECT_FALSE(again.Has("never saved"));
}

/// A slow disk is busy with the first page when two more are turned.
TEST(SettingsTest, OnlyTheNewestStateIsWrittenAndWhatBelongsToItFirst) {
  const TemporaryFolder folder;
  const auto file = folder.path / "settings.json";
  std::promise<void> begun, goesOn;
  std::vector<std::string> done;
  const auto note = [&](const char* what, int page) {
    // A fresh Settings reads the file as it is at this moment, so each note tells which page was
    // on disk: 0 before there is a file.
    done.push_back(what + std::to_string(page) + " with " + std::to_string(Settings(file).GetInt("page")));
  };
  Settings settings(file);
  for (int page = 1; page <= 3; ++page) {
    const auto write = [&, page] {
      note("write ", page);
      // Only the first write blocks; a second set_value or get_future on the same promise would
      // throw.
      if (page > 1) return true;
      begun.set_value();
      goesOn.get_future().wait();
      return true;
    };
    settings.SetInt("page", page);
    settings.SaveWith({write, [&, page] { note("tidy ", page); }});
    // Pages 2 and 3 must find the first write already running, or they could replace page 1 before
    // it began.
    if (page == 1) begun.get_future().wait();
  }
  EXPECT_FALSE(settings.IsSaved());
  goesOn.set_value();
  EXPECT_TRUE(settings.Finish());
  // Page 2 was replaced by page 3 while waiting, so neither its write nor its tidying runs. For
  // the others the file changes between the two.
  EXPECT_EQ(done, (std::vector<std::string>{"write 1 with 0", "tidy 1 with 1", "write 3 with 1", "tidy 3 with 3"}));
}

TEST(SettingsTest, NoPlayersFrameWaitsForTheDisk) {
  std::promise<void> goesOn;
  Settings settings("");
  const auto write = [&] {
    // Bounded, so that a Step which waited for the write would fail the test after a minute
    // instead of hanging it.
    return goesOn.get_future().wait_for(std::chrono::minutes(1)) == std::future_status::ready;
  };
  settings.SaveWith({write, {}});
  settings.Step(5, false);
  EXPECT_FALSE(settings.IsSaved() || settings.HasFailed());
  goesOn.set_value();
  EXPECT_TRUE(settings.Finish());
}

TEST(SettingsTest, WhatCannotBeReadIsPutAsideAndMissedOnce) {
  namespace fs = std::filesystem;
  const struct {
    const char* what;
    std::function<void(const fs::path&)> make;
    // Also the value expected of "a", which is 1 where it survives and 0 by default.
    int kept;  // of what was readable
  } cases[] = {
      {"half a file", [](const fs::path& file) { std::ofstream(file) << "{\"a\": [\"int\", 1"; }, 0},
      {"one bad value", [](const fs::path& file) { std::ofstream(file) << R"({"a": ["int", 1], "b": ["int"]})"; },
       1},
      {"one bit in a kind",
       [](const fs::path& file) { std::ofstream(file) << R"({"a": ["int", 1], "b": ["vext", "2,1"]})"; }, 1},
      {"a link to itself", [](const fs::path& file) { fs::create_symlink(file, file); }, 0},
      {"a folder", [](const fs::path& file) { fs::create_directory(file); }, 0},
      {"a pipe that nobody fills", [](const fs::path& file) { mkfifo(file.c_str(), 0600); }, 0},
  };
  int lines = 0;
  const auto before = SetLogSink([&](LogLevel, std::string_view) { ++lines; });
  for (const auto& [what, make, kept] : cases) {
    SCOPED_TRACE(what);
    const TemporaryFolder folder;
    const auto file = folder.path / "settings.json";
    make(file);
    // Taken before Settings moves anything, and without following links, since a link to itself
    // leads nowhere.
    const auto type = fs::symlink_status(file).type();
    lines = 0;
    {
      Settings settings(file);
      EXPECT_EQ(settings.GetInt("a"), kept);
      EXPECT_GT(lines, 0);
      settings.SetInt("new", 2);
      EXPECT_TRUE(settings.Finish());
    }
    Settings again(file);  // the player had gone before anybody told him
    // With one bad value this is 1 + 2 = 3: what was readable outlives the move together with what
    // was set since.
    EXPECT_EQ(again.GetInt("a") + again.GetInt("new"), kept + 2);
    EXPECT_TRUE(again.HasLoss());
    again.ForgetLoss();
    EXPECT_TRUE(again.Finish());
    EXPECT_FALSE(Settings(file).HasLoss());
    int aside = 0;
    for (const auto& entry : fs::recursive_directory_iterator(folder.path)) {
      // The damaged thing must lie elsewhere under the same name and still be of its own type, a
      // pipe still a pipe.
      const bool isMoved = entry.path() != file && entry.path().filename() == "settings.json";
      aside += isMoved && entry.symlink_status().type() == type;
    }
    EXPECT_EQ(aside, 1);
  }
  // The sink refers to a local counter, so it must not outlive this test.
  SetLogSink(before);
}

}  // namespace
