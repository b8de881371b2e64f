#pragma once

#include "net/access_container.h"

namespace Zeph {

/// A load of a file that ships with the game, or came from a server: that one is fetched anew when it can't be
/// read. It answers once. When there is nothing, a caller who wants to hear of errors does, and everybody else gets
/// an empty answer.
class AccessResource : public AccessContainer {
 public:
  void Dropped() override { Fail(); }

 protected:
  AccessResource(ConnectContainer request, ConnectContainer::Category category);
  bool Fail();
  /// Deletes a downloaded file that can't be read and fetches it again. Answers whether it does.
  bool FetchAnew();
};

/// Answers a std::shared_ptr<Texture>.
class AccessTexture : public AccessResource {
 public:
  explicit AccessTexture(ConnectContainer request);
  Routine LoadCacheAndroid(std::function<void(Answer)> getCallback) override;
  Answer FromBytes(std::string bytes) const override;
  bool SuccessResponse(const Answer& answer) override;
};

/// Answers a std::shared_ptr<AssetBundle>.
class AccessAssetBundle : public AccessResource {
 public:
  explicit AccessAssetBundle(ConnectContainer request);
  Routine LoadCacheAndroid(std::function<void(Answer)> getCallback) override;
  Answer FromBytes(std::string bytes) const override;
  /// Bundles are never enciphered.
  std::string DeCryptData(const std::string& data) const override { return data; }
  bool SuccessResponse(const Answer& answer) override;
};

/// Answers a std::string. A text that isn't there is asked for again when the player wants it; a caller who hears
/// of errors decides himself.
class AccessText : public AccessResource {
 public:
  explicit AccessText(ConnectContainer request);
  Routine LoadCacheAndroid(std::function<void(Answer)> getCallback) override;
  bool SuccessResponse(const Answer& answer) override;

 protected:
  /// Texts are stored enciphered, whatever the request says.
  virtual bool IsEnciphered() const { return true; }
};

/// A text that is stored as its caller says.
class AccessFile : public AccessText {
 public:
  explicit AccessFile(ConnectContainer request);

 protected:
  bool IsEnciphered() const override { return container.isCrypt; }
};

/// A list that a server has. None ships: without a server the answer is empty.
class AccessMasterData : public AccessContainer {
 public:
  explicit AccessMasterData(ConnectContainer request);
  std::string DeCryptData(const std::string& data) const override;
  bool SuccessResponse(const Answer& answer) override;
};

/// Archives came from a server, too. Nobody hears of one that doesn't come.
class AccessZipFile : public AccessContainer {
 public:
  explicit AccessZipFile(ConnectContainer request);
  bool SuccessResponse(const Answer& answer) override;
};

}  // namespace Zeph
