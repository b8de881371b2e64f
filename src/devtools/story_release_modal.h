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
  /// Of the story.
  int stageId = 0;

  /// Not shown yet. None for a card that has nothing to read next.
  static Ref<StoryReleaseModal> Create(const Row<User_Member>& card);
  /// The dialogs are closed then.
  void SetPositiveButton(const Action& read);
  void SetNegativeButton(const Action& later);

  void Wire(Wires& w) override;
};

}  // namespace Partner
}  // namespace Zeph
