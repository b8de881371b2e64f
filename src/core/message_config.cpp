#include "core/message_config.h"

#include "core/util_string.h"

namespace Zeph::MessageConfig::Shop {
namespace {

// What the items' table calls the stones.
constexpr const char* stoneName = "ベラムストーン";

}  // namespace

std::string ShortageStone() { return UtilString::Format("{0}が不足しています。\n購入しますか？", stoneName); }

}  // namespace Zeph::MessageConfig::Shop
