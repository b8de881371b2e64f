#pragma once

#include <string>

#include "net/connect_container.h"

namespace Zeph {

/// The game's own server: it answers API requests on the device, from the player's databases.
///
/// A request is stored as a whole before its callback runs. One that fails changes nothing: its caller hears of it
/// through his error callback, and the player through a dialog that leads to the title. An errorCallBack2 that
/// answers true has told the player itself, and keeps its page.
class LocalAPI {
 public:
  explicit LocalAPI(ConnectContainer asked) : request(std::move(asked)) {}

  static bool IsHandled(const std::string& path);
  /// Runs the callback before it answers true; does nothing for a path that it doesn't handle.
  bool CallLocalApi() const;

  /// The player begins anew, with what ships for a new one. The lists in memory stay as they are.
  static void UserReset();

 private:
  void Fail(const std::string& reason) const;

  const ConnectContainer request;
};

}  // namespace Zeph
