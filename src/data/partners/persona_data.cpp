/*
 * Builds the path of a figure's bundle from a title's code name and a pose, and derives the path
 * of the matching offset file from it by exchanging the base directory.
 */
#include "data/partners/persona_data.h"

#include "core/config/game_config.h"
#include "data/master_data_pack.h"
#include "data/packs.h"

namespace Zeph::Model::PersonaData {

std::string GetTemplatePath(int ipId, const std::string& poseName) {
  const Row<m_Asset_Ip> title = Master().m_asset_ip.Find(&m_Asset_Ip::ip_id, ipId);
  return title ? GameConfig::GetAssetBundlePersonas(title->code_name, poseName) : "";
}

std::string GetOffsetPath(const std::string& bundlePath) {
  const std::string base = GameConfig::ASSET_BUNDLE_BASE_PATH;
  const size_t at = bundlePath.find(base);
  // The first occurrence is exchanged, in a copy; a path without the base directory comes back
  // unchanged.
  return at == bundlePath.npos
             ? bundlePath
             : std::string(bundlePath).replace(at, base.size(), GameConfig::ASSET_BUNDLE_OFFSET_BASE_PATH);
}

}  // namespace Zeph::Model::PersonaData
