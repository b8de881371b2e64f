#include "engine/store/json.h"

namespace nlohmann {

template std::string json::dump(int, char, bool, json::error_handler_t) const;
template json json::parse(std::string&&, json::parser_callback_t, bool, bool);
template json json::parse(std::string&, json::parser_callback_t, bool, bool);
template json json::parse(const std::string&, json::parser_callback_t, bool, bool);
template json json::parse(std::string_view&, json::parser_callback_t, bool, bool);
template json json::parse(std::ifstream&, json::parser_callback_t, bool, bool);
template json json::parse(const char*, const char*, json::parser_callback_t, bool, bool);

}  // namespace nlohmann
