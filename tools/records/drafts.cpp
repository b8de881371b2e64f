/*
 * Turns a JSON description of database tables into C++ headers and brings a folder in line with
 * them. Draft picks the kind by its name, and DraftAll builds the text of each file in memory as a
 * map from file name to contents. The folder is touched only once that map is complete, so a fault
 * in the tables leaves it as it was. Then foreign files are looked for, outdated drafts deleted
 * and the new ones written, in that order. What ties one run to the next is the first line of a
 * file, which File writes and IsDraft compares.
 */
#include "records/drafts.h"

#include <algorithm>
#include <cctype>
#include <fstream>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "data/tables/battles.h"
#include "data/tables/items.h"
#include "data/tables/messages.h"
#include "engine/store/json.h"

namespace records {

namespace fs = std::filesystem;
using Json = nlohmann::ordered_json;

namespace {

/// By it the next run knows its own files.
const std::string firstLine = "// Drafted by tools/records. The next run replaces this file, or deletes it.";

struct Kind {
  std::string_view name;
  // Counts the parts between underscores from 0: with 1 the leading "m" stays small, with 0 the
  // first part gets its capital, too.
  size_t capitalsFrom;  // m_quest_stage is the record m_Quest_Stage, user_item is User_Item
  std::string set;      // the tables in their order; none for resources
};
const Kind kinds[] = {{"master", 1, "MasterDataPackMain"}, {"user", 0, "UserDataPackMain"}, {"resources", 0, ""}};

// Pairs the name that goes into the drafted code with the columns that DraftRecord checks a table
// against.
struct Base {
  const char* name;
  const Zeph::RecordType& type;
};

/// Records that have their columns in common with others.
const Base* BaseOf(const std::string& record) {
  // These are static because the map below keeps their addresses from one call to the next.
  static const Base message{"AssetMessageBase", Zeph::TypeOf<Zeph::AssetMessageBase>()};
  static const Base item{"ItemBase", Zeph::TypeOf<Zeph::ItemBase>()};
  static const Base incentive{"QuestIncentiveBase", Zeph::TypeOf<Zeph::QuestIncentiveBase>()};
  static const std::map<std::string, const Base*> bases{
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
  const auto found = bases.find(record);
  return found == bases.end() ? nullptr : found->second;
}

/// The names become code and files.
void CheckName(const std::string& name, const std::string& where) {
  // The test for 128 comes first, so no locale can let a byte of a longer UTF-8 sign through. The
  // unsigned char keeps isalnum from getting a negative value, which is undefined.
  const auto isPart = [](unsigned char sign) { return sign < 128 && (std::isalnum(sign) || sign == '_'); };
  // The test for emptiness has to stand before name[0]. A last underscore is refused because
  // Member adds one to keywords: the column "class" becomes "class_", and no other column can bear
  // that name.
  const bool isName = !name.empty() && !std::isdigit(static_cast<unsigned char>(name[0])) &&
                      std::all_of(name.begin(), name.end(), isPart) && !name.ends_with('_');
  if (!isName) throw std::runtime_error(where + "\"" + name + "\" is no name: letters, digits and underscores are");
}

bool IsKeyword(const std::string& name) {
  static const std::string keywords =
      " alignas alignof and and_eq asm auto bitand bitor bool break case catch char char8_t char16_t char32_t "
      "class "
      "compl concept const consteval constexpr constinit const_cast continue co_await co_return co_yield decltype "
      "default delete do double dynamic_cast else enum explicit export extern false float for friend goto if "
      "inline "
      "int long mutable namespace new noexcept not not_eq nullptr operator or or_eq private protected public "
      "register "
      "reinterpret_cast requires return short signed sizeof static static_assert static_cast struct switch "
      "template "
      "this thread_local throw true try typedef typeid typename union unsigned using virtual void volatile wchar_t "
      "while xor xor_eq ";
  // The spaces on both sides make it match whole words: "in" isn't found within "int". The list
  // begins and ends with a space so that its first and last words are found, too.
  return keywords.find(" " + name + " ") != keywords.npos;
}

// Works on its own copy of the name. For "m_quest_stage" and 1, "m" is part 0 and stays, "quest"
// and "stage" are parts 1 and 2 and give m_Quest_Stage.
std::string RecordName(std::string table, size_t capitalsFrom) {
  size_t part = 0;
  for (size_t i = 0; i < table.size(); ++i) {
    if (i > 0 && table[i - 1] == '_') ++part;
    const bool isFirst = i == 0 || table[i - 1] == '_';
    // DraftAll has let CheckName pass the table before, so toupper gets plain ASCII here and no
    // negative char.
    if (isFirst && part >= capitalsFrom) table[i] = static_cast<char>(std::toupper(table[i]));
  }
  return table;
}

// A missing key and a null both give an empty text. What is no string comes as its JSON, so false
// and "false" read the same.
std::string Text(const Json& column, const char* key) {
  const auto found = column.find(key);
  if (found == column.end() || found->is_null()) return "";
  return found->is_string() ? found->get<std::string>() : found->dump();
}

/// One line, whatever it holds: a backslash at its end would take the next one in.
std::string Comment(const Json& column, const std::string& where) {
  const auto found = column.find("comment");
  if (found == column.end() || found->is_null()) return "";
  if (!found->is_string()) throw std::runtime_error(where + "the comment is no text");
  std::string text = found->get<std::string>();
  // Bytes from 128 up stay, as they belong to UTF-8 signs; the unsigned char keeps them from
  // counting as smaller than a space.
  std::replace_if(
      text.begin(), text.end(), [](unsigned char sign) { return sign < ' ' || sign == 127 || sign == '\\'; }, ' ');
  // For a text of nothing but spaces the search gives npos, and npos + 1 is 0, so all of it is
  // erased and no comment is drafted.
  text.erase(text.find_last_not_of(' ') + 1);
  return text.empty() ? "" : "  // " + text;
}

/// What a record can hold: see data/records/record.h.
std::string Member(const Json& column, const std::string& name, const std::string& where) {
  const std::string type = Text(column, "type"), dataType = Text(column, "data_type"), null = Text(column, "null");
  const std::string member = IsKeyword(name) ? name + "_" : name;
  if (type == "string") return "std::string " + member + "{}";
  // A "string" has been answered above whatever its data_type. Of the "int" ones a signed bigint
  // is refused here, and the unsigned one gets 64 bits below.
  if (type != "int" || dataType == "bigint signed") {
    throw std::runtime_error(where + "no record can hold \"" + (type == "int" ? dataType : type) + "\"");
  }
  if (dataType == "bigint unsigned") return "uint64_t " + member + " = 0";
  // A column that may be null starts at -1, which keeps it apart from a real 0: "int" with null
  // true gives "= -1". An "int unsigned" starts at 0 even when it may be null.
  const bool isOpen = dataType != "int unsigned" && (null == "true" || null == "True");
  return "int " + member + (isOpen ? " = -1" : " = 0");
}

/// Columns may stand in lists within lists.
void CollectColumns(const Json& described, std::vector<Json>& columns) {
  // Goes depth first, so the columns keep the order in which they are written. An object is taken
  // whole and not searched further; a value that is neither object nor list is passed over.
  if (described.is_object()) columns.push_back(described);
  if (!described.is_array()) return;
  for (const Json& part : described) CollectColumns(part, columns);
}

std::string DraftRecord(const std::string& table, const std::string& record, const Json& described) {
  const Base* base = BaseOf(record);
  std::vector<Json> columns;
  CollectColumns(described, columns);
  std::string members;
  std::vector<std::string> names;
  for (const Json& column : columns) {
    const std::string name = Text(column, "name"), where = table + "." + name + ": ";
    // Stands before the name is used for anything, as it goes into the code as it is.
    CheckName(name, table + ": ");
    if (std::find(names.begin(), names.end(), name) != names.end())
      throw std::runtime_error(where + "is there twice");
    names.push_back(name);
    members += "  " + Member(column, name, where) + ";" + Comment(column, where) + "\n";
    const auto isIt = [&name](const Zeph::Column& known) { return known.name == name; };
    // Each column of the table must be one of the base's. A column that the base has and the table
    // lacks isn't noticed here.
    if (base && std::none_of(base->type.columns.begin(), base->type.columns.end(), isIt)) {
      throw std::runtime_error(where + base->name + " has no such column");
    }
  }
  // The members are dropped here, as the base brings them. They were drafted all the same, so
  // their types, comments and names have been checked like any others.
  if (base) return "struct " + record + " : " + base->name + " {};\n";
  return "RECORD(" + record + ", {\n" + members + "});\n";
}

std::string File(const std::string& includes, const std::string& text) {
  // firstLine has to stay at the very top: without it the next run would take the file for
  // somebody's own and refuse to go on.
  return firstLine + "\n#pragma once\n\n" + includes + "\nnamespace Zeph {\n\n" + text + "\n}  // namespace Zeph\n";
}

bool IsDraft(const fs::path& file) {
  std::ifstream stream(file, std::ios::binary);
  std::string line;
  // A file that is empty or can't be read counts as no draft, and so is left alone. The line must
  // match to the last byte; one that ends in \r\n doesn't.
  return std::getline(stream, line) && line == firstLine;
}

using Files = std::map<std::string, std::string>;

// The includes and the TABLE lines follow the order of the JSON, which ordered_json keeps, while
// the map sorts the files by name.
Files DraftAll(const Kind& kind, const Json& tables) {
  if (!tables.is_object()) throw std::runtime_error("The tables are no JSON object");
  Files files;
  std::string includes = "#include \"data/records/table_set.h\"\n", lines;
  for (const auto& [table, described] : tables.items()) {
    CheckName(table, "");
    const std::string record = RecordName(table, kind.capitalsFrom), name = record + ".h";
    const std::string text = File("#include \"data/records/record.h\"\n", DraftRecord(table, record, described));
    // Different tables can meet in one name: as master tables "m_lamp" and "m_Lamp" both give
    // m_Lamp. emplace leaves the first in place and says so.
    if (!files.emplace(name, text).second) throw std::runtime_error("Two tables would be the record " + record);
    includes += "#include \"" + name + "\"\n";
    lines += "  TABLE(" + record + ", " + table + ");\n";
  }
  // Resources have an empty set name, so they get their records and no header that gathers them.
  if (!kind.set.empty()) {
    files[kind.set + ".h"] = File(includes, "struct " + kind.set + " : TableSet {\n" + lines + "};\n");
  }
  return files;
}

}  // namespace

void Draft(std::string_view kindName, std::string_view tables, const fs::path& folder, std::ostream& told) {
  const Kind* kind =
      std::find_if(std::begin(kinds), std::end(kinds), [&](const Kind& k) { return k.name == kindName; });
  if (kind == std::end(kinds)) throw std::runtime_error("There is no kind \"" + std::string(kindName) + "\"");
  // Parsing and drafting can both throw, so they stand before the folder is even made.
  const Files files = DraftAll(*kind, Json::parse(tables));
  fs::create_directories(folder);
  for (const auto& [name, text] : files) {
    // All names are checked before the first file is deleted or written, so one foreign file stops
    // the run with nothing changed.
    if (fs::exists(folder / name) && !IsDraft(folder / name)) {
      throw std::runtime_error((folder / name).string() + " is somebody's own, and stays");
    }
  }
  // The paths are gathered first and removed afterwards, since a directory_iterator doesn't
  // promise what it shows when entries vanish under it.
  std::vector<fs::path> old;
  for (const auto& entry : fs::directory_iterator(folder)) {
    const fs::path& file = entry.path();
    // Three things must hold for a file to go: it is a regular file, this run doesn't draft it,
    // and it bears the first line.
    if (entry.is_regular_file() && !files.contains(file.filename()) && IsDraft(file)) old.push_back(file);
  }
  for (const fs::path& file : old) {
    fs::remove(file);
    told << file.filename().string() << "の削除\n";
  }
  for (const auto& [name, text] : files) {
    std::ofstream stream(folder / name, std::ios::binary);
    // The flush brings a full disk to light while the stream can still be asked. A file that
    // couldn't be opened fails here as well.
    if (!(stream << text).flush()) throw std::runtime_error("Can't write " + (folder / name).string());
    told << name << '\n';
  }
}

}  // namespace records
