#pragma once

#include <string>

#include "data/records/rows.h"
#include "data/records/sql.h"
#include "localserver/sqlite_database.h"
#include "net/cache/util_file.h"

namespace Zeph {

/// The device's account with a game server.
RECORD(User_Account, {
  int shard_id = 0, device_type = 0, store = 0, is_test_user = 0;
  std::string uuid{}, uuid_moderation{}, public_key{};
});

/// Lies in a database of its own, which the game doesn't open.
class ModelUserAccount : public SqliteDatabase {
 public:
  ModelUserAccount() : SqliteDatabase({FilesIn(UtilFile::LocalPersistentCachePath()).back()}) {}

  Rows<User_Account> GetAll() {
    std::vector<User_Account> accounts;
    ExecuteQuery("SELECT * FROM user_account", {},
                 [&](const SqlRow& row) { accounts.push_back(ReadSql<User_Account>(row)); });
    return accounts;
  }
};

}  // namespace Zeph
