/*
 * Finds the stored file behind a resource's name, reads and deciphers it, and makes texts,
 * textures, sprites, figures or bundles of it. Resource() and OfPlayer() choose folder and stored
 * name; the result is either read inside the call or handed to Begin(), whose load a routine
 * awaits before it runs the callback. Sprites and figures that were read stay in dictionaries, and
 * bundles in a cache, which are asked before the disk. Clearing may be requested from another
 * thread through isClearing; Update() then empties them on the game's side.
 */
#include "net/cache/util_file.h"

#include <stdlib.h>

#include <algorithm>
#include <atomic>
#include <optional>
#include <stdexcept>
#include <system_error>
#include <utility>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/figure/layered_figure.h"
#include "engine/pictures/texture.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/store/package.h"
#include "engine/store/whole_file.h"
#include "net/cache/asset_bundle.h"
#include "net/cache/download_folder.h"
#include "net/cache/load.h"
#include "net/cache/resource_data_pack.h"
#include "net/cache/util_security.h"

namespace Zeph {
namespace {

namespace fs = std::filesystem;

// Awake() sets it. Instance() and LiveOn() look at it to tell whether the component has still to
// be made.
Ref<UtilFile> instance;
/// Somebody wants memory back; workers ask for it, too.
std::atomic<bool> isClearing = false;

/// A stored file, for whatever thread reads it.
struct StoredFile {
  Package folder;
  std::string name;
  bool isCrypt;

  /// Throws when there is nothing to read.
  std::string Read() const {
    // A missing file and a failed read both end as an empty optional, and so in the same
    // exception.
    const auto bytes = folder.Has(name) ? folder.Read(name) : std::nullopt;
    if (!bytes) throw std::runtime_error("there is no such file");
    return isCrypt ? UtilSecurity::DecryptionFile(*bytes) : *bytes;
  }
  std::string Place() const { return (folder.Folder() / name).string(); }
};

// A downloaded file goes before the shipped one; the stored name is the same in both folders. The
// choice is made when this is called, before a worker reads.
StoredFile Resource(const std::string& path, bool isCrypt) {
  const std::string folder =
      UtilFile::IsDownloaded(path) ? UtilFile::LocalDownloadPath() : UtilFile::LocalCachePath();
  return {Package(folder), ResourceDataPack::Instance().GetResourcesFileName(path), isCrypt};
}

StoredFile OfPlayer(const std::string& path, bool isCrypt) {
  return {Package(UtilFile::LocalPersistentCachePath()), ResourceDataPack::Instance().GetResourcesFileName(path),
          isCrypt};
}

/// Whatever can be made of a resource, read beside the game.
template <class T>
std::shared_ptr<Load<T>> Begin(const std::string& path, bool isCrypt,
                               std::function<std::shared_ptr<T>(std::string)> make, bool isShared = true) {
  // The place is settled on the calling thread. The worker gets a copy of it in `read`, and
  // touches neither the caller's variables nor the dictionaries.
  const StoredFile file = Resource(path, isCrypt);
  // A stored name says nothing to who reads the log. Who wants it as it is stored gets a load of his own.
  const std::string name = path + " (" + file.Place() + (isCrypt ? ")" : ", as stored)");
  const auto read = [file, make = std::move(make)] { return make(file.Read()); };
  return isShared ? Load<T>::Begin(name, read) : Load<T>::BeginOwn(name, read);
}

// Bundles are read as stored, without deciphering. One that can't be opened throws inside the
// load, so that it counts as a failed read and not as a finished load with a null result.
std::shared_ptr<Load<AssetBundle>> BeginBundle(const std::string& path, bool isShared) {
  const auto make = [](std::string bytes) {
    const auto bundle = AssetBundle::LoadFromMemory(std::move(bytes));
    return bundle ? bundle : throw std::runtime_error("it is no bundle");
  };
  return Begin<AssetBundle>(path, false, make, isShared);
}

// Lets a function that is no coroutine itself answer with a sprite it already has. Both arguments
// are taken by value, since the routine may run after its caller has returned.
Routine Give(UtilFile::GetSprite getCallback, SpriteRef sprite) {
  getCallback(std::move(sprite));
  co_return;
}

}  // namespace

// ---------------------------------------------------------------- its life

UtilFile& UtilFile::Instance() {
  // Adding the component has to run Awake() at once, because `instance` is dereferenced on the
  // next line.
  if (!instance) LiveOn(App::Get().scenes.Active().Root().AddChild("UtilFile"));
  return *instance;
}

void UtilFile::LiveOn(Node& place) {
  if (!instance) place.Add<UtilFile>();
}

void UtilFile::Awake() {
  // This comes first: LocalDownloadPath() below goes through Instance(), which would add a second
  // component while this is unset. For the same reason `home` must be settled before
  // DownloadFolder::Use().
  instance = this;
  home = App::Get().home;
  if (home.empty()) {
    std::string pattern = (fs::temp_directory_path() / "zeph-XXXXXX").string();
    // mkdtemp() replaces the six X in the string itself, which is why it needs a buffer that can
    // be written, and creates the folder.
    if (!mkdtemp(pattern.data())) throw std::runtime_error("There is no place for temporary files");
    home = temporaryHome = pattern;
  }
  DownloadFolder::Use(LocalCachePath(), LocalDownloadPath());
}

void UtilFile::OnDestroy() {
  std::error_code ignored;
  // The player's real home is left alone. With an error code, a failure to delete doesn't throw
  // while the game ends.
  if (HasTemporaryHome()) fs::remove_all(temporaryHome, ignored);
}

void UtilFile::Update() {
  // Reading and resetting the flag in one step loses no request: one that arrives during the
  // clearing is served on the next frame. The dictionaries have no lock, so other threads just set
  // the flag and leave the clearing to this method.
  if (!isClearing.exchange(false)) return;
  DeleteSpriteDictionary();
  assetBundleCache.Clear();
}

std::string UtilFile::LocalCachePath() { return App::Get().package.Folder().string() + "/data/"; }
std::string UtilFile::LocalPersistentCachePath() { return Instance().home.string() + "/data/"; }
std::string UtilFile::LocalDownloadPath() { return Instance().home.string() + "/download/"; }

// ---------------------------------------------------------------- files

bool UtilFile::IsShipped(const fs::path& path) {
  std::error_code error;
  // weakly_canonical() resolves links and ".." as far as the path exists, so a file that is still
  // to be written can be judged, too.
  const fs::path package = fs::weakly_canonical(App::Get().package.Folder(), error);
  // With the package in "/game", "/game/data/a" becomes "data/a" and counts as shipped; "/home/a"
  // becomes "../home/a" and doesn't. The package folder itself gives "." and counts.
  const fs::path inside = fs::weakly_canonical(path, error).lexically_relative(package);
  return !inside.empty() && *inside.begin() != "..";
}

bool UtilFile::IsPersistentCacheFile(const std::string& path) {
  const StoredFile file = OfPlayer(path, false);
  return file.folder.Has(file.name);
}

bool UtilFile::IsDownloaded(const std::string& path) {
  const ResourceDataPack& list = ResourceDataPack::Instance();
  // A file in the download folder doesn't count while the list calls the path shipped; Resource()
  // then reads the package's copy.
  return Package(LocalDownloadPath()).Has(list.GetResourcesFileName(path)) && !list.IsShipped(path);
}

std::string UtilFile::GetMD5Value(std::string_view filepath) { return UtilSecurity::GetMD5Value(filepath); }

std::string UtilFile::JsonShaping(std::string text) {
  const auto isControl = [](unsigned char sign) { return sign < 32 || sign == 127; };
  // Control signs are replaced behind the last brace and stay as they are before it. For {"a":1}
  // followed by two zeros, `end` is 7, both zeros become spaces, and the next step cuts them off.
  // Without a brace npos + 1 wraps to 0, and the whole text is treated.
  const size_t end = text.rfind('}') + 1;  // 0 when there is none
  std::replace_if(text.begin() + static_cast<std::ptrdiff_t>(end), text.end(), isControl, ' ');
  // When nothing but spaces is left, npos + 1 is 0 again and the text becomes empty.
  text.erase(text.find_last_not_of(' ') + 1);
  text.erase(0, text.find_first_not_of(' '));
  return text;
}

std::string UtilFile::LoadCacheFile(const std::string& path, bool isCrypt, bool isPersistent) {
  // This is asked outside Attempt(), so that a player's file that doesn't exist yet isn't logged
  // as a failure.
  if (isPersistent && !IsPersistentCacheFile(path)) return {};
  std::string content;
  Attempt(path, [&] { content = (isPersistent ? OfPlayer(path, isCrypt) : Resource(path, isCrypt)).Read(); });
  return content;
}

bool UtilFile::MakeDirectory(const std::string& filePath) {
  const fs::path folder = fs::path(filePath).parent_path();
  std::error_code error;
  if (!folder.empty() && !IsShipped(folder)) fs::create_directories(folder, error);
  // The folder itself is asked, because create_directories() also returns false when it was there
  // before. Inside the package nothing is made, but an existing folder still gives true.
  return fs::is_directory(folder, error);
}

bool UtilFile::WriteData(const std::string& fullPath, std::string_view data) {
  if (!IsShipped(fullPath)) return WriteWhole(fullPath, data);
  LogError(fullPath + ": what ships can't be written");
  return false;
}

bool UtilFile::SaveCacheFile(const std::string& fullPath, std::string_view text, bool isCrypt) {
  // The enciphered form is Base64, which has no zero byte in front; by that DecryptionFile() knows
  // it as text when it is read back.
  return isCrypt ? WriteData(fullPath, UtilSecurity::EncryptionString(text)) : WriteData(fullPath, text);
}

void UtilFile::DeleteCacheFile(const std::string& path, bool isPersistent) {
  // Used in both cases for the stored name; its folder matters for the player's files alone.
  const StoredFile file = OfPlayer(path, false);
  std::error_code ignored;
  if (!isPersistent) fs::remove(DownloadFolder::Find(file.name), ignored);
  if (isPersistent && file.folder.Has(file.name)) fs::remove(file.Place(), ignored);
}

// ---------------------------------------------------------------- clearing

bool UtilFile::DeleteCacheFolder(const std::string& path) { return DirDelete(path); }

bool UtilFile::DirDelete(const std::string& targetPath, const std::vector<std::string>& notDeletePaths) {
  // Set before the deletion; the copies in memory go at the next Update(), whatever the deletion
  // gives.
  isClearing = true;
  const bool isGone = DownloadFolder::DeleteFolder(targetPath, notDeletePaths);
  const fs::path folder = DownloadFolder::Find(targetPath);
  // With exceptions given, the files with hidden names stay, because the list of exceptions isn't
  // applied to them here.
  if (folder.empty() || !notDeletePaths.empty()) return isGone;
  // Files with hidden names lie beside the folder to which they belong.
  const fs::path inside = folder.lexically_relative(DownloadFolder::Find(".")) / "";
  // Delete() stands first so that it runs even when DeleteFolder() has failed. The empty part
  // added to `inside` gives it a last separator: "a/b" becomes "a/b/".
  return DownloadFolder::Delete(ResourceDataPack::StoredNames(inside.string())) && isGone;
}

void UtilFile::DeleteCacheFiles(const std::string& targetFolderPath,
                                const std::vector<std::string>& notDelFileNames) {
  isClearing = true;
  DownloadFolder::DeleteFiles(targetFolderPath, notDelFileNames);
}

// ---------------------------------------------------------------- reading beside the game

Routine UtilFile::LoadCacheFileAndroid(std::string path, bool isCrypt, GetBytes getCallback) {
  const auto load = Begin<std::string>(
      path, isCrypt, [](std::string bytes) { return std::make_shared<std::string>(std::move(bytes)); });
  // A failed load gives null, which the caller gets as an empty text, just like an empty file.
  const auto bytes = co_await load;
  getCallback(bytes ? *bytes : std::string());
}

Routine UtilFile::LoadCacheStringFileAndroidIE(std::string path, GetBytes getCallback, bool isCrypt) {
  return LoadCacheFileAndroid(std::move(path), isCrypt, std::move(getCallback));
}

/// One that a page has had already comes on the next frame, as it was.
Routine UtilFile::LoadCacheTextureFileAndroid(std::string path, GetTexture getCallback, bool isCrypt,
                                              Pixels pixels) {
  const SpriteRef known = FindSprite(path);
  if (known) co_await NextFrame();
  if (known) co_return getCallback(known->texture);
  // Runs inside the load, so with Pixels::Now the decoding is done there, too. Pixels::Later hands
  // the encoded bytes on as they are.
  const auto make = [path, pixels](std::string encoded) {
    return pixels == Pixels::Now ? Texture::FromEncoded(encoded) : Texture::FromPacked(path, std::move(encoded));
  };
  const auto load = Begin<Texture>(path, isCrypt, make);
  const std::shared_ptr<Texture> texture = co_await load;
  // The sprite must be kept before the callback runs: the callback of LoadCacheSpriteFileAndroid()
  // looks it up by this path.
  KeepSprite(path, texture);
  getCallback(texture);
}

Routine UtilFile::LoadCacheSpriteFileAndroid(std::string path, GetSprite getCallback, bool isCrypt, Pixels pixels) {
  if (const SpriteRef known = FindSprite(path)) return Give(std::move(getCallback), known);
  // Goes by the texture to tell failure from success, and then fetches the sprite that the
  // texture's routine has just kept.
  const GetTexture show = [this, path, getCallback](const std::shared_ptr<Texture>& texture) {
    getCallback(texture ? FindSprite(path) : nullptr);
  };
  return LoadCacheTextureFileAndroid(path, show, isCrypt, pixels);
}

std::shared_ptr<Texture> UtilFile::LoadCacheTextureFile(const std::string& path, bool isCrypt) {
  std::shared_ptr<Texture> texture;
  Attempt(path, [&] { texture = Texture::FromEncoded(Resource(path, isCrypt).Read()); });
  return texture;
}

SpriteRef UtilFile::LoadCacheSpriteFile(const std::string& path, bool isCrypt) {
  const SpriteRef known = FindSprite(path);
  return known ? known : KeepSprite(path, LoadCacheTextureFile(path, isCrypt));
}

Routine UtilFile::LoadAssetBundleAndroid(std::string path, GetBundle getCallback) {
  // `false` leads to BeginOwn(), so this load isn't shared with another caller.
  const auto load = BeginBundle(path, false);
  getCallback(co_await load);
}

std::shared_ptr<const FigureParts> UtilFile::FindFigure(const std::string& path) const {
  const auto known = figureDict.find(path);
  return known == figureDict.end() ? nullptr : known->second;
}

Routine UtilFile::LoadFigure(std::string path, GetFigure getCallback, Pixels pixels) {
  if (const auto known = FindFigure(path)) co_return getCallback(known);
  // With Pixels::Later the picture's bytes are copied out of the bundle still packed, since the
  // bundle itself is let go when this returns.
  const auto make = [path, pixels](std::string bytes) {
    const auto bundle = AssetBundle::LoadFromMemory(std::move(bytes));
    if (!bundle) throw std::runtime_error("it is no bundle");
    if (pixels == Pixels::Now) return FigureParts::Read(*bundle);
    return FigureParts::Read(bundle->LoadBytes("figure.json"),
                             Texture::FromPacked(path, bundle->LoadBytes("figure.png")));
  };
  const auto load = Begin<const FigureParts>(path, false, make);
  const std::shared_ptr<const FigureParts> figure = co_await load;
  // A failure isn't remembered, so the next call tries the file again.
  if (figure) figureDict[path] = figure;
  getCallback(figure);
}

Routine UtilFile::LoadCacheTextureFileAndroid(std::string folder, std::string fileName, GetTexture getCallback) {
  std::shared_ptr<AssetBundle> bundle = assetBundleCache.Get(folder);
  if (!bundle) {
    const auto load = BeginBundle(folder, true);
    bundle = co_await load;
    if (bundle) assetBundleCache.Set(folder, bundle);
  }
  std::shared_ptr<Texture> texture;
  if (bundle) {
    // The load holds the bundle, which therefore lives until the picture is read even if the cache
    // is cleared meanwhile.
    const auto load =
        Load<Texture>::Begin(folder + "/" + fileName, [bundle, fileName] { return bundle->LoadTexture(fileName); });
    texture = co_await load;
  }
  getCallback(texture);
}

Routine UtilFile::LoadCacheSpriteFileAndroid(std::string folder, std::string fileName, GetSprite getCallback) {
  const std::string key = folder + "/" + fileName;
  if (const SpriteRef known = FindSprite(key)) return Give(std::move(getCallback), known);
  // The bundle's texture routine keeps no sprite, unlike the one for a path, so it is kept here
  // under "folder/file".
  const GetTexture keep = [this, key, getCallback](std::shared_ptr<Texture> texture) {
    getCallback(KeepSprite(key, std::move(texture)));
  };
  return LoadCacheTextureFileAndroid(folder, fileName, keep);
}

SpriteRef UtilFile::LoadCacheSpriteFile(const std::string& folder, const std::string& fileName, bool) {
  const std::string key = folder + "/" + fileName;
  if (const SpriteRef known = FindSprite(key)) return known;
  std::shared_ptr<AssetBundle> bundle = assetBundleCache.Get(folder);
  if (!bundle) bundle = AssetBundle::LoadFromMemory(LoadCacheFile(folder, false));
  if (!bundle) return nullptr;
  // Later pictures from the same bundle find it in the cache and don't read the file again.
  assetBundleCache.Set(folder, bundle);
  return KeepSprite(key, bundle->LoadTexture(fileName));
}

void UtilFile::DeleteSpriteDictionary() {
  // Clearing doesn't make the component when there is none. Bundles stay; Update() clears those
  // separately.
  if (!instance) return;
  instance->spriteDict.clear();
  instance->figureDict.clear();
}

SpriteRef UtilFile::FindSprite(const std::string& key) const {
  const auto known = spriteDict.find(key);
  return known == spriteDict.end() ? nullptr : known->second;
}

/// Who comes second with the same picture gets the first one.
SpriteRef UtilFile::KeepSprite(const std::string& key, std::shared_ptr<Texture> texture) {
  // Tested before the lookup below, which would leave an empty entry for a picture that failed.
  if (!texture) return nullptr;
  SpriteRef& kept = spriteDict[key];
  if (!kept) kept = WholeSprite(std::move(texture), key);
  return kept;
}

void UtilFile::LoadCacheStringFileAndroid(const Object& owner, std::string path, GetBytes getCallback,
                                          bool isCrypt) {
  App::Get().routines.Start(owner, LoadCacheFileAndroid(std::move(path), isCrypt, std::move(getCallback)));
}

void UtilFile::LoadCacheSpriteAndroidStart(const Object& owner, std::string path, GetSprite getCallback,
                                           Pixels pixels) {
  // The signature has no flag for it: files asked for this way are read as enciphered.
  App::Get().routines.Start(owner,
                            LoadCacheSpriteFileAndroid(std::move(path), std::move(getCallback), true, pixels));
}

}  // namespace Zeph
