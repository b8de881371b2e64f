/*
 * Checks the player's partner cards: the rules for routes, levels, attack and decks, the pictures,
 * and how far a story is read. The fixture gives the master tables four cards and five episodes
 * and empties the player's, and the tests then add the rows they need. Member's static rules join
 * a row of the player with the master tables, UserMemberCustom keeps the results for one card, and
 * UserModel holds these views. Views are built by Initialize, so it has to run again after rows
 * are set directly. The last tests go through a local server and its database.
 */
#include <array>
#include <set>

#include "core/utility_date_time.h"
#include "data/master_data_pack.h"
#include "data/partners/member.h"
#include "data/partners/persona_data.h"
#include "data/partners/user_member_custom.h"
#include "data/partners/user_model.h"
#include "data/user_data_pack.h"
#include "data/user_info.h"
#include "pack/archive.h"
#include "tests/localserver/local_server_fixture.h"

using namespace Zeph;
using Model::Member;
using Model::UserModel;
using NovelType = GameConfig::Member::NovelType;

namespace {

/// Card 10, awakened 11, has two episodes of Normal, and as 11 one of Law and two of Chaos; card 20 has nothing to
/// read. 90 isn't a partner.
class PartnersTest : public LocalServerFixture {
 protected:
  PartnersTest() {
    MasterDataPack& master = Master();
    // What the cards have in common: attack grows from 100 at level 1 to 500 at level 50, and up
    // to 900 beyond that once the limit is raised.
    const m_Member card{.attribute = "R",
                        .rarity = 5,
                        .max_lv = 50,
                        .min_atk = 100,
                        .max_atk = 500,
                        .upgrade_max_atk = 900,
                        .deck_cost = 3,
                        .member_category = 1};
    const auto make = [&](int id, const char* subAttribute) {
      m_Member made = card;
      made.member_id = id;
      made.sub_attribute = subAttribute;
      return made;
    };
    std::vector<m_Member> cards{make(10, "N"), make(11, "A"), make(20, "N"), make(90, "N")};
    cards[2].attribute = "B";
    cards[2].rarity = 6;
    // This category is what keeps 90 from counting as a partner; its level and raised limits are
    // later answered with -1.
    cards[3].member_category = 2;
    master.m_member = std::move(cards);
    master.m_quest_member = {{.quest_id = 901, .member_id = 10, .lv = 1, .episode_id = 1, .novel_type = 1},
                             {.quest_id = 902, .member_id = 10, .lv = 1, .episode_id = 2, .novel_type = 1},
                             {.quest_id = 911, .member_id = 11, .lv = 1, .episode_id = 1, .novel_type = 2},
                             {.quest_id = 921, .member_id = 11, .lv = 1, .episode_id = 1, .novel_type = 3},
                             {.quest_id = 922, .member_id = 11, .lv = 2, .episode_id = 2, .novel_type = 3}};
    User().user_member = {};
    User().user_album = {};
    // User().Member() gives null until this is set.
    User().isInitialized = true;
  }
  static MasterDataPack& Master() { return *Game().master; }
  static UserDataPack& User() { return *Game().user; }
  static UserModel& Cards() { return *Game().userModel; }

  /// "1:902 3:901!" for cards by their own id, with the episode where they are; "!" is new.
  static std::string NewStories() {
    // Initialize builds the views from the current rows and SetNewStory picks from them, so the
    // order matters. Doing both here lets a test change rows between two calls.
    Cards().Initialize();
    Cards().SetNewStory();
    std::string text;
    for (const UserModel::Card& card : Cards().newStoryUserMember) {
      text += (text.empty() ? "" : " ") + std::to_string(card->user_member_id) + ":" +
              std::to_string(card->quest_id) + (card->isNewStory ? "!" : "");
    }
    return text;
  }
};

// ---------------------------------------------------------------- the rules

TEST_F(PartnersTest, ACardReadsOneRouteAndMayHaveBothOpen) {
  // Status 3 and 5 mean that both Law and Chaos are open and tell which is being read: 3 reads
  // Chaos, 5 reads Law. With 2 and 4 the card reads the same two routes while the other is still
  // closed.
  const struct {
    int status;
    NovelType route;
    bool isReleased;
  } cases[] = {{1, NovelType::Normal, false},
               {2, NovelType::Law, false},
               {3, NovelType::Chaos, true},
               {4, NovelType::Chaos, false},
               {5, NovelType::Law, true}};
  for (const auto& [status, route, isReleased] : cases) {
    const User_Member card{.member_id = 11, .novel_status = status};
    EXPECT_EQ(Member::GetNovelStatus(card), route) << status;
    EXPECT_EQ(Member::IsStoryReleased(card), isReleased) << status;
    const UserMemberCustom view(card);
    EXPECT_EQ(view.novelType, route) << status;
    EXPECT_EQ(view.IsAnotherStoryReleased(), isReleased) << status;
  }
  // A number past the known ones and the 0 of an empty row throw instead of falling back to some
  // route.
  EXPECT_THROW(Member::GetNovelStatus({.novel_status = 6}), std::out_of_range);
  EXPECT_THROW(Member::IsStoryReleased({}), std::out_of_range);

  const auto episodes = Member::GetQuestMembers({.member_id = 11, .novel_status = 3});
  EXPECT_EQ(episodes.size(), 2u);
  // Emptying the table doesn't touch a list that was already looked up: it is remembered for the
  // card and route, and a copy of it shares its rows, so the addresses are equal.
  Master().m_quest_member = {};
  EXPECT_EQ(&Member::GetQuestMembers(11, NovelType::Chaos).front(), &episodes.front());
}

TEST_F(PartnersTest, WhatACardCanDoGrowsWithItsLevel) {
  // Level 25 of 50 is 100 + 400 * 24 / 49 = 295, cut down to a whole number. Level 60 of 50 is
  // held at the top and -1 at the bottom. A maximum of 1, which would divide by zero, gives the
  // lowest value.
  const struct {
    int level, maxLevel, value;
  } steps[] = {{1, 50, 100}, {50, 50, 500}, {25, 50, 295}, {3, 1, 100}, {-1, 0, 100}, {60, 50, 500}};
  for (const auto& [level, maxLevel, value] : steps)
    EXPECT_EQ(Member::Lerp(level, maxLevel, 100, 500), value) << level;

  const User_Member card{.member_id = 11, .exp = 1000, .overlimit_count = 2};
  EXPECT_EQ(Member::GetLevel(card, true), 1);  // nothing says what experience is worth
  EXPECT_EQ(Member::GetATK(card), 100);

  // 1000 experience lies between 900 and 2000 and so means level 52. The row with grow_id 1
  // belongs to another kind of growth and must not be picked.
  Master().m_member_exp = {
      {.lv = 1}, {.lv = 2, .exp = 10}, {.lv = 52, .exp = 900}, {.lv = 70, .exp = 2000}, {.grow_id = 1, .lv = 99}};
  // Without the raised limits the answer stops at max_lv, 50.
  EXPECT_EQ(Member::GetLevel(card, false), 50);
  EXPECT_EQ(Member::GetLevel(card, true), 52);
  // Beyond level 50 a second line runs from 500 at level 51 to 900 at level 70. Level 52 is one
  // step of 19 along it, which makes 500 + 21 = 521.
  EXPECT_EQ(Member::GetATK(card), 500 + 400 / 19);
  // 900 experience is worth level 52 as well, but with no limit raised the card stays at level 50
  // and so at 500.
  EXPECT_EQ(Member::GetATK({.member_id = 11, .exp = 900}), 500);
  // A raised limit adds five levels, so two of them allow 60 and level 52 isn't the end.
  EXPECT_FALSE(Member::IsLevelMax(card));
  // Full means three things at once: an awakened card, four raised limits and the 2000 experience
  // of level 70. One point less isn't enough, nor is the base card 10.
  EXPECT_FALSE(Member::IsFullLimitMember({.member_id = 11, .exp = 1999, .overlimit_count = 4}));
  EXPECT_TRUE(Member::IsFullLimitMember({.member_id = 11, .exp = 2000, .overlimit_count = 4}));
  EXPECT_FALSE(Member::IsFullLimitMember({.member_id = 10, .exp = 2000, .overlimit_count = 4}));
  EXPECT_EQ(Member::GetMasterLevel({.member_id = 90, .exp = 1000}), -1);
  EXPECT_EQ(Member::GetOverlimitCount(card), 2);
  EXPECT_EQ(Member::GetOverlimitCount({.member_id = 90, .overlimit_count = 2}), -1);
  EXPECT_EQ(Member::GetATK({.member_id = 77}), 0);
}

TEST_F(PartnersTest, ADeckAddsUpWhoStandsInIt) {
  User().user_member = {{.user_member_id = 1, .member_id = 10},
                        {.user_member_id = 2, .member_id = 20},
                        {.user_member_id = 3, .member_id = 11}};
  // Places are kept: 0 is an empty one and 9 a card that the player lacks, and both become null
  // instead of closing the gap.
  const auto deck = Member::GetUserMembers({.user_member_id_pos = {1, 0, 2, 9, 3}});
  ASSERT_EQ(deck.size(), 5u);
  EXPECT_FALSE(deck[1]);
  EXPECT_FALSE(deck[3]);
  // Filled with 7 to show that the sums are written afresh and not added to what stood there.
  // Cards 10 and 11 are R and make 200 in the first slot; card 20 is B and makes 100 in the
  // second.
  std::vector<int> attacks(5, 7);
  Member::GetTotalAttack(deck, attacks);
  EXPECT_EQ(attacks, (std::vector<int>{200, 100, 0, 0, 0}));
  EXPECT_EQ(Member::GetTotalCost(deck), 9);

  User().user_status = {{.max_member_num = 5}};
  // The label counts the places of the list it gets, nulls included, and so says 5. IsMemberLimit
  // counts the three cards that the player owns, which is why the same maximum of 5 isn't reached
  // there.
  EXPECT_EQ(Member::GetMembersLabel(deck), "<color=#EA1515FF>5/5</color>");
  EXPECT_FALSE(Member::IsMemberLimit());
  User().user_status = {{.max_member_num = 3}};
  EXPECT_TRUE(Member::IsMemberLimit());
  User().user_status = {{.max_member_num = 6}};
  EXPECT_EQ(Member::GetMembersLabel(deck), "5/6");

  User().user_item = {{.item_id = 14, .amount = 1}};
  EXPECT_TRUE(Member::GetScenarioReleaseItem(*deck[0]));
  EXPECT_FALSE(Member::GetScenarioReleaseItem(*deck[2]));  // six stars take the other key

  const UserInfo& info = *Game().userInfo;
  // The deck with main_deck_flg is taken, though it isn't the first. Asked for the player's own
  // ids, the list drops the 0 but keeps the unknown 9; for member ids each card has to be looked
  // up, so 9 drops out too.
  User().user_member_deck = {{.user_member_id_pos = {3}}, {.user_member_id_pos = {2, 0, 9, 1}, .main_deck_flg = 1}};
  EXPECT_EQ(info.GetActiveUserDeck(false), (std::vector<uint64_t>{2, 9, 1}));
  EXPECT_EQ(info.GetActiveUserDeck(true), (std::vector<uint64_t>{20, 10}));
  User().user_member_favorite = {};
  EXPECT_TRUE(info.GetFavoriteUserDeck(false).empty());
  // Of the favourites the first row counts and the second is passed over.
  User().user_member_favorite = {{.user_member_id_pos = {0, 3, 9}}, {.user_member_id_pos = {1}}};
  EXPECT_EQ(info.GetFavoriteUserDeck(false), (std::vector<uint64_t>{3, 9}));
  EXPECT_EQ(info.GetFavoriteUserDeck(true), (std::vector<uint64_t>{11}));
}

TEST_F(PartnersTest, AnyFavouriteThatThePlayerStillHasMayComeUp) {
  User().user_member = {{.user_member_id = 1, .member_id = 10},
                        {.user_member_id = 2, .member_id = 20},
                        {.user_member_id = 3, .member_id = 11}};
  // Expected are the cards of the first row that the player still owns: {3, 0, 1} allows members
  // 11 and 10, while {9} allows none, even though the second row holds a card he has.
  const struct {
    Rows<User_Member_Favorite> favorites;
    std::set<int> members;
  } cases[] = {{{}, {}},
               {{{.user_member_id_pos = {}}}, {}},
               {{{.user_member_id_pos = {9}}, {.user_member_id_pos = {1}}}, {}},
               {{{.user_member_id_pos = {0, 2, 9}}}, {20}},
               {{{.user_member_id_pos = {3, 0, 1}}}, {10, 11}}};
  for (const auto& [favorites, members] : cases) {
    User().user_member_favorite = favorites;
    std::set<int> drawn;
    // With at most two cards to draw from, fifty draws make it very unlikely that one of them
    // never comes up.
    for (int i = 0; i < 50; ++i) {
      if (const auto member = Game().GetFavoriteRandomMember()) drawn.insert(member->member_id);
    }
    EXPECT_EQ(drawn, members);
    EXPECT_EQ(Game().favoriteMemberNum, static_cast<int>(members.size()));
  }
}

TEST_F(PartnersTest, CardsOpenInTime) {
  Master().m_member = {{.member_id = 10, .open_date = "2026-01-01 00:00:00"},
                       {.member_id = 20, .open_date = "soon"},
                       {.member_id = 30, .open_date = "2999-01-01 00:00:00"}};
  // 10 is past its date, and 20 counts as open because its date can't be read; 30 is still far
  // ahead.
  const auto& open = Member::GetOpenMemberDict();
  EXPECT_EQ(open.size(), 2u);
  // The dictionary is one object that grows: 30 joins it now that it has no date, and 10 and 20
  // stay although the master table no longer lists them.
  Master().m_member = {{.member_id = 30}};
  EXPECT_EQ(&Member::GetOpenMemberDict(), &open);
  EXPECT_EQ(open.size(), 3u);
}

// ---------------------------------------------------------------- pictures

TEST_F(PartnersTest, ACardIsPutTogetherFromThePackage) {
  User().isInitialized = false;
  EXPECT_FALSE(User().Member());
  User().isInitialized = true;
  Member& pictures = *User().Member();
  const auto name = [](const SpriteRef& sprite) { return sprite ? sprite->name : "none"; };
  const struct {
    const char *attribute, *ground, *sign;
  } attributes[] = {{"R", "card-ume", "mark-ume"},
                    {"B", "card-umi", "mark-umi"},
                    {"G", "card-wakaba", "mark-wakaba"},
                    {"Y", "card-kohaku", "mark-kohaku"},
                    {"P", "card-fuji", "mark-fuji"},
                    {"M", nullptr, nullptr},
                    {"", nullptr, nullptr}};
  for (const auto& [attribute, ground, sign] : attributes) {
    SCOPED_TRACE(attribute);
    // Compares pixels and not pointers, so the same picture may be held by different sprite
    // objects. A null name means that no picture may be found.
    const auto isSame = [&](const SpriteRef& found, const char* wanted) {
      if (!wanted) return !found;
      return found && found->pixels == app.sprites.Find(wanted)->pixels;
    };
    EXPECT_TRUE(isSame(pictures.GetCharBg(attribute), ground));
    EXPECT_TRUE(isSame(pictures.GetCharaFrame(attribute), ground ? "card-strip" : nullptr));
    EXPECT_TRUE(isSame(pictures.GetCharaAttributeSprite(9, Member::GetAttributeId(attribute)), sign));
  }
  // With true, each of these step counts gives the same picture; with false, 5 lies past the known
  // steps and gets the picture of 0.
  const std::pair<int, const char*> stars[] = {{0, "013"}, {2, "029"}, {4, "030"}, {5, "013"}};
  for (const auto& [steps, number] : stars) {
    EXPECT_EQ(name(pictures.GetRaritySprite(steps, false)), "common_thumbnail_" + std::string(number)) << steps;
    EXPECT_EQ(name(pictures.GetRaritySprite(steps, true)), "common_thumbnail_031") << steps;
  }
  const auto badge = [&](int id, int status) {
    return name(pictures.GetAwakeningSprite(UserMemberCustom({.member_id = id, .novel_status = status})));
  };
  EXPECT_EQ(badge(10, 1), "clear");
  EXPECT_EQ(badge(11, 2), "common_thumbnail_027");
  EXPECT_EQ(badge(10, 3), "common_thumbnail_028");
  Master().m_quest_member = Master().m_quest_member.Where([](const auto& row) { return row.novel_type == 1; });
  EXPECT_EQ(badge(11, 2), "common_thumbnail_027") << "a season's card has no roads, but has awakened";

  // Unloading must not leave the pictures unusable: the known ones asked for below have to be
  // found again.
  pictures.UnloadAtlasExistButton();
  EXPECT_TRUE(pictures.GetIconSprite("icon-heart-ink"));
  EXPECT_TRUE(pictures.GetCharBg("R"));
  EXPECT_TRUE(pictures.GetRaritySprite(0, false));
  for (const char* number : {"020", "021", "023", "024"}) {
    EXPECT_TRUE(pictures.GetButtonSprite("common_button_" + std::string(number))) << number;
  }
  EXPECT_FALSE(pictures.GetButtonSprite("common_button_999"));
}

TEST_F(PartnersTest, AnAwakenedCardHasThePicturesOfItsBase) {
  // These are two objects, but both point to the pictures of the base, so the path for 11101001
  // names 11101000. Asking again gives the same object, so it is kept and not made anew.
  const Model::MemberImage &base = Member::GetImageData(11101000), &awakened = Member::GetImageData(11101001);
  EXPECT_NE(&base, &awakened);
  EXPECT_EQ(&base, &Member::GetImageData(11101000));
  EXPECT_EQ(base.imgPath, "asset_bundle/android/chara/11101000_chara");
  EXPECT_EQ(awakened.imgPath, base.imgPath);
  package.Put(base.imgPath, SmallPackage::FileType::ASSET_BUNDLE,
              pack::Archive({{"chara_s.png", SmallPackage::Png()}}), false);
  EXPECT_TRUE(base.GetThumbnail());
  EXPECT_EQ(awakened.GetThumbnail(), base.GetThumbnail());

  Master().m_asset_ip = {{.ip_id = 1, .code_name = "Lighthouse"}};
  // Both names are turned to small letters in the path, and an ip_id without a row gives an empty
  // path.
  const std::string figure = Model::PersonaData::GetTemplatePath(1, "Shirube");
  EXPECT_EQ(figure, "asset_bundle/android/personas/lighthouse/shirube");
  EXPECT_EQ(Model::PersonaData::GetOffsetPath(figure), "data/personas/lighthouse/shirube");
  EXPECT_EQ(Model::PersonaData::GetTemplatePath(2, "shirube"), "");
  EXPECT_EQ(Game().GetImageData(5), Game().GetImageData(5));
  EXPECT_EQ(Game().GetImageData(5)->imgPath, "image/ip/5/ip");
}

// ---------------------------------------------------------------- the player's cards

TEST_F(PartnersTest, AViewKnowsHowFarItsRouteIsRead) {
  // The read count follows the episode on the card itself, the released count takes the episodes
  // that its level allows, and the cleared count is the further of card and album. Released minus
  // read can fall below zero: with 922 read at level 1 it is 1 - 2 = -1. Episode 902 isn't on the
  // Chaos route, so there it counts as nothing read.
  const struct {
    const char* what;
    User_Member card;
    int albumQuest;  // -1: never met
    int read, released, cleared;
    bool isAtTheEnd;
  } cases[] = {
      {"not begun", {.member_id = 10, .novel_status = 1}, -1, 0, 2, 0, false},
      {"one read", {.member_id = 10, .quest_id = 901, .novel_status = 1}, -1, 1, 2, 1, false},
      {"read again", {.member_id = 10, .quest_id = 901, .novel_status = 1}, 902, 1, 2, 2, false},
      {"at the end", {.member_id = 10, .quest_id = 902, .novel_status = 1}, 902, 2, 2, 2, true},
      {"a level too low", {.member_id = 11, .quest_id = 922, .novel_status = 4}, 922, 2, 1, 2, true},
      {"still at the old route", {.member_id = 11, .quest_id = 902, .novel_status = 4}, 0, 0, 1, 0, false},
      {"nothing to read", {.member_id = 20, .quest_id = 901, .novel_status = 1}, -1, 0, 0, 0, false},
  };
  for (const auto& [what, card, albumQuest, read, released, cleared, isAtTheEnd] : cases) {
    SCOPED_TRACE(what);
    User().user_member = {card};
    User().user_album = {};
    if (albumQuest >= 0) {
      User().user_album = {
          {.member_id = card.member_id, .quest_id = albumQuest, .novel_type = card.novel_status == 1 ? 1 : 3}};
    }
    const UserMemberCustom view(card);
    EXPECT_EQ(view.storyReadCount, read);
    EXPECT_EQ(view.storyReleasedCount, released);
    EXPECT_EQ(view.ReadableStoryCount(), released - read);
    EXPECT_EQ(view.storyClearCount, cleared);
    EXPECT_EQ(view.isStoryRead, isAtTheEnd);
    // This asks the album alone: a card read up to 901 without an album row counts 0 here, while
    // its view says 1.
    EXPECT_EQ(Member::GetClearStoryCount(card.member_id, view.novelType), albumQuest > 0 ? cleared : 0);
  }
  const UserMemberCustom awakened({.member_id = 11, .overlimit_count = 1, .novel_status = 4});
  EXPECT_TRUE(awakened.IsAwakening());
  EXPECT_EQ(awakened.master, awakened.awakeningMaster);
  EXPECT_EQ(awakened.baseMaster->member_id, 10);
  // 50 from max_lv and five more for the one raised limit.
  EXPECT_EQ(awakened.currentMaxLevel, 55);
  EXPECT_EQ(awakened.mstQuests.size(), 2u);
  EXPECT_EQ(awakened.mstStages.size(), 2u);
}

TEST_F(PartnersTest, NewStoriesAreThoseThatThePlayerCanReadNext) {
  User().user_member = {{.user_member_id = 1, .member_id = 10, .quest_id = 901, .novel_status = 1},
                        {.user_member_id = 2, .member_id = 10, .novel_status = 1},
                        {.user_member_id = 3, .member_id = 10, .quest_id = 902, .novel_status = 1},
                        {.user_member_id = 4, .member_id = 11, .novel_status = 2},
                        {.user_member_id = 5, .member_id = 11, .quest_id = 921, .novel_status = 4},
                        {.user_member_id = 6, .member_id = 90, .novel_status = 1}};
  // Without album rows nothing is listed, even though some of these cards have episodes left.
  EXPECT_EQ(NewStories(), "");
  EXPECT_FALSE(Cards().HasNewStory());
  // 3 is at the end, 5 needs level 2.
  User().user_album = {{.member_id = 10, .quest_id = 901, .novel_type = 1},
                       {.member_id = 11, .novel_type = 2},
                       {.member_id = 11, .quest_id = 921, .novel_type = 3},
                       {.member_id = 90, .novel_type = 1}};
  // Card 1 stands at 901 and the album knows no further, so its next episode is new. Card 2 is the
  // same partner not yet begun: it can read 901, but the album has that already, hence no mark.
  // Card 4 has met Law without reading it, so its first episode is new.
  EXPECT_EQ(NewStories(), "1:901! 2:0 4:0!");
  EXPECT_TRUE(Cards().HasNewStory());
  EXPECT_TRUE(Cards().IsMet(11, NovelType::Chaos));
  EXPECT_FALSE(Cards().IsMet(10, NovelType::Chaos));

  std::vector<m_Member> members = Master().m_member.Copy();
  members[1].rarity = 6;  // rarer ones come first
  Master().m_member = std::move(members);
  // With card 11 at rarity 6, the fourth moves ahead of the second but not ahead of the first.
  EXPECT_EQ(NewStories(), "1:901! 4:0! 2:0");
  // Nobody wrote the road to which the fourth has awakened.
  Master().m_quest_member = Master().m_quest_member.Where([](const auto& row) { return row.novel_type != 2; });
  EXPECT_EQ(NewStories(), "1:901! 2:0");
}

TEST_F(PartnersTest, CardsComeAndChange) {
  User().user_member = {{.user_member_id = 1, .member_id = 10, .novel_status = 1}};
  Cards().Initialize();
  EXPECT_FALSE(Cards().GetUserMember(2));
  const User_Member second{.user_member_id = 2, .member_id = 10, .novel_status = 1};
  // Gives a view for a card that the player doesn't own yet, without adding it: the count stays at
  // 1.
  EXPECT_TRUE(Cards().GetOrCreateUserMember(second));
  EXPECT_EQ(Cards().userMembers.size(), 1u);
  Cards().AddUserMember(second);
  EXPECT_EQ(User().user_member.size(), 2u);
  // The id is already taken, so this throws, and the player's table must keep its two rows.
  EXPECT_THROW(Cards().AddUserMember(second), std::logic_error);
  EXPECT_EQ(User().user_member.size(), 2u);

  // It awakens: the screens and the player's tables both know.
  Cards().RefreshUserMember({.user_member_id = 2, .member_id = 11, .quest_id = 921, .novel_status = 4});
  EXPECT_EQ(Member::GetUserMember(2)->member_id, 11);
  // 921 is the first Chaos episode, so the refreshed view counts one as read. The other card of
  // the same partner keeps its row.
  EXPECT_EQ(Cards().GetUserMember(2)->storyReadCount, 1);
  EXPECT_EQ(Cards().GetUserMember(1)->member_id, 10);
}

TEST_F(PartnersTest, AListOfStillsIsFetchedWhenItLacksOne) {
  Master().m_still = {{.still_id = 71, .search_member_id = 10, .novel_type = 1}};
  User().user_still_member = {};
  // The server now has a still that the game's own table lacks.
  Do("INSERT INTO user_still_member (still_id) VALUES (71)");
  std::string heard;
  const Action success = [&] { heard += "+"; };
  const Action error = [&] { heard += "-"; };
  const auto ask = [&](int memberId) {
    Cards().GetStillList(memberId, NovelType::Normal, UserModel::StillUrlType::Member, success, error);
    // Hands over what was called so far and empties it, so that a later retry is heard on its own.
    return std::exchange(heard, {});
  };
  // Card 20 has no still in the master table, which ends in the error call. Card 10 has 71, so its
  // list is fetched from the server and success follows.
  EXPECT_EQ(ask(20), "-");
  EXPECT_EQ(ask(10), "+");
  EXPECT_EQ(User().user_still_member.size(), 1u);

  // A list that can't be read may be tried again.
  User().user_still_member = {};
  Do("ALTER TABLE user_still_member RENAME TO lost");
  // Neither action is called yet: the request failed and the dialog waits for an answer, so
  // success comes after the retry has worked.
  EXPECT_EQ(ask(10), "");
  Run(0.5);
  EXPECT_EQ(Title(), "通信エラー");
  EXPECT_EQ(TakeLog().size(), 1u);
  Do("ALTER TABLE lost RENAME TO user_still_member");
  Press("リトライ");
  EXPECT_EQ(std::exchange(heard, {}), "+");
  EXPECT_FALSE(DialogManager::Instance()->IsShow());

  UserModel::GetStillList(UserModel::StillUrlType::Event, success);  // nobody keeps these: they are as they are
  EXPECT_EQ(heard, "+");
}

TEST_F(PartnersTest, ThePlayersDataBringHisCards) {
  Do("INSERT INTO user_member (user_member_id, member_id, novel_status) VALUES (3, 10, 1)");
  User().isInitialized = false;
  bool isReady = false;
  // The callback runs when the cards are built but before the data count as initialized, so
  // Member() is still null inside it and is there right afterwards.
  Game().GetUserData([&] { isReady = Cards().GetUserMember(3) != nullptr && !User().Member(); });
  EXPECT_TRUE(isReady);
  ASSERT_TRUE(User().Member());
  User().Member()->isNewMember = true;
  EXPECT_TRUE(User().Member()->isNewMember) << "the pages share it";
  User().MemberReset();
  EXPECT_FALSE(User().Member()->isNewMember);

  Do("ALTER TABLE user_member RENAME TO lost");
  // When the data can't be had, the callback must not run; a message appears in its place, and OK
  // closes it.
  Game().GetUserData([] { ADD_FAILURE() << "There are none"; });
  Run(0.5);
  EXPECT_EQ(Message(), "ユーザーデータの取得に失敗しました");
  EXPECT_EQ(TakeLog().size(), 1u);
  Press("OK");
  EXPECT_FALSE(DialogManager::Instance()->IsShow());
}

}  // namespace
