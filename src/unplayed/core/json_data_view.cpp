#include "unplayed/core/json_data_view.h"

#include <stdexcept>

#include "core/json/utility_json.h"
#include "engine/store/json.h"
#include "unplayed/core/app_error.h"

namespace Zeph {

using nlohmann::json;

namespace {

void Expect(bool isSo, const json& value) {
  if (!isSo) throw std::invalid_argument(std::string("The value is of another kind: ") + value.type_name());
}

}  // namespace

JsonDataView JsonDataView::Deserialize(std::string_view text) {
  return JsonDataView(std::make_shared<json>(text.empty() ? json() : json::parse(text)));
}

/// Keeps the whole alive.
JsonDataView JsonDataView::Part(const json& part) const {
  return JsonDataView(std::shared_ptr<const json>(value, &part));
}

bool JsonDataView::IsMap() const { return value->is_object(); }
bool JsonDataView::IsArray() const { return value->is_array(); }
bool JsonDataView::IsNull() const { return value->is_null(); }

std::optional<size_t> JsonDataView::Count() const {
  return value->is_structured() ? std::optional(value->size()) : std::nullopt;
}

std::vector<JsonDataView::Member> JsonDataView::Members() const {
  std::vector<Member> members;
  if (!value->is_structured()) return members;
  for (auto part = value->begin(); part != value->end(); ++part) {
    members.push_back({IsMap() ? part.key() : "", Part(*part)});
  }
  return members;
}

bool JsonDataView::ContainsKey(const std::string& key) const { return value->contains(key); }

JsonDataView JsonDataView::operator[](const std::string& key) const {
  if (!IsMap()) throw std::logic_error(AppError::FE11120);
  return Part(value->at(key));
}

std::optional<JsonDataView> JsonDataView::At(int position) const {
  if (!IsArray()) throw std::logic_error(AppError::FE11121);
  if (position < 0 || static_cast<size_t>(position) >= value->size()) return std::nullopt;
  return Part((*value)[static_cast<size_t>(position)]);
}

int JsonDataView::Int() const {
  if (!value->is_string()) return static_cast<int>(Long());
  const int64_t number = Long();
  Expect(number == static_cast<int>(number), *value);
  return static_cast<int>(number);
}

int64_t JsonDataView::Long() const {
  Expect(value->is_string() || value->is_number_integer(), *value);
  return UtilityJson::ChangeLongItem(*value);
}

double JsonDataView::Double() const {
  Expect(value->is_number_float(), *value);
  return value->get<double>();
}

std::string JsonDataView::String() const {
  Expect(!value->is_null(), *value);
  return UtilityJson::ChangeStringItem(*value);
}

bool JsonDataView::Bool() const {
  if (value->is_string()) return *value == "true";
  Expect(value->is_boolean(), *value);
  return value->get<bool>();
}

DateTime JsonDataView::Date() const { return ReadDate(String()).value_or(MIN_DATE); }

}  // namespace Zeph
