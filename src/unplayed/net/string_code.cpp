/*
 * Walks the text byte by byte until one falls into a range that settles the encoding; text without
 * such a byte, like plain ASCII, counts as utf-8.
 */
#include "unplayed/net/string_code.h"

#include <cstddef>

namespace Zeph {

std::string_view getStringCode(std::string_view bytes) {
  for (size_t i = 0; i < bytes.size(); ++i) {
    const auto isAmong = [byte = static_cast<unsigned char>(bytes[i])](int first, int last) {
      return first <= byte && byte <= last;
    };
    if (isAmong(0x82, 0x98)) return "Shift_JIS";
    if (isAmong(0xA1, 0xC1)) return "euc-jp";
    if (isAmong(0xD0, 0xEF)) break;
    if (isAmong(0xC2, 0xCF)) ++i;  // the second byte of the sign says nothing
  }
  return "utf-8";
}

}  // namespace Zeph
