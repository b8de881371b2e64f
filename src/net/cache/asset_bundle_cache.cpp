/*
 * Keeps bundles by folder name in a small list and counts how often each is asked for.
 */
#include "net/cache/asset_bundle_cache.h"

#include <algorithm>

#include "net/cache/asset_bundle.h"

namespace Zeph {

std::vector<AssetBundleCache::UtilFileAssetCache>::iterator AssetBundleCache::Find(std::string_view folder) {
  return std::ranges::find(entries, folder, &UtilFileAssetCache::folder);
}

std::shared_ptr<AssetBundle> AssetBundleCache::Get(std::string_view folder) {
  const auto found = Find(folder);
  if (found == entries.end()) return nullptr;
  ++found->refCount;
  return found->assetBundle;
}

void AssetBundleCache::Set(const std::string& folder, std::shared_ptr<AssetBundle> assetBundle) {
  if (Find(folder) != entries.end()) return;
  if (entries.size() >= limit) {
    // Ties go to the oldest entry. With 80 bundles ten go and the new one makes 71; whoever still
    // holds a forgotten bundle keeps it alive.
    for (size_t i = 0; i < forgottenAtOnce; ++i)
      entries.erase(std::ranges::min_element(entries, {}, &UtilFileAssetCache::refCount));
  }
  entries.push_back({folder, std::move(assetBundle)});
}

}  // namespace Zeph
