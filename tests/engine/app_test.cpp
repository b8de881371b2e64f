/*
 * Checks that one App lives at a time: a second beside it is refused, and one whose constructor
 * throws doesn't count.
 */
#include "engine/app.h"

#include <gtest/gtest.h>

#include <fstream>
#include <stdexcept>

#include "engine/base/log.h"
#include "tests/support/temporary_folder.h"

using namespace engine;

TEST(AppTest, OneGameAtATimeAndOneThatFailsToBeginIsNone) {
  const TemporaryFolder folder;
  std::ofstream(folder.path / "style.xml") << "<style";
  // The sink throws, so that a complaint about the cut-off style.xml leaves the constructor as an
  // exception.
  const LogSink before = SetLogSink([](LogLevel, std::string_view) { throw std::runtime_error("a full disk"); });
  EXPECT_THROW(App({.package = folder.path, .home = {}}), std::runtime_error);
  SetLogSink(before);
  EXPECT_FALSE(App::IsThere());
  const App first({.package = {}, .home = {}});
  EXPECT_THROW(App({.package = {}, .home = {}}), std::logic_error);
  EXPECT_EQ(&App::Get(), &first);
}
