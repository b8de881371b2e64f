#pragma once

namespace Zeph {

class SqliteDatabase;

/// Whether the schema attached as "shipped" is another one than a save's: the pack tool writes a number into each
/// that ships, and another one after any change.
bool IsOfAnotherEdition(SqliteDatabase& save);

/// Throws SqliteDamage where a save has lost the name of a table or a column of "shipped": whatever lies there
/// would count as nothing.
void CheckNames(SqliteDatabase& save);

/// Gives a save what it lacks of "shipped": columns with their usual values, tables with what a new player has in
/// them. All else stays. Inside a transaction.
void AddWhatIsNew(SqliteDatabase& save);

}  // namespace Zeph
