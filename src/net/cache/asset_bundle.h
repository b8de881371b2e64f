#pragma once

#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct zip;

namespace engine {
class Texture;
}

namespace Zeph {

/// An archive of named assets, kept in memory. Every thread may take something out of it.
class AssetBundle {
 public:
  /// The pixels of the largest picture that is shown at all. What ships takes two millions.
  static constexpr size_t LARGEST_ASSET = 4 * 4096 * 4096;

  /// None when the bytes are no archive.
  static std::shared_ptr<AssetBundle> LoadFromMemory(std::string bytes);
  ~AssetBundle();
  AssetBundle(const AssetBundle&) = delete;
  AssetBundle& operator=(const AssetBundle&) = delete;

  std::vector<std::string> GetAllAssetNames() const;
  /// The bytes of an asset; none when it is missing or damaged.
  std::optional<std::string> Read(const std::string& name) const;
  std::string LoadBytes(const std::string& name) const { return Read(name).value_or(""); }
  /// None when there is no such picture.
  std::shared_ptr<engine::Texture> LoadTexture(const std::string& name) const;

  /// Frees the archive's memory, even while somebody holds it. Assets taken out of it stay valid.
  void Unload();

 private:
  explicit AssetBundle(std::string bytes);

  mutable std::mutex sync;
  std::string content;
  zip* archive = nullptr;
};

}  // namespace Zeph
