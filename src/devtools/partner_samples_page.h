#pragma once

#include "ui/system/base_content_page.h"

namespace Zeph {

class PartnerSDGroup;
class UserMemberCustom;

/// For developers: the player's partners as cards, with all that a card can tell, as portraits on a ring, and in
/// small those on duty.
class PartnerSamplesPage : public BaseContentPage {
 public:
  Ref<Node> cards, ring;
  Ref<PartnerSDGroup> onDuty;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  Routine ShowPartners();
  void AddCard(const UserMemberCustom& partner, int overlimitCount);
  void AddPortraits();
};

}  // namespace Zeph
