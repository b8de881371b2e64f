#pragma once

#include <any>
#include <memory>
#include <string>

#include "ui/system/content_handlers.h"

namespace Zeph::System {

class ContentTuner;

/// Starts the tuner and passes page loads on to it.
class ContentSceneService : public IContentReadHandler {
 public:
  explicit ContentSceneService(IContentServiceHandler* serviceHandler);
  ~ContentSceneService() override;

  void StartService();
  void LoadContent(const std::string& sceneName, std::any args);
  void OnContentReaderInited(IContentReader* inited) override;

 private:
  IContentServiceHandler* handler;
  IContentReader* reader = nullptr;
  std::unique_ptr<ContentTuner> tuner;
};

}  // namespace Zeph::System
