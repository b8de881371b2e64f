#include "pack/table.h"

#include <algorithm>

#include "data/records/csv.h"
#include "engine/base/number.h"
#include "pack/files.h"
#include "pack/refusal.h"

namespace pack {

namespace fs = std::filesystem;

namespace {

std::vector<Zeph::CsvLine> ReadLines(const fs::path& file) {
  try {
    return Zeph::ReadCsvLines(ReadFile(file), file.string());
  } catch (const Refusal&) {
    throw;
  } catch (const std::runtime_error& fault) {
    throw Refusal(fault.what());
  }
}

}  // namespace

int Row::Number(std::string_view column, int highest) const {
  const int number = engine::ReadNumber<int>((*this)[column]).value_or(0);
  if (number < 1 || number > highest) {
    const bool isLimited = highest < std::numeric_limits<int>::max();
    Refuse("\"" + std::string(column) + "\" is a whole number" +
           (isLimited ? " from 1 to " + std::to_string(highest) : ""));
  }
  return number;
}

bool Row::IsYes(std::string_view column) const {
  const std::string& text = (*this)[column];
  if (!text.empty() && text != "yes") Refuse("\"" + std::string(column) + "\" is yes or empty");
  return !text.empty();
}

void Row::Refuse(const std::string& reason) const { throw Refusal(place + reason); }

std::vector<Row> ReadTable(const fs::path& file, std::initializer_list<std::string_view> columns) {
  std::vector<Row> rows;
  if (!fs::exists(file)) return rows;
  std::vector<std::string> names;
  for (const auto& [where, cells] : ReadLines(file)) {
    if (names.empty()) {
      names = cells;
      for (const auto column : columns) {
        if (std::find(names.begin(), names.end(), column) != names.end()) continue;
        throw Refusal(where + "the first line names the columns, and \"" + std::string(column) + "\" is missing");
      }
      continue;
    }
    if (cells.size() != names.size()) {
      throw Refusal(where + std::to_string(cells.size()) + " cells for " + std::to_string(names.size()) +
                    " columns; a cell with a comma in it stands in quotation marks");
    }
    std::map<std::string, std::string, std::less<>> content;
    for (size_t i = 0; i < names.size(); ++i) content[names[i]] = cells[i];
    rows.emplace_back(where, std::move(content));
  }
  return rows;
}

}  // namespace pack
