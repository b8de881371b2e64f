#include <gtest/gtest.h>
#include <sys/statvfs.h>

#include <cstdlib>
#include <fstream>
#include <iterator>
#include <string>

#include "tests/support/source_folder.h"
#include "tests/support/temporary_folder.h"

namespace fs = std::filesystem;

namespace {

/// Containers and hardened servers start no programs from where temporary files lie. This one has come from build/.
fs::path PlaceForPrograms() {
  const fs::path usual = fs::temp_directory_path();
  struct statvfs disk{};
  const bool startsThem = statvfs(usual.c_str(), &disk) == 0 && (disk.f_flag & ST_NOEXEC) == 0;
  return startsThem ? usual : SourceFolder() / "build";
}

/// A machine that lacks lantern and oil, with the game's folder on it. Its programs are scripts.
class Setup : public testing::Test {
 protected:
  Setup() {
    fs::create_directories(game / "tools");
    fs::create_directory(programs);
    for (const char* tool : {"setup", "install"})
      fs::copy_file(SourceFolder() / "tools" / tool, game / "tools" / tool);
    std::ofstream(game / "packages.txt") << "# The game needs this.\nlantern oil\n";
    Install("dpkg-query", "exit 1\n");
  }

  void Install(const char* name, const std::string& script) const {
    std::ofstream(programs / name) << "#!/bin/sh\n" << script;
    fs::permissions(programs / name, fs::perms::owner_all);
  }
  /// Whether it ends well.
  bool Run() const {
    const std::string command = "PATH='" + programs.string() + "':$PATH '" + game.string() + "/tools/setup' > '" +
                                (machine.path / "said").string() + "'";
    return std::system(command.c_str()) == 0;
  }
  /// What a file holds that a run has left.
  std::string Left(const char* name) const {
    std::ifstream file(machine.path / name);
    return {std::istreambuf_iterator<char>(file), {}};
  }

  const TemporaryFolder machine{PlaceForPrograms()};
  const fs::path game = machine.path / "game", programs = machine.path / "programs";
};

/// There are shares that nobody but their owner can look into, and root installs the packages.
TEST_F(Setup, InstallsAlsoWhereTheFolderIsClosedToRoot) {
  const std::string closed = "mv tools away; \"$@\"; ended=$?; mv away tools; exit $ended\n";
  Install("id", "echo 1000\n");
  Install("apt-get", "echo \"$@\" >> ../asked\n");
  Install("su", "[ \"$1 $2 $3\" = '- root -c' ] || exit 1; shift 3; set -- sh -c \"$@\"; " + closed);
  for (const bool hasSudo : {true, false}) {
    Install("sudo", (hasSudo ? "[ \"$1\" = -n ] && exit\n" : "exit 1\n") + closed);
    EXPECT_TRUE(Run()) << hasSudo;
    EXPECT_EQ(Left("asked"), "-qq update\n-qq install -y --no-install-recommends --no-remove lantern oil\n");
    fs::remove(machine.path / "asked");
  }
}

TEST_F(Setup, SaysWhatIsInTheWayAndRemovesNothing) {
  Install("id", "echo 0\n");
  // Only when it is asked to pretend does it get that far.
  Install("apt-get",
          "case \"$*\" in *-s*) echo 'Remv gas-light [1.2]'; echo 'Inst oil (3)' ;; *install*) exit 1; esac\n");
  EXPECT_FALSE(Run());
  EXPECT_NE(Left("said").find("In the way: gas-light."), std::string::npos) << Left("said");
}

/// It would go on with the sources of the place from which it came.
TEST_F(Setup, ABuildThatWasMovedOrCopiedIsMadeAnew) {
  Install("dpkg-query", "echo 'lantern install ok installed'; echo 'oil install ok installed'\n");
  for (const fs::path& from : {game, programs, machine.path / "gone"}) {
    fs::create_directories(game / "build/release");
    std::ofstream(game / "build/release/CMakeCache.txt")
        << "A:STRING=b\nCMAKE_HOME_DIRECTORY:INTERNAL=" << from.string() << "\n";
    EXPECT_TRUE(Run());
    EXPECT_EQ(fs::exists(game / "build/release"), from == game) << from;
  }
}

}  // namespace
