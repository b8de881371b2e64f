/*
 * Hands page requests to a ContentTuner it owns; check IsInited before LoadContent, because the
 * tuner has routes only if it found a ChromeAdapter when built.
 */
#include "ui/system/content_scene_service.h"

#include "ui/system/content_tuner.h"

namespace Zeph::System {

ContentSceneService::ContentSceneService() : tuner(std::make_unique<ContentTuner>()) {}
ContentSceneService::~ContentSceneService() = default;

bool ContentSceneService::IsInited() const { return tuner->IsInited(); }

void ContentSceneService::LoadContent(const std::string& sceneName, std::any args) {
  tuner->LoadContent(sceneName, std::move(args));
}

}  // namespace Zeph::System
