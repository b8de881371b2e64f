#include "core/config/game_config.h"

#include <algorithm>

#include "core/util_string.h"

namespace Zeph::GameConfig {
namespace {

std::string Lower(std::string_view text) {
  std::string lower(text);
  std::ranges::transform(lower, lower.begin(),
                         [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; });
  return lower;
}

std::string Personas(std::string_view base, std::string_view titleName, std::string_view personaName) {
  return UtilString::Format(ASSET_BUNDLE_PERSONAS, base, Lower(titleName), Lower(personaName));
}

}  // namespace

std::string GetAssetBundlePersonas(std::string_view titleName, std::string_view personaName) {
  return Personas(ASSET_BUNDLE_BASE_PATH, titleName, personaName);
}

std::string GetAssetBundlePersonasOffset(std::string_view titleName, std::string_view personaName) {
  return Personas(ASSET_BUNDLE_OFFSET_BASE_PATH, titleName, personaName);
}

}  // namespace Zeph::GameConfig
