#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"
#include "engine/scene/tween.h"
#include "scenario/reading.h"

namespace engine {
class Button;
class Group;
class Image;
class Label;
}  // namespace engine

namespace Zeph::Novel {

class StoryText;

/// The window in which people speak: their name, their words, and a button that repeats their voice.
class MessageWindow : public Component, public Performer {
 public:
  Ref<Group> frame;
  Ref<Node> messageFrame;
  Ref<Image> namePlate;
  Ref<Label> namePlateText;
  Ref<StoryText> txtMessage;
  Ref<Button> voiceButton;

  void Wire(Wires& w) override;
  void Initialize(NovelApp& novelApp) override;
  void Perform(const Delivery& tag) override;
  void Finish() override;

 private:
  /// What stands above the words.
  struct Heading {
    std::string speaker;
    std::string look = "direction";
    std::string voice;  // the cue of the line
  };

  bool PerformWindow(const Delivery& tag);
  void PerformWords(const Delivery& tag);
  void CrossFadeAlphaForMessageFrame(float alpha, float seconds);
  void UpdateNamePlate(const Tag& tag);
  void ShowMessage(const Delivery& tag);
  void ShowHeading();

  Ref<NovelApp> app;
  bool isNovelMode = false;  // MessageNovelModeFrame shows the words instead
  Heading heading;
  std::string voiceName;  // the voice that was started for the next message
  Tween fade;
};

}  // namespace Zeph::Novel
