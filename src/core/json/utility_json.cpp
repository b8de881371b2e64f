/*
 * Turns a JSON value into text first and reads numbers and truth values from that text, so 5 and
 * "5" take one path. Parse reports failure as an empty optional; the forgiving functions replace
 * that with a default, while those built on ParseOrThrow raise it.
 */
#include "core/json/utility_json.h"

#include <strings.h>

#include <optional>
#include <stdexcept>

#include "engine/base/number.h"
#include "engine/store/json.h"

namespace Zeph::UtilityJson {
namespace {

using nlohmann::json;

template <class Number>
std::optional<Number> Parse(const json& value) {
  // Null is settled here, before its empty text could reach ReadNumber.
  if (value.is_null()) return Number(0);
  return engine::ReadNumber<Number>(ChangeStringItem(value));
}

template <class Number>
Number ParseOrThrow(const json& value) {
  const auto number = Parse<Number>(value);
  if (!number) throw std::invalid_argument("\"" + ChangeStringItem(value) + "\" is no such number");
  return *number;
}

}  // namespace

std::string ChangeStringItem(const json& value) {
  if (value.is_null()) return {};
  if (value.is_string()) return value.get<std::string>();
  if (value.is_boolean()) return value.get<bool>() ? "True" : "False";
  if (!value.is_number_float()) return value.dump();
  // The shortest form of a double fits in 32 characters: 0.5 gives "0.5" and 12.0 gives "12".
  // to_chars writes no closing zero, so the string is built from both ends.
  char text[32];
  return {text, std::to_chars(text, std::end(text), value.get<double>()).ptr};
}

int ChangeIntItem(const json& value) { return Parse<int>(value).value_or(0); }
float ChangeFloatItem(const json& value) { return Parse<float>(value).value_or(0); }
// The number 1 gives false, since its text is "1".
bool ChangeBoolItem(const json& value) { return strcasecmp(ChangeStringItem(value).c_str(), "true") == 0; }
DateTime ChangeDateTime(std::string_view text) { return ReadDate(text).value_or(DeviceNow()); }

int16_t ChangeShortItem(const json& value) { return ParseOrThrow<int16_t>(value); }
int64_t ChangeLongItem(const json& value) { return ParseOrThrow<int64_t>(value); }
uint64_t ChangeUlongItem(const json& value) { return ParseOrThrow<uint64_t>(value); }

}  // namespace Zeph::UtilityJson
