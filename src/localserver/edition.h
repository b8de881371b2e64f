#pragma once

namespace Zeph {

class SqliteDatabase;

/// Whether the schema attached as "shipped" is another one than a save's: the pack tool writes a number into each
/// that ships, and another one after any change.
bool IsOfAnotherEdition(SqliteDatabase& save);

/// Whether a save has no table or no column of a name that "shipped" has: it is older, or the name has lost a bit.
bool LacksNames(SqliteDatabase& save);

/// A column gets its name back, with all rows, where its table has exactly one that "shipped" doesn't know, and
/// lacks exactly one.
void GiveNamesBack(SqliteDatabase& save);

/// Throws SqliteDamage where a save has lost the name of a table or a column of "shipped": whatever lies there
/// would count as nothing.
void CheckNames(SqliteDatabase& save);

/// What describes a table is no player's own. Where it has lost a single bit, the schema attached as "kept" gets it
/// back from "shipped".
void MendDescriptions(SqliteDatabase& both);

/// Gives a save what it lacks of "shipped": columns with their usual values, tables with what a new player has in
/// them. All else stays. Inside a transaction.
void AddWhatIsNew(SqliteDatabase& save);

}  // namespace Zeph
