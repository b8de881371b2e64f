#include "partner/unit_list_canvas_controller.h"

#include <filesystem>

#include "data/master_data_pack.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/toggle.h"
#include "game/game_manager.h"
#include "net/cache/resource_data_pack.h"
#include "net/cache/util_file.h"
#include "net/game_lib_data.h"
#include "partner/char_detail_canvas_controller.h"
#include "partner/unit_icon_list.h"
#include "partner/unit_list_filter_dialogs.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/message_dialog.h"
#include "ui/lists/scroll_list_controller.h"
#include "ui/partners/member_thumbnail_view.h"

using namespace Zeph;
using namespace Zeph::Partner;

namespace {

using Order = UnitListFilter::ORDER_TYPE;
using Direction = UnitListFilter::ORDER_DIRECTION;

constexpr int shirube = 10103000, toki = 10105000, fuki = 10101000;

/// Cards of all kinds, got in the order of their letters: four partners, of whom "a" is there twice, what levels
/// them up and what sells.
class UnitList : public GameAtPage {
 protected:
  UnitList() {
    master.m_asset_ip = {{.ip_id = 1, .code_name = "lighthouse", .order_no = 7}, {.ip_id = 2, .order_no = 8}};
    master.m_member = {Card(shirube, "B", 3, 1, 1, 4),      Card(toki, "R", 4, 2, 1, 3),
                       Card(fuki, "X", 4, 1, 1, 2),         Card(shirube + 10, "R", 7, 1, 1, 1),
                       Card(shirube + 30, "G", 2, 1, 2, 6), Card(toki + 10, "G", 1, 2, 5, 5)};
    std::vector<User_Member> owned;
    for (const int id : {shirube, toki, fuki, shirube + 10, shirube, shirube + 30, toki + 10}) {
      User_Member card;
      card.user_member_id = owned.size() + 1;
      card.member_id = id;
      card.novel_status = 1;
      owned.push_back(card);
    }
    user.user_member = owned;
    filter.Set(Order::DEFAULT, Direction::DOWN);
  }
  /// As he ships, but for what the filter looks at.
  m_Member Card(int id, const char* attribute, int rarity, int title, int category, int order) const {
    m_Member card = *master.m_member.Find(&m_Member::member_id, id);
    card.attribute = attribute;
    card.rarity = rarity;
    card.ip_id = title;
    card.member_category = category;
    card.order_no = order;
    card.skill_battle_id = id == shirube ? 100 : id == toki ? 200 : 0;
    return card;
  }
  std::string Found() const {
    UnitListFilter::Cards all;
    for (size_t i = 0; i < user.user_member.size(); ++i) all.push_back(user.user_member.At(i));
    std::string letters;
    for (const auto& card : filter.Filtering(all)) letters += "abcdefg"[card->user_member_id - 1];
    return letters;
  }

  // ---- the page

  void Tap(Button& button) {
    button.clicked.Emit();
    Run(1);
  }
  template <class Dialog>
  static Dialog* Current() {
    return dynamic_cast<Dialog*>(DialogManager::Instance()->Current());
  }
  std::vector<UnitIcon*> Icons() { return Part("unitIconList").GetBelow<UnitIcon>(); }

  MasterDataPack& master = *GameManager::Instance()->master;
  UserDataPack& user = *GameManager::Instance()->user;
  UnitListFilter& filter = user.Member()->filterUnitList;
};

TEST_F(UnitList, CardsAreSortedAndSortedOut) {
  struct Case {
    const char* what;
    std::function<void(UnitListFilter&)> set;
    const char* found;
  };
  const auto order = [](Order type, Direction direction) {
    return [=](UnitListFilter& f) { f.orderType = type, f.orderDirection = direction; };
  };
  const std::vector<Case> cases{
      {"nothing", [](auto&) {}, "dcbaegf"},
      {"its own order has one direction", order(Order::DEFAULT, Direction::UP), "dcbaegf"},
      {"rarity, down", order(Order::RARITY, Direction::DOWN), "dcbaefg"},
      {"rarity, up", order(Order::RARITY, Direction::UP), "gfaecbd"},
      {"the latest first", order(Order::GET, Direction::DOWN), "gfedcba"},
      {"all partners have one level", order(Order::LEVEL, Direction::DOWN), "dcbaegf"},
      {"two attributes keep cards of none", [](auto& f) { f.conditionsAttribute = {true, true}; }, "dcbae"},
      {"all attributes", [](auto& f) { f.conditionsAttribute.fill(true); }, "dcbaegf"},
      {"a rarity keeps those above all", [](auto& f) { f.conditionsRarity[2] = true; }, "dae"},
      {"a kind", [](auto& f) { f.conditionsMember[1] = true; }, "dcbae"},
      {"a title", [](auto& f) { f.conditionAssetIps[8] = true; }, "bg"},
      {"a title, where cards are levelled up",
       [](auto& f) { f.conditionAssetIps[8] = true, f.SetPageName("Strengthening"); }, "bf"},
      {"two respects at once", [](auto& f) { f.conditionsMember[1] = f.conditionAssetIps[8] = true; }, "b"},
      {"skills that nobody knows", [](auto& f) { f.conditionsSkill[0] = true; }, "dcbaegf"},
  };
  for (const Case& c : cases) {
    filter.SetPageName("");
    filter.Set(Order::DEFAULT, Direction::DOWN);
    c.set(filter);
    EXPECT_EQ(Found(), c.found) << c.what;
  }
  master.m_skill_battle = {{.skill_battle_id = 100, .skill_category = 1},
                           {.skill_battle_id = 200, .skill_category = 3}};
  filter.Set(Order::DEFAULT, Direction::DOWN);
  filter.conditionsSkill = {true, true};
  EXPECT_EQ(Found(), "ae") << "who has no skill goes, too";
  filter.conditionsSkill.fill(true);
  EXPECT_EQ(Found(), "dcbaegf");
}

TEST_F(UnitList, ATitleThatTheTableHasTwiceIsOneChoice) {
  master.m_asset_ip = {{.ip_id = 2, .order_no = 9}, {.ip_id = 1, .order_no = 7}, {.ip_id = 2, .order_no = 8}};
  filter.Set(Order::DEFAULT, Direction::DOWN);
  EXPECT_EQ(filter.conditionAssetIps, (std::map<int, bool>{{7, false}, {8, false}}));
  filter.conditionAssetIps[8] = true;
  EXPECT_EQ(Found(), "bg");
}

TEST_F(UnitList, ConditionsThatLeaveNobodyAreToldOnceAndForgotten) {
  filter.conditionsMember[1] = true;
  Come("UnitList");
  ASSERT_EQ(Icons().size(), 5u);
  Tap(*Part("btnFilter").Get<Button>());
  auto* dialog = Current<UnitListFilterSettingDialog>();
  ASSERT_TRUE(dialog);
  dialog->tglConditionsMember[1]->SetOn(false);
  dialog->tglConditionsMember[2]->SetOn(true);
  dialog->btnOrder[7]->SetOn(true);
  Tap(*dialog->Positive);
  auto* alert = Current<MessageDialog>();
  ASSERT_TRUE(alert);
  EXPECT_TRUE(alert->Msg->Text().starts_with("並び替えできません"));
  EXPECT_EQ(Icons().size(), 5u);
  Tap(*alert->Neutral);
  ASSERT_EQ(DialogManager::Instance()->Current(), dialog);
  EXPECT_TRUE(dialog->tglConditionsMember[1]->IsOn());
  EXPECT_FALSE(dialog->btnOrder[7]->IsOn());

  // Resetting leaves the dialog open; then everybody comes, and the choice stays for the next visit.
  Tap(*dialog->Negative);
  ASSERT_EQ(DialogManager::Instance()->Current(), dialog);
  EXPECT_FALSE(dialog->tglConditionsMember[1]->IsOn());
  dialog->btnOrder[7]->SetOn(true);
  Tap(*dialog->Positive);
  EXPECT_FALSE(DialogManager::Instance()->Current());
  EXPECT_EQ(Icons().size(), 10u);
  EXPECT_EQ(filter.orderType, Order::GET);

  Tap(*Part("btnFilter").Get<Button>());
  app.input.BackKey();
  Run(1);
  EXPECT_FALSE(DialogManager::Instance()->Current());
  EXPECT_EQ(filter.orderType, Order::GET) << "the back key changes nothing";
}

TEST_F(UnitList, WhoShowsAFilterHearsWhatThePlayerChangesInIt) {
  const auto dialog = UnitListFilterSettingDialog::Create(filter);
  std::string heard;
  UnitListFilter next = filter;
  next.orderType = Order::RARITY;
  next.conditionsMember[1] = true;
  dialog->SetFilter(next, [&] { heard += std::to_string(static_cast<int>(dialog->Filter().orderType)); });
  EXPECT_EQ(heard, "");
  dialog->btnOrder[7]->SetOn(true);
  dialog->btnOrderDirection->SetOn(!dialog->btnOrderDirection->IsOn());
  dialog->tglConditionsRarity[2]->SetOn(true);
  EXPECT_EQ(heard, "777");
  EXPECT_EQ(dialog->Filter().orderDirection, Direction::UP);
  EXPECT_EQ(dialog->btnOrderDirection->label->Text(), "昇順");
}

TEST_F(UnitList, WorksAreChosenOneByOneOrAllAtOnce) {
  const std::filesystem::path logo = UtilFile::LocalDownloadPath() + "image/ip/2/ip_logo.png";
  std::filesystem::create_directories(logo.parent_path());
  std::filesystem::copy_file(
      UtilFile::LocalCachePath() + ResourceDataPack::Instance().GetResourcesFileName("image/ip/1/ip_logo.png"),
      logo);
  Come("UnitList");
  Tap(*Part("btnFilter").Get<Button>());
  auto* dialog = Current<UnitListFilterSettingDialog>();
  ASSERT_TRUE(dialog);
  Tap(*dialog->btnConditionsTitle);
  auto* works = Current<UnitListFilterTitleDialog>();
  ASSERT_TRUE(works);
  std::string chosen;  // after each tap on "all" or on one of the two
  for (const size_t row : {2, 1, 0, 0, 2}) {
    Tap(*works->titles->node->GetBelow<ListRow>().at(row)->node->Get<Button>());
    for (const auto& [order, isOn] : dialog->Filter().conditionAssetIps) chosen += isOn ? 'x' : '-';
    chosen += ' ';
  }
  EXPECT_EQ(chosen, "-x xx -- xx x- ");
  Tap(*works->Neutral);
  ASSERT_EQ(DialogManager::Instance()->Current(), dialog);
  EXPECT_EQ(dialog->btnConditionsTitle->Style(), "choices-made");
  Tap(*dialog->Positive);
  EXPECT_EQ(filter.conditionAssetIps, (std::map<int, bool>{{7, true}, {8, false}}));
  EXPECT_EQ(Part("btnFilter").Get<Button>()->Style(), "secondary-on") << "somebody is missing";
}

TEST_F(UnitList, SkillsAreToChooseFromOnceSomebodyKnowsThem) {
  const auto open = [this] {
    Come("UnitList");
    Tap(*Part("btnFilter").Get<Button>());
    const auto* dialog = Current<UnitListFilterSettingDialog>();
    const std::pair found(dialog->goSkill->IsActive(), dialog->node->Size().y);
    DialogManager::Instance()->DismissAll();
    Run(1);
    Come("B");
    return found;
  };
  const auto [isThere, height] = open();
  EXPECT_FALSE(isThere);
  master.m_skill_battle = {{.skill_battle_id = 100, .skill_category = 1}};
  const auto [isThereNow, higher] = open();
  EXPECT_TRUE(isThereNow);
  EXPECT_GT(higher, height);
}

TEST_F(UnitList, WhoHasNoCardsCanLeaveTheFilter) {
  user.user_member = {};
  Come("UnitList");
  EXPECT_EQ(Icons().size(), 0u);
  Tap(*Part("btnFilter").Get<Button>());
  auto* dialog = Current<UnitListFilterSettingDialog>();
  ASSERT_TRUE(dialog);
  dialog->tglConditionsRarity[5]->SetOn(true);
  Tap(*dialog->Positive);
  EXPECT_FALSE(DialogManager::Instance()->IsShow());
}

TEST_F(UnitList, MoreRoomIsForWhoHasStonesUntilThereIsNoMore) {
  struct Case {
    int stones, limit;
    const char* dialog;
  };
  for (const Case& c : {Case{2, 100, ""}, Case{3, 100, "UseItemDialog"}, Case{3, 400, "MessageDialog"}}) {
    GameManager::Instance()->gameLibData->free = c.stones;
    User_Status status = *user.user_status.At(0);
    status.max_member_num = c.limit;
    user.user_status = {status};
    Come("UnitList");
    Tap(*Part("btnLimit").Get<Button>());
    const auto* dialog = DialogManager::Instance()->Current();
    EXPECT_EQ(dialog ? dialog->node->name : "", c.dialog);
    DialogManager::Instance()->DismissAll();
    Run(1);
    Come("B");
  }
}

TEST_F(UnitList, TheLastRowIsFilledUpWithPlacesThatNobodyCanTap) {
  Come("UnitList");
  std::string places;
  for (const UnitIcon* icon : Icons()) places += icon->btnIcon->node->IsActive() ? 'x' : '-';
  EXPECT_EQ(places, "xxxxxxx---");
}

TEST_F(UnitList, TheLatestCardHasTheLargestIdHoweverLargeItIs) {
  constexpr uint64_t half = uint64_t{1} << 63;
  UnitListFilter::Cards cards;
  for (const uint64_t id : {half, uint64_t{1}, ~uint64_t{0}, uint64_t{0}, half - 1}) {
    cards.push_back(std::make_shared<const User_Member>(User_Member{.user_member_id = id}));
  }
  const auto ids = [&](Direction direction) {
    filter.Set(Order::GET, direction);
    std::vector<uint64_t> found;
    for (const auto& card : filter.Filtering(cards)) found.push_back(card->user_member_id);
    return found;
  };
  EXPECT_EQ(ids(Direction::UP), (std::vector<uint64_t>{0, 1, half - 1, half, ~uint64_t{0}}));
  EXPECT_EQ(ids(Direction::DOWN), (std::vector<uint64_t>{~uint64_t{0}, half, half - 1, 1, 0}));
}

TEST_F(UnitList, ForWhoIsTakenOutAWayBackLiesAtHisPlace) {
  Come("UnitList");
  auto& list = *Part("unitIconList").Get<UnitIconList>();
  const auto grounds = [this] {
    std::string told;
    for (const UnitIcon* icon : Icons())
      told += icon->takesOut->IsActive() ? 'o' : icon->empty->IsActive() ? '-' : 'x';
    return told;
  };
  const UnitIconData former = list.GetData(6);
  UnitIconData place(nullptr);
  place.isFormationRemove = true;
  list.SetData(6, place);
  Frames(2);
  EXPECT_EQ(grounds(), "xxxxxxo---");
  list.SetData(6, former);
  Frames(2);
  EXPECT_EQ(grounds(), "xxxxxxx---");
  EXPECT_FALSE(list.GetData(9).validIcon) << "the last row's blank places are there";
  list.SetData(9, former);
  Frames(2);
  EXPECT_EQ(grounds(), "xxxxxxx--x");
}

TEST_F(UnitList, AHeldCardOpensUnlessTheListIsScrolledAndTheListIsFoundAgain) {
  auto many = user.user_member.Copy();
  while (many.size() < 60) many.push_back(many.front());
  user.user_member = many;
  Come("UnitList");
  const Vec2 place = Icons()[7]->node->WorldBounds().Middle();
  app.input.PointerDown(0, place);
  app.input.PointerMove(0, place + Vec2{0, 20});
  app.input.PointerMove(0, place + Vec2{0, 160});
  Run(1);
  app.input.PointerUp(0, place + Vec2{0, 160});
  Run(2);
  ASSERT_EQ(Loaded(), "UnitList");
  const float position = Part("unitIconList").Get<UnitIconList>()->ScrollPosition();
  EXPECT_GT(position, 100);

  app.input.PointerDown(0, place);
  Run(0.5);
  EXPECT_FALSE(Page("UnitList")->IsFade());
  Run(0.2);
  app.input.PointerUp(0, place);
  Run(2);
  ASSERT_EQ(Loaded(), "CharDetail");
  app.input.BackKey();
  Run(2);
  ASSERT_EQ(Loaded(), "UnitList");
  EXPECT_EQ(Part("unitIconList").Get<UnitIconList>()->ScrollPosition(), position);
}

// ---------------------------------------------------------------- one card

TEST_F(UnitList, MarksLieOnACardUntilItsPlaceIsUsedAnew) {
  auto& icon = *app.templates.Instantiate("partners/UnitIcon")->Get<UnitIcon>();
  User_Member locked = user.user_member.front();
  locked.lock_flg = 1;
  UnitIconData place(std::make_shared<const User_Member>(locked));
  const auto marks = [&] {
    std::string names;
    const Node* all = icon.node->FindBelow("LOCK");
    if (!all) return names;
    for (const auto& mark : all->Parent()->Children()) {
      if (mark->IsActive()) names += mark->name + " ";
    }
    return names;
  };
  icon.UpdateData(UnitIconData(user.user_member.At(0)));
  EXPECT_EQ(marks(), "");
  place.marks = {UnitIcon::IconType::FAVORITE};
  place.battleNumber = 3;
  icon.UpdateData(place);
  EXPECT_EQ(marks(), "LOCK FAVORITE BATTLE_NUMBER ");
  EXPECT_EQ(icon.node->FindBelow("BATTLE_NUMBER")->GetFirstBelow<Image>()->GetSprite()->name, "common_icon_007");
  place = UnitIconData(place.userMember);
  place.isLockUndisplay = true;
  place.selectingNumber = 2;
  icon.UpdateData(place);
  EXPECT_EQ(marks(), "") << "a number only for a card that is selected";
  place.marks = {UnitIcon::IconType::SELECTED};
  icon.UpdateData(place);
  EXPECT_EQ(marks(), "N SELECTED ");
  icon.UpdateData({});
  EXPECT_EQ(marks(), "");
}

TEST_F(UnitList, ACardsCaptionTellsItsLevelOrHowManyThereAre) {
  auto& card = *app.templates.Instantiate("partners/Card")->Get<MemberThumbnailView>();
  card.text = card.node->AddChild().Add<Label>();
  using Format = MemberThumbnailView::TextFormatType;
  const auto caption = [&](Format format, const auto& shown) {
    card.formatType = format;
    card.Initialize(shown);
    return card.text->Text();
  };
  EXPECT_EQ(caption(Format::HAVING, user.user_member.At(0)), "所持:2");
  user.user_member = {};
  EXPECT_EQ(caption(Format::HAVING, master.m_member.At(0)), "所持:0");
  EXPECT_EQ(caption(Format::LEVEL, master.m_member.At(0)), "LV:1");
  EXPECT_EQ(caption(Format::LEVEL, master.m_member.At(5)), "LV:--");
  EXPECT_EQ(caption(Format::NONE, master.m_member.At(0)), "");
}

}  // namespace
