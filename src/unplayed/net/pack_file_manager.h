#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/scene/component.h"
#include "net/cache/load.h"

namespace Zeph {

class AssetBundle;

/// Makes the files in packed archives readable by their names, as long as it is enabled. Callbacks may be missing.
class PackFileManager : public Component {
 public:
  /// What an archive is bound for. Nothing is bound for NONE.
  enum class BIND_TYPE { NONE = 0, MAIN_SCENE = 1, TEMP = 2 };
  using Files = std::map<std::string, std::string>;

  /// One after the other; one that fails doesn't stop the others.
  void BindPackArchive(std::vector<std::string> archives, Action success, Action error, BIND_TYPE type);
  void Unbind(const std::vector<std::string>& archives, BIND_TYPE type);
  void RemovePackArchiveFile(BIND_TYPE type);
  /// Unbinds everything, and lets go what is being bound.
  void ResetBinder();

  /// Files out of any bound archive. When some are missing, the error is told first, then what there is.
  void GetBinary(std::vector<std::string> fileNames, std::function<void(Files)> success, Action error);
  /// One file: either it comes, or the error is told.
  void GetBinary(std::string fileName, std::function<void(std::string)> success, Action error);

 protected:
  void OnDisable() override { ResetBinder(); }

 private:
  struct Bound {
    std::string name;
    BIND_TYPE type;
    std::shared_ptr<AssetBundle> archive;
  };
  bool IsBound(const std::string& name) const;
  Routine Bind(std::vector<std::string> archives, Action success, Action error, BIND_TYPE type);
  std::shared_ptr<Load<std::string>> BeginLoad(const std::string& fileName) const;
  Routine Read(std::vector<std::string> fileNames, std::function<void(Files)> success, Action error);
  Routine ReadOne(std::string fileName, std::function<void(std::string)> success, Action error);

  std::vector<Bound> bound;
  int resets = 0;
};

}  // namespace Zeph
