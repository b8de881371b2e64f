/*
 * Gives each operation's name as a string literal, which lives as long as the program and isn't
 * freed by the caller. The switch has no default, so a compiler that warns about enums can point
 * at an operation left out.
 */
#include "core/enum_ex.h"

#include <stdexcept>
#include <string>

namespace Zeph::EnumEx {

const char* ToStringFromEnum(GameLibConnect value) {
  switch (value) {
    case GameLibConnect::QUERY_XUSERID_WITHRETRY:
      return "QUERY_XUSERID_WITHRETRY";
    case GameLibConnect::KEYWORD_FILTER:
      return "KEYWORD_FILTER";
    case GameLibConnect::KEYWORD_FILTER_QUERYXUID:
      return "KEYWORD_FILTER_QUERYXUID";
    case GameLibConnect::UPDATE_KEYWORD_LIST:
      return "UPDATE_KEYWORD_LIST";
    case GameLibConnect::UPDATE_USER_TOKEN:
      return "UPDATE_USER_TOKEN";
    case GameLibConnect::REQUEST_MIGRATION_CODE:
      return "REQUEST_MIGRATION_CODE";
    case GameLibConnect::REGISTER_MIGRATION_PASSWORD:
      return "REGISTER_MIGRATION_PASSWORD";
    case GameLibConnect::VERIFY_MIGRATION_CODE:
      return "VERIFY_MIGRATION_CODE";
    case GameLibConnect::REQUEST_MIGRATION:
      return "REQUEST_MIGRATION";
    // NONE leaves the switch and meets the same throw as a number outside the enum, such as 1.
    case GameLibConnect::NONE:
      break;
  }
  throw std::invalid_argument("The game library has no operation " + std::to_string(static_cast<int>(value)));
}

}  // namespace Zeph::EnumEx
