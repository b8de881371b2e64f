#pragma once

#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph {

class MovieViewer;

/// Knows where the movies lie, and can prepare several views at once.
class MovieManager : public Component {
 public:
  std::vector<Ref<MovieViewer>> movieViewer;
  /// The name of each view's movie.
  std::vector<std::string> usmNameArray;

  static std::string MovieRootFullPath();
  static std::string UsmFilePath(const std::string& fileName) { return MovieRootFullPath() + fileName; }

  void Initialize(const std::vector<std::string>& fileNameArray);
  /// A view without a name stays as it is.
  void setMovies(const std::vector<std::string>& usmName, const Action& callBack);
};

}  // namespace Zeph
