#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph {

class AppAudioManager;
class AppSoundBankRegistry;
class MovieManager;

/// Stands on the persistent manager object: starts the file cache, holds the managers of sound and movies, and
/// gives memory back at the end of the frame in which somebody asked for it.
class AppRootManager : public Component {
 public:
  /// None before the manager object exists.
  static AppRootManager* Instance() { return instance.Get(); }

  Ref<AppAudioManager> appAudioMgr;
  Ref<AppSoundBankRegistry> appSoundBanks;
  Ref<MovieManager> movieManager;

  /// Copies the media from which sounds are read, and starts the sound.
  void PrepareMedia();
  void MemoryReset();
  void MemoryCleanCache() { memoryCleanCache = true; }
  void MemoryUnloadUnusedAssets() { memoryUnloadUnusedAssets = true; }
  void MemoryGCCollect() { memoryGCCollect = true; }

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  void Start() override;
  void LateUpdate() override;
  void OnDestroy() override;

 private:
  bool memoryCleanCache = false;
  bool memoryUnloadUnusedAssets = false;
  bool memoryGCCollect = false;
  static inline Ref<AppRootManager> instance;
};

}  // namespace Zeph
