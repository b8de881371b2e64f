/*
 * Turns the CSV files of the tables folder into resources, one JSON text for each table. AddTables
 * keeps an order: read the files, fill what follows from stories and cards, check the rules, and
 * only then make the resources and the databases. Fill notes the line of each row, which Where and
 * Demand look up.
 */
#include "pack/tables.h"

#include "data/records/csv.h"
#include "data/records/json.h"
#include "engine/store/json.h"
#include "pack/cards.h"
#include "pack/databases.h"
#include "pack/files.h"
#include "pack/refusal.h"
#include "pack/resources.h"
#include "pack/story_tables.h"
#include "pack/table_rules.h"

namespace pack {

namespace fs = std::filesystem;

void ShippedTables::Read(const fs::path& folder) {
  for (size_t i = 0; i < startCount; ++i) {
    const Table& table = Tables()[i];
    table.rows = Zeph::AnyRows::List();
    const fs::path file = folder / (table.name + ".csv");
    const std::string text = fs::exists(file) ? ReadFile(file) : "";
    // A missing file, an empty one and one that starts with FOLLOWS all leave the table without
    // rows.
    if (text.empty() || text.starts_with(FOLLOWS)) continue;
    try {
      std::vector<std::string> lines;
      for (const Zeph::CsvLine& line : Zeph::ReadCsvLines(text, file.string())) lines.push_back(line.place);
      const Zeph::AnyRows rows = Zeph::ReadCsv(text, file.string(), table.type);
      // The first line is the header, so the first row gets the second place in the list.
      Fill(table.name, rows, {lines.begin() + 1, lines.end()});
    } catch (const std::runtime_error& fault) {
      throw Refusal(fault.what());
    }
  }
}

void ShippedTables::Fill(const std::string& table, Zeph::AnyRows rows, const std::vector<std::string>& lines) {
  // The key is the address of the row itself, so Where needs that very row and not a copy.
  for (size_t i = 0; i < rows.size(); ++i) places[rows.All()[i].get()] = lines[i];
  Find(table).rows = std::move(rows);
}

void AddTables(const fs::path& content, const FacesByName& facesOf,
               const std::map<std::string, std::string>& sheetOf, Resources& resources, Output& output) {
  const fs::path folder = content / "tables";
  if (!fs::exists(folder)) return;
  ShippedTables tables;
  tables.Read(folder);
  FollowStories(content, tables);
  AddCards(tables, content, resources);
  CheckTables(content, tables, facesOf, sheetOf, resources);
  for (size_t i = 0; i < tables.startCount; ++i) {
    const auto& [name, type, rows] = tables.Tables()[i];
    const std::string text = nlohmann::json{{name, Zeph::WriteJson(rows, type)}}.dump();
    // The text is captured by value, because the local one ends with this turn of the loop.
    resources.Add({(folder / (name + ".csv")).string() + ": ", ShippedTables::FileName(name), Kind::DATA,
                   [text] { return text; }});
  }
  AddDatabases(folder, tables, output);
}

}  // namespace pack
