/*
 * Converts a verified account to JSON and back, and gives access to the library in use.
 */
#include "net/game_library.h"

#include "engine/base/log.h"
#include "engine/store/json.h"

namespace Zeph::GameLibrary {

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(Balance, charge, free)

void to_json(nlohmann::json& value, const MigrationCodeVerifyResult& account) {
  value = {{"token", account.migrationToken},
           {"device", account.sourceDeviceId},
           {"xuid", account.sourceXUID},
           {"balance", account.balance}};
}

// A missing key throws, and the fields read before it are already changed by then.
void from_json(const nlohmann::json& value, MigrationCodeVerifyResult& account) {
  value.at("token").get_to(account.migrationToken);
  value.at("device").get_to(account.sourceDeviceId);
  value.at("xuid").get_to(account.sourceXUID);
  value.at("balance").get_to(account.balance);
}

// The name is only logged; the method called on the result decides what is done.
Library& Service(std::string_view operation) {
  LogInfo(">>> " + std::string(operation));
  return Library::Instance();
}

}  // namespace Zeph::GameLibrary
