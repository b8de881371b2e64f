#pragma once

#include <any>
#include <memory>
#include <string>

namespace Zeph::System {

class ContentTuner;

/// Opens pages for code outside the pages. Works once the system scene is there.
class ContentSceneService {
 public:
  ContentSceneService();
  ~ContentSceneService();

  bool IsInited() const;
  /// Replaces whatever is shown by one page.
  void LoadContent(const std::string& sceneName, std::any args);

 private:
  std::unique_ptr<ContentTuner> tuner;
};

}  // namespace Zeph::System
