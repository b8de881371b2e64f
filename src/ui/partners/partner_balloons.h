#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/config/message.h"
#include "core/engine.h"
#include "data/records/rows.h"
#include "engine/scene/component.h"
#include "engine/scene/tween.h"
#include "ui/widgets/balloon.h"

namespace engine {
class Label;
}

namespace Zeph {

struct AssetMessageBase;
struct User_Member;

/// A balloon that shows that a partner speaks: each second another dot appears in it.
class PartnerBalloon : public Component {
 public:
  static constexpr double COUNT_UP_TIME = 1;

  Ref<Label> txtBalloon;

  bool IsOpen() const { return counting.IsRunning(); }
  void Begin();
  void End();

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  Routine CountDots();

  Routine counting;
  Tween growing;
};

/// The balloons of partners who stand side by side. One of them speaks at a time.
class PartnerBalloonPlayer : public Component {
 public:
  /// The balloons, from the left.
  std::vector<Ref<PartnerBalloon>> partnerBalloon;

  /// Lets a partner speak a line. Does nothing while he is speaking already, or when he has no line.
  void PlayVoice(int place, const User_Member& member, GameConfig::AssetMessage::CategoryPartner category);
  /// Closes all balloons. A voice goes on.
  void BalloonButtonUnable();

  void Wire(Wires& w) override;
};

/// What a partner says, to be read while he says it. Its node is where the balloon's tail ends.
class PartnerWords : public Component {
 public:
  /// Replaces what he said before. The words vanish when his voice ends.
  void Say(Balloon::Type type, const AssetMessageBase& line);
  /// Shows words without a voice, until they are closed.
  void Show(Balloon::Type type, const std::string& words);
  void Close();
  bool IsOpen() const { return balloon != nullptr; }

 private:
  Routine Last(std::shared_ptr<const bool> isSaid, int signs);

  Ref<Balloon> balloon;
  Routine lasting;
};

}  // namespace Zeph
