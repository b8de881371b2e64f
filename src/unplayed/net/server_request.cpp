/*
 * Builds the address, the JSON body and the headers of a request out of its container, the game's
 * versions and the device's description. The functions send nothing and keep no state but that
 * description, which is read once. The body has to be made before the headers, since a POST may
 * carry a signature over it.
 */
#include "unplayed/net/server_request.h"

#include <sys/utsname.h>

#include "core/config/game_config.h"
#include "core/settings/util_player_prefs.h"
#include "core/util_string.h"
#include "core/utility_date_time.h"
#include "engine/store/json.h"
#include "game/game_manager.h"
#include "net/cache/resource_data_pack.h"
#include "net/cache/util_security.h"
#include "net/common.h"
#include "net/connect_container.h"
#include "net/game_lib_data.h"
#include "net/server_config.h"
#include "net/version_check.h"

namespace Zeph::ServerRequest {
namespace {

struct Device {
  std::string system;
  std::string model;
};

// The system is asked at the first call and the answer kept. The struct starts zeroed, so its
// fields are valid, empty strings even if uname fails.
const Device& ThisDevice() {
  static const Device device = [] {
    utsname name{};
    uname(&name);
    return Device{std::string(name.sysname) + " " + name.release, name.machine};
  }();
  return device;
}

}  // namespace

std::string GetUrl(const ConnectContainer& request, const ServerConfig::ServerInfo& server) {
  using Category = ConnectContainer::Category;
  const GameManager& game = *GameManager::Instance();
  // Fills the server's pattern with a folder, a form and the request's enciphered name. The form
  // is "encrypt/" unless the caller names another.
  const auto cdn = [&](const std::string& folder, const char* form = "encrypt/") {
    return UtilString::Format(server.cdn_url, folder, form, request.UrlCrypt());
  };
  switch (request.category) {
    case Category::API:
      return server.api_url + request.Url() + "?date=" + std::to_string(UtilityDateTime::GetUnixTime());
    case Category::MASTER:
      // Master version 12 gives the folder "api_m/12/", so a new version has a new address.
      return cdn("api_m/" + std::to_string(game.masterVersion) + "/");
    case Category::MASTER_RESOURCE:
      return cdn("api_r/" + std::to_string(game.resourceVersion) + "/");
    case Category::RESOURCE:
    case Category::ASSET_BUNDLE:
      // Both kinds leave the switch for the address built below it.
      break;
    case Category::GAME_LIB:
      // Has no address here: Carry hands requests of the GAME_LIB protocol to GameLib before one
      // is asked for.
      return {};
  }
  const bool isRelease = ServerConfig::ActiveServer == ServerConfig::ServerType::RELEASE;
  return cdn(isRelease ? "resource/" + std::to_string(game.common->system.resource_version) + "/" : "",
             ResourceDataPack::Instance().IsObfuscated(request.Url()) ? "encrypt/" : "source/");
}

std::string GetRequestFormat(const ConnectContainer& request) {
  using namespace GameConfig::PlayerPrefs;
  // An ordered object, so the fields are written in the order they are added here.
  nlohmann::ordered_json common{{"os_type", "2"},
                                {"ov", ThisDevice().system},
                                {"av", VersionCheck::ApplicationVersion},
                                {"mv", UtilPlayerPrefs::GetInt(MST_VERSION)},
                                {"rv", UtilPlayerPrefs::GetInt(RESOURCES_VERSION)},
                                {"at", UtilPlayerPrefs::GetString(NETWORK_TIME)}};
  if (!request.commonSystemParams.IsEmpty()) common["system"] = request.commonSystemParams.Object();
  common["retry_token"] = request.token;
  common["fingerprint"] = ThisDevice().model;
  // Added last, so a parameter of the request replaces a field of the same name from above.
  for (const auto& [name, value] : request.commonParams.Object().items()) common[name] = value;
  // dump throws on text that isn't valid UTF-8; Begin in the transport catches a failure here and
  // reports it.
  return nlohmann::ordered_json{{"action", request.argParams.Object()}, {"common", common}}.dump();
}

std::vector<std::string> CreateHeaderInfo(const ConnectContainer& request, const std::string& body) {
  std::vector<std::string> headers;
  if (request.protocol == ConnectContainer::Protocol::POST) {
    headers.push_back("Content-Type: application/json");
    // The signature covers the plain body and is left out as long as there is no appId.
    if (!GameManager::Instance()->gameLibData->appId.empty()) {
      headers.push_back("SIGKEY: " + GameLibrary::Library::Instance().Signature(body));
    }
  }
  // The same flag makes the transport encipher a POST body, so header and body agree.
  if (request.isCrypt) headers.push_back("ENCRYPT: 1");
  if (request.isCdnMaster) headers.push_back("CDNMASTERREAD: 1");
  headers.push_back("OV: " + UtilSecurity::ToBase64String(ThisDevice().system));
  headers.push_back(std::string("AV: ") + VersionCheck::ApplicationVersion);
  headers.push_back("FP: " + UtilSecurity::ToBase64String(ThisDevice().model));
  // Asks caches on the way not to answer in the server's place.
  if (!request.isCache) {
    headers.push_back("Cache-Control: max-age=0, no-cache, no-store");
    headers.push_back("Pragma: no-cache");
  }
  return headers;
}

}  // namespace Zeph::ServerRequest
