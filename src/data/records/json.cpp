/*
 * Moves records to and from JSON in two ways. ReadJson and WriteJson work on a parsed tree and go
 * by the record's columns, while ReadJsonTable has the parser send its values to a TableReader,
 * which follows the nesting depth and fills rows as the text goes by. Both ways of reading a list
 * start each row from the record's defaults and leave it to Column to check whether a value fits.
 */
#include "data/records/json.h"

#include <algorithm>
#include <stdexcept>

namespace Zeph {
namespace {

using nlohmann::json;

// A null keeps what the row already has. A boolean, a list or an object throws here, whereas
// TableReader passes over them.
void Put(const Column& column, void* row, const json& value) {
  switch (value.type()) {
    case json::value_t::null:
      break;
    case json::value_t::string:
      return column.Put(row, value.get<std::string>());
    case json::value_t::number_integer:
      return column.PutWhole(row, value.get<int64_t>());
    case json::value_t::number_unsigned:
      return column.PutWhole(row, value.get<uint64_t>());
    case json::value_t::number_float:
      return column.Put(row, value.get<double>());
    default:
      throw std::runtime_error(column.name + " can't hold " + value.type_name());
  }
}

/// Hears a text's values one by one, so that a large table needs no tree beside its rows.
class TableReader : public json::json_sax_t {
 public:
  TableReader(const std::string& name, const RecordType& record) : table(name), type(record) {}

  bool isFound = false;
  AnyRows::List rows;

  bool start_object(size_t) override {
    // Depth counts lists and objects alike: in {"T": [{"a": 1}]} the whole is 1, the list 2 and
    // the row 3.
    if (++depth != rowDepth || !isInside) return true;
    const std::shared_ptr<void> made = type.Make();
    // The list keeps its rows as const, so the writable pointer has to come from made.
    rows.push_back(made);
    row = made.get();
    return true;
  }
  bool end_object() override {
    if (depth-- == rowDepth) row = nullptr;
    return true;
  }
  bool start_array(size_t) override {
    // Set at the list itself and not at a row, so that an empty table counts as found.
    if (++depth == rowDepth - 1 && isInside) isFound = true;
    return true;
  }
  bool end_array() override {
    --depth;
    return true;
  }
  bool key(std::string& name) override {
    // Only a key of the outermost object decides whether this is the table; the same name deeper
    // down changes nothing.
    if (depth == 1) isInside = name == table;
    if (depth == rowDepth && row) {
      const auto found = std::find_if(type.columns.begin(), type.columns.end(),
                                      [&](const Column& known) { return known.name == name; });
      // An unknown key clears the column, or its value would land in the one before.
      column = found == type.columns.end() ? nullptr : &*found;
    }
    return true;
  }

  bool string(std::string& text) override {
    if (IsWanted()) column->Put(row, std::move(text));
    return true;
  }
  bool number_integer(int64_t number) override {
    if (IsWanted()) column->PutWhole(row, number);
    return true;
  }
  bool number_unsigned(uint64_t number) override {
    if (IsWanted()) column->PutWhole(row, number);
    return true;
  }
  bool number_float(double number, const std::string&) override {
    if (IsWanted()) column->Put(row, number);
    return true;
  }
  bool null() override { return true; }
  bool boolean(bool) override { return true; }
  bool binary(json::binary_t&) override { return true; }
  bool parse_error(size_t, const std::string&, const json::exception& error) override {
    throw std::runtime_error(error.what());
  }

 private:
  static constexpr int rowDepth = 3;  // the whole, the table's list, the row

  // The depth keeps out what is nested in a row: in {"a": [5]} the 5 comes at depth 4 and is
  // skipped.
  bool IsWanted() const { return row && column && depth == rowDepth; }

  // Only references, so the name and the type must outlive the reader.
  const std::string& table;
  const RecordType& type;
  int depth = 0;
  bool isInside = false;
  void* row = nullptr;
  const Column* column = nullptr;
};

}  // namespace

void ReadJson(const json& object, const Columns& columns, void* row) {
  for (const Column& column : columns) {
    const auto value = object.find(column.name);
    if (value != object.end()) Put(column, row, *value);
  }
}

json WriteJson(const Columns& columns, const void* row) {
  json object = json::object();
  for (const Column& column : columns) {
    json& value = object[column.name];
    if (column.kind == Column::Kind::Int) value = column.In<int>(row);
    if (column.kind == Column::Kind::Long) value = column.In<int64_t>(row);
    if (column.kind == Column::Kind::Id) value = column.In<uint64_t>(row);
    if (column.kind == Column::Kind::Text) value = column.In<std::string>(row);
  }
  return object;
}

AnyRows ReadJson(const json& list, const RecordType& type) {
  AnyRows::List rows;
  for (const json& object : list) {
    const std::shared_ptr<void> row = type.Make();
    ReadJson(object, type.columns, row.get());
    rows.push_back(row);
  }
  // Even without a single row, the result counts as a table that was read.
  return rows;
}

json WriteJson(const AnyRows& rows, const RecordType& type) {
  json list = json::array();
  // A table that was never read is written as [], like an empty one.
  for (const Row<void>& row : rows.All()) list.push_back(WriteJson(type.columns, row.get()));
  return list;
}

AnyRows ReadJsonTable(std::string_view text, const std::string& table, const RecordType& type) {
  TableReader reader(table, type);
  json::sax_parse(text, &reader);
  if (!reader.isFound) throw std::runtime_error("there are no rows of " + table);
  return std::move(reader.rows);
}

}  // namespace Zeph
