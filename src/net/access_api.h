#pragma once

#include "net/access_container.h"

namespace Zeph {

/// An API request that the game doesn't answer itself.
class AccessApi : public AccessContainer {
 public:
  explicit AccessApi(ConnectContainer request);
  bool SuccessResponse(const Answer& answer) override;
  std::string DeCryptData(const std::string& data) const override;
  bool ResponseData(std::string& text, const std::string& signature) const override;

 private:
  void Deliver(const Answer& action) const;
};

/// Reads the server's own data and remembers their versions.
class AccessServerData : public AccessApi {
 public:
  using AccessApi::AccessApi;
  bool SuccessResponse(const Answer& answer) override;
};

/// An operation of the game library.
class AccessGameLib : public AccessContainer {
 public:
  explicit AccessGameLib(ConnectContainer request);
  bool SuccessResponse(const Answer& answer) override;
};

}  // namespace Zeph
