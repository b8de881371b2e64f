#pragma once

#include <string>

namespace Zeph::Model::MemberSdChar {

/// The bundle of a partner's small figure. An awakened card has that of the base card.
std::string GetSdCharPath(int memberId);

}  // namespace Zeph::Model::MemberSdChar
