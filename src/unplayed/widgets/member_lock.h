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

/// Locks a card and unlocks it. Only a server keeps that.
///
///   <button is="MemberLock"> <image name="goLock" .../> <image name="goLock" .../> </button>
class MemberLock : public Component {
 public:
  /// For an open card and for a locked one.
  std::vector<Ref<Node>> goLock;

  /// Whose lock it is. In the tutorial there is none.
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
