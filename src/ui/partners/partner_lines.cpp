#include "ui/partners/partner_lines.h"

#include <algorithm>
#include <utility>

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/partners/novel_route.h"
#include "game/sound_manager.h"

namespace Zeph {

using GameConfig::AssetMessage::CategoryHome;

/// Who has both roads behind him may speak of either. Who has awakened without taking one says anything.
bool AssetMessage::Suits(const UserMemberCustom& card, int useType) {
  const auto use = static_cast<UseType>(useType);
  if (use == UseType::All) return true;
  if (card.IsAnotherStoryReleased()) return use == UseType::Law || use == UseType::Chaos;
  if (card.novelType == NovelType::Chaos) return use == UseType::Chaos;
  if (card.novelType == NovelType::Law) return use == UseType::Law;
  return card.IsAwakening() || use == UseType::Normal;
}

UserMemberCustom AssetMessage::OfNobody(int memberId, NovelType route) {
  UserMemberCustom card;
  card.member_id = memberId;
  card.novel_status = NovelRoute::StatusOf(route);
  card.Refresh();
  return card;
}

Row<AssetMessageBase> AssetMessage::GetMessage(const User_Member& card, Category category) {
  const auto& lines = Master().m_asset_message_partner;
  if (!lines) return GetLineAtHome(card.member_id, category == Category::SECRET ? UseType::All : UseType::Normal);
  return Choose(GetMessageList(lines, UserMemberCustom(card), static_cast<int>(category)));
}

Rows<m_Asset_Message_Home> AssetMessage::GetLinesAtHome(int memberId, UseType use) {
  const MasterDataPack& tables = Master();
  const auto card = Model::Member::GetMasterMember(memberId);
  if (!card) return {};
  const auto first = tables.m_member.Find(&m_Member::chara_id, card->chara_id);
  return tables.m_asset_message_home.Where([&](const m_Asset_Message_Home& line) {
    return line.member_id == first->member_id && line.use_type == ConvertIntFromUseType(use) &&
           line.message_category == static_cast<int>(CategoryHome::TAP_COMMON);
  });
}

std::string WordsOf(const AssetMessageBase& line) {
  std::string words = line.serif;
  std::ranges::replace(words, '/', '\n');
  return words;
}

void Speak(const AssetMessageBase& line, Action ended) {
  SoundManager& sound = SoundManager::Instance();
  sound.LoadCueSheetTemp(line.voice_file_name, SoundManager::SoundType::voice);
  sound.StopVoice();
  sound.PlayVoice(line.voice_name, std::move(ended));
}

}  // namespace Zeph
