#include "engine/store/json.h"

#include <stdexcept>

namespace nlohmann {

template std::string json::dump(int, char, bool, json::error_handler_t) const;
template json json::parse(std::string&&, json::parser_callback_t, bool, bool);
template json json::parse(std::string&, json::parser_callback_t, bool, bool);
template json json::parse(const std::string&, json::parser_callback_t, bool, bool);
template json json::parse(std::string_view&, json::parser_callback_t, bool, bool);
template json json::parse(std::ifstream&, json::parser_callback_t, bool, bool);
template json json::parse(const char*, const char*, json::parser_callback_t, bool, bool);

}  // namespace nlohmann

namespace engine {
namespace {

/// The player's data lie six deep, the most of all.
constexpr int DEEPEST = 64;

}  // namespace

nlohmann::json ParseForeign(std::string_view text) {
  using nlohmann::json;
  const auto look = [](int depth, json::parse_event_t, json&) {
    if (depth > DEEPEST) throw std::length_error("it is nested too deep");
    return true;
  };
  try {
    return json::parse(text, look, false);
  } catch (const std::length_error&) {
    return json(json::value_t::discarded);
  }
}

}  // namespace engine
