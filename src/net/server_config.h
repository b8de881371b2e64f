#pragma once

#include <map>
#include <string>
#include <string_view>

#include "core/build_settings.h"

/// Where servers and the game's own web pages are, and how a failure names an API.
namespace Zeph::ServerConfig {

enum class ServerType { RELEASE = 0, DEV_FRONT3 = 1 };

enum class HttpErrorCode {
  NONE = 0,
  STATUS_OK = 200,
  STATUS_MAINTENANCE = 210,
  STATUS_FORCE_UPDATE = 211,
  STATUS_NO_AUTH = 220,
  STATUS_BAN = 230,
  STATUS_NO_CREATE_UUID = 240,
  NOT_FOUND = 403,
  STATUS_WARNING = 500,
};

struct ServerInfo {
  ServerInfo(const std::string& home, const std::string& dir, const std::string& cdn, const std::string& appId = {},
             const std::string& tag = {})
      : api_url_base(home), api_dir(dir), api_url(home + dir), cdn_url(cdn), server_tag(tag), appIdDir(appId) {}

  std::string api_url_base;
  std::string api_dir;
  std::string api_url;
  /// {0} stands for the version's folder, {1} for "encrypt/" or "source/", {2} for the stored name.
  std::string cdn_url;
  std::string server_tag;
  std::string appIdDir;
};

/// This edition talks to no server: the only entry is one on the developer's own machine.
extern std::map<ServerType, ServerInfo> serverList;
extern ServerType ActiveServer;

// Pages of the game's own. Those that the package holds are shown from there, whatever the address; the host's
// ending is one that nobody can register. A release that has a site names it: -DZEPH_SITE='"https://..."'.
#ifndef ZEPH_SITE
#define ZEPH_SITE "https://toudai-shoko.example/"
#endif
inline constexpr const char* TERMS_OF_SERVICE = ZEPH_SITE "terms";
inline constexpr const char* CURRENCY_TERMS = ZEPH_SITE "currency-terms";
inline constexpr const char* SPECIFIC_COMMERCIAL_TRANSACTION = ZEPH_SITE "legal-notice";
inline constexpr const char* FUND_SETTLEMENT_LAW = SPECIFIC_COMMERCIAL_TRANSACTION;
inline constexpr const char* PRIVACY_POLICY = ZEPH_SITE "privacy-policy";
inline constexpr const char* FAQ_SITE = ZEPH_SITE "faq";
inline constexpr const char* LICENSE_URL = ZEPH_SITE "licence";
inline constexpr const char* CONTACT = ZEPH_SITE "contact?action=inquiry_form&app_id={0}&x_uid={1}&version={2}";

// Pages of others, outside the game. A release that has them names them; until then nothing opens.
#ifndef ZEPH_OFFICIAL_SITE
#define ZEPH_OFFICIAL_SITE ""
#endif
#ifndef ZEPH_TWITTER_SITE
#define ZEPH_TWITTER_SITE ""
#endif
#ifndef ZEPH_LINE_SITE
#define ZEPH_LINE_SITE ""
#endif
inline constexpr const char* OFFICIAL_SITE = ZEPH_OFFICIAL_SITE;
inline constexpr const char* TWITTER_SITE = ZEPH_TWITTER_SITE;
inline constexpr const char* LINE_SITE = ZEPH_LINE_SITE;

/// What the title of an API's failure adds: "AP" and two digits; nothing for a path without a code.
std::string ApiErrorCode(std::string_view path);

// Nothing here reads these; others may rely on them.
enum class StatusCode { PARAMETER_ILLEGALITY = 99021 };
inline constexpr const char* STORE_URL = ZEPH_STORE_PAGE;
inline constexpr const char* AGREEMENT_SITE = ZEPH_SITE "chat-terms";
inline constexpr const char* MASTER_DATA_URL = "master/data/list";
inline constexpr const char* USER_DATA_URL = "user/data/list";
inline constexpr const char* RESOURCE_VERSION_DATA_URL = "resource/data/list";
// Where a developer's own server tells which columns the tables have.
inline constexpr const char* MASTER_TABLE_URL = "http://127.0.0.1:8080/tool/master/column_detail";
inline constexpr const char* USER_TABLE_URL = "http://127.0.0.1:8080/tool/user/column_detail";
inline constexpr const char* RESOURCES_TABLE_URL = "http://127.0.0.1:8080/tool/resource/column_detail";

}  // namespace Zeph::ServerConfig
