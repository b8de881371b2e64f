/*
 * Reads CSV text into records and writes records back as CSV. The scanner splits the text into
 * lines of cells and notes where each line begins; the first line names the columns, and each
 * further line fills one new record through them. Errors in the text are thrown as runtime_error
 * with file and line in front. The writer puts marks around cells that the scanner would otherwise
 * split or take for a comment.
 */
#include "data/records/csv.h"

#include <algorithm>
#include <stdexcept>

#include "engine/store/json.h"

namespace Zeph {
namespace {

/// Walks through a text cell by cell.
class Scanner {
 public:
  // Keeps a view of the text and a reference to the name, so both must outlive the scanner.
  Scanner(std::string_view all, const std::string& name) : text(all), file(name) {
    if (text.starts_with("\xef\xbb\xbf")) text.remove_prefix(3);  // spreadsheets begin with this mark
  }

  /// Passes over empty lines and comments. False at the end.
  bool FindLine() {
    // A # makes a comment only as the first character of a line; a line of blanks is neither empty
    // nor a comment.
    while (!text.empty() && (text[0] == '#' || IsLineEnd())) {
      while (!IsLineEnd()) text.remove_prefix(1);
      EndLine();
    }
    return !text.empty();
  }

  // The place is noted before the cells are read, so a line whose quoted cells run over several
  // rows is known by its first. A comma at the end adds an empty cell: "a," has two.
  CsvLine Line() {
    CsvLine found{file + ":" + std::to_string(line) + ": ", {}};
    do {
      found.cells.push_back(text.starts_with('"') ? QuotedCell(found.place) : PlainCell());
    } while (TakeComma());
    // A plain cell runs up to a comma or the line's end, so only a quoted one can leave something
    // behind, as in "a"b.
    if (!IsLineEnd()) throw std::runtime_error(found.place + "something follows a cell in quotation marks");
    EndLine();
    return found;
  }

 private:
  bool IsLineEnd() const { return text.empty() || text[0] == '\n' || text.starts_with("\r\n"); }
  void EndLine() {
    // Must be called at a line end. On an empty text find gives npos, npos + 1 wraps round to 0,
    // and nothing is removed.
    text.remove_prefix(std::min(text.size(), text.find('\n') + 1));
    ++line;
  }
  bool TakeComma() {
    const bool isThere = text.starts_with(',');
    if (isThere) text.remove_prefix(1);
    return isThere;
  }

  // A quotation mark inside a plain cell is an ordinary character; it matters only at the start.
  std::string PlainCell() {
    std::string cell;
    for (; !IsLineEnd() && text[0] != ','; text.remove_prefix(1)) cell += text[0];
    return cell;
  }

  /// Two marks are one.
  std::string QuotedCell(const std::string& place) {
    std::string cell;
    while (true) {
      // Position 0 holds the opening mark, so the search starts behind it. With "a""b" the first
      // round takes a and leaves "b"; the mark now in front is added to the cell and also opens
      // the next round, which gives a"b.
      const size_t end = text.find('"', 1);
      if (end == text.npos) throw std::runtime_error(place + "a quotation mark isn't closed");
      cell += text.substr(1, end - 1);
      text.remove_prefix(end + 1);
      if (!text.starts_with('"')) break;
      cell += '"';
    }
    // Line breaks within the cell don't go through EndLine, and without this the places of later
    // lines would be too low.
    line += std::count(cell.begin(), cell.end(), '\n');
    return cell;
  }

  std::string_view text;
  const std::string& file;
  std::ptrdiff_t line = 1;
};

/// JSON refuses to write what isn't UTF-8.
bool IsUtf8(const std::string& text) {
  try {
    // dump throws on bad bytes. Otherwise the result has at least its two quotation marks, so it
    // is never empty.
    return !nlohmann::json(text).dump().empty();
  } catch (const nlohmann::json::exception&) {
    return false;
  }
}

// The result follows the order of the file, so cell i belongs to column i; columns may be left
// out. The pointers lead into `known`, which must outlive them.
std::vector<const Column*> ReadHeader(const CsvLine& line, const Columns& known) {
  std::vector<const Column*> columns;
  for (const std::string& name : line.cells) {
    const auto found =
        std::find_if(known.begin(), known.end(), [&](const Column& column) { return column.name == name; });
    if (found == known.end()) throw std::runtime_error(line.place + "there is no column \"" + name + "\"");
    if (std::find(columns.begin(), columns.end(), &*found) != columns.end()) {
      throw std::runtime_error(line.place + name + " is there twice");
    }
    columns.push_back(&*found);
  }
  return columns;
}

std::string Quoted(std::string cell) {
  if (cell.find_first_of(",\"\r\n") == cell.npos && !cell.starts_with('#')) return cell;
  // Steps over both the inserted mark and the old one; a step of 1 would find the old one again
  // without end. a"b becomes a""b, and the search goes on at 3.
  for (size_t mark = 0; (mark = cell.find('"', mark)) != cell.npos; mark += 2) cell.insert(mark, 1, '"');
  return '"' + cell + '"';
}

template <class CellOf>
std::string WriteLine(const Columns& columns, CellOf cellOf) {
  std::string line;
  // Comparing addresses tells the first column, which gets no comma in front.
  for (const Column& column : columns) line += (&column == &columns.front() ? "" : ",") + Quoted(cellOf(column));
  return (line.empty() ? "\"\"" : line) + "\n";  // an empty line would say nothing
}

}  // namespace

std::vector<CsvLine> ReadCsvLines(std::string_view text, const std::string& file) {
  std::vector<CsvLine> lines;
  for (Scanner scanner(text, file); scanner.FindLine();) lines.push_back(scanner.Line());
  return lines;
}

AnyRows ReadCsv(std::string_view text, const std::string& file, const RecordType& type) {
  const std::vector<CsvLine> lines = ReadCsvLines(text, file);
  if (lines.empty()) throw std::runtime_error(file + ": the first line has to name the columns");
  const std::vector<const Column*> columns = ReadHeader(lines.front(), type.columns);
  AnyRows::List rows;
  for (size_t i = 1; i < lines.size(); ++i) {
    const auto& [place, cells] = lines[i];
    // Checked before the loop below, which uses the cell's position as an index into the columns.
    if (cells.size() != columns.size()) {
      throw std::runtime_error(place + std::to_string(cells.size()) + " cells for " +
                               std::to_string(columns.size()) + " columns");
    }
    const std::shared_ptr<void> row = type.Make();
    for (size_t at = 0; at < cells.size(); ++at) {
      // An empty cell, quoted or not, leaves the value that Make gave the record, just like a
      // column that the file doesn't name.
      if (cells[at].empty()) continue;
      if (!IsUtf8(cells[at])) throw std::runtime_error(place + columns[at]->name + " isn't written in UTF-8");
      try {
        columns[at]->Put(row.get(), cells[at]);
      } catch (const std::runtime_error& error) {
        // Put isn't told where the cell stands, so the place is added here.
        throw std::runtime_error(place + error.what());
      }
    }
    rows.push_back(row);
  }
  return rows;
}

std::string WriteCsv(const AnyRows& rows, const RecordType& type) {
  // The header goes through the same function as the rows, so names and cells have the same order;
  // without rows the header stands alone.
  std::string text = WriteLine(type.columns, [](const Column& column) { return column.name; });
  for (const Row<void>& row : rows.All()) {
    text += WriteLine(type.columns, [&](const Column& column) { return column.Show(row.get()); });
  }
  return text;
}

}  // namespace Zeph
