#pragma once

namespace Zeph {

struct Access {
  /// How a request shows that somebody waits for it.
  enum class LoaderType { DOWN_LOAD, NORMAL, CLEAR, BACK_GROUND, NONE };
  /// What a resource is read as.
  enum class Download { IMAGE, TEXT, ASSET_BUNDLE, ZIP_FILE, FILE };
};

}  // namespace Zeph
