/*
 * Keeps one shared object for each of the player's cards, finds the cards that have an episode to
 * read, and fetches lists of stills. Initialize fills the map from the player's tables; adding or
 * refreshing a card changes both the map and the tables, so that they agree. SetNewStory first
 * replaces objects whose row has changed and then builds the list that HasNewStory reads, so it
 * has to run before that. A still list is requested only when the wanted still isn't in it yet,
 * and a failed request offers a retry.
 */
#include "data/partners/user_model.h"

#include <algorithm>
#include <stdexcept>
#include <string>
#include <tuple>

#include "core/message_config.h"
#include "core/screen.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/partners/user_member_custom.h"
#include "data/user_data_pack.h"
#include "engine/store/json.h"
#include "net/requests.h"

namespace Zeph::Model {
namespace {

/// Whether there is an episode to read next; notes in the card whether that is new.
bool FindNewStory(UserMemberCustom& card) {
  // Many a card awakens to a route that nobody wrote.
  if (!Member::IsPartner(card.master) || card.mQuestMembers.empty()) return false;
  const Row<User_Album> album = Member::GetUserAlbum(card.member_id, card.novelType);
  if (!album) return false;
  // An album entry with quest 0 means that the partner was met but nothing was read. The first
  // episode is then open without a look at the level.
  if (album->quest_id != 0) {
    // For a card at 102 in a route of 101 to 103 the next one is 103. At the end of the route
    // there is none, and an episode above the card's level has to wait.
    const Row<m_Quest_Member> next =
        card.mQuestMembers.Find([&](const m_Quest_Member& episode) { return episode.quest_id > card.quest_id; });
    if (!next || card.level < next->lv) return false;
  }
  // The album holds the furthest point ever read, the card its own. If both are at 102, then 103
  // is new; with the album at 103 and the card at 101, the next episode is only read again.
  card.isNewStory = album->quest_id == 0 || album->quest_id == card.quest_id;
  return true;
}

/// The player stays where he is, and may try again.
void TellFailure(const Action& retry) {
  // The notice closes before the retry starts, so that closing can't hit a notice that the retry
  // itself brings up.
  const Action again = [retry] {
    Screen::Instance()->CloseNotice();
    retry();
  };
  Tell({.way = Notice::Way::ANSWERS,
        .title = MessageConfig::NETWORK_ERROR_TITLE,
        .text = MessageConfig::NETWORK_DATA_ERROR,
        .answers = {{MessageConfig::BUTTON_RETRY, again},
                    {"閉じる", [] { Screen::Instance()->CloseAllNotices(); }}}});
}

}  // namespace

UserModel::UserModel() = default;
UserModel::~UserModel() = default;

// Objects handed out earlier live on with their holders, but are no longer the ones kept here. The
// list of new stories stays empty until SetNewStory.
void UserModel::Initialize() {
  userMembers.clear();
  newStoryUserMember.clear();
  for (const User_Member& owned : User().user_member) {
    userMembers[owned.user_member_id] = std::make_shared<UserMemberCustom>(owned);
  }
}

// ---------------------------------------------------------------- cards

UserModel::Card UserModel::GetUserMember(uint64_t userMemberId) {
  // Searches with find, because operator[] would enter an empty pointer for an id that the player
  // hasn't got.
  const auto known = userMembers.find(userMemberId);
  if (known != userMembers.end()) return known->second;
  const Row<User_Member> owned = Member::GetUserMember(userMemberId);
  // A card that is in the tables but not in the map yet gets its object here, and the map keeps
  // it.
  return owned ? userMembers[userMemberId] = std::make_shared<UserMemberCustom>(*owned) : nullptr;
}

UserModel::Card UserModel::GetUserMember(const User_Member& userMember) {
  return GetUserMember(userMember.user_member_id);
}

UserModel::Card UserModel::GetOrCreateUserMember(const User_Member& userMember) {
  const Card known = GetUserMember(userMember);
  return known ? known : std::make_shared<UserMemberCustom>(userMember);
}

void UserModel::AddUserMember(const User_Member& userMember) {
  const auto card = std::make_shared<UserMemberCustom>(userMember);
  // emplace leaves an existing entry alone, and the throw comes before the table is touched, so a
  // duplicate changes neither.
  if (!userMembers.emplace(userMember.user_member_id, card).second) {
    throw std::logic_error("The player has the card " + std::to_string(userMember.user_member_id) + " already");
  }
  Rows<User_Member>& owned = User().user_member;
  std::vector<User_Member> cards = owned.Copy();
  cards.push_back(userMember);
  owned = std::move(cards);
}

// Makes a new object instead of changing the old one; whoever still holds the old one goes on
// seeing the old values.
void UserModel::RefreshUserMember(const User_Member& userMember) {
  const auto card = std::make_shared<UserMemberCustom>(userMember);
  card->RefreshAll();
  userMembers[userMember.user_member_id] = card;
}

// ---------------------------------------------------------------- stories

bool UserModel::IsMet(int memberId, NovelType novelType) const {
  return Member::GetUserAlbum(memberId, novelType) != nullptr;
}

void UserModel::SetNewStory() {
  // A story may have moved some of them on.
  for (const auto& stored : User().user_member.Held()) {
    Card& card = userMembers[stored->user_member_id];
    // Compares the rows themselves, not their contents: an object that refers to another row than
    // the stored one was made from earlier data.
    if (!card || card->userMember != stored) card = std::make_shared<UserMemberCustom>(*stored);
  }
  newStoryUserMember.clear();
  for (const auto& [id, card] : userMembers) {
    if (FindNewStory(*card)) newStoryUserMember.push_back(card);
  }
  // The minus signs put the larger first. The unique user_member_id at the end leaves no ties, so
  // the sort needn't be stable.
  std::ranges::sort(newStoryUserMember, {}, [](const Card& card) {
    return std::tuple(-card->storyReadCount, -card->master->rarity, card->member_id, -card->level,
                      card->user_member_id);
  });
}

// The list also holds cards whose next episode was read before, so its being filled isn't enough.
bool UserModel::HasNewStory() const {
  return std::ranges::any_of(newStoryUserMember, [](const Card& card) { return card->isNewStory; });
}

// ---------------------------------------------------------------- stills

void UserModel::GetStillList(const UserMemberCustom& userMember, StillUrlType stillType,
                             const Action& successCallback, const Action& errorCallback) {
  GetStillList(userMember.member_id, userMember.novelType, stillType, successCallback, errorCallback);
}

void UserModel::GetStillList(int memberId, NovelType novelType, StillUrlType stillType,
                             const Action& successCallback, const Action& errorCallback) {
  const Row<m_Still> still = Master().m_still.Find(
      [&](const m_Still& row) { return row.search_member_id == memberId && row.novel_type == int(novelType); });
  if (!still) return Run(errorCallback);
  if (UserStillListModel::IsExist(stillType, still->still_id)) return Run(successCallback);
  // errorCallback is for a route without a still. When the request fails, the player gets the
  // retry notice instead.
  GetStillList(stillType, successCallback);
}

void UserModel::GetStillList(StillUrlType stillType, const Action& callback) {
  ConnectContainer request(UserStillListModel::GetUrl(stillType));
  // Nobody answers for the stills of events: their list is as it is.
  if (!Requests::IsAnswered(request.Url())) return Run(callback);
  request.successCallBack = [stillType, callback](const Answer& answer) {
    // The list is stored before the callback runs, so the callback finds the new stills in it.
    UserStillListModel::SetList(
        stillType, AnswerAs<nlohmann::json>(answer).at("table").get<UserStillListModel::UserStillTable>());
    Run(callback);
  };
  request.errorCallBack2 = [stillType, callback](const Answer&, const std::any&) {
    // The captures are copies, since the player may press the button long after this function has
    // returned.
    TellFailure([stillType, callback] { GetStillList(stillType, callback); });
    return true;
  };
  Requests::Send(std::move(request));
}

}  // namespace Zeph::Model
