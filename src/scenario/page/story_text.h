#pragma once

#include <optional>
#include <string>

#include "scenario/reading.h"
#include "ui/widgets/custom_text_component.h"

namespace Zeph::Novel {

/// The player, as stories call her.
std::string PlayerName();
/// Whom a name plate's "val" means: "user" stands for the player, "direction" for nobody.
std::string SpeakerName(std::string plate);
/// What a speaker's name looks like on a sheet, by the style sheet. Only in the backlog a plate may say that a name
/// with a "・" is a partner's.
const char* SpeakerColor(const Tag& plate, bool isBacklog);

/// A place for messages, on a label: writes one at the player's speed, and lets the story go on when all of it
/// stands there.
class StoryText : public CustomTextComponent {
 public:
  /// Seconds a sign.
  static constexpr float NormalMessageSpeed = 0.05f;

  /// With its readings taken out of the line, and the player's name in it.
  static MarkedText ReadMessage(const Tag& message);

  /// Takes its room; nothing is seen of it yet.
  void LayOut(const Tag& message);
  /// Instead of what stands there.
  void Write(const Delivery& message);
  void Clear();
  /// The reader doesn't want to wait: the rest comes with the next frame.
  void Hurry() { SetTextPlaySpeed(0); }
  void Finish();

  void Wire(Wires& w) override;

 private:
  std::optional<Delivery> written;
  float usualSize = 0;
};

}  // namespace Zeph::Novel
