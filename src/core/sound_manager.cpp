#include "core/sound_manager.h"

namespace Zeph {

SoundManager& SoundManager::Instance() {
  static SoundManager manager;
  return manager;
}

void SoundManager::PlaySe(const std::string& cueName, bool) {
  if (cueName != "se_common_001") asked.Emit(cueName);  // the common sound is silent
}

}  // namespace Zeph
