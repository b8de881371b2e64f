/*
 * Opens a zip archive from memory and hands out its files as bytes or textures. The archive reads
 * straight from content, so that string must stay unchanged for as long as the archive is open.
 * One mutex guards both, which lets Unload run beside readers: it waits for a read in progress,
 * and later reads find nothing.
 */
#include "net/cache/asset_bundle.h"

#include <zip.h>

#include <utility>

#include "engine/base/log.h"
#include "engine/pictures/texture.h"

namespace Zeph {
namespace {

/// Whether an asset can be as large as it claims: nothing is packed to less than a thousandth.
bool IsPossible(const zip_stat_t& entry, size_t archiveSize) {
  constexpr zip_uint64_t most = 1032;
  const bool isPacked = entry.comp_method != ZIP_CM_STORE;
  // The first test also keeps the product from overflowing. 1000 packed bytes may claim up to
  // 1,032,000, but 1000 stored ones only 1000.
  return entry.comp_size <= archiveSize && entry.size <= entry.comp_size * (isPacked ? most : 1) &&
         entry.size <= AssetBundle::LARGEST_ASSET;
}

/// An archive checks a file when its end is read.
bool ReadWhole(zip_file_t* file, std::string& bytes) {
  char beyond;
  // Reading one byte more reaches the end and sets off the checksum test: 0 means a clean end, a
  // damaged file gives an error.
  return zip_fread(file, bytes.data(), bytes.size()) == static_cast<zip_int64_t>(bytes.size()) &&
         zip_fread(file, &beyond, 1) == 0;
}

}  // namespace

std::shared_ptr<AssetBundle> AssetBundle::LoadFromMemory(std::string bytes) {
  if (bytes.empty()) return nullptr;  // libzip takes nothing for an archive without files
  std::shared_ptr<AssetBundle> bundle(new AssetBundle(std::move(bytes)));
  return bundle->archive ? bundle : nullptr;
}

AssetBundle::AssetBundle(std::string bytes) : content(std::move(bytes)) {
  // The 0 leaves the buffer's ownership here; libzip neither copies nor frees it.
  zip_source_t* source = zip_source_buffer_create(content.data(), content.size(), 0, nullptr);
  archive = source ? zip_open_from_source(source, ZIP_RDONLY, nullptr) : nullptr;
  // An opened archive owns its source; after a failure it still has to be freed here.
  if (!archive) zip_source_free(source);
}

AssetBundle::~AssetBundle() { Unload(); }

void AssetBundle::Unload() {
  const std::lock_guard lock(sync);
  // The archive goes before its bytes. Its pointer is cleared, so the destructor may call this
  // again after an earlier Unload.
  if (archive) zip_discard(std::exchange(archive, nullptr));
  std::string().swap(content);
}

std::vector<std::string> AssetBundle::GetAllAssetNames() const {
  const std::lock_guard lock(sync);
  std::vector<std::string> names;
  const zip_int64_t count = archive ? zip_get_num_entries(archive, 0) : 0;
  for (zip_int64_t i = 0; i < count; ++i) {
    if (const char* name = zip_get_name(archive, static_cast<zip_uint64_t>(i), 0)) names.emplace_back(name);
  }
  return names;
}

std::optional<std::string> AssetBundle::Read(const std::string& name) const {
  const std::lock_guard lock(sync);
  zip_stat_t entry;
  if (!archive || zip_stat(archive, name.c_str(), 0, &entry) != 0) return {};
  const bool isPossible = IsPossible(entry, content.size());
  // The claimed size is checked before memory is set aside for it, so a false one costs no
  // allocation.
  std::string bytes(isPossible ? entry.size : 0, '\0');
  zip_file_t* file = isPossible ? zip_fopen_index(archive, entry.index, 0) : nullptr;
  const bool isRead = file && ReadWhole(file, bytes);
  if (file) zip_fclose(file);
  if (isRead) return bytes;
  engine::LogError(name + ": the bundle that holds it is damaged");
  return {};
}

std::shared_ptr<engine::Texture> AssetBundle::LoadTexture(const std::string& name) const {
  const std::string encoded = LoadBytes(name);
  return encoded.empty() ? nullptr : engine::Texture::FromEncoded(encoded);
}

}  // namespace Zeph
