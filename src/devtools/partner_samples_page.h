#pragma once

#include "ui/system/base_content_page.h"

namespace Zeph {

class UserMemberCustom;

/// For developers: the player's partners as cards, with all that a card can tell, and as portraits on a ring.
class PartnerSamplesPage : public BaseContentPage {
 public:
  Ref<Node> cards, ring;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  Routine ShowPartners();
  void AddCard(const UserMemberCustom& partner, int overlimitCount);
  void AddPortraits();
};

}  // namespace Zeph
