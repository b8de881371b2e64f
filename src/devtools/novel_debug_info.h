#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class Group;
class Label;
class ParticleSystem;
}  // namespace engine

namespace Zeph::Novel {

class NovelCanvasController;

/// Over a story from the developers' list: which line of its script is on and what came before, how fast time goes,
/// which sounds are heard, and a way out. Whatever is set here ends with the page.
class NovelDebugInfo : public Component {
 public:
  enum Channel { BGM = 0, SE = 1, VOICE = 2 };

  Ref<NovelCanvasController> novelCanvasController;
  /// The text. It lies below the answers to a question, and who reads on may touch it.
  Ref<Group> panel;
  Ref<Label> debugText;
  Ref<Group> tools;
  Ref<Button> btnDebug, btnTime, btnFast, btnBgm, btnSe, btnVoice, btnLook, btnReturn;
  bool isOpen = false;
  bool isFast = false;

  void OnButtonClick();
  void OnButtonTime();
  void OnFastButton();
  /// Heard again after the next call. Its volume stays what it is and may change meanwhile.
  void SetVolume(int idx);
  /// Shows a light that follows the pointer; later calls stop it and let it shine again.
  void OnLookPlay();
  void OnSceneJumpButton();

  void Wire(Wires& w) override;

 protected:
  void Start() override;
  void Update() override;
  void OnDisable() override;

 private:
  std::string Text() const;
  void SetPace(double pace);
  void SceneJump();
  void Leave(const char* nextPage);

  Ref<ParticleSystem> lookObj;
  bool isLookOn = true;
  double timeScale = 1;
};

}  // namespace Zeph::Novel
