/*
 * Converts the list of file records between memory, JSON and CBOR, and picks the name under which
 * a file is stored. One table, `fields`, ties JSON names to the record's members; to_json,
 * from_json and ListReader go through it, so a new member needs an entry there. WriteVersionList()
 * encodes a JSON tree, while ReadVersionList() feeds the bytes to ListReader, which fills the
 * records as the parser reports values.
 */
#include "net/cache/sys_version_resource.h"

#include <algorithm>
#include <variant>

#include "engine/store/json.h"

namespace Zeph {
namespace {

using Json = nlohmann::json;
using Record = Sys_Version_Resource;

// The variant keeps the member's type, by which std::visit picks the matching assignment; a member
// of another type needs an alternative here.
struct Field {
  std::string_view name;
  std::variant<int32_t Record::*, uint64_t Record::*, std::string Record::*> place;
};
constexpr Field fields[] = {
    {"version", &Record::version},
    {"os_type", &Record::os_type},
    {"file_name", &Record::file_name},
    {"file_name_encrypt", &Record::file_name_encrypt},
    {"file_size", &Record::file_size},
    {"file_size_encrypt", &Record::file_size_encrypt},
    {"file_type", &Record::file_type},
    {"dl_point", &Record::dl_point},
    {"dl_must_flg", &Record::dl_must_flg},
    {"dl_priority", &Record::dl_priority},
    {"front_remove_flg", &Record::front_remove_flg},
    {"md5_value", &Record::md5_value},
};

/// Takes the list as it comes off the bytes: thousands of records are read at the start, and a tree of them would
/// cost several times as much.
class ListReader : public nlohmann::json_sax<Json> {
 public:
  SysVersionResourceDB list;

  // Depth 1 is the outer object, 2 the map under "dic", 3 a single record. A fourth level returns
  // false, which ends the parse.
  bool start_object(size_t) override { return ++depth <= 3; }
  bool end_object() override { return depth-- > 0; }
  bool key(std::string& name) override {
    if (depth == 1) isList = name == "dic";
    // A map's elements don't move when others are added, so the pointer stays valid. A repeated
    // name leads back to the same record.
    if (depth == 2 && isList) record = &list.dic[name];
    if (depth == 3) field = std::ranges::find(fields, std::string_view(name), &Field::name);
    return true;
  }
  // CBOR's negative integers, such as a dl_must_flg of -1, come here; the others come as unsigned.
  bool number_integer(int64_t value) override { return TakeNumber(value); }
  bool number_unsigned(uint64_t value) override { return TakeNumber(value); }
  bool string(std::string& value) override {
    return Take([&](auto& place) {
      if constexpr (std::is_same_v<decltype(place), std::string&>) return place = std::move(value), true;
      return false;
    });
  }
  bool null() override { return false; }
  bool boolean(bool) override { return false; }
  bool number_float(double, const std::string&) override { return false; }
  bool binary(Json::binary_t&) override { return false; }
  bool start_array(size_t) override { return false; }
  bool end_array() override { return false; }
  bool parse_error(size_t, const std::string&, const nlohmann::detail::exception&) override { return false; }

 private:
  template <class Put>
  bool Take(const Put& put) {
    // A number or text outside a record, at depth 1 or 2, makes the parse fail.
    if (depth != 3 || !record) return false;
    if (field == std::end(fields)) return true;  // a later edition's
    return std::visit([&](auto place) { return put(record->*place); }, field->place);
  }
  template <class Number>
  bool TakeNumber(Number value) {
    return Take([&](auto& place) {
      if constexpr (std::is_same_v<decltype(place), std::string&>)
        return false;
      else
        return place = static_cast<std::remove_reference_t<decltype(place)>>(value), true;
    });
  }

  int depth = 0;
  bool isList = false;
  Record* record = nullptr;
  const Field* field = std::end(fields);
};

}  // namespace

void to_json(Json& json, const Record& record) {
  for (const Field& field : fields) {
    std::visit([&](auto place) { json[std::string(field.name)] = record.*place; }, field.place);
  }
  // An empty digest is left out. On reading, the missing key leaves the member at its default,
  // which is empty as well.
  if (record.md5_value.empty()) json.erase("md5_value");
}

void from_json(const Json& json, Record& record) {
  for (const Field& field : fields) {
    const auto found = json.find(field.name);
    if (found != json.end()) std::visit([&](auto place) { found->get_to(record.*place); }, field.place);
  }
}

std::string WriteVersionList(const SysVersionResourceDB& list) {
  std::string bytes;
  Json::to_cbor({{"dic", list.dic}}, bytes);
  return bytes;
}

std::optional<SysVersionResourceDB> ReadVersionList(std::string_view bytes) {
  ListReader reader;
  // Broken bytes end in parse_error(), which returns false instead of throwing, and so give an
  // empty optional.
  if (!Json::sax_parse(bytes, &reader, Json::input_format_t::cbor)) return {};
  return std::move(reader.list);
}

GameConfig::DownloadData::FileInfo StoredForm(int32_t fileType) {
  const auto* form =
      GameConfig::DownloadData::crypt.Find(static_cast<GameConfig::DownloadData::FileType>(fileType));
  return form ? *form : GameConfig::DownloadData::FileInfo{false, false};
}

// The result refers into the record and must not outlive it.
const std::string& StoredName(const Record& record) {
  return StoredForm(record.file_type).obfuscated ? record.file_name_encrypt : record.file_name;
}

}  // namespace Zeph
