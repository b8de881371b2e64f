#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>
#include <iterator>

#include "tests/support/source_folder.h"
#include "tests/support/temporary_folder.h"

namespace fs = std::filesystem;

namespace {

/// There are shares that nobody but their owner can look into, and root installs the packages.
TEST(Setup, InstallsAlsoWhereTheFolderIsClosedToRoot) {
  const TemporaryFolder machine;
  const fs::path game = machine.path / "game", programs = machine.path / "programs";
  fs::create_directories(game / "tools");
  fs::create_directory(programs);
  for (const char* tool : {"setup", "install"})
    fs::copy_file(SourceFolder() / "tools" / tool, game / "tools" / tool);
  std::ofstream(game / "packages.txt") << "# The game needs this.\nlantern oil\n";
  const auto write = [&](const char* name, const std::string& script) {
    std::ofstream(programs / name) << "#!/bin/sh\n" << script;
    fs::permissions(programs / name, fs::perms::owner_all);
  };
  const std::string closed = "mv tools away; \"$@\"; ended=$?; mv away tools; exit $ended\n";
  write("id", "echo 1000\n");
  write("dpkg-query", "exit 1\n");
  write("apt-get", "echo \"$@\" >> ../asked\n");
  write("su", "[ \"$1 $2 $3\" = '- root -c' ] || exit 1; shift 3; set -- sh -c \"$@\"; " + closed);
  for (const bool hasSudo : {true, false}) {
    write("sudo", (hasSudo ? "[ \"$1\" = -n ] && exit\n" : "exit 1\n") + closed);
    const std::string command =
        "PATH='" + programs.string() + "':$PATH '" + game.string() + "/tools/setup' > /dev/null";
    EXPECT_EQ(std::system(command.c_str()), 0) << hasSudo;
    std::ifstream asked(machine.path / "asked");
    EXPECT_EQ(std::string(std::istreambuf_iterator<char>(asked), {}),
              "-qq update\n-qq install -y --no-install-recommends lantern oil\n");
    fs::remove(machine.path / "asked");
  }
}

}  // namespace
