#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "localserver/sqlite_database.h"

namespace engine {
class Package;
}

namespace Zeph {

class AnyRows;
struct RecordType;

/// The player's data on the disk. Everybody who uses them at the same time shares one connection.
class LocalDatabase : public SqliteDatabase {
 public:
  static std::shared_ptr<LocalDatabase> Open();

  /// Puts the databases that ship for a profile into a folder. One that is there already holds a player's progress,
  /// and stays. A missing history beside it stays missing until the player knows. Throws where only the main one is
  /// missing, or empty without a first start that was killed: the player may still find it.
  static void Place(const engine::Package& package, const std::string& profile,
                    const std::filesystem::path& folder);

  enum class State { Usable, HasCopy, Damaged, WithoutHistory, OutOfReach, TooLong, GameDamaged };
  /// Checks all of the player's databases, and gives those of an older edition what this one has added: so it comes
  /// before anything that reads them. Without the history of his choices, which may be damaged or missing, he can
  /// go on. Where one of them is damaged and there is a copy of a whole save, he can go on from that. Where what
  /// ships is damaged, only a save that lacks nothing is usable, and no other one can be judged.
  static State Examine();
  /// Nobody reads the last of the files: when it is damaged, it alone is put aside, without a word, and a new one
  /// comes with the next request. Answers whether there is a sound one.
  static bool MendAccount(const std::filesystem::path& folder);
  /// Puts a damaged save aside, and its copy into its place.
  static void ReturnToCopy();
  /// Whether all that the game reads in a folder is sound. What is of an older edition gets what this one has
  /// added, and it throws where there is no room for that.
  static bool IsWhole(const std::filesystem::path& folder);
  /// Puts an empty history into the place of the one that he has lost. Until then each Examine tells of the loss.
  static void BeginHistoryAnew();
  /// Moves the databases in a folder into one of their own in there, for whoever can mend them, and with them other
  /// files of the player.
  static void PutAside(const std::filesystem::path& folder, const std::vector<std::filesystem::path>& others = {});

  explicit LocalDatabase(const std::filesystem::path& folder);

  /// Rows in the order in which they were added, of those that a condition leaves ("WHERE quest_id = ?").
  AnyRows Read(const std::string& table, const RecordType& type, const std::string& condition = {},
               const SqlValues& values = {});

  /// What the steps write is stored as a whole, or not at all when one of them throws. Then the lists in memory
  /// follow: those of the tables that have changed.
  void Store(const std::function<void()>& steps);
  /// Replaces all of the player's data by what ships for a profile.
  void BeginAnew(const engine::Package& package, const std::string& profile);
  /// A table's list in memory is read again at the next Store.
  void Refresh(const std::string& table) { changed.insert(table); }
  /// The same for all tables.
  void RefreshAll();

 private:
  std::set<std::string> changed;
};

}  // namespace Zeph
