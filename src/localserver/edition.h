#pragma once

#include <cstdint>
#include <string_view>

namespace Zeph {

class SqliteDatabase;

/// Which schema a database has: the pack tool writes a number into each that ships, and another one after any
/// change.
int64_t EditionOf(SqliteDatabase& database);
/// The same out of the bytes of one that isn't open.
int64_t EditionOf(std::string_view file);

/// Gives a save what it lacks of the schema of a newer one, attached as "shipped": columns with their usual values,
/// tables with what a new player has in them. All else stays. Inside a transaction.
void AddWhatIsNew(SqliteDatabase& save);

}  // namespace Zeph
