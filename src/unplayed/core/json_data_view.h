#pragma once

#include <cstdint>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/date_time.h"

namespace Zeph {

/// A JSON value to look at. Whoever asks it for something of another kind gets an exception; a text may stand for a
/// number. Views are cheap to copy and keep what they show.
class JsonDataView {
 public:
  struct Member;

  /// No text gives a view of no value.
  static JsonDataView Deserialize(std::string_view text);

  bool IsMap() const;
  bool IsArray() const;
  bool IsNull() const;
  /// None for what has no members.
  std::optional<size_t> Count() const;
  /// In their order; those of an array have no key.
  std::vector<Member> Members() const;

  bool ContainsKey(const std::string& key) const;
  /// Throws FE11120 for what is no object.
  JsonDataView operator[](const std::string& key) const;
  /// None outside; throws FE11121 for what is no array.
  std::optional<JsonDataView> At(int position) const;

  int Int() const;
  int64_t Long() const;
  float Float() const { return static_cast<float>(Double()); }
  double Double() const;
  std::string String() const;
  /// Of texts only "true" is.
  bool Bool() const;
  /// MIN_DATE for what is no date.
  DateTime Date() const;

 private:
  explicit JsonDataView(std::shared_ptr<const nlohmann::json> shown) : value(std::move(shown)) {}
  JsonDataView Part(const nlohmann::json& part) const;

  std::shared_ptr<const nlohmann::json> value;
};

struct JsonDataView::Member {
  std::string key;
  JsonDataView value;
};

/// A view as a plain value, also where there is none.
namespace AppData {

using View = std::optional<JsonDataView>;
inline int Int(const View& view) { return view ? view->Int() : -1; }
inline int64_t Long(const View& view) { return view ? view->Long() : -1; }
inline float Float(const View& view) { return view ? view->Float() : -1; }
inline double Double(const View& view) { return view ? view->Double() : -1; }
inline std::string String(const View& view) { return view ? view->String() : ""; }

}  // namespace AppData

}  // namespace Zeph
