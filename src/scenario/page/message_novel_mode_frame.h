#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"
#include "engine/scene/tween.h"
#include "scenario/reading.h"

namespace engine {
class Group;
class LayoutGroup;
}  // namespace engine

namespace Zeph::Novel {

class StoryText;

/// Words that fill the screen, as a letter does: each speaker begins a row of lines, until the page is full.
class MessageNovelModeFrame : public Component, public Performer {
 public:
  /// Seconds; no page turns by itself in less.
  static constexpr float MinAutoPlayTime = 1;

  Ref<Group> frame;
  Ref<LayoutGroup> novelModeContent;

  bool IsOn() const { return isOn; }
  /// How long auto play leaves the reader with the page.
  float GetAutoPlayTime() const;

  void Wire(Wires& w) override;
  void Perform(const Delivery& tag) override;
  void Finish() override;

 private:
  void CrossFadeAlphaForMessageNovelModeFrame(float alpha, float seconds);
  void UpdateNamePlate(const Tag& tag);
  void ShowMessage(const Delivery& tag);
  StoryText& AddMessage();
  /// Words that nobody says are paler, but only beside those of a speaker.
  void InkNarration();
  /// Removes all rows.
  void Off();
  /// The page begins anew with this one message.
  void KeepOnly(const Node& message);

  bool isOn = false;
  int unread = 0;         // characters that no voice reads
  bool isTurned = false;  // the next message begins a new page
  Ref<Node> cell;         // the row of the present speaker
  Ref<StoryText> text;
  Tween fade;
};

}  // namespace Zeph::Novel
