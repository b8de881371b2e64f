#pragma once

#include <filesystem>
#include <initializer_list>
#include <limits>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace pack {

/// One line of a table that people edit.
class Row {
 public:
  Row(std::string line, std::map<std::string, std::string, std::less<>> content)
      : place(std::move(line)), cells(std::move(content)) {}

  const std::string& operator[](std::string_view column) const { return cells.find(column)->second; }
  /// A whole number above 0; refuses anything else.
  int Number(std::string_view column, int highest = std::numeric_limits<int>::max()) const;
  /// Whether the cell says "yes"; refuses anything else that isn't empty.
  bool IsYes(std::string_view column) const;
  /// "content/people.csv:3: ", for messages.
  const std::string& Where() const { return place; }
  [[noreturn]] void Refuse(const std::string& reason) const;

 private:
  std::string place;
  std::map<std::string, std::string, std::less<>> cells;
};

/// Reads comma-separated values. The first line names the columns, of which these must be there; a cell with a
/// comma in it stands in quotation marks; a line that begins with # is a comment. No file means no rows.
std::vector<Row> ReadTable(const std::filesystem::path& file, std::initializer_list<std::string_view> columns);

}  // namespace pack
