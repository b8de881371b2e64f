#pragma once

#include "data/records/rows.h"
#include "ui/dialogs/dialog_extension.h"

namespace engine {
class Label;
}

namespace Zeph {

class MemberDataView;
struct User_Member;

namespace Partner {

/// Asks whether the next story of a card shall be read now. Only developers open it.
class StoryReleaseModal : public DialogExtension {
 public:
  Ref<Label> txtMessage;
  Ref<MemberDataView> memberView;
  /// The stage in which the story is played.
  int stageId = 0;

  /// Makes the dialog without showing it. None for a card that has nothing to read next.
  static Ref<StoryReleaseModal> Create(const Row<User_Member>& card);
  /// The action runs after the dialogs have closed.
  void SetPositiveButton(const Action& read);
  void SetNegativeButton(const Action& later);

  void Wire(Wires& w) override;
};

}  // namespace Partner
}  // namespace Zeph
