#pragma once

#include <functional>
#include <string>

#include "core/settings/player_setting.h"

namespace Zeph {

/// Gives the player's volumes to a mixer that knows them by name.
inline void SettingDefault(const std::function<void(const std::string&, float)>& setFloat) {
  const PlayerSetting& options = PlayerSetting::Instance();
  setFloat("BgmVolumeParam", options.BgmVolume);
  setFloat("SeVolumeParam", options.SeVolume);
  setFloat("VoiceVolumeParam", options.VoiceVolume);
}

}  // namespace Zeph
