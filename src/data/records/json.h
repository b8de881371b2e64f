#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/records/record.h"
#include "data/records/rows.h"
#include "engine/store/json.h"

/// Records are JSON like numbers and texts are:
///
///   auto items = answer.at("user_item").get<Rows<User_Item>>();
///   nlohmann::json answer = {{"user_item", game.user->user_item}};
///
/// A key that the record doesn't know is left out, a column without a key keeps its default.
namespace Zeph {

void ReadJson(const nlohmann::json& object, const Columns& columns, void* row);
nlohmann::json WriteJson(const Columns& columns, const void* row);

AnyRows ReadJson(const nlohmann::json& list, const RecordType& type);
nlohmann::json WriteJson(const AnyRows& rows, const RecordType& type);

template <Record T>
void from_json(const nlohmann::json& object, T& row) {
  ReadJson(object, TypeOf<T>().columns, &row);
}
template <Record T>
void to_json(nlohmann::json& object, const T& row) {
  object = WriteJson(TypeOf<T>().columns, &row);
}
template <Record T>
void from_json(const nlohmann::json& list, Rows<T>& rows) {
  rows = Rows<T>(ReadJson(list, TypeOf<T>()));
}
template <Record T>
void to_json(nlohmann::json& list, const Rows<T>& rows) {
  list = WriteJson(rows, TypeOf<T>());
}

/// Reads the rows of {"TABLE": [{...}, ...]} straight from the text. Throws when they can't be read or aren't
/// there.
AnyRows ReadJsonTable(std::string_view text, const std::string& table, const RecordType& type);

}  // namespace Zeph
