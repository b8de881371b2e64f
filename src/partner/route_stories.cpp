#include "partner/route_stories.h"

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/novel_route.h"
#include "data/partners/user_member_custom.h"
#include "quest/data_access.h"
#include "ui/dialogs/common_dialog.h"

namespace Zeph::Partner {
namespace {

const RouteNotice waits{"ルート解放", "ルートは解放済みです\nパートナー詳細から\nストーリーが閲覧できます\n"};
/// The same, said to whom looks back at what he has read.
const RouteNotice isNew{"ルート解放", "ルートは解放済みです\n思い出の「新着一覧」から\n読みはじめられます"};

std::vector<CharDetailListViewData> List(const UserMemberCustom& shown) {
  const MasterDataPack& master = Master();
  std::vector<CharDetailListViewData> rows;
  for (const m_Quest_Member& episode : shown.mQuestMembers) {
    const auto quest = master.m_quest.Find(&m_Quest::quest_id, episode.quest_id);
    rows.push_back({.title = shown.master->name,
                    .message = quest ? quest->name : "",
                    .stageId = Quest::DataAccess::GetStageId(episode.quest_id)});
  }
  return rows;
}

}  // namespace

UserMemberCustom OnRoute(const User_Member& card, NovelType route) {
  UserMemberCustom shown(card);
  const bool isOwn = NovelRoute::GetNovelTypeFromStatus(card.novel_status) == static_cast<int>(route);
  if (!isOwn) shown.novel_status = NovelRoute::StatusOf(route);
  shown.member_id = card.member_id / 10 * 10 + (route == NovelType::Normal ? 0 : 1);
  shown.Refresh();
  return shown;
}

std::vector<CharDetailListViewData> GetRouteStories(const UserMemberCustom& shown, NovelType own) {
  auto rows = List(shown);
  const bool isOwn = shown.novelType == own;
  for (int i = 0; auto& row : rows) {
    row.isRelease = !isOwn || i <= shown.storyReadCount;
    row.isNewStory = isOwn && i == shown.storyReadCount;
    ++i;
  }
  return rows;
}

std::vector<CharDetailListViewData> GetReadStories(const UserMemberCustom& shown) {
  auto rows = List(shown);
  for (int i = 0; auto& row : rows) row.isRelease = i++ < shown.storyClearCount;
  return rows;
}

void RouteNotice::Show() const {
  isClosed ? CommonDialog::Closed(title, message) : CommonDialog::OkOnly(title, message);
}

std::optional<RouteNotice> WhyClosed(const UserMemberCustom& card, NovelType asked) {
  const bool isOpen = card.IsAnotherStoryReleased();
  if (isOpen && !card.isStoryRead) return waits;
  if (!card.isStoryRead || !card.IsAwakening()) {
    return RouteNotice{"ルート解放", "最終話まで読むことで\n新しいルートが解放されます", true};
  }
  if (isOpen || card.novelType == asked) return RouteNotice{"", "ストーリーは解放されています"};
  return std::nullopt;
}

bool IsRouteOpen(const UserMemberCustom& card, NovelType asked) {
  if (asked == NovelType::Normal) return !!card.userMember;
  return card.IsAnotherStoryReleased() || (card.IsAwakening() && card.novelType == asked);
}

RouteNotice WhyUnread(const UserMemberCustom& card, NovelType asked) {
  if (IsRouteOpen(card, asked)) return isNew;
  if (asked == NovelType::Normal) {
    return {"ストーリー未解放",
            "ストーリーは未解放です\nパートナーストーリーは\n入手したパートナーの\nパートナー詳細画面から\n"
            "読むことができます",
            true};
  }
  return WhyClosed(card, asked)
      .value_or(RouteNotice{"ルート解放", "パートナー詳細から\nルートを解放しましょう", true});
}

}  // namespace Zeph::Partner
