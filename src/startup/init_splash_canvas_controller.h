#pragma once

#include <string>

#include "engine/scene/tween.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Group;
class Image;
}  // namespace engine

namespace Zeph {

/// The game's mark. From the second start on a tap skips it, and the opening movie follows.
class InitSplashCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "InitSplash";

  Ref<Group> imglogoGroup;
  Ref<Button> goTitleButton;
  Ref<Image> backGround;
  /// Seconds in which the mark appears, and for which it then stays.
  float time = 2;

  /// Whether the title has never been reached.
  static bool isFirstTimeStart();

  void OnClickYes();
  void OnClickGoTitle();

  void Wire(Wires& w) override;

 protected:
  void OnFastStart() override;
  void OnStart() override;
  void OnClickBackKey() override;

 private:
  void OnComplete();
  Routine DisplayScene();

  Tween appearing;
};

}  // namespace Zeph
