#include "net/requests.h"

#include <memory>
#include <utility>

#include "net/access_api.h"
#include "net/net_work_controller.h"
#include "net/resource_loaders.h"

namespace Zeph::Requests {

void Download(ConnectContainer request, Access::Download kind, bool isCache) {
  using Kind = Access::Download;
  request.isCache = isCache;
  if (kind != Kind::FILE) request.isCrypt = kind != Kind::ZIP_FILE;
  const auto make = [&]() -> NetWorkController::Worker {
    switch (kind) {
      case Kind::IMAGE:
        return std::make_shared<AccessTexture>(std::move(request));
      case Kind::TEXT:
        return std::make_shared<AccessText>(std::move(request));
      case Kind::ASSET_BUNDLE:
        return std::make_shared<AccessAssetBundle>(std::move(request));
      case Kind::ZIP_FILE:
        return std::make_shared<AccessZipFile>(std::move(request));
      case Kind::FILE:
        break;
    }
    return std::make_shared<AccessFile>(std::move(request));
  };
  NetWorkController::Instance()->ConnectJsonData(make());
}

void DownloadTable(ConnectContainer request, bool isCrypt) {
  request.isCache = true;
  request.isCrypt = isCrypt;
  NetWorkController::Instance()->ConnectJsonData(std::make_shared<AccessMasterData>(std::move(request)));
}

void AskGameLibrary(ConnectContainer request) {
  NetWorkController::Instance()->ConnectJsonData(std::make_shared<AccessGameLib>(std::move(request)));
}

}  // namespace Zeph::Requests
