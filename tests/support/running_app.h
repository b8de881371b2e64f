#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/app.h"
#include "engine/base/log.h"

/// A running engine without a window; what it logs can be read, and a failure that nobody expected fails the test.
class RunningApp : public testing::Test {
 protected:
  explicit RunningApp(engine::App::Setup setup = Plain()) : app(std::move(setup)) {
    formerSink = engine::SetLogSink([this](engine::LogLevel level, std::string_view text) {
      if (level != engine::LogLevel::Info) log.emplace_back(text);
    });
  }
  ~RunningApp() override { engine::SetLogSink(formerSink); }

  void TearDown() override {
    for (const std::string& line : log) ADD_FAILURE() << "logged: " << line;
  }

  /// Takes the lines that a test expects.
  std::vector<std::string> TakeLog() { return std::exchange(log, {}); }

  void Run(double seconds, double frame = 1.0 / 30) {
    for (double t = 0; t < seconds - 1e-9; t += frame) app.Frame(frame);
  }
  void Frames(int count, double frame = 1.0 / 30) {
    for (int i = 0; i < count; ++i) app.Frame(frame);
  }

  static engine::App::Setup Plain() {
    engine::App::Setup setup;
    setup.seed = 1;
    return setup;
  }

  std::vector<std::string> log;
  engine::LogSink formerSink;
  engine::App app;
};
