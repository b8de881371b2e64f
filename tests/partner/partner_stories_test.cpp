#include <algorithm>
#include <functional>
#include <map>
#include <set>

#include "core/config/quest.h"
#include "core/message_config.h"
#include "data/master_data_pack.h"
#include "data/partners/user_member_custom.h"
#include "data/user_data_pack.h"
#include "engine/pictures/sprite.h"
#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "partner/char_detail_story_canvas_controller.h"
#include "partner/partner_story_canvas_controller.h"
#include "partner/partner_story_list_canvas_controller.h"
#include "partner/route_stories.h"
#include "storylibrary/quest_partner_story_detail_canvas_controller.h"
#include "tests/support/running_game.h"
#include "tests/support/source_folder.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/lists/scroll_list_controller.h"
#include "ui/partners/small_figure.h"

using namespace Zeph;
using namespace Zeph::Partner;

namespace {

constexpr int shirube = 10103000;
constexpr int firstNormal = 400101001, lastNormal = 400101002, law = 400102001;

/// 1 normal, 2 law, 3 both (chaos is being read), 4 chaos, 5 both (law is being read).
User_Member Card(int memberId, int questId, int novelStatus) {
  User_Member card;
  card.user_member_id = 7;
  card.member_id = memberId;
  card.quest_id = questId;
  card.novel_status = novelStatus;
  return card;
}

class PartnerStories : public GameAtPage {
 protected:
  PartnerStories() { Master().ReadCsvFile("m_quest_member", SourceFolder() / "tests/partner/m_quest_member.csv"); }

  static MasterDataPack& Master() { return *GameManager::Instance()->master; }
  static UserDataPack& User() { return *GameManager::Instance()->user; }
  static Row<User_Member> Own(const User_Member& card) {
    User().user_member = {card};
    return User().user_member.At(0);
  }
  /// Everyday stories of cards that nobody has.
  static void AddBundles(int count) {
    auto stories = Master().m_quest_member.Copy();
    auto stages = Master().m_quest_stage.Copy();
    for (int i = 0; i < count; ++i) {
      const int quest = static_cast<int>(stages.size());
      stories.push_back({.quest_id = quest, .member_id = 10203000 + 10000 * quest, .lv = 1, .novel_type = 1});
      stages.push_back({.stage_id = quest, .quest_id = quest, .shop_id = 201});
    }
    Master().m_quest_member = stories;
    Master().m_quest_stage = stages;
  }
  /// Each row of a list, also when it has shown others before.
  void LookThrough(const char* list, const std::function<void(const ListRow&)>& look) {
    for (const float offset : {0, 900, 0}) {
      Part(list).Get<ScrollListController>()->scroller->SetOffset({0, offset});
      Frames(2);
      const auto rows = Part(list).GetBelow<ListRow>();
      ASSERT_FALSE(rows.empty());
      for (const ListRow* row : rows) look(*row);
    }
  }
  void Tap(const char* button) {
    Part(button).Get<Button>()->clicked.Emit();
    Run(1);
  }
  static std::string Told() {
    const auto* dialog = dynamic_cast<SimpleDialog*>(DialogManager::Instance()->Current());
    return dialog ? dialog->Msg->Text() : "";
  }
  /// "r" was read, "n" is the next one, "-" waits.
  static std::string Pattern(const std::vector<CharDetailListViewData>& rows) {
    std::string all;
    for (const auto& row : rows) all += !row.isRelease ? '-' : row.isNewStory ? 'n' : 'r';
    return all;
  }
};

TEST_F(PartnerStories, ARouteShowsWhatWasReadAndWhatIsNext) {
  // Three more stories before he awakens.
  auto stories = Master().m_quest_member.Copy();
  for (int i = 3; i <= 5; ++i) {
    stories.push_back({.quest_id = 400101000 + i, .member_id = shirube, .lv = 1, .episode_id = i, .novel_type = 1});
  }
  Master().m_quest_member = stories;
  struct Case {
    int memberId, questId, status;
    NovelType route;
    const char* rows;
  };
  for (const Case& c :
       {Case{shirube, 0, 1, NovelType::Normal, "n----"}, Case{shirube, lastNormal, 1, NovelType::Normal, "rrn--"},
        Case{shirube, 400101005, 1, NovelType::Normal, "rrrrr"},
        Case{shirube + 1, 0, 2, NovelType::Normal, "rrrrr"}, Case{shirube + 1, 0, 2, NovelType::Law, "n"},
        Case{shirube + 1, 0, 3, NovelType::Law, "r"}, Case{shirube + 1, 0, 3, NovelType::Chaos, "n"},
        Case{shirube + 1, law, 5, NovelType::Law, "r"}}) {
    const auto card = Own(Card(c.memberId, c.questId, c.status));
    const auto own = UserMemberCustom(*card).novelType;
    EXPECT_EQ(Pattern(GetRouteStories(OnRoute(*card, c.route), own)), c.rows)
        << c.questId << " in " << c.status << ", route " << static_cast<int>(c.route);
  }
}

TEST_F(PartnerStories, TheLibraryKnowsWhatWasEverRead) {
  User().user_member = {};
  User().user_album = {{.member_id = shirube, .quest_id = firstNormal, .novel_type = 1}};
  User_Member fromAlbum = Card(shirube, 0, 1);
  fromAlbum.user_member_id = 0;
  EXPECT_EQ(Pattern(GetReadStories(OnRoute(fromAlbum, NovelType::Normal))), "r-");
  EXPECT_EQ(Pattern(GetReadStories(OnRoute(fromAlbum, NovelType::Law))), "-");
}

TEST_F(PartnerStories, AClosedRouteSaysWhy) {
  const auto why = [](const User_Member& card, NovelType asked) {
    const auto reason = WhyClosed(UserMemberCustom(*Own(card)), asked);
    return reason ? reason->message.substr(0, reason->message.find('\n')) : "";
  };
  EXPECT_EQ(why(Card(shirube, lastNormal, 1), NovelType::Law), "最終話まで読むことで") << "he isn't awake";
  EXPECT_EQ(why(Card(shirube + 1, 0, 2), NovelType::Chaos), "最終話まで読むことで");
  EXPECT_EQ(why(Card(shirube + 1, 0, 5), NovelType::Chaos), "ルートは解放済みです");
  EXPECT_EQ(why(Card(shirube + 1, law, 2), NovelType::Law), "ストーリーは解放されています");
  EXPECT_EQ(why(Card(shirube + 1, law, 2), NovelType::Chaos), "");
}

TEST_F(PartnerStories, OfAnUnreadRouteItIsSaidHowToGetThere) {
  const struct {
    User_Member card;
    NovelType route;
    const char* way;
  } cases[] = {{Card(shirube, 0, 1), NovelType::Normal, "ルートは解放済みです"},
               {Card(shirube, lastNormal, 1), NovelType::Law, "最終話まで読むことで"},
               {Card(shirube + 1, 0, 2), NovelType::Law, "ルートは解放済みです"},
               {Card(shirube + 1, 0, 2), NovelType::Chaos, "最終話まで読むことで"},
               {Card(shirube + 1, law, 2), NovelType::Chaos, "パートナー詳細から"},
               {Card(shirube + 1, 0, 3), NovelType::Chaos, "ルートは解放済みです"}};
  for (const auto& [card, route, way] : cases) {
    const std::string told = WhyUnread(UserMemberCustom(*Own(card)), route).message;
    EXPECT_EQ(told.substr(0, told.find('\n')), way) << card.novel_status << " " << static_cast<int>(route);
  }
  User().user_member = {};
  const RouteNotice toMeet = WhyUnread(UserMemberCustom(Card(shirube, 0, 1)), NovelType::Normal);
  EXPECT_TRUE(toMeet.message.starts_with("ストーリーは未解放です")) << toMeet.message;
}

TEST_F(PartnerStories, BundlesAreSortedByTheirCards) {
  // Another card that belongs to the winter without saying so, one to nothing, and one without anything to read.
  auto stories = Master().m_quest_member.Copy();
  auto stages = Master().m_quest_stage.Copy();
  int quest = 1;
  for (const int card : {10103040, 10103090, 10103020, 10103020, 10103130}) {
    stories.push_back({.quest_id = quest, .member_id = card, .lv = 1, .episode_id = 1, .novel_type = 1});
    if (quest != 5) stages.push_back({.stage_id = quest, .quest_id = quest});
    ++quest;
  }
  Master().m_quest_member = stories;
  Master().m_quest_stage = stages;
  Own(Card(shirube + 1, 0, 2));

  std::string found;
  for (const auto& group : GetStoryGroups(Quest::MainMemberId{1})) {
    found += std::to_string(static_cast<int>(group.memberId) % 100) + group.imgPath.substr(6) +
             (group.userMember ? "+ " : " ");
    EXPECT_EQ(group.isSeasonal, group.imgPath != "banner_main");
  }
  EXPECT_EQ(TakeLog().size(), 3u) << "each that belongs nowhere is told";
  EXPECT_EQ(found, "0_main+ 10_swimsuit 20_swimsuit 30_xmas ");
  std::erase_if(stages, [](const auto& stage) { return stage.quest_id == GameConfig::Quest::SUMMER_PROLOGUE; });
  Master().m_quest_stage = stages;
  const auto summer = GetStoryGroups(Quest::MainMemberId{1}).at(1);
  EXPECT_TRUE(summer.isSeasonal) << "also when its prologue is missing";
  EXPECT_EQ(summer.prologueStageId, 0);
  TakeLog();
  EXPECT_EQ(Master().m_quest_stage[stages.size() - 1].shop_id, 0) << "the tables stay as they are";
}

/// Those of a season are open to everybody.
TEST_F(PartnerStories, WhomThePlayerHasntMetHasNoStoriesYet) {
  User().user_member = {};
  Come("PartnerStoryList", Quest::MainMemberId{1});
  EXPECT_TRUE(Part("figure").Get<SmallFigure>()->IsSomebody()) << "he waits below his book";
  const auto tap = [this](size_t bundle) {
    Part("partnerStoryList").GetBelow<ListRow>().at(bundle)->node->Get<Button>()->clicked.Emit();
    Run(1);
  };
  tap(0);
  EXPECT_TRUE(Told().starts_with("メインストーリーをクリアすると")) << Told();
  DialogManager::Instance()->DismissAll();
  Run(1);
  EXPECT_EQ(Loaded(), "PartnerStoryList");
  tap(1);
  EXPECT_EQ(Loaded(), "CharDetailStory");
}

TEST_F(PartnerStories, ABundleThatIsClosedLiesUnderASeal) {
  User().user_member = {};
  AddBundles(7);
  Come("PartnerStoryList", Quest::MainMemberId{1});
  std::set<bool> seen;
  LookThrough("partnerStoryList", [&seen](const ListRow& row) {
    const bool isEveryday = row.node->Get<Button>()->image->GetSprite()->name == "banner_main";
    EXPECT_EQ(row.Part<Node>("closed").IsActive(), isEveryday) << row.dataIndex;
    seen.insert(isEveryday);
  });
  EXPECT_EQ(seen.size(), 2u);
}

TEST_F(PartnerStories, AStoryThatWaitsHasALock) {
  auto stories = Master().m_quest_member.Copy();
  for (int i = 3; i <= 15; ++i) {
    stories.push_back({.quest_id = lastNormal, .member_id = shirube, .lv = 1, .episode_id = i, .novel_type = 1});
  }
  Master().m_quest_member = stories;
  Come("CharDetailStory", CharDetailStoryArgs{Own(Card(shirube, 0, 1)), {}, Quest::MainMemberId{1}});
  LookThrough("scrollController", [](const ListRow& row) {
    EXPECT_EQ(row.Part<Node>("filterMessage").IsActive(), row.dataIndex > 0) << row.dataIndex;
  });
}

TEST_F(PartnerStories, TenBundlesFillAPage) {
  const auto add = [&](int count) {
    AddBundles(count);
    Come("PartnerStoryList", Quest::MainMemberId{1});
  };
  add(7);
  EXPECT_FALSE(Part("pager").IsActive());
  Page(Loaded())->StartNextScene("A");
  Run(1);
  add(1);
  EXPECT_EQ(Part("txtPager").Get<Label>()->Text(), "1 / 2");
  EXPECT_FALSE(Part("btnPageBack").IsActive());
  Tap("btnPageNext");
  EXPECT_EQ(Part("txtPager").Get<Label>()->Text(), "2 / 2");
  EXPECT_FALSE(Part("btnPageNext").IsActive());
  Tap("btnPageBack");
  EXPECT_EQ(Part("txtPager").Get<Label>()->Text(), "1 / 2");
}

TEST_F(PartnerStories, TheBookOfTheStoryThatIsReadLiesInTheMiddle) {
  const auto middle = [this] { return Part("btnOpen").GetFirstBelow<Label>(true)->Text().substr(0, 3); };
  struct Case {
    int active;
    const char* name;
  };
  for (const Case& c : {Case{0, "蕗"}, Case{2, "刻"}, Case{77, "刻"}}) {
    User().user_quest_main = {};
    if (c.active) User().user_quest_main = {{.main_member_id = c.active, .active_flg = 1}};
    Come("PartnerStory");
    EXPECT_EQ(middle(), c.name) << c.active;
    Page(Loaded())->StartNextScene("A");
    Run(1);
  }
  Come("PartnerStory", std::string("B"));
  auto* page = static_cast<PartnerStoryCanvasController*>(Page("PartnerStory"));
  page->PageLeft();
  page->PageRight();
  page->PageRight();
  page->PageRight();
  EXPECT_EQ(middle(), "蕗") << "there is nobody behind the last one";
  EXPECT_FALSE(Part("PageRight").IsActive());
  page->onPrevClick();
  Run(1);
  EXPECT_EQ(Loaded(), "B");
}

TEST_F(PartnerStories, AReplayLeavesThePlayersCardAlone) {
  const auto card = Own(Card(shirube + 1, 0, 2));
  Come("CharDetailStory", CharDetailStoryArgs{card, {}, Quest::MainMemberId{1}});
  EXPECT_TRUE(Part("imgLawStory").IsActive());
  Tap("btnNormalStory");
  EXPECT_TRUE(Part("imgNormalStory").IsActive());
  Part("scrollController").GetBelow<ListRow>()[0]->node->Get<Button>()->clicked.Emit();
  Run(1);
  ASSERT_EQ(Told(), "このストーリーを再生しますか？");
  static_cast<SimpleDialog*>(DialogManager::Instance()->Current())->OnClick(1);
  Run(2);
  ASSERT_EQ(Loaded(), "Novel");
  const auto stored = User().user_member.At(0);
  EXPECT_EQ(stored->member_id, shirube + 1);
  EXPECT_EQ(stored->novel_status, 2);
}

TEST_F(PartnerStories, InTheLibraryAStoryThatIsMissingIsListedAndTellsIt) {
  const auto card = Own(Card(shirube, 0, 1));
  User().user_album = {{.member_id = shirube, .quest_id = lastNormal, .novel_type = 1}};
  Master().m_quest_stage =
      Master().m_quest_stage.Where([](const auto& stage) { return stage.quest_id != firstNormal; });
  const auto rows = [this] { return Part("scrollController").GetBelow<ListRow>(); };
  const CharDetailStoryArgs args{card, {}, Quest::MainMemberId{1}};
  Come("CharDetailStory", args);
  EXPECT_EQ(Told(), MessageConfig::NETWORK_DATA_ERROR) << "elsewhere at once";
  EXPECT_TRUE(rows().empty());
  DialogManager::Instance()->DismissAll();
  using Quest::Memory::Partner::Detail::CanvasController;
  Page(Loaded())->GoTo<CanvasController>({.data = Quest::DataAccess::GetMemoryMember().front()});
  Run(2);
  ASSERT_EQ(Loaded(), "QuestPartnerStoryDetail");
  Page(Loaded())->StartNextScene("CharDetailStory", args);
  Run(2);
  EXPECT_EQ(Told(), "");
  ASSERT_FALSE(rows().empty());
  rows()[0]->node->Get<Button>()->clicked.Emit();
  Run(1);
  EXPECT_EQ(Told(), MessageConfig::NETWORK_DATA_ERROR);
}

TEST_F(PartnerStories, ARouteThatNobodyWroteHasNeitherTabNorMark) {
  constexpr int morningGlory = 10101010;
  const auto lawOnly = Master().m_quest_member.Where([](const auto& row) { return row.novel_type != 3; });
  const struct {
    int memberId;
    Rows<m_Quest_Member> stories;
    const char* routes;
  } cases[] = {{shirube + 1, Master().m_quest_member, "law chaos "},
               {shirube + 1, lawOnly, "law "},
               {morningGlory + 1, Master().m_quest_member, ""}};
  for (const auto& [memberId, stories, routes] : cases) {
    Master().m_quest_member = stories;
    Come("CharDetailStory", CharDetailStoryArgs{Own(Card(memberId, 0, 2)), {}, Quest::MainMemberId{3}});
    std::string found;
    for (const auto& [tab, mark, name] : {std::tuple("btnLawStory", "imgReleaseStoryLaw", "law "),
                                          std::tuple("btnChaosStory", "imgReleaseStoryChaos", "chaos ")}) {
      EXPECT_EQ(Part(tab).IsActive(), Part(mark).IsActive());
      if (Part(tab).IsActive()) found += name;
    }
    EXPECT_EQ(found, routes) << memberId;
    EXPECT_FALSE(Part("txtEmpty").IsActive()) << memberId << " opens where there is a story";
    EXPECT_GT(Part("scrollController").GetBelow<ListRow>().size(), 0u);
    Page(Loaded())->StartNextScene("A");
    Run(1);
  }
}

TEST_F(PartnerStories, TheTabOfAClosedRouteHasALock) {
  for (const auto& [status, locks] : {std::pair(1, "純艶"), {2, "艶"}, {4, "純"}, {5, ""}}) {
    Come("CharDetailStory", CharDetailStoryArgs{Own(Card(shirube + (status > 1 ? 1 : 0), 0, status)), {}, {}});
    std::string found;
    for (const auto& [tab, name] :
         {std::pair("btnNormalStory", "日々"), {"btnLawStory", "純"}, {"btnChaosStory", "艶"}}) {
      if (Part(tab).FindBelow("lock")->IsActive()) found += name;
    }
    EXPECT_EQ(found, locks) << status;
    Page(Loaded())->StartNextScene("A");
    Run(1);
  }
}

TEST_F(PartnerStories, WithoutACardThePageIsEmptyAndLeadsBack) {
  Come("CharDetailStory", CharDetailStoryArgs{nullptr, {}, std::string("back")});
  EXPECT_TRUE(Part("txtEmpty").IsActive());
  std::string got;
  TestPage::onStart["A"] = [&](TestPage& page) { got = page.GetArgs<std::string>(); };
  Page("CharDetailStory")->onPrevClick();
  Run(1);
  EXPECT_EQ(Loaded(), "A");
  EXPECT_EQ(got, "back");
}

}  // namespace
