#include "storylibrary/quest_new_story_canvas_controller.h"

#include <functional>
#include <initializer_list>
#include <tuple>

#include "data/master_data_pack.h"
#include "data/partners/user_member_custom.h"
#include "data/partners/user_model.h"
#include "data/user_data_pack.h"
#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/widgets/toggle.h"
#include "game/game_manager.h"
#include "storylibrary/user_member_filter_dialog.h"
#include "tests/storylibrary/dialog_reader.h"
#include "tests/support/running_game.h"
#include "ui/lists/scroll_list_controller.h"

using namespace Zeph;
using namespace Zeph::Filter;

namespace {

using Name = StillListFilter::REFINE_PARTNER_NAME;

/// 標 and 刻 in summer, 標 himself and 蕗 in winter, in the order in which they came.
class NewStories : public DialogReader {
 protected:
  NewStories() {
    Own({10103010, 10105010, 10103000, 10101030});
    partners.SetNewStory();
  }
  void Own(std::initializer_list<int> members) {
    std::vector<User_Member> cards;
    std::vector<User_Album> album;
    for (const int id : members) {
      User_Member card;
      card.user_member_id = cards.size() + 1;
      card.member_id = id;
      card.novel_status = 1;
      cards.push_back(card);
      album.push_back({.member_id = id, .novel_type = 1});
    }
    user.user_member = cards;
    user.user_album = album;
    partners.Initialize();
  }
  static std::string Letters(const UserMemberFilterModel& model) {
    std::string letters;
    for (const auto& card : model.FilteredUserMembers()) letters += "abcd"[card->user_member_id - 1];
    return letters;
  }
  /// The filter, which the page opens.
  UserMemberFilterDialog* OpenFilter() {
    Come<Library::QuestNewStoryCanvasController>();
    Tap(Part("btnFilter"));
    return dynamic_cast<UserMemberFilterDialog*>(DialogManager::Instance()->Current());
  }
  size_t RowCount() { return Part("scrollController").GetBelow<ListRow>().size(); }

  Model::UserModel& partners = *GameManager::Instance()->userModel;
};

TEST_F(NewStories, CardsAreSortedAndSortedOut) {
  const auto sort = [](SortType type, bool isDescending) {
    return [=](UserMemberFilterModel& m) { m.sortType = type, m.isOrderByDescending = isDescending; };
  };
  const struct {
    const char* what;
    std::function<void(UserMemberFilterModel&)> set;
    const char* found;
  } cases[] = {
      {"nothing", [](auto&) {}, "cdab"},
      {"one a person", [](auto& m) { m.SetPartnerDisplay(false); }, "dab"},
      {"a colour", [](auto& m) { m.conditions.conditionsAttribute[1] = true; }, "ca"},
      {"a colour and a rarity",
       [](auto& m) { m.conditions.conditionsAttribute[1] = m.conditions.conditionsRarity[2] = true; }, "c"},
      {"a row of names", [](auto& m) { m.conditions.partnerNameId = Name::MA; }, "cab"},
      {"as they came", sort(SortType::ACQUISITION, false), "abcd"},
      {"the latest first", sort(SortType::ACQUISITION, true), "dcba"},
      {"by colour", sort(SortType::ATTRIBUTE, false), "cadb"},
      {"rarer ones last", sort(SortType::RARITY, false), "dabc"},
      {"rarer ones first", sort(SortType::RARITY, true), "cdab"},
  };
  for (const auto& [what, set, found] : cases) {
    UserMemberFilterModel model;
    set(model);
    EXPECT_EQ(Letters(model), found) << what;
    model.SetPartnerDisplay(true);
  }
  // As far read as the other one, and higher: that counts before who came first.
  partners.GetUserMember(3)->level = 50;
  UserMemberFilterModel().SetPartnerDisplay(false);
  EXPECT_EQ(Letters(UserMemberFilterModel()), "cdb");
  EXPECT_FALSE(UserMemberFilterModel().IsAllDisplay()) << "it is remembered";
}

TEST_F(NewStories, ACardWithoutWhatIsAskedForIsntListed) {
  auto cards = master.m_member.Copy();
  for (m_Member& card : cards) {
    if (card.member_id == 10103010) card.attribute = "N", card.rarity = 7, card.ip_id = 99;
  }
  master.m_member = cards;
  partners.Initialize();
  partners.SetNewStory();
  EXPECT_EQ(Letters(UserMemberFilterModel()).size(), 4u);
  const auto find = [](auto set) {
    UserMemberFilterModel model;
    set(model.conditions);
    return Letters(model);
  };
  EXPECT_EQ(find([](auto& c) { c.conditionsAttribute.fill(true); }), "cdb");
  EXPECT_EQ(find([](auto& c) { c.conditionsRarity.fill(true); }), "cdb");
  EXPECT_EQ(find([](auto& c) { c.conditionAssetIps.begin()->second = true; }), "cdb");
}

TEST_F(NewStories, ASearchThatFindsNobodyLeavesTheList) {
  Come<Library::QuestNewStoryCanvasController>();
  ASSERT_EQ(RowCount(), 4u);
  Tap(Part("btnFilter"));
  auto* dialog = dynamic_cast<UserMemberFilterDialog*>(DialogManager::Instance()->Current());
  ASSERT_TRUE(dialog);
  dialog->tglConditionsAttribute[0]->SetOn(true);
  Tap(*dialog->Positive->node);
  EXPECT_EQ(RowCount(), 4u);
  DialogManager::Instance()->Dismiss();
  Run(1);
  ASSERT_EQ(DialogManager::Instance()->Current(), dialog) << "one can search again";
  dialog->tglConditionsAttribute[3]->SetOn(true);
  Tap(*dialog->Positive->node);
  EXPECT_EQ(RowCount(), 1u);
  Part("btnNotAllDisplay").Get<Toggle>()->SetOn(true);
  EXPECT_EQ(RowCount(), 1u);
  Part("btnAllDisplay").Get<Toggle>()->SetOn(true);
  EXPECT_EQ(RowCount(), 4u) << "everything is everything";
}

TEST_F(NewStories, AResetBringsEverybodyBack) {
  UserMemberFilterModel().SetPartnerDisplay(false);
  Come<Library::QuestNewStoryCanvasController>();
  ASSERT_EQ(RowCount(), 3u);
  Tap(Part("btnFilter"));
  auto* dialog = dynamic_cast<UserMemberFilterDialog*>(DialogManager::Instance()->Current());
  ASSERT_TRUE(dialog);
  Tap(*dialog->Negative->node);
  dialog->btnSort[0]->SetOn(true);
  dialog->btnOrderBy->SetOn(true);
  EXPECT_EQ(dialog->btnOrderBy->label->Text(), "昇順") << "where the next tap leads";
  Tap(*dialog->Positive->node);
  EXPECT_EQ(RowCount(), 4u);
  EXPECT_TRUE(Part("btnAllDisplay").Get<Toggle>()->IsOn());
  EXPECT_TRUE(UserMemberFilterModel().IsAllDisplay()) << "also next time";
  EXPECT_EQ(Part("scrollController").GetBelow<ListRow>()[0]->Part<Button>().label->Text(), "蕗〈冬ごもり〉")
      << "the latest first, as was asked for";
}

TEST_F(NewStories, WhoComesBackFindsTheListWhereItWas) {
  Own({10103010, 10105010, 10103000, 10101030, 10105000, 10101000, 10101010, 10103030, 10105030});
  Come<Library::QuestNewStoryCanvasController>();
  const auto list = [this] { return Part("scrollController").Get<ScrollListController>()->scroller; };
  list()->SetOffset({0, 200});
  Run(0.5);
  Tap(*Part("scrollController").GetBelow<ListRow>()[2]->node);
  Run(1);
  ASSERT_EQ(Loaded(), "CharDetailStory");
  Page(Loaded())->onPrevClick();
  Run(2);
  ASSERT_EQ(Loaded(), "QuestNewStory");
  EXPECT_EQ(list()->Offset().y, 200);
}

TEST_F(NewStories, OnlyAChoiceChangesAFilter) {
  auto* dialog = OpenFilter();
  ASSERT_TRUE(dialog);
  StillListFilter chosen = dialog->Filter();
  chosen.partnerNameId = chosen.actorNameId = Name::MA;
  chosen.charaId = chosen.cvId = 2;
  dialog->SetFilter(chosen);
  const auto back = [this] {
    DialogManager::Instance()->Current()->OnClickBackKey();
    Run(1);
  };
  for (const auto& button : {dialog->btnPartner, dialog->btnActor}) {
    Tap(*button->node);
    ASSERT_NE(DialogManager::Instance()->Current(), dialog);
    const auto* rows = DialogManager::Instance()->Current()->node->GetFirstBelow<RecyclingList>();
    EXPECT_GT(rows->StartDataIndex(), 0) << "the list is longer than its window";
    EXPECT_GE(rows->EndDataIndex(), static_cast<int>(Name::MA)) << "and opens where one sees the choice";
    Choose(static_cast<int>(Name::KA));  // only opens its names
    back();
    back();
    ASSERT_EQ(DialogManager::Instance()->Current(), dialog);
  }
  const StillListFilter& kept = dialog->Filter();
  EXPECT_EQ(std::tuple(kept.partnerNameId, kept.charaId), std::tuple(Name::MA, 2));
  EXPECT_EQ(std::tuple(kept.actorNameId, kept.cvId), std::tuple(Name::MA, 2));
}

TEST_F(NewStories, AWholeRowOfNamesIsItsOnlyPersonOrNobody) {
  auto* dialog = OpenFilter();
  ASSERT_TRUE(dialog);
  const struct {
    Name row;
    const char* shown;
  } cases[] = {{Name::MA, "ま行"}, {Name::TA, "蔓野 蕗"}, {Name::WA, "すべて"}};
  for (const auto& [row, shown] : cases) {
    Tap(*dialog->btnPartner->node);
    Choose(static_cast<int>(row));
    Choose(0);
    ASSERT_EQ(DialogManager::Instance()->Current(), dialog);
    EXPECT_EQ(dialog->btnPartner->label->Text(), shown);
  }
  EXPECT_EQ(dialog->Filter().partnerNameId, Name::NONE);
}

/// Also whom nobody can meet yet, but not who is no partner.
TEST_F(NewStories, ARowNamesItsPartnersAsTheTableDoes) {
  const int row = static_cast<int>(Name::MA);
  master.m_asset_chara = {{.chara_id = 5, .name = "丙", .kana = "c", .search_id = row},
                          {.chara_id = 4, .name = "甲", .kana = "a", .search_id = row},
                          {.chara_id = 6, .name = "乙", .kana = "b", .search_id = row},
                          {.chara_id = 7, .name = "丁", .kana = "d", .search_id = row + 1}};
  auto cards = master.m_member.Copy();
  for (const auto& [chara, category] : {std::pair(4, 1), {5, 1}, {6, 2}, {7, 1}}) {
    cards.push_back(cards.front());
    cards.back().member_id = chara;
    cards.back().chara_id = chara;
    cards.back().member_category = category;
    cards.back().open_date = "2099-01-01 00:00:00";
  }
  master.m_member = cards;
  auto* dialog = OpenFilter();
  ASSERT_TRUE(dialog);
  Tap(*dialog->btnPartner->node);
  Choose(row);
  EXPECT_EQ(Choices(), "全て 丙 甲 ");
}

TEST_F(NewStories, ATitleThatIsChosenAloneIsNamed) {
  master.m_asset_ip = {{.ip_id = 1, .name = "灯台書庫", .order_no = 3},
                       {.ip_id = 2, .name = "海底郵便局", .order_no = 5}};
  auto* dialog = OpenFilter();
  ASSERT_TRUE(dialog);
  std::string shown;
  for (const auto& [first, second] : {std::pair(false, false), {false, true}, {true, true}, {true, false}}) {
    StillListFilter chosen = dialog->Filter();
    chosen.conditionAssetIps = {{3, first}, {5, second}};
    dialog->SetFilter(chosen);
    shown += dialog->btnConditionsTitle->label->Text() + " ";
  }
  EXPECT_EQ(shown, "すべて 海底郵便局 選択済み 灯台書庫 ");
}

TEST_F(NewStories, WithoutAnyThePageSaysSo) {
  user.user_album = {};
  Come<Library::QuestNewStoryCanvasController>();
  EXPECT_TRUE(Part("txtNoNewStory").IsActive());
  EXPECT_FALSE(Part("goTools").IsActive());
  EXPECT_FALSE(Part("btnReward").IsActive());
}

}  // namespace
