/*
 * Tests parts of the partners' pages one by one: the carousel, decks, cards, icons, the word of a
 * skill, the offer of a story and the page for a new partner. Most of them are made from layouts
 * below page A, over three cards and three owned members that the fixture writes into the game's
 * tables. Callbacks add to strings or counters, which the tests compare after taps, holds or time.
 * A few functions that only calculate are checked directly, without a running game.
 */
#include <cmath>

#include "closed/battle/battle.h"
#include "closed/battle/pen_light.h"
#include "closed/partner/chara_get_animation_canvas_controller.h"
#include "closed/partner/character_roller.h"
#include "closed/partner/deck_parameter_view.h"
#include "closed/partner/deck_select_views.h"
#include "closed/partner/member_blink.h"
#include "closed/partner/member_data_view.h"
#include "closed/storylibrary/story_release_modal.h"
#include "data/master_data_pack.h"
#include "data/partners/user_model.h"
#include "data/user_data_pack.h"
#include "engine/scene/graphic.h"
#include "engine/scene/input.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"
#include "ui/partners/member_thumbnail_view.h"
#include "ui/partners/unit_icon.h"
#include "ui/partners/unit_icon_button.h"
#include "unplayed/partner/member_sd_char.h"

using namespace Zeph;

namespace {

/// Parts of the partners' pages that no page has, in a game with a table of their own.
class PartnerParts : public GameAtPage {
 protected:
  PartnerParts() {
    // The three differ only in id and attribute, so the sums below change by attribute alone.
    // Owned members 1, 2 and 3 have B, Y and G.
    Master().m_member = {Card(10103000, "B"), Card(10105000, "Y"), Card(10101000, "G")};
    User().user_member = {{.user_member_id = 1, .member_id = 10103000},
                          {.user_member_id = 2, .member_id = 10105000},
                          {.user_member_id = 3, .member_id = 10101000}};
  }
  static MasterDataPack& Master() { return *GameManager::Instance()->master; }
  static UserDataPack& User() { return *GameManager::Instance()->user; }
  // Round values that are easy to add up: each card brings 100, 1000 and 10, and costs 4.
  static m_Member Card(int id, const char* attribute) {
    return {.member_id = id,
            .name = attribute,
            .attribute = attribute,
            .rarity = 3,
            .max_lv = 50,
            .skill_leader_name = "おかえり",
            .skill_leader_id = 2,
            .skill_battle_name = "短、短、長",
            .skill_battle_id = 1,
            .min_atk = 100,
            .min_hp = 1000,
            .min_heal = 10,
            .upgrade_max_atk = 900,
            .deck_cost = 4,
            .member_category = 1};
  }

  template <class T>
  T& Make(const char* layout) {
    return *app.templates.Instantiate(layout, Page("A")->node)->Get<T>();
  }
};

// ---------------------------------------------------------------- the carousel

TEST(CharacterRoller, LeavesMoreRoomBesideWhoStandsInFront) {
  // Five places lie 72 degrees apart, with the front at -90. They are seen at -90, -10, 60, 120
  // and 190, so the gaps are 80 beside the front and 60 at the back. Between places it is linear:
  // 180 is three quarters of the way from 126 to 198, so it is seen at 120 + 0.75 * 70 = 172.5.
  // The last row shows that 270 is the same as -90.
  const struct {
    float even, seen;
  } angles[] = {{-90, -90},    {-18, -10},   {18, 25},     {54, 60},  {126, 120},
                {180, 172.5f}, {-162, -170}, {-126, -130}, {270, -90}};
  for (const auto& [even, seen] : angles) EXPECT_NEAR(CharacterRoller::ConvertValue(even), seen, 0.001) << even;
}

TEST(CharacterRoller, TellsAFlickFromADrag) {
  using Flick = CharacterRoller::Flick;
  // The longer side of the last move gives the direction, and an even one counts as sideways. 0.2
  // seconds is still a flick, 0.21 is a drag, whatever the move.
  const struct {
    Vec2 lastMove;
    double seconds;
    Flick flick;
  } cases[] = {{{-3, 1}, 0.1, Flick::Left}, {{3, 3}, 0.1, Flick::Right},       {{1, 3}, 0.1, Flick::Up},
               {{1, -3}, 0.2, Flick::Down}, {{0.1f, 0.1f}, 0.1, Flick::Short}, {{-3, 1}, 0.21, Flick::Drag}};
  for (const auto& [move, seconds, flick] : cases) {
    EXPECT_EQ(CharacterRoller::GetFlickDirection(move, seconds), flick) << move.x << " " << move.y;
  }
}

class Carousel : public PartnerParts {
 protected:
  /// In equal steps, one a frame; each ends with a tremble that a mouse reports, too.
  void Drag(float distance, int steps) {
    // The tremble is the last move before the finger lifts. If the carousel judged by that alone,
    // each flick to the side would become one upwards.
    PointerEvent event, tremble;
    tremble.delta = {0, 0.5f};
    roller.OnBeginDrag(event);
    // The steps set the duration too, one frame each: 2 are quick enough for a flick, 20 are not.
    event.delta = {distance / static_cast<float>(steps), 0};
    for (int i = 0; i < steps; ++i) {
      Frames(1);
      roller.OnDrag(event);
      roller.OnDrag(tremble);
    }
    roller.OnEndDrag(event);
  }
  /// Who is drawn last.
  Node& Nearest() const { return *roller.content->Children().back(); }

  CharacterRoller& roller = Make<CharacterRoller>("devtools/Roller");
};

TEST_F(Carousel, RestsWithSomebodyInFront) {
  // The second place is empty, but can still come to the front, as the first drag shows.
  roller.Setup({User().user_member.At(0), nullptr, User().user_member.At(1)});
  EXPECT_EQ(roller.SelectedMember()->user_member_id, 1u);
  const struct {
    float distance;
    int steps;
    int inFront;
  } drags[] = {{-30, 2, 1},                                 // flicks: one on, however far
               {30, 2, 0},    {30, 2, 4},   {-170, 20, 4},  // 34 degrees, less than half the way to the next one
               {-190, 20, 0}, {-700, 20, 2}};
  // Each drag starts where the one before came to rest. To the left the number grows, and from 0
  // to the right it wraps to 4. 170 is 34 degrees, so one unit is 0.2: 190 makes 38, more than
  // half of 72, and goes one on, while 700 makes 140 and goes two on.
  for (const auto& [distance, steps, inFront] : drags) {
    Drag(distance, steps);
    // After 0.15 seconds it must still be moving, after 0.4 at rest.
    Run(0.15);
    EXPECT_GT(std::abs(Nearest().Position().x), 0.5f) << "on its way after " << distance;
    Run(0.25);
    EXPECT_EQ(roller.GetFrontMemberNo(), inFront) << distance;
    EXPECT_NEAR(Nearest().Position().x, 0, 0.01) << distance;
    float above = 1000;
    for (const auto& partner : roller.content->Children()) {
      // Lower on the screen is nearer. The 1 allows for two partners at the same height.
      EXPECT_LT(partner->Position().y, above + 1) << "who is nearer is drawn later, after " << distance;
      above = partner->Position().y;
    }
  }
}

TEST_F(Carousel, WhoComesToAnEmptyPlaceIsSeen) {
  // Leaves the places empty first, so that the portrait has to come back from being hidden.
  roller.Setup({});
  roller.Setup({User().user_member.At(0)});
  const auto& portrait = *Nearest().Get<Model::MemberBlink>();
  EXPECT_TRUE(portrait.imgChara->node->IsActive());
  EXPECT_EQ(portrait.imgChara->GetColor().a, 1);
}

TEST_F(Carousel, HearsATapWhileItRests) {
  roller.Setup({User().user_member.At(0)});
  int taps = 0;
  roller.tapped.Subscribe(roller, [&] { ++taps; });
  roller.OnPointerClick({});
  EXPECT_EQ(taps, 1);
  // From here to the end of the turn no tap counts: neither the click that the drag itself brings
  // nor one while the carousel still settles.
  roller.OnBeginDrag({});
  roller.OnPointerClick({});  // the same finger lets go
  roller.OnEndDrag({});
  roller.OnPointerClick({});
  EXPECT_EQ(taps, 1) << "it still turns";
  Run(0.4);
  roller.OnPointerClick({});
  EXPECT_EQ(taps, 2);
}

// ---------------------------------------------------------------- decks

class DeckValues : public PartnerParts {
 protected:
  // The places hold ids of owned members. Those not given are 0, an empty place.
  static Row<User_Member_Deck> Deck(std::array<uint64_t, 5> places) {
    return std::make_shared<const User_Member_Deck>(
        User_Member_Deck{.deck_name = "当番", .user_member_id_pos = places});
  }
  /// What stands there; + or - for an arrow.
  std::string Shown() {
    std::string all;
    for (auto* value : view.node->GetBelow<UpDownParameter>()) {
      // Reads the number without its markup, so that colours don't matter here.
      const std::u16string number = Label::Read(value->txtValue->Text()).plain;
      // Digits fit into one char each, so the narrower string loses nothing.
      all.append(number.begin(), number.end());
      all += value->goUp->IsActive() ? "+ " : value->goDown->IsActive() ? "- " : " ";
    }
    // The cost is a plain label and never gets an arrow here.
    return all + view.txtCost->Text();
  }

  DeckParameterView& view = Make<DeckParameterView>("devtools/DeckParameters");
};

TEST_F(DeckValues, AddUpAndTellWhatWouldChange) {
  const auto helper = User().user_member.At(2);
  // The second, third and fourth numbers are the attack of B, G and Y, the sixth and seventh
  // health and healing, the last the cost. Members 1 and 2 give 100 each, 2000, 20 and 8. Helper 3
  // adds 100, 1000 and 10 but no cost, and the bonus goes to health alone. An edited deck is the
  // one shown, with arrows against the first: swapping places changes nothing, and trading Y for G
  // gives 100+ and 0-. A helper who also stands in the edited deck counts once, yet his place
  // costs 4.
  const struct {
    Row<User_Member_Deck> deck, edited;
    Row<User_Member> helper;
    int hpBonus;
    const char* shown;
  } cases[] = {
      {nullptr, nullptr, nullptr, 0, "0 0 0 0 0 0 0 0"},
      {Deck({1, 2}), nullptr, nullptr, 0, "0 100 0 100 0 2000 20 8"},
      {Deck({1, 2}), nullptr, helper, 50, "0 100 100 100 0 3050 30 8"},
      {Deck({1, 2}), Deck({2, 1}), nullptr, 50, "0 100 0 100 0 2050 20 8"},
      {Deck({1, 2}), Deck({1, 0, 3}), nullptr, 0, "0 100 100+ 0- 0 2000 20 8"},
      {Deck({1, 2}), Deck({1, 2, 3}), helper, 50, "0 100 100 100 0 3050 30 12"},
      {Deck({1}), Deck({1, 2}), nullptr, 0, "0 100 0 100+ 0 2000+ 20+ 8"},
  };
  for (const auto& [deck, edited, supporter, hpBonus, shown] : cases) {
    view.Setup(deck, edited);
    view.UpdateInfo(supporter, hpBonus);
    EXPECT_EQ(Shown(), shown);
  }
}

TEST_F(DeckValues, AreRedAboveWhatTheRankAllows) {
  User().user_status = {{.rank = 3}};
  view.Setup(Deck({1, 2}));
  // The limit comes from the row of the player's rank. A cost of 8 is still allowed at 8 and turns
  // red at 7.
  for (const auto& [limit, shown] : {std::pair(8, "8/   8"), {7, "<color=#ea1515ff>8/   7</color>"}}) {
    Master().m_user_exp = {{.rank = 3, .cost = limit}};
    view.UpdateInfo();
    EXPECT_EQ(view.txtCost->Text(), shown);
  }
}

TEST_F(PartnerParts, ADeckTellsWhichPlaceIsTapped) {
  auto& deck = Make<DeckSelectView>("devtools/DeckSelectView");
  std::string taps;
  // One member for five places, so the other four are empty but can be tapped.
  deck.Initialize({User().user_member.At(0)}, [&](int place) { taps += std::to_string(place); }, {});
  deck.SetupSupport(User().user_member.At(1), [&] { taps += "old"; });
  // Replaces the callbacks of the line before: "old" must not be heard any more.
  deck.SetupSupport(User().user_member.At(1), [&] { taps += "s"; }, [&] { taps += "held"; });
  deck.strips[0]->btnFront->clicked.Emit();
  deck.strips[4]->btnFront->clicked.Emit();
  deck.support->btnFront->clicked.Emit();
  // The deck's own buttons report their place to the same callback as the strips.
  deck.deckButton->GetBelow<Button>().at(2)->clicked.Emit();
  EXPECT_EQ(taps, "04s2");
  deck.support->btnFront->node->Get<UnitIconButton>()->held.Emit();
  // The text is put back to what it was, so that the next check can go on from there.
  EXPECT_EQ(std::exchange(taps, "04s2"), "04s2held");
  // Changes the third place and its callback only. The text then ends with "new2" from there and a
  // plain "0" from the first strip.
  deck.SetView(2, User().user_member.At(1), [&](int place) { taps += "new" + std::to_string(place); }, {});
  deck.strips[2]->btnFront->clicked.Emit();
  deck.strips[0]->btnFront->clicked.Emit();
  EXPECT_EQ(taps, "04s2new20") << "the others stay";
  EXPECT_TRUE(deck.strips[4]->btnFront->IsInteractable()) << "an empty place, too";

  deck.ChangeStatusState(true);
  Run(0.25);
  // Turns back in the middle of the change. The last call has to win, with nothing left half
  // visible.
  deck.ChangeStatusState(false);
  Run(0.6);
  EXPECT_EQ(deck.offParent->Alpha(), 1);
  EXPECT_EQ(deck.onParent->Alpha(), 0);
  EXPECT_TRUE(deck.offParent->blocksTouch);
  EXPECT_FALSE(deck.onParent->blocksTouch) << "what can't be seen can't be tapped";
}

TEST_F(PartnerParts, AnOlderDeckIsSetUpWithoutItsWarningAndTellsWhichPlaceIsHeld) {
  auto& deck = Make<DeckSelectView>("devtools/DeckSelectView");
  // One member in the first place, the other four empty.
  const User_Member_Deck onDuty{.user_member_id_pos = {1}};
  std::string told;
  const auto tell = [&told](const char* what) {
    return [&told, what](int place) { told += what + std::to_string(place) + " "; };
  };
  const auto hold = [](const Button& button) { button.node->Get<UnitIconButton>()->held.Emit(); };
  deck.SetWarningMessage("手伝いは、ひとりまで。");
  EXPECT_TRUE(deck.IsAlert());
  // Setting up a deck also takes away the warning of the one before.
  deck.Setup(onDuty, tell("tap"), tell("hold"));
  EXPECT_FALSE(deck.IsAlert());
  EXPECT_FALSE(deck.warningFrame->IsSelfActive());
  deck.strips[0]->btnFront->clicked.Emit();
  hold(*deck.strips[0]->btnFront);
  hold(*deck.strips[4]->btnFront);
  // A hold on one of the deck's own buttons reaches the same callback as one on a strip.
  hold(*deck.deckButton->GetBelow<Button>().at(3));
  EXPECT_EQ(told, "tap0 hold0 hold4 hold3 ") << "an empty place, too";

  for (const bool areStripsShown : {false, true}) {
    deck.SetStatusDisplay(areStripsShown);
    // No frame runs in between, unlike with ChangeStatusState, which takes time. The bool compares
    // as 0 or 1.
    EXPECT_EQ(deck.offParent->Alpha(), areStripsShown) << "at once";
    EXPECT_EQ(deck.onParent->Alpha(), !areStripsShown);
  }
  EXPECT_FALSE(deck.isSupportDeck);
  // Without callbacks the view takes the deck for a support deck and hides its buttons.
  deck.Setup(onDuty, {}, {});
  EXPECT_TRUE(deck.isSupportDeck);
  EXPECT_FALSE(deck.deckButton->IsActive()) << "nothing would hear its buttons";
}

// ---------------------------------------------------------------- cards

TEST_F(PartnerParts, TheStatusCardTellsASkillOnlyWhenItIsKnown) {
  auto& card = Make<MemberDataView>("devtools/MemberData");
  // The id matches that of the cards, so the first card finds its skill here.
  Master().m_skill_battle = {{.skill_battle_id = 1, .about = "灯りを、三度ともす。"}};
  card.Display(User().user_member.At(0));
  card.SetTextLevel(12);
  const auto told = [&] {
    std::string all;
    for (const Ref<Label>& label : {card.txtMemberName, card.txtCount, card.txtAttackMax, card.txtBattleSkillName,
                                    card.txtBattleSkillDetail, card.txtLeaderSkillName}) {
      all += label->Text() + "|";
    }
    return all;
  };
  EXPECT_EQ(told(), "B|Lv.12|900|短、短、長|灯りを、三度ともす。||");
  // The second card still names the skill, but without a row for it both name and detail have to
  // stay empty.
  Master().m_skill_battle = {};
  // Takes a row of the master table this time, a card nobody needs to own, so a count stands where
  // the level was.
  card.Display(Master().m_member.At(1));
  card.SetTextAmount(3);
  EXPECT_EQ(told(), "Y|所持:3|900||||") << "nothing is left of the card before";
}

TEST_F(PartnerParts, ACardHearsAHoldOnceAndOnlyWhenItIsAsked) {
  auto& card = *Make<MemberDataView>("devtools/MemberData").card;
  const Row<User_Member> owned = User().user_member.At(0);
  int holds = 0;
  // Presses in the middle of the card, may move away, holds on for the given time and lets go.
  // Returns how many holds were heard and starts again from zero.
  const auto press = [&](double seconds, Vec2 way = {}) {
    const Vec2 middle = card.buttonHold->node->WorldBounds().Middle();
    app.input.PointerDown(0, middle);
    Frames(1);
    app.input.PointerMove(0, middle + way);
    Run(seconds);
    app.input.PointerUp(0, middle + way);
    Run(0.2);
    return std::exchange(holds, 0);
  };
  card.Initialize(owned, true, [&] { ++holds; });
  // Half a second is too short for a hold; two seconds bring exactly one, not a row of them.
  EXPECT_EQ(press(0.5), 0);
  EXPECT_EQ(press(2), 1);
  EXPECT_EQ(press(2, {0, 300}), 1) << "wherever the finger goes";
  // Without a callback the hold is switched off, and the one set before must not be left over.
  card.Initialize(owned);
  EXPECT_EQ(press(2), 0);
  EXPECT_FALSE(card.buttonHold->IsEnabled());
}

TEST_F(PartnerParts, AHeldPlaceIsntTappedWhenTheFingerLetsGo) {
  auto& place = Make<UnitIcon>("partners/UnitIcon");
  place.UpdateData(UnitIconData(User().user_member.At(0)));
  std::string told;
  // The wait after letting go gives a late tap time to arrive, so that it would be noticed.
  const auto press = [&](double seconds) {
    const Vec2 middle = place.btnIcon->node->WorldBounds().Middle();
    app.input.PointerDown(0, middle);
    Run(seconds);
    app.input.PointerUp(0, middle);
    Run(0.5);
    return std::exchange(told, {});
  };
  const auto tell = [&](const char* what) { return [&told, what](const Row<User_Member>&) { told += what; }; };
  place.SetEvents(tell("tap "), tell("hold "));
  EXPECT_EQ(press(0.2), "tap ");
  // Only the hold is heard, though the finger lifts over the same place. The short press after it
  // shows that the next tap isn't swallowed too.
  EXPECT_EQ(press(1), "hold ");
  EXPECT_EQ(press(0.2), "tap ");
  // With no callback for a hold, a long press is an ordinary tap.
  place.SetEvents(tell("tap "), {});
  EXPECT_EQ(press(1), "tap ") << "nothing else comes of a long press";
}

TEST_F(PartnerParts, ASkillsWordHasEdgesByItsLight) {
  auto& word = Make<PenLight>("devtools/PenLight");
  using Far = PenLight::FAR_TYPE;
  // The type of light chooses the edge: BLUE takes the leader's colour, PINK the friend's.
  word.SetActive(White, std::string("長"), Far::BLUE);
  EXPECT_EQ(word.text->OutlineColor(), word.wordColorAtLeaderSkill);
  word.SetActive(White, std::string("長"), Far::PINK);
  EXPECT_EQ(word.text->OutlineColor(), word.wordColorAtFriendSkill);
  // The given strength of 0.5 isn't taken over: the edge becomes black at the strength it had,
  // which is full.
  word.SetWordOutlineColor(Black.WithAlpha(0.5f));
  word.SetActive(White, std::string("長"), app.sprites.Find("seal"));
  EXPECT_EQ(word.text->OutlineColor(), Black) << "another backdrop leaves them alone, and a colour their strength";
  // With a picture for a word the backdrop isn't touched, so the seal set just before stays.
  word.SetActive(White, app.sprites.Find("flying-letter"));
  EXPECT_EQ(word.farObj->GetSprite(), app.sprites.Find("seal")) << "a word that is a picture leaves it";
  word.FadeOutTextOutline();
  // After 0.1 seconds the edge is still partly there, after 0.3 it is gone.
  Run(0.1);
  EXPECT_GT(word.text->OutlineColor().a, 0.3f);
  Run(0.2);
  EXPECT_EQ(word.text->OutlineColor().a, 0);
  word.wordColorAtLeaderSkill.a = 0.5f;
  word.SetActive(White, std::string("長"), Far::BLUE);
  // A number sets a share of the colour's own strength: 0.5 of 0.5 is 0.25.
  word.SetWordOutlineColor(0.5f);
  EXPECT_EQ(word.text->OutlineColor().a, 0.25f) << "a share of the usual strength";
}

TEST_F(GameAtPage, TheNextStoryIsOfferedAsLongAsThereIsOne) {
  GameManager& game = *GameManager::Instance();
  constexpr int chaosEnd = 400103001;
  // A stage of 0 means that no modal is made. The first card gets its first story, then the one
  // after the quest it has reached. The others show an ending that is offered until it has been
  // reached, and a card with nothing to offer.
  const struct {
    User_Member card;
    int stage;
  } cases[] = {{{.member_id = 10103000, .novel_status = 1}, 400101001},
               {{.member_id = 10103000, .quest_id = 400101001, .novel_status = 1}, 400101002},
               {{.member_id = 10103001, .novel_status = 3}, chaosEnd},
               {{.member_id = 10103001, .quest_id = chaosEnd, .novel_status = 3}, 0},
               {{.member_id = 10103011, .novel_status = 2}, 0}};
  for (const auto& [card, stage] : cases) {
    game.user->user_member = {card};
    // Run again for each case, after the table has been replaced, so that the model starts from
    // the new card.
    game.userModel->Initialize();
    const auto modal = Partner::StoryReleaseModal::Create(game.user->user_member.At(0));
    EXPECT_EQ(modal ? modal->stageId : 0, stage) << card.member_id << " at " << card.quest_id;
  }
}

TEST_F(PartnerParts, WhoComesNewLeadsOnOrBack) {
  // The first second lets the page arrive, the second one lets it leave after the press.
  const auto skip = [this] {
    Run(1);
    Page("CharaGetAnimation")->node->FindBelow("btnSkip")->Get<Button>()->clicked.Emit();
    Run(1);
  };
  // No target was given, so skipping leads back to the page it came from.
  CharaGet::StartCharaGetScene(*Page("A"));
  skip();
  EXPECT_EQ(Loaded(), "A");
  // Names the next page and the argument it is to receive; both have to arrive.
  Page("A")->SetPrevArgs(CharaGet::CharaGetArgs{"B", 5});
  CharaGet::StartCharaGetScene(*Page("A"));
  skip();
  EXPECT_EQ(Loaded(), "B");
  EXPECT_EQ(Page("B")->GetArgs<int>(), 5);
}

TEST(MemberSdChar, AnAwakenedCardHasTheFigureOfItsBase) {
  EXPECT_EQ(Model::MemberSdChar::GetSdCharPath(11101001), "asset_bundle/android/sdchar/member/11101000");
}

TEST(Battle, KnowsSmallLettersAndItsChests) {
  // Small and capital letters are both understood; an unknown letter or an empty text gives 0.
  EXPECT_EQ(Model::Enemy::GetAttributeId("p"), 5);
  EXPECT_EQ(Model::Enemy::GetAttributeId("R"), 1);
  EXPECT_EQ(Model::Enemy::GetAttributeId("X"), 0);
  EXPECT_EQ(Model::Enemy::GetAttributeId(""), 0);
  using TreasureBoxLoader::ImgType;
  // The number is filled up to two digits, so 7 becomes 07, while 123 keeps all three.
  EXPECT_EQ(TreasureBoxLoader::GetImagePath(7, ImgType::CLOSE),
            "image/battle/treasure_box/treasure_box_07_close.png");
  EXPECT_EQ(TreasureBoxLoader::GetImagePath(123, ImgType::OPEN),
            "image/battle/treasure_box/treasure_box_123_open.png");
}

}  // namespace
