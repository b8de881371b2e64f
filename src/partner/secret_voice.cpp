#include "partner/secret_voice.h"

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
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

/// One road has one secret, its first line. Whoever has taken a second one keeps the first one's until its end.
Row<AssetMessageBase> ChooseLine(const UserMemberCustom& card) {
  const bool hasBoth = card.IsAnotherStoryReleased();
  if (!card.HasRoads() || (hasBoth && card.isStoryRead)) return AssetMessage::GetMessage(card, Category::SECRET);
  const NovelType road = hasBoth ? OtherRoute(card.novelType) : card.novelType;
  if (road == NovelType::Normal) return nullptr;
  const bool isChaos = road == NovelType::Chaos;
  const auto& lines = Master().m_asset_message_partner;
  if (!lines) {  // those at home belong to no road: the first secret is law's, the second one chaos's
    const auto secrets = AssetMessage::GetLinesAtHome(card.member_id, AssetMessage::UseType::All);
    return secrets.At(isChaos && secrets.size() > 1);
  }
  const auto use = isChaos ? AssetMessage::UseType::Chaos : AssetMessage::UseType::Law;
  return AssetMessage::GetMessageList(lines, card, static_cast<int>(Category::SECRET))
      .Find(&m_Asset_Message_Partner::use_type, AssetMessage::ConvertIntFromUseType(use));
}

Row<AssetMessageBase> ChooseLineOfStill(const UserMemberCustom& card) {
  const auto& lines = Master().m_asset_message_partner;
  if (!lines) return ChooseLine(card);
  const int awakened = card.member_id / 10 * 10 + 1;
  const auto read = [awakened](NovelType road) {
    const auto page = Model::Member::GetUserAlbum(awakened, road);
    return page ? page->quest_id : 0;
  };
  const auto isAtItsEnd = [&](NovelType road) {
    const auto stories = Model::Member::GetQuestMembers(awakened, road);
    return !stories.empty() && stories[stories.size() - 1].quest_id == read(road);
  };
  const auto secretsOf = [&](NovelType road) {
    return AssetMessage::GetMessageList(lines, awakened, road, static_cast<int>(Category::SECRET));
  };
  const NovelType road = read(NovelType::Chaos) != 0 ? NovelType::Chaos : NovelType::Law;
  const bool hasBoth = isAtItsEnd(NovelType::Law) && isAtItsEnd(NovelType::Chaos);
  const auto own = secretsOf(road), others = hasBoth ? secretsOf(OtherRoute(road)) : decltype(own)();
  const auto chosen = static_cast<size_t>(UtilRandom::Next(static_cast<int>(own.size() + others.size())));
  return chosen < own.size() ? own.At(chosen) : others.At(chosen - own.size());
}

Row<AssetMessageBase> Hear(const Row<User_Member>& card, Row<AssetMessageBase> (*choose)(const UserMemberCustom&)) {
  if (!IsOpen(card)) {
    std::string how = "覚醒するとシークレットボイスが\n解放されます";
    if (!card || UserMemberCustom(*card).HasRoads()) {
      how += "\nさらに純艶両方のストーリーを読むと\n２つ目のシークレットボイスが\n解放されます";
    }
    CommonDialog::Closed("シークレットボイス", how);
    return nullptr;
  }
  return choose(UserMemberCustom(*card));
}

}  // namespace Zeph::Partner::SecretVoice
