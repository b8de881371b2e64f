#pragma once

#include <string>

#include "ui/system/base_content_page.h"

namespace engine {
class Button;
}

namespace Zeph {

/// The game can't be entered for now. A voice says so.
class MaintenanceCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "Maintenance";

  Ref<Button> goOfficialSiteButton;
  Ref<Button> goTwitterButton;
  Ref<Button> playVoice;
  /// The button that leads to the title.
  Ref<Button> goHome;
  std::string voiceName;

  void DecidePlayVoice();
  /// Plays the voice again from its beginning.
  void Tap();

  void Wire(Wires& w) override;

 protected:
  void OnFastStart() override;
  void OnStart() override;
  void OnClickBackKey() override;
  void DestroyPage() override;
};

}  // namespace Zeph
