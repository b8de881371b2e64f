#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <string>
#include <utility>
#include <vector>

#include "engine/app.h"
#include "engine/base/log.h"

/// A running engine without a window; what it logs can be read, and a failure that nobody expected fails the test.
class RunningApp : public testing::Test {
 protected:
  explicit RunningApp(std::filesystem::path package = {}, std::filesystem::path home = {});
  ~RunningApp() override;

  void TearDown() override;

  /// Takes the lines that a test expects.
  std::vector<std::string> TakeLog() { return std::exchange(log, {}); }

  void Run(double seconds, double frame = 1.0 / 30);
  void Frames(int count, double frame = 1.0 / 30);

  std::vector<std::string> log;
  engine::LogSink formerSink;
  engine::App app;
};
