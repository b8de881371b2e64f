/*
 * Checks which of the player's cards have an unread story and how cards are presented in the story
 * list. The episodes come from a CSV file of the test folder; each test then changes levels or
 * rarity in a copy of a master table and assigns it back. The user's cards are written directly,
 * with novel_status naming the route and quest_id the last story read.
 */
#include "unplayed/quest/story_members.h"

#include <algorithm>

#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"
#include "tests/support/source_folder.h"

using namespace Zeph;
using namespace Zeph::Quest;

namespace {

class StoryMembers : public GameAtPage {
 protected:
  StoryMembers() {
    GameManager::Instance()->master->ReadCsvFile("m_quest_member",
                                                 SourceFolder() / "tests/partner/m_quest_member.csv");
  }
};

TEST_F(StoryMembers, ACardHasANewStoryWhileItsRouteGoesOnAndItsLevelIsHighEnough) {
  // These IDs have to match rows of the CSV file: first and last follow each other on one route,
  // and law stands on the route with status 2.
  constexpr int shirube = 10103000, first = 400101001, last = 400101002, law = 400102001;
  const struct {
    int memberId, status, read, lastLevel;
    // With nothing read, the first story waits. After the first it depends on the level of the
    // last: 1 is low enough for the card, 2 is not. After the last, or after law on the other
    // route, nothing follows.
    bool isNew;
  } cases[] = {{shirube, 1, 0, 1, true},     {shirube, 1, first, 1, true}, {shirube, 1, first, 2, false},
               {shirube, 1, last, 1, false}, {shirube + 1, 2, 0, 1, true}, {shirube + 1, 2, law, 1, false},
               {10103011, 2, 0, 1, false},  // nobody wrote that one
               {99999000, 1, 0, 1, false}};
  for (const auto& [memberId, status, read, lastLevel, isNew] : cases) {
    UserDataPack& user = *GameManager::Instance()->user;
    User_Member card;
    card.user_member_id = 1;
    card.member_id = memberId;
    card.novel_status = status;
    card.quest_id = read;
    user.user_member = {card};
    auto episodes = GameManager::Instance()->master->m_quest_member.Copy();
    // Every other episode gets level 1, so the levels in the file have no influence and only the
    // last one can hold a card back.
    for (auto& episode : episodes) episode.lv = episode.quest_id == last ? lastLevel : 1;
    GameManager::Instance()->master->m_quest_member = episodes;
    EXPECT_EQ(!DataAccess::GetNewStoryMember().empty(), isNew) << memberId << " " << read << " " << lastLevel;
  }
}

TEST_F(StoryMembers, EachCardOfAPartnerHasItsOwnProgressAndLevel) {
  constexpr int shirube = 10103000, first = 400101001;
  GameManager& game = *GameManager::Instance();
  auto episodes = game.master->m_quest_member.Copy();
  // All stories but the first need level 2, which neither card reaches.
  for (auto& episode : episodes) episode.lv = episode.quest_id == first ? 1 : 2;
  game.master->m_quest_member = episodes;
  game.user->user_member = {{.user_member_id = 1, .member_id = shirube, .quest_id = first, .novel_status = 1},
                            {.user_member_id = 2, .member_id = shirube, .novel_status = 1}};
  const auto owned = DataAccess::GetStoryUserMember();
  // Two cards of the same member stay two entries, each pointing to its own row of user data.
  ASSERT_EQ(owned.size(), 2u);
  EXPECT_EQ(owned[0].normal->quest_id, first);
  EXPECT_EQ(owned[1].normal->quest_id, 0);
  const auto waiting = DataAccess::GetNewStoryMember();
  ASSERT_EQ(waiting.size(), 1u) << "the first one's level is too low for his next story";
  // The second card has read nothing, so the first story with level 1 is open to it.
  EXPECT_EQ(waiting[0].normal->user_member_id, 2u);
}

TEST_F(StoryMembers, AnAwakenedCardIsShownAsItself) {
  constexpr int awakened = 10103001;
  GameManager& game = *GameManager::Instance();
  auto cards = game.master->m_member.Copy();
  // The found row is changed without a check, so the game's member table must contain this card.
  std::ranges::find(cards, awakened, &m_Member::member_id)->rarity = 6;
  game.master->m_member = cards;
  game.user->user_member = {{.user_member_id = 1, .member_id = awakened, .novel_status = 2}};
  const auto owned = DataAccess::GetStoryUserMember();
  ASSERT_EQ(owned.size(), 1u);
  EXPECT_EQ(owned[0].member_id, awakened);
  EXPECT_EQ(owned[0].rarity, 6);
  // normal stays empty because the player owns no card of that form; the entry takes its ID and
  // rarity from the awakened card.
  EXPECT_FALSE(owned[0].normal);
  EXPECT_TRUE(owned[0].evol01);
}

}  // namespace
