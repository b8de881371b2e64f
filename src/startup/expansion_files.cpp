/*
 * Supplies the defaults of one shared, replaceable set of functions: the package's folder, and for
 * both paths its "data" entry, or an empty string without one.
 */
#include "startup/expansion_files.h"

#include <filesystem>

#include "engine/app.h"
#include "engine/store/package.h"

namespace Zeph {

ExpansionFiles& ExpansionFiles::Instance() {
  static ExpansionFiles files;
  return files;
}

ExpansionFiles::ExpansionFiles()
    : folder([] { return engine::App::Get().package.Folder().string(); }),
      mainPath([](const std::string& from) {
        // With an error code, a folder that can't be looked into counts as having no data instead
        // of throwing.
        std::error_code closed;
        return std::filesystem::exists(from + "/data", closed) ? from + "/data" : "";
      }),
      patchPath(mainPath) {}

}  // namespace Zeph
