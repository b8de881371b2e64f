#include "menu/option_parameter_setting.h"

#include "core/config/message.h"
#include "core/settings/player_setting.h"
#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/toggle.h"
#include "game/app_mgrs.h"
#include "game/sound_manager.h"
#include "ui/input/custom_slider.h"
#include "ui/partners/partner_lines.h"

namespace Zeph::Option {
namespace {

const Kind<OnOffSwitch> switchKind("OnOffSwitch");
const Kind<OptionParameterSetting> panelKind("OptionParameterSetting");

/// Which toggle a stored speed means.
int SpeedKind(int stored) { return stored > 1 ? 2 : stored > 0 ? 1 : 0; }

}  // namespace

// ---------------------------------------------------------------- a switch

void OnOffSwitch::Awake() {
  for (Toggle* toggle : node->GetBelow<Toggle>(true)) {
    const int index = static_cast<int>(toggles.size());
    toggles.emplace_back(toggle);
    toggle->changed.Subscribe(*this, [this, index](bool chosen) {
      if (chosen) SetNextIsOnIndex(index);
    });
  }
}

void OnOffSwitch::SetNextIsOnIndex(int index) {
  if (index == toggleOnIndex) return;
  toggleOnIndex = index;
  SoundManager::Instance().PlayButtonSe();
  picked.Emit(index);
}

void OnOffSwitch::SetDefaultParam(int index) {
  toggleOnIndex = index;
  if (index >= 0 && index < static_cast<int>(toggles.size())) toggles[index]->SetOn(true);
}

// ---------------------------------------------------------------- the sheet

void OptionParameterSetting::Wire(Wires& w) {
  w(sliBgm, "sliBgm")(sliSe, "sliSe")(sliVoice, "sliVoice")(textSpeed, "textSpeed")(autoPlaySpeed, "autoPlaySpeed");
}

void OptionParameterSetting::Start() {
  PlayerSetting& setting = PlayerSetting::Instance();
  const auto show = [this](CustomSlider& slider, float stored, auto set) {
    // Set before anybody listens: what the sheet shows is no change. Only what lies between two steps is one.
    slider.SetValue(stored);
    if (slider.Value() != stored) (this->*set)(slider.Value());
    slider.changed.Subscribe(*this, [this, set](float volume) { (this->*set)(volume); });
  };
  show(*sliBgm, setting.BgmVolume, &OptionParameterSetting::SetBGMVolume);
  show(*sliSe, setting.SeVolume, &OptionParameterSetting::SetSEVolume);
  show(*sliVoice, setting.VoiceVolume, &OptionParameterSetting::SetVoiceVolume);
  sliSe->SetOnPointerUpCallback([] { SoundManager::Instance().PlaySe(GameConfig::Sound::Se::DECIDE_001); });
  sliVoice->SetOnPointerUpCallback([this] { PlaySampleVoice(); });

  textSpeed->SetDefaultParam(SpeedKind(setting.novelTextPlaySpeed));
  autoPlaySpeed->SetDefaultParam(SpeedKind(setting.novelAutoTextPlaySpeed));
  textSpeed->picked.Subscribe(*this, [&setting](int speed) { setting.SetNovelTextPlaySpeed(speed); });
  autoPlaySpeed->picked.Subscribe(*this, [&setting](int speed) { setting.SetNovelAutoTextPlaySpeed(speed); });
}

void OptionParameterSetting::SetBGMVolume(float volume) {
  AppMgrs::Audio()->sourceBgm->SetVolumeBase(volume);
  PlayerSetting::Instance().SetBgmVolume(volume);
}

void OptionParameterSetting::SetSEVolume(float volume) {
  AppMgrs::Audio()->sourceSe->SetVolumeBase(volume);
  AppMgrs::Audio()->sourceLoopSe->SetVolumeBase(volume);
  PlayerSetting::Instance().SetSeVolume(volume);
}

void OptionParameterSetting::SetVoiceVolume(float volume) {
  AppMgrs::Audio()->sourceVoice->SetVolumeBase(volume);
  PlayerSetting::Instance().SetVoiceVolume(volume);
}

void OptionParameterSetting::PlaySampleVoice() const {
  const auto sample = Master().m_asset_message_system.Find([](const auto& line) {
    return line.member_id == GameConfig::AssetMessage::NAVIGATOR && line.message_category == MESSAGE_CATEGORY_ID;
  });
  if (sample) Speak(*sample);
}

void OptionParameterSetting::OnDestroy() { SoundManager::Instance().RemoveTempSoundPack(); }

}  // namespace Zeph::Option
