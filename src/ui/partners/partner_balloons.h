#pragma once

#include <vector>

#include "core/config/message.h"
#include "core/engine.h"
#include "data/records/rows.h"
#include "engine/scene/component.h"
#include "engine/scene/tween.h"

namespace engine {
class Label;
}

namespace Zeph {

struct User_Member;

/// Shows that somebody speaks, by one dot more each second. It grows out of its node's place.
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
  /// From the left.
  std::vector<Ref<PartnerBalloon>> partnerBalloon;

  /// Who is speaking already isn't interrupted, and who has nothing to say stays silent.
  void PlayVoice(int place, const User_Member& member, GameConfig::AssetMessage::CategoryPartner category);
  /// Whoever speaks: his voice goes on.
  void CloseAll();

  void Wire(Wires& w) override;
};

}  // namespace Zeph
