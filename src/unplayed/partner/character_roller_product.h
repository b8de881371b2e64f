#pragma once

#include "closed/partner/member_blink.h"

namespace Zeph::Partner {

/// A portrait for the ring of partners whose open eyes are a picture, too, and stay so for longer.
class CharacterRollerProduct : public Model::MemberBlink {
 protected:
  Routine Blink() override;
};

}  // namespace Zeph::Partner
