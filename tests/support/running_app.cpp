#include "tests/support/running_app.h"

#include <utility>

RunningApp::RunningApp(std::filesystem::path package, std::filesystem::path home)
    : app({.package = std::move(package), .home = std::move(home), .seed = 1}) {
  app.waitsForWorkers = true;
  formerSink = engine::SetLogSink([this](engine::LogLevel level, std::string_view text) {
    if (level != engine::LogLevel::Info) log.emplace_back(text);
  });
}

RunningApp::~RunningApp() { engine::SetLogSink(formerSink); }

void RunningApp::TearDown() {
  for (const std::string& line : log) ADD_FAILURE() << "logged: " << line;
}

void RunningApp::Run(double seconds, double frame) {
  for (double t = 0; t < seconds - 1e-9; t += frame) app.Frame(frame);
}

void RunningApp::Frames(int count, double frame) {
  for (int i = 0; i < count; ++i) app.Frame(frame);
}
