#pragma once

#include <filesystem>
#include <functional>
#include <string>

namespace engine {
class Package;
}

namespace Zeph {

class SqliteDatabase;

/// What ships for a profile of one of the player's databases, which goes by its file's name. Throws where it is
/// missing or damaged: it must never take the place that progress has, nor be told as damage of the player's own.
std::string ReadShipped(const engine::Package& package, const std::string& profile,
                        const std::filesystem::path& file);

/// Whether it is whole. Another profile has the same tables: where they differ, a bit is lost.
bool IsShippedWhole(const std::filesystem::path& file);

/// Does steps while a player's database sees what ships, as "shipped".
void BesideShipped(SqliteDatabase& save, const std::string& content, const std::function<void()>& steps);

/// Gives a save what it lacks of "shipped": columns with their usual values, tables with what a new player has in
/// them. All else stays. Inside a transaction.
void AddWhatIsNew(SqliteDatabase& save);

/// A save of an older edition gets what this one has added. Throws SqliteDamage where it has lost a name, or has
/// one that this edition doesn't know: no edition ever takes one away, since whatever lies there would count as
/// nothing.
void BringUpToDate(SqliteDatabase& save, const std::filesystem::path& file);

}  // namespace Zeph
