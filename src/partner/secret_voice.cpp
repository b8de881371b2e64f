#include "partner/secret_voice.h"

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/user_member_custom.h"
#include "partner/route_stories.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/partners/partner_lines.h"

namespace Zeph::Partner::SecretVoice {
namespace {

using Category = AssetMessage::Category;

bool IsOpen(const Row<User_Member>& card) { return card && UserMemberCustom(*card).IsAwakening(); }

}  // namespace

const char* GetIcon(const Row<User_Member>& card) { return IsOpen(card) ? "tube-open" : "tube-closed"; }

Row<AssetMessageBase> ChooseLine(const UserMemberCustom& card) {
  const auto& lines = Master().m_asset_message_partner;
  const bool isOnSecondRoad = card.IsAnotherStoryReleased() && !card.isStoryRead;
  if (!lines || !isOnSecondRoad) return AssetMessage::GetMessage(card, Category::SECRET);
  // The lines of this route only follow at its end.
  return AssetMessage::Choose(AssetMessage::GetMessageList(lines, card.member_id, OtherRoute(card.novelType),
                                                           static_cast<int>(Category::SECRET)));
}

Row<AssetMessageBase> Hear(const Row<User_Member>& card) {
  if (!IsOpen(card)) {
    std::string how = "覚醒するとシークレットボイスが\n解放されます";
    if (!card || UserMemberCustom(*card).HasRoads()) {
      how += "\nさらに純艶両方のストーリーを読むと\n２つ目のシークレットボイスが\n解放されます";
    }
    CommonDialog::Closed("シークレットボイス", how);
    return nullptr;
  }
  return ChooseLine(UserMemberCustom(*card));
}

}  // namespace Zeph::Partner::SecretVoice
