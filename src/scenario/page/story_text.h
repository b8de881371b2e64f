#pragma once

#include <optional>
#include <string>

#include "scenario/reading.h"
#include "ui/widgets/custom_text_component.h"

namespace Zeph::Novel {

/// The player's name in the stories.
std::string PlayerName();
/// The name for a name plate's "val": "user" stands for the player, "direction" for nobody.
std::string SpeakerName(std::string plate);
/// The colour of a speaker's name, by its name in the style sheet. Only in the backlog a plate may say that a name
/// with a "・" is a partner's.
const char* SpeakerColor(const Tag& plate, bool isBacklog);

/// Writes messages on a label at the player's speed, and lets the story go on when a message is complete.
class StoryText : public CustomTextComponent {
 public:
  /// Seconds a sign.
  static constexpr float NormalMessageSpeed = 0.05f;

  /// The message's text with the player's name filled in, and its readings ready to be shown above the words.
  static MarkedText ReadMessage(const Tag& message);

  /// Lays the message out without showing any of it.
  void LayOut(const Tag& message);
  /// Replaces the present message.
  void Write(const Delivery& message);
  void Clear();
  /// Shows the rest with the next frame, because the reader doesn't want to wait.
  void Hurry() { SetTextPlaySpeed(0); }
  void Finish();

  void Wire(Wires& w) override;

 private:
  std::optional<Delivery> written;
  float usualSize = 0;
};

}  // namespace Zeph::Novel
