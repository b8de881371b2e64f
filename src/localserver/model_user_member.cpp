#include "localserver/model_user_member.h"

#include <algorithm>
#include <chrono>
#include <set>

#include "core/config/member.h"
#include "core/utility_date_time.h"
#include "data/master_data_pack.h"
#include "data/packs.h"

namespace Zeph {

using namespace GameConfig::Member;

std::string ModelUserMember::IsKnown() {
  std::string ids = "0";
  for (const m_Member& card : Master().m_member) ids += "," + std::to_string(card.member_id);
  return IS_THERE + (" AND member_id IN (" + ids + ")");
}

User_Member_Deck ModelUserMember::OnDuty(const Rows<User_Member>& cards) {
  using namespace std::chrono;
  const year_month_day today(floor<days>(UtilityDateTime::GetServerDate()));
  const bool isWinter = today.month() >= November || today.month() <= April;
  std::vector<uint64_t> seasonal, own;
  std::set<int> seen;
  for (const User_Member& card : cards) {
    const CardId id(card.member_id);
    if (id.season == 0) own.push_back(card.user_member_id);
    const bool isDressed = id.season != 0 && (id.season == 3) == isWinter;
    if (isDressed && seen.insert(id.person).second) seasonal.push_back(card.user_member_id);
  }
  seasonal.insert(seasonal.end(), own.begin(), own.end());
  User_Member_Deck deck{.deck_no = 1, .deck_name = "今夜の当番", .main_deck_flg = 1};
  auto& places = deck.user_member_id_pos;
  std::copy_n(seasonal.begin(), std::min(seasonal.size(), places.size()), places.begin());
  return deck;
}

Row<User_Member> ModelUserMember::GetRowByUserMemberId(int userMemberId) const {
  return Read(IS_THERE + std::string(" AND user_member_id = ?"), {userMemberId}).At(0);
}

void ModelUserMember::InsertMember(int memberId) const {
  if (!Read(IS_THERE + std::string(" AND member_id IN (?, ?)"), {memberId, memberId + 1}).empty()) return;
  Write("INSERT INTO user_member (member_id, novel_status) VALUES (?, ?)", {memberId, int(NovelStatus::Normal)});
}

void ModelUserMember::InsertMembers(const std::vector<int>& memberIds) const {
  for (const int id : memberIds) InsertMember(id);
}

void ModelUserMember::AddSubAttr(int userMemberId, const std::string& category, int amount) const {
  const bool isLaw = category == SUB_ATTRIBUTE_LAW;
  if (!isLaw && category != SUB_ATTRIBUTE_CHAOS) return;
  const std::string column = isLaw ? "law_param" : "chaos_param";
  Write("UPDATE user_member SET " + column + " = " + column + " + ? WHERE user_member_id = ?",
        {amount, userMemberId});
}

void ModelUserMember::SetQuestId(int userMemberId, int questId) const {
  Write("UPDATE user_member SET quest_id = ? WHERE user_member_id = ?", {questId, userMemberId});
}

void ModelUserMember::SetRoute(int userMemberId, int memberId, int novelStatus) const {
  Write("UPDATE user_member SET member_id = ?, novel_status = ?, quest_id = 0 WHERE user_member_id = ?",
        {memberId, novelStatus, userMemberId});
}

void ModelUserAlbum::Insert(int memberId) const {
  const Row<m_Member> card = Master().m_member.Find(&m_Member::member_id, memberId);
  if (!card || !GetAssocByMemberId(memberId).empty()) return;
  const bool isAwakened = card->sub_attribute != "N";
  const auto routes = isAwakened ? std::vector{NovelType::Law, NovelType::Chaos} : std::vector{NovelType::Normal};
  for (const NovelType route : routes) {
    Write("INSERT INTO user_album (member_id, novel_type) VALUES (?, ?)", {memberId, int(route)});
  }
}

void ModelUserAlbum::InsertAlbums(const std::vector<int>& memberIds) const {
  for (const int id : memberIds) Insert(id);
}

void ModelUserAlbum::Set(int memberId, int questId, int novelType) const {
  Write("UPDATE user_album SET quest_id = ? WHERE member_id = ? AND novel_type = ? AND quest_id < ?",
        {questId, memberId, novelType, questId});
}

}  // namespace Zeph
