#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"
#include "engine/pictures/sprite.h"
#include "engine/scene/component.h"
#include "net/cache/asset_bundle_cache.h"

namespace engine {
struct FigureParts;
}

namespace Zeph {

class AssetBundle;

/// Turns the names of resources into files, and files into texts, pictures and bundles. Bytes are strings, too.
///
/// What ships can't be written or deleted; what the player has lies in the home folder. A read that fails is logged
/// and gives nothing.
class UtilFile : public Component {
 public:
  /// Made when it is first needed.
  static UtilFile& Instance();
  /// Lets it live on the manager object, unless it has a place already.
  static void LiveOn(Node& place);

  // ---- folders, each with its last separator

  /// The folder of what ships with the game.
  static std::string LocalCachePath();
  /// The player's folder, in which the game writes. A game without a home uses a temporary one.
  static std::string LocalPersistentCachePath();
  static std::string LocalMediaCachePath() { return LocalPersistentCachePath(); }
  /// The folder for files from a server.
  static std::string LocalDownloadPath();
  /// Whether the player's folder is a temporary one, which is deleted when the game ends.
  bool HasTemporaryHome() const { return !temporaryHome.empty(); }

  // ---- files

  /// Whether the path lies in the package, where nothing is ever written or deleted.
  static bool IsShipped(const std::filesystem::path& path);
  /// Always true: every resource ships with the game.
  static bool IsCacheFile(const std::string&, bool = false) { return true; }
  static bool IsPersistentCacheFile(const std::string& path);
  /// Whether a server has sent this file. It is then read instead of the shipped one.
  static bool IsDownloaded(const std::string& path);
  /// The digest of the path's text: a file name that hides it.
  static std::string GetMD5Value(std::string_view filepath);
  /// Deciphered JSON without the zeros behind it.
  static std::string JsonShaping(std::string text);

  /// Reads the file inside this call. The routines below don't hold the game up.
  static std::string LoadCacheFile(const std::string& path, bool isCrypt, bool isPersistent = false);
  static std::string LoadCacheStringFile(const std::string& path, bool isCrypt) {
    return LoadCacheFile(path, isCrypt);
  }
  /// A missing file is no fault, and gives an empty text.
  static std::string LoadPersistentCacheStringFile(const std::string& path, bool isCrypt) {
    return LoadCacheFile(path, isCrypt, true);
  }

  /// Makes the folder in which a file will lie, and answers whether it is there.
  static bool MakeDirectory(const std::string& filePath);
  /// Replaces a file as a whole, and answers whether it is on the disk.
  static bool WriteData(const std::string& fullPath, std::string_view data);
  static bool SaveCacheFile(const std::string& fullPath, std::string_view text, bool isCrypt);
  /// Deletes one of the player's files, or one that a server sent.
  static void DeleteCacheFile(const std::string& path, bool isPersistent);

  // ---- clearing what resources take, from any thread
  // These delete files that a server sent. Shipped files and the player's own stay; only their copies in memory are
  // freed, and read again when they are needed.

  static bool DeleteCacheFolder(const std::string& path);
  static bool DirDelete(const std::string& targetPath, const std::vector<std::string>& notDeletePaths = {});
  static void DeleteCacheFiles(const std::string& targetFolderPath,
                               const std::vector<std::string>& notDelFileNames);

  // ---- reading beside the game
  // Whoever waits starts the routine. It answers once, on a later frame, with nothing when the file can't be read;
  // only a sprite that is still in memory comes at once.

  using GetBytes = std::function<void(std::string)>;
  using GetTexture = std::function<void(std::shared_ptr<Texture>)>;
  using GetSprite = std::function<void(SpriteRef)>;
  using GetBundle = std::function<void(std::shared_ptr<AssetBundle>)>;
  using GetFigure = std::function<void(std::shared_ptr<const FigureParts>)>;

  /// Whether a picture comes with its pixels, or gets them when it is about to be seen.
  enum class Pixels { Now, Later };

  Routine LoadCacheFileAndroid(std::string path, bool isCrypt, GetBytes getCallback);
  Routine LoadCacheStringFileAndroidIE(std::string path, GetBytes getCallback, bool isCrypt);
  Routine LoadCacheTextureFileAndroid(std::string path, GetTexture getCallback, bool isCrypt,
                                      Pixels pixels = Pixels::Now);
  Routine LoadCacheSpriteFileAndroid(std::string path, GetSprite getCallback, bool isCrypt,
                                     Pixels pixels = Pixels::Now);
  // These two read the picture inside the call.

  static std::shared_ptr<Texture> LoadCacheTextureFile(const std::string& path, bool isCrypt);
  SpriteRef LoadCacheSpriteFile(const std::string& path, bool isCrypt);
  /// A file's name would count as `true`: the call for bundles, below, takes three arguments.
  SpriteRef LoadCacheSpriteFile(const std::string& folder, const char* fileName) = delete;

  /// The caller alone has the bundle, and decides how long it lives.
  Routine LoadAssetBundleAndroid(std::string path, GetBundle getCallback);
  /// A person in pieces, out of his bundle. Once read he comes at once, like a sprite.
  Routine LoadFigure(std::string path, GetFigure getCallback, Pixels pixels = Pixels::Now);

  /// None that hasn't been read.
  std::shared_ptr<const FigureParts> FindFigure(const std::string& path) const;

  // Pictures out of a bundle, which then stays loaded for a while. The folder is the bundle's name.

  Routine LoadCacheTextureFileAndroid(std::string folder, std::string fileName, GetTexture getCallback);
  Routine LoadCacheSpriteFileAndroid(std::string folder, std::string fileName, GetSprite getCallback);
  /// Reads the picture inside this call. Bundles are never enciphered, whatever the last argument says: it keeps
  /// this call apart from the one for a path.
  SpriteRef LoadCacheSpriteFile(const std::string& folder, const std::string& fileName, bool isCrypt);

  // The same as plain calls. The callback doesn't run once the owner is gone.

  void LoadCacheStringFileAndroid(const Object& owner, std::string path, GetBytes getCallback, bool isCrypt);
  void LoadCacheSpriteAndroidStart(const Object& owner, std::string path, GetSprite getCallback,
                                   Pixels pixels = Pixels::Now);

  /// Frees the sprites. They are kept until a page ends, so that asking again gives the same ones.
  static void DeleteSpriteDictionary();

 protected:
  void Awake() override;
  void Update() override;
  void OnDestroy() override;

 private:
  SpriteRef FindSprite(const std::string& key) const;
  SpriteRef KeepSprite(const std::string& key, std::shared_ptr<Texture> texture);

  std::map<std::string, SpriteRef, std::less<>> spriteDict;
  std::map<std::string, std::shared_ptr<const FigureParts>, std::less<>> figureDict;
  AssetBundleCache assetBundleCache;
  std::filesystem::path home;
  std::filesystem::path temporaryHome;
};

}  // namespace Zeph
