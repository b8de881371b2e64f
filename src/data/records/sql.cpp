/*
 * Fills a record from a database row by matching column names, then converts each value by the
 * type that the database reports for it. A name that the record doesn't know matches nothing and
 * is passed over.
 */
#include "data/records/sql.h"

namespace Zeph {
namespace {

void Put(const Column& column, void* row, const SqlRow& from, int index) {
  switch (from.ColumnType(index)) {
    case SqlRow::Type::Null:
      return;
    // For an Id, -1 becomes 18446744073709551615; PutWhole would refuse the negative number
    // itself.
    case SqlRow::Type::Integer:
      // A database knows no unsigned numbers: large ids lie there as negative ones.
      if (column.kind == Column::Kind::Id) return column.PutWhole(row, static_cast<uint64_t>(from.Int64(index)));
      return column.PutWhole(row, from.Int64(index));
    case SqlRow::Type::Real:
      return column.Put(row, from.Double(index));
    case SqlRow::Type::Text:
      return column.Put(row, from.Text(index));
  }
}

}  // namespace

void ReadSql(const SqlRow& from, const Columns& columns, void* row) {
  for (int index = 0; index < from.ColumnCount(); ++index) {
    const std::string_view name = from.ColumnName(index);
    for (const Column& column : columns) {
      if (column.name == name) Put(column, row, from, index);
    }
  }
}

}  // namespace Zeph
