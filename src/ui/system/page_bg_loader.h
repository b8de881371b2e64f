#pragma once

#include <functional>
#include <memory>
#include <string>

namespace engine {
class Texture;
}

namespace Zeph {

/// Fetches the game's full-screen pictures by a short name.
class PageBGLoader {
 public:
  using Callback = std::function<void(std::shared_ptr<engine::Texture>)>;

  static std::string GetBGFullPath(const std::string& path) { return "image/ui/background/" + path + ".jpg"; }
  static void BGRequest(const std::string& path, const Callback& callback);
};

}  // namespace Zeph
