#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>

namespace engine {
class Image;
class RawImage;
class Texture;
}  // namespace engine

namespace Zeph {

/// Fetches the pictures of pages by a short name. A picture comes on a later frame. Whoever waits for it may be
/// gone by then; one that can't be read is none, and its widget keeps what it shows.
class PageBGLoader {
 public:
  using Callback = std::function<void(std::shared_ptr<engine::Texture>)>;

  static std::string GetBGFullPath(const std::string& path) { return "image/ui/background/" + path + ".jpg"; }
  static std::string GetOtherImageFullPath(const std::string& folder, const std::string& path) {
    return "image/ui/" + folder + "/" + path;
  }
  static bool IsFileExists(const std::string& fullPath);
  /// Whether a picture is still on its way.
  static bool IsBusy();

  static void Request(const std::string& fullPath, Callback callback);
  static void BGRequest(const std::string& path, Callback callback) {
    Request(GetBGFullPath(path), std::move(callback));
  }
  static void BGRequest(const std::string& path, engine::RawImage* image, bool isSetNativeSize);
  /// The name includes the file's ending.
  static void ImageRequest(const std::string& folder, const std::string& path, Callback callback) {
    Request(GetOtherImageFullPath(folder, path), std::move(callback));
  }
  static void ImageRequest(const std::string& folder, const std::string& path, engine::RawImage* image,
                           bool isSetNativeSize);
  static void ImageRequest(const std::string& folder, const std::string& path, engine::Image* image,
                           bool isSetNativeSize);
};

}  // namespace Zeph
