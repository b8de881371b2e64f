#pragma once

#include <vector>

#include "core/engine.h"
#include "data/records/rows.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
}

namespace Zeph {

struct User_Member;

/// A button that locks and unlocks a card. Only a server can store that.
///
///   <button is="MemberLock"> <image name="goLock" .../> <image name="goLock" .../> </button>
class MemberLock : public Component {
 public:
  /// For an open card and for a locked one.
  std::vector<Ref<Node>> goLock;

  /// Shows the lock of this card. Hidden in the tutorial.
  void Show(Row<User_Member> card);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void OnClickLock();
  void OnLocked();

  Row<User_Member> userMember;
};

}  // namespace Zeph
