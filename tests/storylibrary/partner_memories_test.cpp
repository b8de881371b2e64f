#include "storylibrary/quest_partner_story_canvas_controller.h"

#include <array>
#include <cmath>
#include <set>

#include "data/master_data_pack.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"
#include "engine/scene/node.h"
#include "engine/scene/style.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/widgets/toggle.h"
#include "engine/window/offscreen.h"
#include "game/game_manager.h"
#include "storylibrary/filtering_list.h"
#include "storylibrary/quest_partner_story_detail_canvas_controller.h"
#include "storylibrary/still_filter_dialogs.h"
#include "tests/storylibrary/dialog_reader.h"
#include "tests/support/running_game.h"
#include "tests/support/source_folder.h"

using namespace Zeph;
using namespace Zeph::Quest;
using Memory::Partner::Top::FilteringList::Filtering;

namespace {

namespace Top = Memory::Partner::Top;
namespace Detail = Memory::Partner::Detail;
using State = StillListFilter::REFINE_STATE;
using Name = StillListFilter::REFINE_PARTNER_NAME;

constexpr int shirube = 10103000, morningGlory = 10101010;

class PartnerMemories : public DialogReader {
 protected:
  /// 標 has read one of his three roads to its end, 蕗's summer is over, 刻 waits.
  PartnerMemories() {
    master.ReadCsvFile("m_quest_member", SourceFolder() / "tests/partner/m_quest_member.csv");
    user.user_album = {{.member_id = shirube, .quest_id = 400101002, .novel_type = 1},
                       {.member_id = shirube + 1, .quest_id = 0, .novel_type = 2},
                       {.member_id = shirube + 1, .quest_id = 0, .novel_type = 3},
                       {.member_id = 10105000, .quest_id = 0, .novel_type = 1},
                       {.member_id = morningGlory, .quest_id = 400311001, .novel_type = 1},
                       {.member_id = morningGlory + 1, .quest_id = 0, .novel_type = 2}};
    user.user_quest = {{400101002, 1}, {400311001, 1}};
    filter.Set();
  }
  static CharaStoryData Find(int memberId) {
    for (const auto& partner : DataAccess::GetMemoryMember()) {
      if (partner.member_id == memberId) return partner;
    }
    return {};
  }
  Zeph::Partner::StillListPartnerFilterSettingDialog* OpenFilter() {
    Tap(Part("btnSearch"));
    return dynamic_cast<Zeph::Partner::StillListPartnerFilterSettingDialog*>(DialogManager::Instance()->Current());
  }

  StillListFilter& filter = user.Member()->filterQuestPartnerStory;
};

TEST_F(PartnerMemories, AFilterFindsPartnersByTheirLookAndHowFarTheyWereRead) {
  const struct {
    const char* what;
    std::function<void(StillListFilter&)> set;
    const char* found;  // 標 刻 蕗, then the same in summer and in winter
  } cases[] = {
      {"nothing", [](auto&) {}, "abcdefghi"},
      {"two colours", [](auto& f) { f.conditionsAttribute[1] = f.conditionsAttribute[2] = true; }, "acdfgi"},
      {"a rarity", [](auto& f) { f.conditionsRarity[2] = true; }, "abc"},
      {"a row of names", [](auto& f) { f.partnerNameId = Name::MA; }, "abdegh"},
      {"a name wins over its row", [](auto& f) { f.partnerNameId = Name::MA, f.charaId = 2; }, "beh"},
      {"a name without a row", [](auto& f) { f.charaId = 2; }, "beh"},
      {"a row of voices", [](auto& f) { f.actorNameId = Name::HA; }, "bcefhi"},
      {"met", [](auto& f) { f.refineState = State::Met; }, "abf"},
      {"not met", [](auto& f) { f.refineState = State::NotMet; }, "cdeghi"},
      {"a season awakens to roads without a story", [](auto& f) { f.refineState = State::CompletedStory; }, "f"},
      {"not completed", [](auto& f) { f.refineState = State::NotCompletedStory; }, "abcdeghi"},
      {"met, with a colour", [](auto& f) { f.refineState = State::Met, f.conditionsAttribute[1] = true; }, "a"},
  };
  auto everybody = DataAccess::GetMemoryMember();
  std::erase_if(everybody, [this](const CharaStoryData& partner) {  // others may have come since
    return !master.m_quest_member.Find(&m_Quest_Member::member_id, partner.member_id);
  });
  ASSERT_EQ(everybody.size(), 9u);
  for (const auto& [what, set, found] : cases) {
    StillListFilter condition;
    condition.Set();
    set(condition);
    std::string letters;
    for (const auto& partner : Filtering(condition, everybody)) {
      const auto same = std::ranges::find(everybody, partner.member_id, &CharaStoryData::member_id);
      letters += static_cast<char>('a' + (same - everybody.begin()));
    }
    EXPECT_EQ(letters, found) << what;
  }
  // A last story that was never finished is neither.
  user.user_quest = {};
  StillListFilter condition;
  condition.refineState = State::CompletedStory;
  EXPECT_TRUE(Filtering(condition, {Find(morningGlory)}).empty());
  condition.refineState = State::NotCompletedStory;
  EXPECT_TRUE(Filtering(condition, {Find(morningGlory)}).empty());
}

/// It names whom one can meet by now, as they are read, and voices in their order.
TEST_F(PartnerMemories, ARowOfNamesIsAConditionItself) {
  const int row = static_cast<int>(Name::KA);
  master.m_asset_chara = {{.chara_id = 1, .name = "丙", .kana = "c", .search_id = row, .order_no = 1},
                          {.chara_id = 2, .name = "甲", .kana = "a", .search_id = row, .order_no = 2},
                          {.chara_id = 9, .name = "乙", .kana = "b", .search_id = row, .order_no = 3},
                          {.chara_id = 3, .name = "丁", .kana = "d", .search_id = row + 1, .order_no = 4}};
  master.m_asset_cv = {{.cv_id = 1, .name = "笛", .search_id = row, .order_no = 2},
                       {.cv_id = 2, .name = "鈴", .search_id = row, .order_no = 1},
                       {.cv_id = 3, .name = "笙", .search_id = row + 1, .order_no = 3}};
  auto cards = master.m_member.Copy();
  cards.push_back(cards.front());
  cards.back().member_id = 20000000;
  cards.back().chara_id = 9;
  cards.back().open_date = "2099-01-01 00:00:00";
  master.m_member = cards;
  Come<Top::CanvasController>();
  auto* dialog = OpenFilter();
  ASSERT_TRUE(dialog);
  for (const auto& [button, names] :
       {std::pair(dialog->btnPartner, "すべて 甲 丙 "), {dialog->btnActor, "すべて 鈴 笛 "}}) {
    Tap(*button->node);
    Choose(row);
    EXPECT_EQ(Choices(), names);
    for (int i = 0; i < 2; ++i) {
      DialogManager::Instance()->Current()->OnClickBackKey();
      Run(1);
    }
    ASSERT_EQ(DialogManager::Instance()->Current(), dialog);
    EXPECT_EQ(button->label->Text(), "か行");
  }
}

TEST_F(PartnerMemories, ARoadKnowsTheCardThatReadsIt) {
  user.user_member = {{.user_member_id = 5, .member_id = morningGlory, .novel_status = 2},
                      {.user_member_id = 7, .member_id = shirube + 1, .novel_status = 4}};
  const CharaStoryData partner = Find(shirube);
  EXPECT_EQ(partner.ip_name, "灯台書庫");
  const struct {
    std::optional<CharaStoryData::HaveChara> road;
    uint64_t card;
    bool isPlayed;
  } cases[] = {{Find(morningGlory).normal, 5, true},
               {partner.normal, 0, true},
               {partner.evol01, 0, false},
               {partner.evol02, 7, false}};
  for (const auto& [road, card, isPlayed] : cases) {
    EXPECT_EQ(road->user_member_id, card);
    EXPECT_EQ(road->lv, card == 0 ? 0 : 1);
    EXPECT_EQ(road->is_played(), isPlayed);
    EXPECT_EQ(road->IsNoMet(), isPlayed && card != 0);
  }
  user.user_album = {{.member_id = shirube + 1, .quest_id = 400103001, .novel_type = 3}};
  EXPECT_TRUE(Find(shirube).evol02->IsNoMet()) << "his awakened road, once he has read there";
}

TEST_F(PartnerMemories, APartnerHasADoorForEachRoadThatSomebodyWrote) {
  const struct {
    int memberId, normal, law;
    int status;  // of the player's card; 0: he has none
    const char* doors;
  } cases[] = {
      {shirube, 0, 0, 0, "closed closed closed "},           {shirube, 0, 0, 1, "未読 closed closed "},
      {shirube, 400101001, 0, 1, "1/2 closed closed "},      {shirube, 400101002, 0, 2, "2/2* 未読 closed "},
      {shirube, 400101002, 400102001, 3, "2/2* 1/1* 未読 "}, {morningGlory, 400311001, 0, 0, "1/1* "},
  };
  for (const auto& [memberId, normal, law, status, doors] : cases) {
    User_Member card;
    card.user_member_id = 7;
    card.member_id = memberId + (status > 1 ? 1 : 0);
    card.novel_status = status;
    user.user_member = std::vector<User_Member>(status == 0 ? 0 : 1, card);
    user.user_album = {{.member_id = memberId, .quest_id = normal, .novel_type = 1},
                       {.member_id = memberId + 1, .quest_id = law, .novel_type = 2}};
    Come<Detail::CanvasController>({Find(memberId)});
    std::string seen;
    for (const char* road : {"日々", "純", "艶"}) {
      for (const auto* label : Page(Loaded())->node->GetBelow<Label>()) {
        if (label->Text() != road) continue;
        const Node& door = *label->node->GetAbove<Button>()->node;
        const bool isOpen = door.FindBelow("opened")->IsActive();
        seen += isOpen ? door.FindBelow("storyCount")->Get<Label>()->Text() : "closed";
        seen += door.FindBelow("storyComplete")->IsActive() ? "* " : " ";
      }
    }
    EXPECT_EQ(seen, doors) << memberId << " " << normal;
    Come("A");
  }
}

/// Neither blacker than the night around him, nor to be recognised: his face is as dark as his hair.
TEST_F(PartnerMemories, WhomOneHasntMetIsAShapeInTheDarkOfTheGame) {
  engine::Offscreen screen(app, 640, 1136);
  const auto shades = [&](const Box& part) {
    screen.Draw(true);
    const auto pixels = screen.Read();
    std::set<std::array<int, 3>> found;
    for (int y = static_cast<int>(568 - part.top); y < static_cast<int>(568 - part.bottom); ++y) {
      for (int x = static_cast<int>(part.left + 320); x < static_cast<int>(part.right + 320); ++x) {
        const uint8_t* pixel = &pixels[(static_cast<size_t>(y) * 640 + static_cast<size_t>(x)) * 4];
        found.insert({pixel[0], pixel[1], pixel[2]});
      }
    }
    return found;
  };
  const Color black = app.styles.ColorNamed("#000000");
  const auto byte = [](float part) { return static_cast<int>(std::lround(part * 255)); };
  const std::set<std::array<int, 3>> dark{{byte(black.r), byte(black.g), byte(black.b)}};

  Come<Top::CanvasController>();
  Run(2);
  const auto photographs = Part("snap").GetBelow<Button>();
  const auto face = [](const Node& photograph) {
    const Vec2 middle = photograph.FindBelow("chara")->WorldBounds().Middle();
    return Box{middle.x - 12, middle.y - 12, middle.x + 12, middle.y + 12};
  };
  EXPECT_GT(shades(face(*photographs[0]->node)).size(), 9u) << "標";
  EXPECT_EQ(shades(face(*photographs[2]->node)), dark) << "蕗";
  Come<Detail::CanvasController>({DataAccess::GetMemoryMember().at(2)});
  Run(2);
  EXPECT_EQ(shades({60, 260, 120, 320}), dark) << "where his face is";
}

TEST_F(PartnerMemories, AFilterThatLeavesFewerPagesShowsOneThatThereIs) {
  auto cards = master.m_member.Copy();
  const m_Member like = cards.front();
  for (int i = 1; i <= 60; ++i) {
    cards.push_back(like);
    cards.back().member_id = 20000000 + 10 * i;
    cards.back().attribute = i == 60 ? "P" : "R";
    cards.back().order_no = 100 + i;
  }
  master.m_member = cards;
  const auto pages = [this] { return Part("txtPage").Get<Label>()->Text(); };
  Come<Top::CanvasController>({.scroll_poz = 2});
  EXPECT_EQ(pages(), "3/3");
  auto* dialog = OpenFilter();
  ASSERT_TRUE(dialog);
  dialog->tglConditionsAttribute[4]->SetOn(true);
  Tap(*dialog->Positive->node);
  EXPECT_EQ(pages(), "1/1");
  Tap(*Part("snap").GetFirstBelow<Button>()->node);
  Run(1);
  ASSERT_EQ(Loaded(), "QuestPartnerStoryDetail");
  EXPECT_EQ(Page(Loaded())->GetArgs<Detail::CanvasController::Args>().data.member_id, 20000600);

  // The filter is still there, and the shelf that one came from isn't.
  Page(Loaded())->StartPrevScene(Top::CanvasController::Args{.scroll_poz = 2});
  Run(2);
  ASSERT_EQ(Loaded(), "QuestPartnerStory");
  EXPECT_EQ(pages(), "1/1");
  EXPECT_EQ(Part("snap").GetBelow<Button>().size(), 1u);
  EXPECT_FALSE(TakeLog().empty()) << "nobody has drawn all these people";
}

TEST_F(PartnerMemories, WithoutAPartnerAPageLeadsBack) {
  for (const char* page : {"QuestPartnerStoryDetail", "QuestPartnerStoryTale"}) {
    Page(Loaded())->StartNextScene(page);
    Run(4);
    EXPECT_EQ(Loaded(), "A") << page;
  }
}

TEST_F(PartnerMemories, AnEpisodeOpensWhenItWasReadAndHisLevelIsHighEnough) {
  auto road = *Find(shirube).normal;
  road.storyList[1].lv = 5;
  Come<Memory::Partner::Tale::CanvasController>({road});
  std::string rows;
  for (const auto* row : Part("scroller").GetBelow<Button>()) {
    for (const auto* label : row->node->GetBelow<Label>()) rows += label->Text() + " ";
  }
  EXPECT_EQ(rows, "未解放 必要パートナーレベル:5 ");
}

}  // namespace
