#include "engine/store/settings.h"

#include <fstream>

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

TEST(SettingsTest, WhatCannotBeReadStartsEmptyAndSaysSo) {
  const TemporaryFolder folder;
  const auto file = folder.path / "settings.json";
  std::ofstream(file) << "{\"a\": [\"int\", 1";
  int lines = 0;
  const auto before = SetLogSink([&](LogLevel, std::string_view) { ++lines; });
  EXPECT_FALSE(Settings(file).Has("a"));
  EXPECT_EQ(lines, 1);
  EXPECT_FALSE(Settings(folder.path).Has("a"));
  EXPECT_EQ(lines, 2);
  SetLogSink(before);
}

}  // namespace
