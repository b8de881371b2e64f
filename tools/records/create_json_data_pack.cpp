/*
 * Drafts C++ headers from a JSON description of tables: one for each record, one for each base in
 * use, and one that lists the tables if the kind has a set. DraftAll makes all texts in memory, so
 * a fault in the description throws before the folder is touched. Create then makes sure that it
 * replaces only its own drafts, deletes those no longer wanted and writes the new ones. The public
 * functions differ only in the Kind that they pass.
 */
#include "records/create_json_data_pack.h"

#include <algorithm>
#include <cctype>
#include <fstream>
#include <map>
#include <sstream>
#include <stdexcept>
#include <string>
#include <vector>

#include "data/tables/battles.h"
#include "data/tables/items.h"
#include "data/tables/messages.h"
#include "engine/store/json.h"

namespace CreateJsonDataPack {
namespace {

namespace fs = std::filesystem;
using Json = nlohmann::ordered_json;

/// By it the next run knows its own files.
const std::string firstLine = "// Drafted by tools/records. The next run replaces this file, or deletes it.";

struct Kind {
  size_t capitalsFrom;  // m_quest_stage is the record m_Quest_Stage, user_item is User_Item
  std::string set;      // the tables in their order; none for resources
};

// A record from which others derive: its members as text, for the draft, and its type, to compare
// the columns.
struct Base {
  const char* name;
  const char* text;
  const Zeph::RecordType& type;
};

template <class T>
Base MakeBase(const char* name) {
  // The null pointer is there for its type alone, which tells RecordText the record that is meant.
  return {name, RecordText(static_cast<const T*>(nullptr)), Zeph::TypeOf<T>()};
}

/// Records that have their columns in common with others.
const Base* BaseOf(const std::string& record) {
  // Static, because the map and the callers keep pointers to these three.
  static const Base message = MakeBase<Zeph::AssetMessageBase>("AssetMessageBase");
  static const Base item = MakeBase<Zeph::ItemBase>("ItemBase");
  static const Base incentive = MakeBase<Zeph::QuestIncentiveBase>("QuestIncentiveBase");
  static const std::map<std::string, const Base*> inheritance{
      {"m_Asset_Message_Home", &message},
      {"m_Asset_Message_Birthday", &message},
      {"m_Asset_Message_Community", &message},
      {"m_Asset_Message_Loading", &message},
      {"m_Asset_Message_Login", &message},
      {"m_Asset_Message_Partner", &message},
      {"m_Asset_Message_Puzzle", &message},
      {"m_Asset_Message_System", &message},
      {"m_Item", &item},
      {"m_Event_Item", &item},
      {"m_Quest_Incentive", &incentive},
      {"m_Event_Quest_Incentive", &incentive},
  };
  const auto found = inheritance.find(record);
  return found == inheritance.end() ? nullptr : found->second;
}

/// The names become code and files.
void CheckName(const std::string& name, const std::string& where) {
  // The sign is unsigned because isalnum isn't defined for negative values, and the limit of 128
  // keeps out letters that a locale might add.
  const auto isPart = [](unsigned char sign) { return sign < 128 && (std::isalnum(sign) || sign == '_'); };
  // An underscore at the end is refused because OutPutMember puts one there itself: the column
  // class becomes class_, and no other column can have that name already.
  const bool isName = !name.empty() && !std::isdigit(static_cast<unsigned char>(name[0])) &&
                      std::all_of(name.begin(), name.end(), isPart) && !name.ends_with('_');
  if (!isName) throw std::runtime_error(where + "\"" + name + "\" is no name: letters, digits and underscores are");
}

bool IsKeyword(const std::string& name) {
  static const std::string keywords =
      " alignas alignof and and_eq asm auto bitand bitor bool break case catch char char8_t char16_t "
      "char32_t class compl concept const consteval constexpr constinit const_cast continue co_await "
      "co_return co_yield decltype default delete do double dynamic_cast else enum explicit export extern "
      "false float for friend goto if inline int long mutable namespace new noexcept not not_eq nullptr "
      "operator or or_eq private protected public register reinterpret_cast requires return short signed "
      "sizeof static static_assert static_cast struct switch template this thread_local throw true try "
      "typedef typeid typename union unsigned using virtual void volatile wchar_t while xor xor_eq ";
  // The spaces make it match whole words only, so "or" isn't found within "for". The list needs
  // its space at both ends for that.
  return keywords.find(" " + name + " ") != keywords.npos;
}

/// The parts of a name from `start` on.
std::string ToUpper(std::string table, size_t start) {
  size_t part = 0;
  for (size_t i = 0; i < table.size(); ++i) {
    // The number of underscores passed so far is the number of the part. Two in a row enclose an
    // empty part, which counts as well.
    if (i > 0 && table[i - 1] == '_') ++part;
    const bool isFirst = i == 0 || table[i - 1] == '_';
    if (isFirst && part >= start) table[i] = static_cast<char>(std::toupper(table[i]));
  }
  return table;
}

std::string Text(const Json& column, const char* key) {
  const auto found = column.find(key);
  if (found == column.end() || found->is_null()) return "";
  // Other values come as JSON writes them, so a plain true and the text "true" give the same
  // result.
  return found->is_string() ? found->get<std::string>() : found->dump();
}

/// One line, whatever it holds: a backslash at its end would take the next one in.
std::string Comment(const Json& column, const std::string& where) {
  const auto found = column.find("comment");
  if (found == column.end() || found->is_null()) return "";
  if (!found->is_string()) throw std::runtime_error(where + "the comment is no text");
  std::string text = found->get<std::string>();
  // Line breaks and tabs are control signs and become spaces too, so the text can't leave its
  // comment line.
  std::replace_if(
      text.begin(), text.end(), [](unsigned char sign) { return sign < ' ' || sign == 127 || sign == '\\'; }, ' ');
  // If nothing but spaces is left, the search gives npos, and one more is 0, so the whole text
  // goes.
  text.erase(text.find_last_not_of(' ') + 1);
  return text;
}

struct ColumnData {
  std::string Name, Type, DataType, Comment;
  bool Null = false;
};

/// Columns may stand in lists within lists.
void GetTypeList(const std::string& table, const Json& described, std::vector<ColumnData>& columns) {
  // Nested lists end up in one flat list of columns, in the order in which they stand. What is
  // neither list nor object is passed over.
  if (described.is_array()) {
    for (const Json& part : described) GetTypeList(table, part, columns);
  }
  if (!described.is_object()) return;
  const std::string name = Text(described, "name"), null = Text(described, "null");
  CheckName(name, table + ": ");
  // The search covers all columns so far, so a name is also found twice across different lists.
  if (std::ranges::find(columns, name, &ColumnData::Name) != columns.end()) {
    throw std::runtime_error(table + "." + name + ": is there twice");
  }
  columns.push_back({name, Text(described, "type"), Text(described, "data_type"),
                     Comment(described, table + "." + name + ": "), null == "true" || null == "True"});
}

/// What a record can hold: see data/records/record.h.
std::string OutPutMember(const ColumnData& column, const std::string& where) {
  // Only the member's name changes for a keyword; messages and the comparison with a base use the
  // column's own.
  const std::string member = IsKeyword(column.Name) ? column.Name + "_" : column.Name;
  if (column.Type == "string") return "std::string " + member + "{}";
  if (column.Type != "int") throw std::runtime_error(where + "no record can hold \"" + column.Type + "\"");
  // Returns before Null is looked at: an unsigned number starts at 0 even if it may be null.
  if (column.DataType == "bigint unsigned") return "uint64_t " + member + " = 0";
  const std::string number = column.DataType == "bigint signed" ? "int64_t " : "int ";
  // A signed number that may be null starts at -1: "bigint signed" gives "int64_t x = -1", and
  // without null "int64_t x = 0".
  return number + member + (column.Null && column.DataType != "int unsigned" ? " = -1" : " = 0");
}

std::string File(const std::string& includes, const std::string& text) {
  // The mark has to be the very first line, because IsDraft reads no further.
  return firstLine + "\n#pragma once\n\n" + includes + "\nnamespace Zeph {\n\n" + text + "\n}  // namespace Zeph\n";
}

const std::string plainInclude = "#include \"data/records/record.h\"\n";

/// The base as src/data/tables has it: "{ int item_id = 0; std::string name{}; }".
std::string DraftBase(const Base& base) {
  // Skips the opening brace. Cut at the semicolons, the rest gives pieces like " int item_id = 0",
  // each with a space in front, and the last piece " }" ends the loop. One more space makes the
  // indent of two.
  std::istringstream text(base.text + 1);
  std::string members;
  for (std::string member; std::getline(text, member, ';') && member != " }";) members += " " + member + ";\n";
  return File(plainInclude, "RECORD(" + std::string(base.name) + ", {\n" + members + "});\n");
}

using Files = std::map<std::string, std::string>;

void DraftRecord(const std::string& table, const std::string& record, const Json& described, Files& files) {
  std::vector<ColumnData> columns;
  GetTypeList(table, described, columns);
  std::string members;
  for (const ColumnData& column : columns) {
    members += "  " + OutPutMember(column, table + "." + column.Name + ": ") + ";" +
               (column.Comment.empty() ? "" : "  // " + column.Comment) + "\n";
  }
  // Who derives from a record can't add columns: a table that has others stands alone.
  const Base* base = BaseOf(record);
  // The other way round is no hindrance: columns that only the base has come along, and a table
  // without columns derives too.
  const bool isDerived =
      base && std::ranges::all_of(columns, [&](const ColumnData& column) {
        return std::ranges::find(base->type.columns, column.Name, &Zeph::Column::name) != base->type.columns.end();
      });
  // Several tables may share a base. Each writes the same text under the same name, so a plain
  // assignment will do.
  if (isDerived) files[std::string(base->name) + ".h"] = DraftBase(*base);
  const std::string text = isDerived ? File("#include \"" + std::string(base->name) + ".h\"\n",
                                            "struct " + record + " : " + base->name + " {};\n")
                                     : File(plainInclude, "RECORD(" + record + ", {\n" + members + "});\n");
  // Here a second text is a fault: "m_item" and "m_Item" both become the record m_Item, and one
  // would silently replace the other.
  if (!files.emplace(record + ".h", text).second)
    throw std::runtime_error("Two tables would be the record " + record);
}

bool IsDraft(const fs::path& file) {
  std::ifstream stream(file, std::ios::binary);
  std::string line;
  // A file that can't be opened or is empty is no draft. Nor is one whose lines end in CRLF,
  // because the binary stream leaves the carriage return in the line.
  return std::getline(stream, line) && line == firstLine;
}

Files DraftAll(const Kind& kind, const Json& tables) {
  if (!tables.is_object()) throw std::runtime_error("The tables are no JSON object");
  Files files;
  std::string includes = "#include \"data/records/table_set.h\"\n", lines;
  // An ordered_json keeps the order of the description, so the tables stand in the set as they do
  // there.
  for (const auto& [table, described] : tables.items()) {
    CheckName(table, "");
    const std::string record = ToUpper(table, kind.capitalsFrom);
    DraftRecord(table, record, described, files);
    includes += "#include \"" + record + ".h\"\n";
    lines += "  TABLE(" + record + ", " + table + ");\n";
  }
  if (!kind.set.empty()) {
    files[kind.set + ".h"] = File(includes, "struct " + kind.set + " : TableSet {\n" + lines + "};\n");
  }
  return files;
}

void OutScript(const fs::path& file, const std::string& text) {
  std::ofstream stream(file, std::ios::binary);
  // The flush belongs to the test: a full disk may show only when the buffer is written, and the
  // destructor would swallow that.
  if (!(stream << text).flush()) throw std::runtime_error("Can't write " + file.string());
}

void Create(const Kind& kind, std::string_view json, const fs::path& outPath, std::ostream& log) {
  const Files files = DraftAll(kind, Json::parse(json));
  fs::create_directories(outPath);
  // Goes through all names before anything is deleted or written, so a refusal leaves the folder's
  // files as they were.
  for (const auto& [name, text] : files) {
    if (fs::exists(outPath / name) && !IsDraft(outPath / name)) {
      throw std::runtime_error((outPath / name).string() + " is somebody's own, and stays");
    }
  }
  // Collected first and deleted later, because it isn't specified whether an iterator notices
  // files that vanish while it runs.
  std::vector<fs::path> old;
  for (const auto& entry : fs::directory_iterator(outPath)) {
    const fs::path& file = entry.path();
    // Folders and files without the mark stay, even if no table has their name.
    if (entry.is_regular_file() && !files.contains(file.filename()) && IsDraft(file)) old.push_back(file);
  }
  for (const fs::path& file : old) {
    fs::remove(file);
    log << file.filename().string() << "の削除\n";
  }
  for (const auto& [name, text] : files) {
    OutScript(outPath / name, text);
    log << name << '\n';
  }
}

}  // namespace

// Capitals begin at part 1, so the m in front of a master table's name stays small.
void CreateMasterDataPack(std::string_view json, const fs::path& outPath, std::ostream& log) {
  Create({1, "MasterDataPackMain"}, json, outPath, log);
}

// Capitals begin at part 0 here, so the first part of the name gets one too.
void CreateUserDataPack(std::string_view json, const fs::path& outPath, std::ostream& log) {
  Create({0, "UserDataPackMain"}, json, outPath, log);
}

void CreateResourcesDataPack(std::string_view json, const fs::path& outPath, std::ostream& log) {
  Create({0, ""}, json, outPath, log);
}

}  // namespace CreateJsonDataPack
