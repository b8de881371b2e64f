/*
 * Gives a request its token and both of its names; the path constructor delegates to the default
 * one, so a token is made either way.
 */
#include "net/connect_container.h"

#include "net/cache/resource_data_pack.h"
#include "net/cache/util_security.h"

namespace Zeph {

ConnectContainer::ConnectContainer() : token(UtilSecurity::CreateToken(32)) {}

ConnectContainer::ConnectContainer(const std::string& path, Access::LoaderType type, const std::string& msg)
    : ConnectContainer() {
  SetUrl(path);
  loaderType = type;
  loadingMessage = msg;
}

void ConnectContainer::SetUrl(const std::string& path) {
  url = path;
  urlCrypt = ResourceDataPack::Instance().GetResourcesFileName(path);
}

}  // namespace Zeph
