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

/// What a partner says, to be read while he says it. Its node is where the balloon's tail ends.
class PartnerWords : public Component {
 public:
  /// In place of what he said before. They go with his voice.
  void Say(Balloon::Type type, const AssetMessageBase& line);
  /// What has no voice stays until somebody closes it.
  void Show(Balloon::Type type, const std::string& words);
  void Close();
  bool IsOpen() const { return balloon != nullptr; }

 private:
  Routine Last(std::shared_ptr<const bool> isSaid, int signs);

  Ref<Balloon> balloon;
  Routine lasting;
};

}  // namespace Zeph
