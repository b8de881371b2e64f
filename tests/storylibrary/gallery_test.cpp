#include <cmath>
#include <numeric>
#include <set>

#include "core/utility_date_time.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/pager.h"
#include "engine/widgets/toggle.h"
#include "game/game_manager.h"
#include "localserver/local_database.h"
#include "scenario/novel_share_data_args.h"
#include "storylibrary/gallery_canvas_controller.h"
#include "storylibrary/still_detail_button_manager.h"
#include "storylibrary/still_filter_dialogs.h"
#include "storylibrary/still_group_slider.h"
#include "storylibrary/still_records.h"
#include "tests/support/running_game.h"
#include "tests/support/source_folder.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/input/char_detail_zoom_scaler.h"
#include "ui/partners/sd_chara_dialog.h"
#include "ui/partners/small_figure.h"
#include "ui/system/footer.h"

using namespace Zeph;
using namespace Zeph::Partner;

namespace {

using REFINE_STATE = StillListFilter::REFINE_STATE;
using REFINE_PARTNER_NAME = StillListFilter::REFINE_PARTNER_NAME;

class Album : public GameAtPage {
 protected:
  Album() { filter.Set(); }

  static m_Still Still(int id, STILL_CATEGORY category, int whose, const char* date = "2020-01-01 00:00:00") {
    return {.still_id = id,
            .still_num = 1,
            .still_category = static_cast<int>(category),
            .search_member_id = whose,
            .open_date = date};
  }
  /// Their ids; a * stands behind those that the player has.
  std::string Found(STILL_CATEGORY category) const {
    std::string ids;
    for (const StillData& still : FindStills(category, filter)) {
      ids += std::to_string(still.mStill->still_id) + (still.isRelease ? "* " : " ");
    }
    return ids;
  }
  std::string Text(const char* name) { return Part(name).Get<Label>()->Text(); }
  /// A story album of so many stills, none found.
  void Fill(int count) {
    std::vector<m_Still> stills;
    for (int i = 1; i <= count; ++i) stills.push_back(Still(i, STILL_CATEGORY::STORY, 1));
    master.m_still = stills;
  }
  static StillListSceneArgs Stories(int page = 0) {
    StillListSceneArgs args;
    args.category = STILL_CATEGORY::STORY;
    args.page = page;
    return args;
  }

  MasterDataPack& master = *GameManager::Instance()->master;
  UserDataPack& user = *GameManager::Instance()->user;
  StillListFilter filter;
};

// ---------------------------------------------------------------- which stills, in which order

TEST_F(Album, StoriesStandInTheOrderOfTheirPartnersBehindThePrologues) {
  master.m_main_member = {{.main_member_id = 1, .order_no = 2}, {.main_member_id = 2, .order_no = 1}};
  master.m_still = {Still(5, STILL_CATEGORY::STORY, 1), Still(3, STILL_CATEGORY::STORY, 1),
                    Still(4, STILL_CATEGORY::STORY, 2), Still(9, STILL_CATEGORY::STORY, 99),
                    Still(1, STILL_CATEGORY::EVENT, 0), Still(2, STILL_CATEGORY::STORY, 2, "2999-01-01 00:00:00")};
  user.user_still_story = {{.still_id = 3}, {.still_id = 2}, {.still_id = 9}};
  EXPECT_EQ(Found(STILL_CATEGORY::STORY), "9* 4 3* 5 ") << "the second one isn't out yet";
  EXPECT_EQ(Found(STILL_CATEGORY::EVENT), "1 ");
  filter.refineState = REFINE_STATE::ACQUIRED;
  EXPECT_EQ(Found(STILL_CATEGORY::STORY), "9* 3* ");
  filter.refineState = REFINE_STATE::UNACQUIRED;
  EXPECT_EQ(Found(STILL_CATEGORY::STORY), "4 5 ");
  filter.mainMemberId = 99;
  EXPECT_EQ(Found(STILL_CATEGORY::STORY), "");
  filter.refineState = REFINE_STATE::Met;  // of another list
  filter.mainMemberId = 0;
  EXPECT_EQ(Found(STILL_CATEGORY::STORY), "");
}

/// A device that has lost its clock is no reason to lose the album.
TEST_F(Album, WhatShipsIsThereWhateverTheClockSays) {
  UtilityDateTime::serverDateDiff = *ReadDate("2010-01-01") - DeviceNow();
  EXPECT_NE(Found(STILL_CATEGORY::STORY), "");
  EXPECT_NE(Found(STILL_CATEGORY::PARTNER), "");
  for (const m_Member& card : master.m_member) {
    EXPECT_TRUE(UtilityDateTime::IsPeriodAfter(card.open_date)) << card.name;
  }
  UtilityDateTime::serverDateDiff = {};
}

TEST_F(Album, PartnersStillsAreSortedOutByTheirCards) {
  const auto card = [](int id, int person, const char* attribute, int rarity, int title, int order) {
    m_Member made;
    made.member_id = id;
    made.chara_id = made.cv_id = person;
    made.attribute = attribute;
    made.rarity = rarity;
    made.ip_id = title;
    made.member_category = 1;
    made.order_no = order;
    return made;
  };
  master.m_member = {card(10, 1, "R", 3, 1, 3), card(20, 2, "B", 4, 1, 2), card(30, 3, "X", 5, 2, 1)};
  master.m_asset_chara = {{.chara_id = 1, .search_id = 2}, {.chara_id = 2, .search_id = 2}, {.chara_id = 3}};
  master.m_asset_cv = {{.cv_id = 1, .search_id = 5}, {.cv_id = 2, .search_id = 6}, {.cv_id = 3, .search_id = 5}};
  master.m_asset_ip = {{.ip_id = 1, .order_no = 7}, {.ip_id = 2, .order_no = 8}};
  master.m_still = {Still(1, STILL_CATEGORY::PARTNER, 10), Still(2, STILL_CATEGORY::PARTNER, 20),
                    Still(3, STILL_CATEGORY::PARTNER, 30), Still(4, STILL_CATEGORY::PARTNER, 77)};
  struct Case {
    const char* what;
    std::function<void(StillListFilter&)> set;
    const char* found;
  };
  for (const Case& c : {
           Case{"nothing", [](auto&) {}, "3 2 1 "},
           Case{"one attribute keeps cards of none", [](auto& f) { f.conditionsAttribute[0] = true; }, "3 1 "},
           Case{"all attributes", [](auto& f) { f.conditionsAttribute.fill(true); }, "3 2 1 "},
           Case{"a rarity", [](auto& f) { f.conditionsRarity[3] = true; }, "2 "},
           Case{"a title", [](auto& f) { f.conditionAssetIps[8] = true; }, "3 "},
           Case{"a row of names", [](auto& f) { f.partnerNameId = REFINE_PARTNER_NAME::KA; }, "2 1 "},
           Case{"a name in it", [](auto& f) { f.partnerNameId = REFINE_PARTNER_NAME::KA, f.charaId = 1; }, "1 "},
           Case{"a name without its row", [](auto& f) { f.charaId = 1; }, "3 2 1 "},
           Case{"a row of actors", [](auto& f) { f.actorNameId = REFINE_PARTNER_NAME::NA; }, "3 1 "},
       }) {
    filter.Set();
    c.set(filter);
    EXPECT_EQ(Found(STILL_CATEGORY::PARTNER), c.found) << c.what;
  }
}

// ---------------------------------------------------------------- the grid

TEST_F(Album, NineStillsFillAPage) {
  struct Case {
    int count;
    const char* pages;
    bool hasNext;
  };
  for (const Case& c :
       {Case{0, "", false}, Case{9, "1 / 1", false}, Case{10, "1 / 2", true}, Case{27, "1 / 3", true}}) {
    SCOPED_TRACE(c.count);
    Fill(c.count);
    Come("StillList", Stories());
    EXPECT_EQ(Text("txtPage"), c.pages);
    EXPECT_EQ(Part("btnNextPage").IsActive(), c.hasNext);
    EXPECT_FALSE(Part("btnPrevPage").IsActive());
    EXPECT_EQ(Part("txtEmpty").IsActive(), c.count == 0);
    EXPECT_EQ(Text("txtStillCount"), "0 / " + std::to_string(c.count));
    Come("A");
  }
}

TEST_F(Album, OnlyThePageInSightIsActiveAndAStillLeadsBackToIt) {
  Fill(300);
  Come("StillList", Stories(2));
  EXPECT_EQ(Text("txtPage"), "3 / 34");
  const auto active = [&] {
    std::string pages;
    const auto& all = Part("snap").Get<Pager>()->Content()->Children();
    for (size_t i = 0; i < all.size(); ++i) pages += all[i]->IsActive() ? std::to_string(i) + " " : "";
    return pages;
  };
  EXPECT_EQ(active(), "2 ");
  Part("btnNextPage").Get<Button>()->clicked.Emit();
  Run(1);
  EXPECT_EQ(active(), "3 ");

  const auto cells = Part("snap").GetBelow<Button>();
  ASSERT_EQ(cells.size(), 9u);
  cells[1]->clicked.Emit();
  Run(2);
  ASSERT_EQ(Loaded(), "StillDetail");
  EXPECT_EQ(Page("StillDetail")->GetArgs<StillDetailSceneArgs>().stillData.mStill->still_id, 29);
  Page("StillDetail")->StartPrevScene(Page("StillDetail")->args);
  Run(2);
  ASSERT_EQ(Loaded(), "StillList");
  EXPECT_EQ(Text("txtPage"), "4 / 34");
  Page("StillList")->onPrevClick();
  Run(2);
  EXPECT_EQ(Loaded(), "Gallery");
}

TEST_F(Album, EveryQuickTapOnAnArrowTurnsAPage) {
  Fill(60);
  Come("StillList", Stories());
  const auto tap = [this](const char* arrow) {
    for (int i = 0; i < 5; ++i) {
      const Vec2 middle = Part(arrow).WorldBounds().Middle();
      app.input.PointerDown(0, middle);
      app.input.PointerUp(0, middle);
      Run(0.1);
    }
    Run(1);
  };
  tap("btnNextPage");
  EXPECT_EQ(Text("txtPage"), "6 / 7");
  tap("btnPrevPage");
  EXPECT_EQ(Text("txtPage"), "1 / 7");
}

TEST_F(Album, ButtonsMayLeadToItsFirstAndItsLastPage) {
  Fill(300);
  Node& top = Page("A")->node->AddChild();
  top.SetActive(false);
  top.SetSize({640, 1136});
  auto& slider = top.Add<StillGroupSliderComponent>();
  slider.snap = top.AddChild().Add<Pager>();
  slider.txtPage = top.AddChild().Add<Label>();
  for (auto* button : {&slider.btnFirstPage, &slider.btnPrevPage, &slider.btnNextPage, &slider.btnLastPage}) {
    *button = top.AddChild().Add<Button>();
  }
  slider.snap->node->SetSize({640, 792});
  slider.cell = "gallery/Still";
  slider.columns = slider.rows = 3;
  top.SetActive(true);
  slider.Initialize(
      FindStills(STILL_CATEGORY::STORY, filter), [](Node&, const StillData&) {}, [](const StillData&) {}, 3);
  for (const auto& [button, page] : {std::pair(slider.btnLastPage, "34 / 34"), {slider.btnFirstPage, "1 / 34"}}) {
    button->clicked.Emit();
    Run(1);
    EXPECT_EQ(slider.txtPage->Text(), page);
  }
}

TEST_F(Album, PicturesGoWithTheirPage) {
  const int id = master.m_still.Find(&m_Still::still_category, static_cast<int>(STILL_CATEGORY::STORY))->still_id;
  user.user_still_story = {{.still_id = id}};
  filter.refineState = REFINE_STATE::ACQUIRED;
  StillListSceneArgs found = Stories();
  found.filter = filter;
  Come("StillList", found);
  std::weak_ptr<const Texture> picture = Part("img").Get<Image>()->GetSprite()->texture;
  ASSERT_FALSE(picture.expired());
  Come("A");
  EXPECT_TRUE(picture.expired());
}

TEST_F(Album, AFilterThatFindsNothingAnyMoreIsForgotten) {
  Fill(3);
  StillListSceneArgs back = Stories();
  filter.refineState = REFINE_STATE::ACQUIRED;
  back.filter = filter;
  Come("StillList", back);
  EXPECT_EQ(Text("txtStillCount"), "0 / 3");
}

/// There are none in the game so far.
TEST_F(Album, StillsOfEventsAreSortedOutByWhetherTheyAreFound) {
  StillListSceneArgs events;
  events.category = STILL_CATEGORY::EVENT;
  Come("StillList", events);
  EXPECT_FALSE(Part("btnFilter").IsActive()) << "there is nothing to sort out";
  Come("A");

  master.m_still = {Still(7, STILL_CATEGORY::EVENT, 0), Still(3, STILL_CATEGORY::EVENT, 0),
                    Still(400101001, STILL_CATEGORY::EVENT, 0)};
  user.user_still_event = {{.still_id = 400101001}};
  Come("Gallery");
  EXPECT_FALSE(Part("eventClosed").IsActive());
  Come("StillList", events);
  EXPECT_EQ(Text("txtStillCount"), "1 / 3");
  const auto press = [this](Node& button) {
    button.Get<Button>()->clicked.Emit();
    Run(1);
  };
  const auto dialog = [] { return Ref(DialogManager::Instance()->Current()->node); };
  press(Part("btnFilter"));
  const Ref filterDialog = dialog();
  press(*filterDialog->FindBelow("btnState"));
  const auto states = dialog()->FindBelow("scrollController")->GetBelow<Button>();
  ASSERT_EQ(states.size(), 3u);
  press(*states[2]->node);
  ASSERT_EQ(dialog(), filterDialog);
  EXPECT_EQ(filterDialog->FindBelow("btnState")->GetFirstBelow<Label>()->Text(), "未取得");
  press(*filterDialog->FindBelow("Positive"));
  EXPECT_EQ(Text("txtStillCount"), "0 / 2");
  EXPECT_FALSE(DialogManager::Instance()->IsShow());
}

/// The second change of a switch comes before a finger could be lifted twice.
TEST_F(Album, ASwitchAndItsConditionAreAlwaysOfOneMind) {
  const auto dialog = StillListPartnerFilterSettingDialog::Create(filter, false);
  Toggle& red = *dialog->tglConditionsAttribute[0];
  Toggle& rare = *dialog->tglConditionsRarity[5];
  for (const bool on : {true, false, true}) {
    red.OnPointerClick({});
    rare.OnPointerClick({});
    EXPECT_EQ(red.IsOn(), on);
    EXPECT_EQ(dialog->Filter().conditionsAttribute[0], on);
    EXPECT_EQ(dialog->Filter().conditionsRarity[5], on);
  }
}

TEST_F(Album, AFailedListLeavesOneInTheGallery) {
  const auto base = LocalDatabase::Open();
  base->ExecuteScript("ALTER TABLE user_still_story RENAME TO lost");
  Come("Gallery");
  Part("btnStory").Get<Button>()->clicked.Emit();
  Run(1);
  EXPECT_EQ(TakeLog().size(), 1u);
  auto* told = dynamic_cast<SimpleDialog*>(DialogManager::Instance()->Current());
  ASSERT_TRUE(told);
  told->OnClickBackKey();
  Run(1);
  EXPECT_EQ(Loaded(), "Gallery");
  EXPECT_FALSE(DialogManager::Instance()->IsShow());
  Part("btnPartner").Get<Button>()->clicked.Emit();
  Run(2);
  EXPECT_EQ(Loaded(), "StillList");
  base->ExecuteScript("ALTER TABLE lost RENAME TO user_still_story");
}

TEST_F(Album, DevelopersSeeEverything) {
  Come("Gallery");
  EXPECT_FALSE(Part("btnDebug").IsActive()) << "players don't";
  Open("Gallery");
  GameManager::Instance()->master->ReadCsvFile("m_still", SourceFolder() / "tests/storylibrary/tables/m_still.csv");
  ASSERT_TRUE(Part("btnDebug").IsActive());
  Part("btnDebug").Get<Button>()->clicked.Emit();
  Run(1);
  Part("btnPartner").Get<Button>()->clicked.Emit();
  Run(2);
  ASSERT_EQ(Loaded(), "StillList");
  EXPECT_EQ(Text("txtStillCount"), "18 / 18");
  Page("StillList")->onPrevClick();
  Run(2);
  ASSERT_EQ(Loaded(), "Gallery");
  EXPECT_TRUE(Part("btnDebug").IsActive());
  Part("btnPartner").Get<Button>()->clicked.Emit();
  Run(2);
  EXPECT_EQ(Text("txtStillCount"), "5 / 18") << "it is off again";
}

// ---------------------------------------------------------------- one still

TEST_F(Album, AStillWithoutPicturesStillAppears) {
  const auto still = std::make_shared<m_Still>(Still(5, STILL_CATEGORY::EVENT, 0));
  Come("StillDetail", StillDetailSceneArgs{{true, still}, STILL_CATEGORY::EVENT, {}});
  EXPECT_FALSE(TakeLog().empty()) << "the missing picture is told";
  EXPECT_FALSE(Page("StillDetail")->IsFade());
  EXPECT_FALSE(Part("btnFullScreen").Get<Button>()->IsSwitchedOn());
  Come("A");
  Come("StillDetail");
  EXPECT_FALSE(Page("StillDetail")->IsFade()) << "nor does it need a still";
}

TEST_F(Album, AStillTellsWhoseItIs) {
  constexpr int shirube = 10103000;  // his card has three stars
  const struct {
    const char* what;
    STILL_CATEGORY category;
    int whose;
    bool isFound;
    const char *name, *work;
    size_t stars;
  } cases[] = {{"a partner's", STILL_CATEGORY::PARTNER, shirube, true, "標", "", 3},
               {"of a main story", STILL_CATEGORY::STORY, 1, false, "標", "", 3},
               {"a prologue's", STILL_CATEGORY::STORY, 99, true, "序章", "image/ip/1/ip_logo.png", 0}};
  for (const auto& [what, category, whose, isFound, name, work, stars] : cases) {
    SCOPED_TRACE(what);
    m_Still still = *master.m_still.Find(&m_Still::still_id, 990003);
    still.search_member_id = whose;
    still.name = "油の¥n名前¥n";
    still.about = "序章、¥n第1話";
    Come("StillDetail", StillDetailSceneArgs{{isFound, std::make_shared<m_Still>(still)}, category, {}});
    if (isFound) Part("scaler").Get<CharDetailZoomScaler>()->tapped.Emit();
    Run(0.5);
    EXPECT_EQ(Text("txtName"), name);
    EXPECT_EQ(Part("txtKana").IsActive() ? Text("txtKana") : "", stars ? "みおぎ しるべ" : "");
    EXPECT_EQ(Part("imgAttribute").Get<Image>()->GetSprite() != nullptr, stars > 0);
    EXPECT_EQ(Text("txtTale") + Text("txtHint"), isFound ? "油の\n名前\n" : "序章、\n第1話");
    const SpriteRef logo = Part("imgIp").Get<Image>()->GetSprite();
    EXPECT_EQ(logo ? logo->name : "", work);
    size_t shining = 0;
    for (const auto* image : Part("goGroupUI").GetBelow<Image>()) {
      shining += image->node->name == "imgRarity" && image->node->IsActive() && image->GetSprite();
    }
    EXPECT_EQ(shining, stars);
    Come("A");
  }
}

TEST_F(Album, ItsPartnerInSmallDoesSomethingAtEachTap) {
  const auto still = master.m_still.Find(&m_Still::still_id, 400101001);
  Come("StillDetail", StillDetailSceneArgs{{true, still}, STILL_CATEGORY::PARTNER, {}});
  Part("btnSD").Get<Button>()->clicked.Emit();
  Run(1);
  auto* dialog = dynamic_cast<SDCharaDialog*>(DialogManager::Instance()->Current());
  ASSERT_TRUE(dialog);
  std::set<std::string> clips;
  dialog->figure->Clips()->entered.Subscribe(*dialog, [&](const std::string& clip) { clips.insert(clip); });
  for (int i = 0; i < 20; ++i) {
    dialog->btnClick->clicked.Emit();
    Run(0.6);
  }
  EXPECT_GT(clips.size(), 4u) << "of nine";
}

TEST_F(Album, AnUprightStillIsWholeUntilOneComesCloser) {
  const struct {
    int still;
    const char* states;  // of the full view: at first, from near, and when it was tapped
  } cases[] = {{990003, "off on off"}, {990002, "on on on"}};
  for (const auto& [id, states] : cases) {
    Come("StillDetail",
         StillDetailSceneArgs{{true, master.m_still.Find(&m_Still::still_id, id)}, STILL_CATEGORY::STORY, {}});
    const Property<bool>& hasFooter = app.scenes.FindFirst<System::Footer>(true)->visible;
    EXPECT_FALSE(hasFooter.Get());
    Part("scaler").Get<CharDetailZoomScaler>()->tapped.Emit();
    EXPECT_TRUE(hasFooter.Get());
    Part("scaler").Get<CharDetailZoomScaler>()->tapped.Emit();
    const Button& whole = *Part("btnFullScreen").Get<Button>();
    auto& scaler = *Part("scaler").Get<CharDetailZoomScaler>();
    const auto state = [&] { return std::string(whole.IsSwitchedOn() ? "on" : "off"); };
    std::string seen = state();
    scaler.OnWheel(-3);
    seen += " " + state();
    whole.clicked.Emit();
    EXPECT_EQ(seen + " " + state(), states) << id;
    EXPECT_EQ(scaler.Scale(), 1) << id;
    Come("A");
  }
}

TEST_F(Album, APartnersStoryIsReadAsHeWasThen) {
  User_Member awake;
  awake.user_member_id = 7;
  awake.member_id = 10103001;
  awake.novel_status = 2;
  user.user_member = {awake};
  const auto still = master.m_still.Find(&m_Still::still_id, 400101001);
  Come("StillDetail", StillDetailSceneArgs{{true, still}, STILL_CATEGORY::PARTNER, {}});
  Part("scaler").Get<CharDetailZoomScaler>()->tapped.Emit();
  Part("btnStory").Get<Button>()->clicked.Emit();
  Run(1);
  static_cast<SimpleDialog*>(DialogManager::Instance()->Current())->OnClick(1);
  Run(2);
  ASSERT_EQ(Loaded(), "Novel");
  const auto story = Page("Novel")->GetArgs<Novel::NovelShareData>();
  EXPECT_EQ(story->stage_id, "400101001");
  EXPECT_EQ(story->prevScene, "StillDetail");
  ASSERT_TRUE(story->user_member);
  EXPECT_EQ(story->user_member->user_member_id, 7u);
  EXPECT_EQ(story->user_member->member_id, 10103000);
  EXPECT_EQ(user.user_member.At(0)->member_id, 10103001);
}

// ---------------------------------------------------------------- sizes and zoom

TEST(StillFitTest, AStillIsShownWholeOrTurned) {
  const StillFit upright{{1080, 1920}, {1080, 1920}}, lying{{1920, 1080}, {1080, 1920}};
  EXPECT_FALSE(upright.IsOblong());
  EXPECT_EQ(upright.Size(true, false), (Vec2{1080, 1920}));
  EXPECT_TRUE(lying.IsOblong());
  EXPECT_EQ(lying.Size(true, false), (Vec2{1080, 607.5f}));
  EXPECT_EQ(lying.Size(true, true), (Vec2{1080, 1920}));
  EXPECT_EQ(lying.Size(false, true), (Vec2{1080, 1920}));
  // Its height is further from the screen's width than its width from the screen's height.
  EXPECT_EQ((StillFit{{2000, 1500}, {1000, 2000}}.Scale(true, true)), 1000.f / 1500);
}

class Zoom : public RunningApp {
 protected:
  Zoom() {
    scaler.wrapper = view.AddChild();
    view.SetSize({600, 1000});
    scaler.ResetScale({600, 1000});
    scaler.RangeScale = {0.5f, 4};
    scaler.RangeLimitedScale = {1, 2};
  }
  static PointerEvent At(int pointer, Vec2 place) {
    PointerEvent event;
    event.pointer = pointer;
    event.position = place;
    return event;
  }
  void Down(int pointer, Vec2 place) { scaler.OnPointerDown(At(pointer, place)); }
  void Move(int pointer, Vec2 place) {
    scaler.OnBeginDrag(At(pointer, place));
    scaler.OnDrag(At(pointer, place));
  }
  void Up(int pointer) {
    scaler.OnPointerUp(At(pointer, {}));
    scaler.OnPointerClick(At(pointer, {}));
  }

  Node& view = app.scenes.Active().Root().AddChild();
  CharDetailZoomScaler& scaler = view.Add<CharDetailZoomScaler>();
};

TEST_F(Zoom, TwoFingersZoomAndItEasesBackOntoItsLimit) {
  int taps = 0;
  scaler.tapped.Subscribe(scaler, [&] { ++taps; });
  Down(1, {-100, 0});
  Down(2, {100, 0});
  Move(2, {200, 0});
  EXPECT_FLOAT_EQ(scaler.Scale(), 1.5f);
  Move(2, {900, 0});
  EXPECT_FLOAT_EQ(scaler.Scale(), 4);
  Up(2);
  Run(0.1);
  EXPECT_LT(scaler.Scale(), 4);
  // A new pinch takes over from where it is.
  Down(2, {100, 0});
  const float caught = scaler.Scale();
  Run(0.5);
  EXPECT_FLOAT_EQ(scaler.Scale(), caught);
  Up(2);
  Up(1);
  Run(0.5);
  EXPECT_FLOAT_EQ(scaler.Scale(), 2);
  EXPECT_EQ(taps, 0);
  Down(1, {});
  Up(1);
  EXPECT_EQ(taps, 1);
}

TEST_F(Zoom, FingersOnOnePointDivideByNothing) {
  Down(1, {50, 50});
  Down(2, {50, 50});
  Move(2, {50, 50});
  EXPECT_FLOAT_EQ(scaler.Scale(), 1);
}

TEST_F(Zoom, ThePictureStaysOverTheView) {
  Down(1, {});
  Move(1, {100, 100});
  EXPECT_EQ(scaler.wrapper->AnchoredPosition(), (Vec2{0, 0})) << "there is nothing beside it";
  Up(1);
  for (int i = 0; i < 20; ++i) scaler.OnWheel(-1);
  EXPECT_FLOAT_EQ(scaler.Scale(), 2);
  Down(1, {});
  Move(1, {1000, -100});
  EXPECT_EQ(scaler.wrapper->AnchoredPosition(), (Vec2{300, -100}));
  scaler.OnWheel(20);
  EXPECT_EQ(scaler.wrapper->AnchoredPosition(), (Vec2{0, 0}));
}

}  // namespace
