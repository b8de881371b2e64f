#pragma once

namespace Zeph {

/// Operations of the game library. `GameLibData::Connect` is this.
enum class GameLibConnect {
  NONE = 0,
  QUERY_XUSERID_WITHRETRY = 2,
  KEYWORD_FILTER = 3,
  KEYWORD_FILTER_QUERYXUID = 4,
  UPDATE_KEYWORD_LIST = 5,
  UPDATE_USER_TOKEN = 19,
  REQUEST_MIGRATION_CODE = 20,
  REGISTER_MIGRATION_PASSWORD = 21,
  VERIFY_MIGRATION_CODE = 22,
  REQUEST_MIGRATION = 23,
};

namespace EnumEx {

/// The operation's own name. Throws std::invalid_argument for what is no operation.
const char* ToStringFromEnum(GameLibConnect value);

}  // namespace EnumEx
}  // namespace Zeph
