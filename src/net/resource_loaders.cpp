#include "net/resource_loaders.h"

#include <memory>

#include "core/screen.h"
#include "engine/base/log.h"
#include "engine/pictures/texture.h"
#include "net/cache/asset_bundle.h"
#include "net/cache/util_file.h"
#include "net/cache/util_security.h"

namespace Zeph {

using Category = ConnectContainer::Category;
using TextureRef = std::shared_ptr<Texture>;
using BundleRef = std::shared_ptr<AssetBundle>;

AccessResource::AccessResource(ConnectContainer request, Category category) : AccessContainer(std::move(request)) {
  container.category = category;
  container.protocol = ConnectContainer::Protocol::GET;
}

bool AccessResource::FetchAnew() {
  const bool isDeleted = DeleteCache();
  if (isDeleted) LogWarning("[DeleteCacheFile]読み込みエラーなどあった場合は一旦削除: " + container.Url());
  return isAutoRetryStart = isDeleted && --retryCount > 0;
}

bool AccessResource::Fail() {
  if (FetchAnew()) return false;
  if (!IsHeard({})) Succeed({});
  return true;
}

// ---------------------------------------------------------------- pictures and bundles

AccessTexture::AccessTexture(ConnectContainer request) : AccessResource(std::move(request), Category::RESOURCE) {
  container.isBinary = true;
}

Routine AccessTexture::LoadCacheAndroid(std::function<void(Answer)> getCallback) {
  return UtilFile::Instance().LoadCacheTextureFileAndroid(container.Url(), std::move(getCallback), true);
}

Answer AccessTexture::FromBytes(std::string bytes) const { return Texture::FromEncoded(bytes); }

bool AccessTexture::SuccessResponse(const Answer& answer) {
  if (!container.isCacheOnly && !AnswerAs<TextureRef>(answer)) return Fail();
  Succeed(answer);
  return true;
}

AccessAssetBundle::AccessAssetBundle(ConnectContainer request)
    : AccessResource(std::move(request), Category::ASSET_BUNDLE) {
  container.isBinary = true;
}

Routine AccessAssetBundle::LoadCacheAndroid(std::function<void(Answer)> getCallback) {
  return UtilFile::Instance().LoadAssetBundleAndroid(container.Url(), std::move(getCallback));
}

Answer AccessAssetBundle::FromBytes(std::string bytes) const {
  return AssetBundle::LoadFromMemory(std::move(bytes));
}

bool AccessAssetBundle::SuccessResponse(const Answer& answer) {
  const BundleRef bundle = AnswerAs<BundleRef>(answer);
  if (!container.isCacheOnly && !bundle) return Fail();
  Succeed(answer);
  if (bundle && container.isUnload) bundle->Unload();
  return true;
}

// ---------------------------------------------------------------- texts

AccessText::AccessText(ConnectContainer request) : AccessResource(std::move(request), Category::RESOURCE) {}

Routine AccessText::LoadCacheAndroid(std::function<void(Answer)> getCallback) {
  return UtilFile::Instance().LoadCacheStringFileAndroidIE(container.Url(), std::move(getCallback), IsEnciphered());
}

bool AccessText::SuccessResponse(const Answer& answer) {
  if (container.isCacheOnly || !AnswerAs<std::string>(answer).empty()) {
    Succeed(answer);
    return true;
  }
  if (FetchAnew()) return false;
  LogWarning("中身が空です: " + container.Url());
  if (IsHeard({})) return true;
  Tell({Notice::Way::RETRY});
  return false;
}

AccessFile::AccessFile(ConnectContainer request) : AccessText(std::move(request)) { container.isBinary = false; }

// ---------------------------------------------------------------- what only a server has

AccessMasterData::AccessMasterData(ConnectContainer request) : AccessContainer(std::move(request)) {
  container.protocol = ConnectContainer::Protocol::GET;
  container.isBinary = false;
}

std::string AccessMasterData::DeCryptData(const std::string& data) const {
  return container.isCrypt ? UtilFile::JsonShaping(UtilSecurity::DecryptionString(data)) : data;
}

bool AccessMasterData::SuccessResponse(const Answer& answer) {
  Succeed(answer);
  return true;
}

AccessZipFile::AccessZipFile(ConnectContainer request) : AccessContainer(std::move(request)) {
  container.category = Category::RESOURCE;
  container.protocol = ConnectContainer::Protocol::GET;
  container.isBinary = true;
  container.isCache = false;
}

bool AccessZipFile::SuccessResponse(const Answer& answer) {
  if (container.isCacheOnly) {
    Succeed(answer);
  } else {
    LogWarning("zipきちまった: " + container.Url());
  }
  return true;
}

}  // namespace Zeph
