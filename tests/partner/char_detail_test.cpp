#include "partner/char_detail_canvas_controller.h"

#include <algorithm>
#include <set>

#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "data/master_data_pack.h"
#include "data/partners/user_member_custom.h"
#include "data/partners/user_model.h"
#include "data/user_data_pack.h"
#include "engine/scene/input.h"
#include "engine/scene/node.h"
#include "engine/store/json.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/app_mgrs.h"
#include "game/game_manager.h"
#include "net/game_lib_data.h"
#include "partner/char_detail_list_dialog.h"
#include "partner/secret_story_release.h"
#include "partner/secret_voice.h"
#include "tests/support/running_game.h"
#include "tests/support/source_folder.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/partners/small_figure.h"

using namespace Zeph;
using namespace Zeph::Partner;

namespace {

constexpr int shirube = 10103000, awake = shirube + 1, summer = 10103010;
constexpr int lawEnd = 400102001, chaosEnd = 400103001;

/// 1 normal, 2 law, 3 both (chaos is being read), 4 chaos, 5 both (law is being read).
User_Member Card(int memberId, int questId, int novelStatus) {
  User_Member card;
  card.user_member_id = 7;
  card.member_id = memberId;
  card.quest_id = questId;
  card.novel_status = novelStatus;
  return card;
}

class CardFromNear : public GameAtPage {
 protected:
  CardFromNear() {
    game.master->ReadCsvFile("m_quest_member", SourceFolder() / "tests/partner/m_quest_member.csv");
    game.master->ReadCsvFile("m_still", SourceFolder() / "tests/storylibrary/tables/m_still.csv");
  }

  GameManager& game = *GameManager::Instance();

  void Own(const std::vector<User_Member>& cards) {
    game.user->user_member = cards;
    game.userModel->Initialize();
  }
  void Come(const CharDetailCanvasController::Args& args) { GameAtPage::Come("CharDetail", args); }
  std::string Text(const char* name) { return Part(name).Get<Label>()->Text(); }
  static SimpleDialog* Dialog() { return dynamic_cast<SimpleDialog*>(DialogManager::Instance()->Current()); }
  /// The first line that a dialog says.
  std::string Told() {
    Run(0.5);
    const std::string all = Dialog() ? Dialog()->Msg->Text() : "";
    return all.substr(0, all.find('\n'));
  }
  void CloseDialogs() {
    DialogManager::Instance()->DismissAll();
    Run(1);
  }
  void Release(const User_Member& card, NovelType asked) {
    SecretStoryReleaseController::Initialize(card, asked, {});
  }
};

TEST_F(CardFromNear, WhoDoesNotSayWhoseItIsSeesTheLastOneOrTheFirst) {
  User_Member second = Card(10105000, 0, 1);
  second.user_member_id = 8;
  const auto look = [this](const Row<User_Member>& card) {
    Come({.userMember = card});
    const std::string name = Text("txtCharaName");
    Page("CharDetail")->StartNextScene("A");
    Run(1);
    return name;
  };
  Own({Card(shirube, 0, 1), second});
  EXPECT_EQ(look(nullptr), "標");
  look(game.user->user_member.At(1));
  EXPECT_EQ(look(nullptr), "刻");
  Own({Card(summer, 0, 1)});  // another player
  EXPECT_EQ(look(nullptr), "標〈打ち水〉");
}

TEST_F(CardFromNear, WhoComesOutOfAStoryGoesBackPastIt) {
  Own({Card(shirube, 0, 1)});
  const struct {
    const char *prevScene, *back;
  } cases[] = {{"", "B"}, {"A", "A"}};
  for (const auto& [prevScene, back] : cases) {
    GameAtPage::Come("A");
    GameAtPage::Come("B");
    Come({.returnData = std::string("!"), .prevScene = prevScene});
    std::string got;
    TestPage::onStart[back] = [&](TestPage& page) { got = page.GetArgs<std::string>(); };
    app.input.BackKey();
    Run(2);
    EXPECT_EQ(Loaded() + got, std::string(back) + "!");
    TestPage::onStart.clear();
  }
}

TEST_F(CardFromNear, WithoutACardThePageComesAndLeadsBack) {
  Own({});
  Come({.returnData = std::string("back")});
  EXPECT_FALSE(Page("CharDetail")->IsFade());
  EXPECT_FALSE(Part("goCard").IsActive());
  std::string got;
  TestPage::onStart["A"] = [&](TestPage& page) { got = page.GetArgs<std::string>(); };
  Page("CharDetail")->NavigatePrev(Page("CharDetail"), "");
  Run(2);
  EXPECT_EQ(Loaded() + got, "Aback");
}

TEST_F(CardFromNear, ACardThatIsNoPartnerHasNothingToSay) {
  auto cards = game.master->m_member.Copy();
  cards[0].member_category = 2;
  cards[0].pose_name = "";
  game.master->m_member = cards;
  Own({Card(cards[0].member_id, 0, 1)});
  Come({});
  EXPECT_EQ(TakeLog(), std::vector<std::string>{});
  EXPECT_FALSE(Page("CharDetail")->IsFade());
  EXPECT_EQ(Text("txtLevel") + " " + Text("txtOverlimit") + " " + Text("txtHp"), "--/-- -/- --");
  for (const char* part : {"goSkillGroup", "btnSecret", "btnStory", "btnStill", "sdChara"}) {
    EXPECT_FALSE(Part(part).IsActive()) << part;
  }
  Part("btnProfile").Get<Button>()->clicked.Emit();
  Run(0.5);
  EXPECT_FALSE(Part("btnCv").IsActive());
}

TEST_F(CardFromNear, HisVoiceEndsWithThePage) {
  Own({Card(shirube, 0, 1)});
  const auto& voice = AppMgrs::Audio()->sourceVoice;
  Come({});
  EXPECT_TRUE(voice->IsPlaying()) << "he greets the player";
  Page("CharDetail")->StartNextScene("A");
  Run(1);
  EXPECT_FALSE(voice->IsPlaying());
}

TEST_F(CardFromNear, WhoseFigureIsMissingIsStillTold) {
  auto cards = game.master->m_member.Copy();
  for (m_Member& card : cards) card.pose_name = "nobody";
  game.master->m_member = cards;
  Own({Card(shirube, 0, 1)});
  Come({.userMember = game.user->user_member.At(0)});
  EXPECT_FALSE(TakeLog().empty());
  EXPECT_FALSE(Page("CharDetail")->IsFade());
  EXPECT_EQ(Text("txtCharaName") + Text("txtLevel"), "標1/50");
}

TEST_F(CardFromNear, ShowsTheCardAsItIsNowAndTheWaysThatItHas) {
  const struct {
    User_Member now;
    bool isDisabled;
    const char *level, *unread, *ways;
  } cases[] = {{Card(shirube, 0, 1), false, "1/50", "2", "story still "},
               {Card(shirube, 400101001, 1), true, "1/50", "", ""},
               {Card(awake, 0, 2), false, "1/70", "1", "story still release "},
               {Card(awake, chaosEnd, 3), false, "1/70", "", "story still release "},
               {Card(summer + 1, 0, 2), false, "1/70", "", "story still "}};
  for (const auto& [now, isDisabled, level, unread, ways] : cases) {
    // The page was opened before he awoke.
    const auto before = std::make_shared<User_Member>(Card(now.member_id / 10 * 10, 0, 1));
    Own({now});
    Come({.userMember = before, .isDisableChangeScene = isDisabled});
    std::string found;
    if (Part("btnStory").IsActive()) found += "story ";
    if (Part("btnStill").IsActive()) found += "still ";
    if (Part("btnStoryRelease").IsActive()) found += "release ";
    EXPECT_EQ(found, ways) << now.member_id;
    EXPECT_EQ(Text("txtLevel"), level) << now.member_id;
    EXPECT_TRUE(Part("sdChara").GetFirstBelow<SmallFigure>(true)->IsSomebody()) << "he is there in small, too";
    EXPECT_EQ(Part("badgeStory").IsActive() ? Part("badgeStory").FindBelow("txtNum")->Get<Label>()->Text() : "",
              unread)
        << now.member_id;
    Page("CharDetail")->StartNextScene("A");
    Run(1);
  }
}

TEST_F(CardFromNear, TellsWhoHeIsAndWhatTheCardIsWorth) {
  m_Member known = *game.master->m_member.Find(&m_Member::member_id, awake);
  known.min_hp = 11, known.min_atk = 12, known.min_heal = 13, known.deck_cost = 14, known.rarity = 4;
  game.master->m_member = {known};
  game.master->m_asset_chara = {{.chara_id = known.chara_id, .about = "灯台の番。"}};
  User_Member card = Card(awake, 0, 2);
  card.overlimit_count = GameConfig::Member::OVERLIMIT_MAX;
  card.skill_lv = 3;
  Own({card});
  Come({});
  EXPECT_EQ(Text("txtCharaAbout"), "灯台の番。");
  EXPECT_EQ(Text("txtHp") + " " + Text("txtAtk") + " " + Text("txtHeal") + " " + Text("txtCost"), "11 12 13 14");
  EXPECT_TRUE(Text("txtSkill").ends_with("LV:3/10")) << Text("txtSkill");
  EXPECT_TRUE(Text("txtOverlimit").starts_with("<color=")) << "there is no more: " << Text("txtOverlimit");
  EXPECT_EQ(std::ranges::count_if(
                Part("marks").GetBelow<Image>(),
                [](const Image* mark) { return mark->node->name == "imgRarityStarArray" && mark->GetSprite(); }),
            4);
}

TEST_F(CardFromNear, WhatSkillsDoHasItsPlaceWhenItIsKnown) {
  Own({Card(shirube, 0, 1)});
  const auto look = [this] {
    Come({.userMember = game.user->user_member.At(0)});
    const float height = Part("imgPaper").Size().y;
    std::string told;
    for (const char* place : {"txtSkillDescription", "txtLeaderSkillDescription"}) {
      if (Part(place).IsActive()) told += Text(place) + "/";
    }
    Page("CharDetail")->StartNextScene("A");
    Run(1);
    return std::pair(told, height);
  };
  const auto [unknown, usual] = look();
  EXPECT_EQ(unknown, "");
  auto cards = game.master->m_member.Copy();
  for (m_Member& card : cards) card.skill_battle_id = 5;
  game.master->m_member = cards;
  game.master->m_skill_battle = {{.skill_battle_id = 5, .about = "敵をねむらせる。"}};
  game.master->m_skill_leader = {{.skill_leader_id = 1, .about = "みんなを守る。"}};
  const auto [known, higher] = look();
  EXPECT_EQ(known, "敵をねむらせる。/みんなを守る。/");
  EXPECT_GT(higher, usual + 40);
}

TEST_F(CardFromNear, ItsStillsAreThoseOfItsRoads) {
  const struct {
    User_Member card;
    std::vector<int> stills;
  } cases[] = {{Card(shirube, 0, 1), {400101001, 400101002}},
               {Card(awake, 0, 2), {lawEnd}},
               {Card(awake, 0, 5), {lawEnd, chaosEnd}},
               {Card(awake, 0, 3), {chaosEnd, lawEnd}},
               {Card(summer + 1, 0, 2), {400111001}}};
  for (const auto& [card, stills] : cases) {
    std::vector<int> found;
    for (const StillData& still : CharDetailListDialog::FindStills(UserMemberCustom(card))) {
      found.push_back(still.mStill->still_id);
    }
    EXPECT_EQ(found, stills) << card.member_id << " in " << card.novel_status;
  }
}

TEST_F(CardFromNear, ASecretVoiceBelongsToARoadThatWasRead) {
  std::vector<m_Asset_Message_Partner> lines;
  for (const char* voice : {"any", "normal", "law", "chaos", "law, too", "chaos, too"}) {
    auto& line = lines.emplace_back();
    line.member_id = shirube;
    line.message_category = 5001;
    line.use_type = voice[0] == 'a' ? 4 : voice[0] == 'n' ? 1 : voice[0] == 'l' ? 2 : 3;
    line.voice_name = voice;
  }
  game.master->m_asset_message_partner = lines;
  const struct {
    int questId, status;
    const char* voices;
  } cases[] = {{0, 2, "law "},
               {lawEnd, 2, "law "},
               {0, 4, "chaos "},
               {0, 3, "law "},
               {0, 5, "chaos "},
               {chaosEnd, 3, "any chaos chaos, too law law, too "},
               {lawEnd, 5, "any chaos chaos, too law law, too "}};
  for (const auto& [questId, status, voices] : cases) {
    Own({Card(awake, questId, status)});
    std::set<std::string> heard;
    for (int i = 0; i < 50; ++i) {
      heard.insert(SecretVoice::ChooseLine(UserMemberCustom(*game.user->user_member.At(0)))->voice_name);
    }
    std::string all;
    for (const auto& voice : heard) all += voice + " ";
    EXPECT_EQ(all, voices) << questId << " in " << status;
  }
  EXPECT_FALSE(SecretVoice::ChooseLine(UserMemberCustom(Card(awake, 0, 1)))) << "he has taken no road";

  // Beside a still any line of the road will do, whatever the card is reading.
  const struct {
    int law, chaos;
    const char* voices;
  } stills[] = {{0, 0, "any law law, too "},
                {lawEnd, 0, "any law law, too "},
                {0, chaosEnd, "any chaos chaos, too "},
                {lawEnd, chaosEnd, "any chaos chaos, too law law, too "}};
  for (const auto& [law, chaos, voices] : stills) {
    game.user->user_album = {{.member_id = awake, .quest_id = law, .novel_type = 2},
                             {.member_id = awake, .quest_id = chaos, .novel_type = 3}};
    std::set<std::string> heard;
    for (int i = 0; i < 100; ++i) {
      heard.insert(SecretVoice::ChooseLineOfStill(UserMemberCustom(Card(awake, 0, 2)))->voice_name);
    }
    std::string all;
    for (const auto& voice : heard) all += voice + " ";
    EXPECT_EQ(all, voices) << law << " " << chaos;
  }
  SecretVoice::Hear(std::make_shared<User_Member>(Card(shirube, 0, 1)));
  EXPECT_EQ(Told(), "覚醒するとシークレットボイスが");
  EXPECT_NE(Dialog()->Msg->Text().find("純艶"), std::string::npos);
  CloseDialogs();
  SecretVoice::Hear(std::make_shared<User_Member>(Card(summer, 0, 1)));
  EXPECT_EQ(Told(), "覚醒するとシークレットボイスが");
  EXPECT_EQ(Dialog()->Msg->Text().find("純艶"), std::string::npos) << "it has no roads";
}

TEST_F(CardFromNear, ASecretIsNeverAnEverydayLine) {
  for (const User_Member& card : {Card(awake, 0, 2), Card(awake, lawEnd, 5), Card(summer + 1, 0, 2)}) {
    Own({card});
    for (int i = 0; i < 50; ++i) {
      const auto line = SecretVoice::Hear(game.user->user_member.At(0));
      ASSERT_TRUE(line) << card.member_id;
      EXPECT_EQ(line->use_type, 4) << line->serif;
    }
  }
}

TEST_F(CardFromNear, ASecondSecretWaitsUntilBothRoadsWereRead) {
  const auto secrets = [this](const User_Member& card) {
    Own({card});
    std::set<std::string> heard;
    for (int i = 0; i < 50; ++i) heard.insert(SecretVoice::Hear(game.user->user_member.At(0))->voice_name);
    return heard;
  };
  const auto law = secrets(Card(awake, lawEnd, 2)), chaos = secrets(Card(awake, 0, 4));
  EXPECT_EQ(law.size(), 1u);
  EXPECT_EQ(chaos.size(), 1u);
  EXPECT_NE(law, chaos);
  EXPECT_EQ(secrets(Card(awake, 0, 3)), law) << "the second road has only begun";
  EXPECT_GT(secrets(Card(awake, chaosEnd, 3)).size(), 1u);
}

TEST_F(CardFromNear, AnotherRoadHasItsPrice) {
  const User_Member atTheEnd = Card(awake, lawEnd, 2);
  const struct {
    int keys, stones;
    const char *first, *count;
  } cases[] = {{1, 99, "艶のルートを解放しますか？", "\n1 → 0\n"},
               {0, 10, "艶のルートを解放しますか？", "\n10 → 0\n"},
               {0, 9, "ベラムストーンが不足しているため", "所持数：9個"}};
  for (const auto& [keys, stones, first, count] : cases) {
    game.user->user_item = {User_Item{.item_id = 14, .amount = keys}};
    game.gameLibData->free = stones;
    Release(atTheEnd, NovelType::Chaos);
    EXPECT_EQ(Told(), first) << keys << " and " << stones;
    EXPECT_NE(Dialog()->Msg->Text().find(count), std::string::npos) << Dialog()->Msg->Text();
    CloseDialogs();
  }
  Release(Card(awake, 0, 2), NovelType::Chaos);
  EXPECT_EQ(Told(), "最終話まで読むことで");
  CloseDialogs();
  // Nothing was written for it.
  game.master->m_quest_member =
      game.master->m_quest_member.Where([](const auto& row) { return row.novel_type != 3; });
  Release(atTheEnd, NovelType::Chaos);
  EXPECT_EQ(Told(), "");
}

TEST_F(CardFromNear, AnAnswerOpensTheRoadOfTheCardThatItNames) {
  User_Member other = Card(10105001, 400202001, 2);
  other.user_member_id = 8;
  Own({Card(awake, lawEnd, 2), other});
  game.user->user_item = {User_Item{.item_id = 14, .amount = 3}};
  const auto release = std::make_shared<SecretStoryReleaseController>(*game.user->user_member.At(0), nullptr);
  const auto cards = [this] {
    std::string all;
    for (const User_Member& card : game.user->user_member) {
      all += std::to_string(card.novel_status) + "/" + std::to_string(card.quest_id) + " ";
    }
    return all;
  };
  const nlohmann::json strange = {{"user_member_id", 8}, {"novel_status", 3}, {"quest_id", 0}};
  const nlohmann::json own = {{"user_member_id", "7"}, {"novel_status", "3"}, {"quest_id", 0}};
  release->OnReleased({{"table", {{"user_member", {strange}}}}});
  EXPECT_EQ(Told(), "") << "nothing has opened";
  EXPECT_EQ(cards(), "2/400102001 2/400202001 ");
  release->OnReleased(
      {{"table", {{"user_member", {strange, own}}, {"user_item", {{{"item_id", 14}, {"amount", 2}}}}}}});
  EXPECT_EQ(Told(), "艶のルートが");
  EXPECT_EQ(cards(), "3/0 2/400202001 ");
  EXPECT_EQ(game.user->user_item.At(0)->amount, 2);
  EXPECT_TRUE(game.userModel->GetUserMember(7)->IsAnotherStoryReleased());
}

}  // namespace
