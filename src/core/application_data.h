#pragma once

#include <string>

#include "core/build_settings.h"

namespace Zeph {

/// The ids and secrets by which the game library knows the game.
struct ApplicationInfo {
  struct ApplicationParam {
    std::string appId;
    std::string appSecret;
  };

  std::string scrambleKey;
  ApplicationParam keyWord;
};

struct ApplicationData : ApplicationInfo {
  static constexpr const char* APP_ID = ZEPH_APP_ID;

  // Keys are stored with their letters rotated; UtilSecurity::Decode gives the key itself.
  static constexpr const char* API_ENCRYPT_KEY_SALT = ZEPH_API_KEY;
  static constexpr const char* RELEASE_ENCRYPT_KEY_SALT = ZEPH_RESOURCE_KEY;
  static constexpr const char* KEY_HMAC_STR = ZEPH_SIGNATURE_KEY;

  ApplicationData() : ApplicationInfo{"", {ZEPH_KEYWORD_FILTER_ID, ZEPH_KEYWORD_FILTER_SECRET}} {}
};

}  // namespace Zeph
