#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/records/record.h"
#include "data/records/rows.h"

/// Tables as people edit them: comma-separated values in UTF-8. The first line names the columns, in any order. A
/// cell with a comma, a quotation mark or a line break in it stands in quotation marks; an empty one keeps the
/// default; a line that begins with # is a comment.
namespace Zeph {

struct CsvLine {
  std::string place;  // "m_quest.csv:3: ", for messages
  std::vector<std::string> cells;
};
/// The lines with something in them. Throws what is wrong with a text, and where.
std::vector<CsvLine> ReadCsvLines(std::string_view text, const std::string& file);

/// Throws what is wrong, with file, line and column: a column that the record doesn't know, too.
AnyRows ReadCsv(std::string_view text, const std::string& file, const RecordType& type);
template <Record T>
Rows<T> ReadCsv(std::string_view text, const std::string& file) {
  return Rows<T>(ReadCsv(text, file, TypeOf<T>()));
}

/// Writes rows in the form that ReadCsv reads.
std::string WriteCsv(const AnyRows& rows, const RecordType& type);
template <Record T>
std::string WriteCsv(const Rows<T>& rows) {
  return WriteCsv(rows, TypeOf<T>());
}

}  // namespace Zeph
