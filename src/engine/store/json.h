#pragma once

#include <fstream>
#include <nlohmann/json.hpp>
#include <string>
#include <string_view>

// JSON as the library has it, but compiled once, in json.cpp: a file that includes the library itself takes two
// seconds longer.
namespace nlohmann {

extern template std::string json::dump(int, char, bool, json::error_handler_t) const;
extern template json json::parse(std::string&&, json::parser_callback_t, bool, bool);
extern template json json::parse(std::string&, json::parser_callback_t, bool, bool);
extern template json json::parse(const std::string&, json::parser_callback_t, bool, bool);
extern template json json::parse(std::string_view&, json::parser_callback_t, bool, bool);
extern template json json::parse(std::ifstream&, json::parser_callback_t, bool, bool);
extern template json json::parse(const char*, const char*, json::parser_callback_t, bool, bool);

}  // namespace nlohmann

namespace engine {

/// A text that may come from a server. What is no JSON is discarded, and so is what is nested deeper than any true
/// text: a copy of it would take the whole stack.
nlohmann::json ParseForeign(std::string_view text);

}  // namespace engine
