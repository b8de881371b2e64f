#pragma once

#include <any>
#include <functional>
#include <string>

#include "net/access.h"
#include "net/params.h"

namespace Zeph {

/// What a callback gets. An API answer is a nlohmann::json, a picture a std::shared_ptr<Texture>, a text a
/// std::string, a bundle a std::shared_ptr<AssetBundle>; empty means that there is none.
using Answer = std::any;
using AnswerAction = std::function<void(const Answer&)>;

/// The answer as what it should be; one that is missing or something else reads as an empty T.
template <class T>
const T& AnswerAs(const Answer& answer) {
  static const T none{};
  const T* found = std::any_cast<T>(&answer);
  return found ? *found : none;
}

/// One request or resource load: who asks fills it in and hands it to GameManager::AccessRequest or
/// DownloadRequest.
class ConnectContainer {
 public:
  enum class Category { API, MASTER, MASTER_RESOURCE, RESOURCE, ASSET_BUNDLE, GAME_LIB };
  enum class Protocol { GET, POST, GAME_LIB };

  ConnectContainer();
  /// The path of an API ("quest/novel/start"), the name of a resource or that of a game-library operation.
  explicit ConnectContainer(const std::string& path, Access::LoaderType type = Access::LoaderType::NORMAL,
                            const std::string& msg = {});

  const std::string& Url() const { return url; }
  /// The name under which the resource is stored; an API path stays itself.
  const std::string& UrlCrypt() const { return urlCrypt; }
  void SetUrl(const std::string& path);

  Category category = Category::API;
  Protocol protocol = Protocol::POST;
  Access::LoaderType loaderType = Access::LoaderType::NORMAL;
  Params argParams;
  Params commonParams;
  Params commonSystemParams;

  /// Runs first, before the checks that follow a server's answer.
  std::function<void(const Answer&, const std::any& args)> fastSuccessCallBack;
  AnswerAction successCallBack;
  AnswerAction errorCallBack;
  /// Takes the place of successCallBack for resources and a server's answers. What the game answers itself calls
  /// only successCallBack.
  std::function<void(const Answer&, const std::any& args)> successCallBack2;
  /// Asked first; true means that the error is dealt with and nobody needs to be told.
  std::function<bool(const Answer&, const std::any& args)> errorCallBack2;
  /// Handed back to the callbacks that take it.
  std::any args;

  /// The same for each retry of a request, so that the server knows it again.
  std::string token;
  std::string loadingMessage;
  bool isLocal = false;
  bool isCrypt = false;
  bool isBinary = false;
  bool isCache = false;
  /// Only loads the resource into the cache: the answer is empty.
  bool isCacheOnly = false;
  /// After a server's answer: looks for newer tables.
  bool isUpdateCheck = true;
  /// A bundle is unloaded after its callback; the assets taken from it stay.
  bool isUnload = true;
  bool isCdnMaster = false;

 private:
  std::string url;
  std::string urlCrypt;
};

}  // namespace Zeph
