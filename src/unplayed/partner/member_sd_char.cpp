/*
 * Builds the path from the id with its last digit zeroed: 10203 gives 00010200.
 */
#include "unplayed/partner/member_sd_char.h"

#include "core/util_string.h"

namespace Zeph::Model::MemberSdChar {

std::string GetSdCharPath(int memberId) {
  return UtilString::Format("asset_bundle/android/sdchar/member/{0:D8}", memberId / 10 * 10);
}

}  // namespace Zeph::Model::MemberSdChar
