#include "ui/system/content_scene_service.h"

#include <stdexcept>

#include "ui/system/content_tuner.h"

namespace Zeph::System {

ContentSceneService::ContentSceneService(IContentServiceHandler* serviceHandler) : handler(serviceHandler) {}
ContentSceneService::~ContentSceneService() = default;

void ContentSceneService::StartService() {
  tuner = std::make_unique<ContentTuner>(this);
  tuner->SetUp();
}

void ContentSceneService::LoadContent(const std::string& sceneName, std::any args) {
  reader->LoadContent(sceneName, std::move(args));
}

void ContentSceneService::OnContentReaderInited(IContentReader* inited) {
  if (!inited->IsInited()) return handler->OnServiceInitedError(std::runtime_error("the pages can't be read"));
  reader = inited;
  handler->OnServiceInited(this);
}

}  // namespace Zeph::System
