/*
 * Tries out single widgets in the smallest scene each one needs and drives them by taps, frames
 * and running time. Most tests use one node in an app that takes touches. Those that need pixels
 * draw the screen, and those that need templates or player data open a page of the running game.
 * What a widget reports is mostly collected as text or numbers, so that one comparison covers both
 * the events and their order.
 */
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/scene/animator.h"
#include "engine/video/movie_player.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/toggle.h"
#include "game/game_manager.h"
#include "game/movie_manager.h"
#include "tests/engine/render/drawn_app.h"
#include "tests/engine/widgets/touched_app.h"
#include "tests/support/running_game.h"
#include "tests/support/source_folder.h"
#include "tests/support/temporary_folder.h"
#include "ui/partners/member_thumbnail_view.h"
#include "unplayed/scenario/persona_detail_canvas_controller.h"
#include "unplayed/widgets/animator_finish_event_trigger.h"
#include "unplayed/widgets/badge_tab.h"
#include "unplayed/widgets/balloon_component.h"
#include "unplayed/widgets/button_extension.h"
#include "unplayed/widgets/common_library.h"
#include "unplayed/widgets/display_text.h"
#include "unplayed/widgets/dynamic_movie_switch.h"
#include "unplayed/widgets/empty_click_target.h"
#include "unplayed/widgets/find_interface.h"
#include "unplayed/widgets/image_alpha_controller.h"
#include "unplayed/widgets/main_status_info.h"
#include "unplayed/widgets/observable_drag_handler.h"
#include "unplayed/widgets/rotate_item_axis.h"
#include "unplayed/widgets/screen_edge_position_setter.h"
#include "unplayed/widgets/scripted_web_view.h"
#include "unplayed/widgets/set_rect_transform.h"

using namespace Zeph;

namespace {

struct HasHome {
  TemporaryFolder home;
};

// HasHome stands first among the bases: the folder must exist before TouchedApp gets its path, and
// must outlast it.
class UnplayedWidgets : HasHome, public TouchedApp {
 protected:
  UnplayedWidgets() : TouchedApp({}, home.path) {}

  Node& node = Put({0, 0}, {100, 100});
};

TEST_F(UnplayedWidgets, OneClickAnIntervalPasses) {
  auto& button = node.Add<Button>();
  std::vector<int> passed;
  int now = 0;
  ButtonExtension::OnClickAsObservableAndInterval(button).Subscribe(button, [&] { passed.push_back(now); });
  // The times count from here, not from zero, as the app's clock may already have run.
  const double start = app.GameTime();
  for (const int milliseconds : {0, 400, 900, 1100}) {
    // Frames run until the clock is within half a frame of the wanted time, so rounding can't cost
    // an extra frame.
    now = milliseconds;
    while (app.GameTime() + frame / 2 < start + milliseconds / 1000.0) Frames(1);
    Tap({0, 0});
  }
  // The interval counts from the last click that passed, not from the last tap. 1100 passes
  // although the tap at 900 is only 200 before it.
  EXPECT_EQ(passed, (std::vector{0, 1100}));
}

TEST_F(UnplayedWidgets, AnEmptyTargetTellsEveryTapButStreamsTheAllowedOnes) {
  std::string events;
  auto& target = node.Add<EmptyClickTarget>();
  target.onClick.Subscribe(node, [&] { events += "tap "; });
  target.OnClickAsObservable().Subscribe(node, [&] { events += "allowed "; });
  Tap({0, 0});
  // From now on the stream is silent, while onClick still hears the tap.
  target.SetInteractable(false);
  Tap({0, 0});
  EXPECT_EQ(events, "tap allowed tap ");
}

TEST_F(UnplayedWidgets, EdgesHoldWhatIsPinnedToThem) {
  using X = ScreenEdgePositionSetter::PositionX;
  using Y = ScreenEdgePositionSetter::PositionY;
  // With the screen's centre as origin, the right edge is at 320. Half the width, 100, and the
  // margin of 10 leave 210. At the top it is 568 - 50 - 20 = 498. FREE keeps the old coordinate.
  const struct {
    X x;
    Y y;
    Vec2 place;
  } cases[] = {{X::RIGHT, Y::TOP, {210, 498}},
               {X::LEFT, Y::BOTTOM, {-210, -498}},
               {X::CENTER, Y::MIDDLE, {0, 0}},
               {X::FREE, Y::FREE, {10, 300}}};
  for (const auto& [x, y, place] : cases) {
    Node& pinned = Put({10, 300}, {200, 100});
    auto& setter = pinned.Add<ScreenEdgePositionSetter>();
    setter.positionX = x;
    setter.positionY = y;
    setter.margin = {10, 20};
    // This frame shows that the edges and the margin alone move nothing; only isUpdate does.
    Frames(1);
    EXPECT_EQ(pinned.AnchoredPosition(), (Vec2{10, 300}));
    setter.isUpdate = true;
    Frames(1);
    EXPECT_EQ(pinned.AnchoredPosition(), place);
  }
}

TEST_F(UnplayedWidgets, WhatIsHeldAtAPlaceComesBackToIt) {
  auto& holder = node.Add<SetRectTransform>();
  // One frame with nothing to hold must pass without harm.
  Frames(1);
  Node& held = Put({10, 300}, {200, 100});
  holder.pos = {5, -20};
  holder.rectTransform = held;
  // The place is restored in every frame and on all three axes, so the depth of 3 also goes back
  // to 0.
  for (const Vec3 moved : {Vec3{10, 300, 0}, Vec3{-7, 0, 3}}) {
    held.SetPosition(moved);
    Frames(1);
    EXPECT_EQ(held.Position(), (Vec3{5, -20, 0}));
  }
}

TEST_F(UnplayedWidgets, AClosedDetailIsEmptyForTheNextPerson) {
  // Inactive until the canvas, the buttons and closeButton are in place, so that the controller
  // starts with all of them.
  node.SetActive(false);
  auto& detail = node.Add<Novel::PersonaDetailCanvasController>();
  node.AddChild("Canvas").AddChild("he").Add<Image>();
  for (const char* name : {"CloseButton", "smile", "angry"}) node.AddChild(name).Add<Button>();
  detail.closeButton = node.Find("CloseButton")->Get<Button>();
  node.SetActive(true);
  detail.closeButton->clicked.Emit();
  EXPECT_FALSE(node.IsActive());
  EXPECT_FALSE(node.Find("Canvas/he"));
  // Closing removes the face buttons along with the figure; the close button is kept for the next
  // opening.
  EXPECT_EQ(node.GetBelow<Button>(true), std::vector{detail.closeButton.Get()});
}

TEST_F(UnplayedWidgets, TheBadgeOfATabFollowsWhatIsLeft) {
  node.SetActive(false);
  // Makes a child with the wanted part and stores it in the tab's field, whose type decides which
  // part it is.
  const auto add = [&]<class T>(Ref<T>& part) { part = &node.AddChild().Add<T>(); };
  auto& tab = node.Add<BadgeTab>();
  add(tab.toggle);
  add(tab.selectedImage);
  add(tab.notSelectedImage);
  add(tab.toggleText);
  add(tab.badgeNumText);
  tab.badgeParent = tab.badgeNumText->node;
  tab.isNumber = true;
  node.SetActive(true);

  tab.Initialize(3, true);
  // A selected tab can't be pressed again; it is released when it loses the selection.
  EXPECT_FALSE(tab.toggle->IsInteractable());
  EXPECT_TRUE(tab.selectedImage->IsEnabled() && !tab.notSelectedImage->IsEnabled());
  // The argument is what has been dealt with, not what is left: 3 - 1 shows 2, and then 2 - 2
  // hides the badge.
  tab.UpdateBadgeInfo(1);
  EXPECT_EQ(tab.badgeNumText->Text(), "2");
  EXPECT_TRUE(tab.badgeParent->IsActive());
  tab.UpdateBadgeInfo(2);
  EXPECT_FALSE(tab.badgeParent->IsActive());
  tab.Select(false);
  EXPECT_TRUE(tab.toggle->IsInteractable());
}

TEST_F(UnplayedWidgets, GoodsSayACountOrAText) {
  auto& balloon = node.Add<BalloonComponent>();
  auto& count = balloon.limitCountData;
  auto& text = balloon.firstDiscountData;
  count.textValue = &node.AddChild("count").Add<Label>();
  text.text = &node.AddChild("text").Add<Label>();
  // Each label is its own balloon here, so switching a balloon off takes its text away too.
  count.balloonParent = count.textValue->node;
  text.balloonParent = text.text->node;
  using Type = GameConfig::BalloonType;
  for (const auto& [type, expected] :
       {std::pair(Type::LIMIT_COUNT, "3"), {Type::FIRST_DISCOUNT, "半額"}, {Type::NONE, ""}}) {
    balloon.Init({type, 3, "半額"});
    std::string shown;
    // Only labels on active nodes are gathered, so a balloon of the wrong type would show up in
    // the joined text.
    for (const Label* label : node.GetBelow<Label>()) shown += label->Text();
    EXPECT_EQ(shown, expected);
  }
}

TEST_F(UnplayedWidgets, AListInAListPassesItsDragsOnToAllAboveIt) {
  std::string heard;
  Node &list = node.AddChild(), &row = list.AddChild();
  for (const auto& [at, name] : {std::pair(&node, "page "), {&list, "list "}, {&row, "row "}}) {
    at->Add<ObservableDragHandler>().ObservableDrag().Subscribe(
        *at, [&heard, name](const PointerEvent&) { heard += name; });
  }
  // The search begins above the row, so its own handler isn't called, and goes from the nearest
  // parent outwards.
  FindInterface::DoParentEventSystemHandler<DragListener>(row, [](DragListener& above) { above.OnDrag({}); });
  EXPECT_EQ(heard, "list page ");
}

TEST_F(UnplayedWidgets, ARotationEndsExactlyAtItsAngle) {
  for (const float end : {45.f, -45.f, 360.f}) {
    auto& rotation = node.AddChild().Add<RotateItemAxis>();
    int ends = 0;
    // The speed is in degrees per second and needs the same sign as the target angle.
    rotation.add_angle = end > 0 ? 100 : -100;
    rotation.SetRotate(end);
    rotation.SetCallBack([&] { ++ends; });
    // 45 degrees take 0.45 seconds. At 0.35 the end isn't told yet; at 0.55 it is, just once, and
    // the angle is exactly 45 with no overshoot. A full turn stays 360 and doesn't become 0.
    Run(std::abs(end) / 100 - 0.1);
    EXPECT_EQ(ends, 0);
    Run(0.2);
    EXPECT_EQ(rotation.node->Rotation(), (Vec3{0, 0, end}));
    EXPECT_EQ(ends, 1);
  }
}

TEST_F(UnplayedWidgets, EachRoundOfALoopIsToldAsAnEnd) {
  auto& animator = node.Add<Animator>();
  for (const bool isLoop : {false, true}) {
    auto clip = std::make_shared<engine::Clip>();
    clip->name = isLoop ? "wave" : "bow";
    clip->seconds = 0.4f;
    clip->isLoop = isLoop;
    animator.states[clip->name] = clip;
  }
  std::string ends;
  node.Add<AnimatorFinishEventTrigger>().ObservableAnimationFinish().Subscribe(
      node, [&](const std::string& clip) { ends += clip + " "; });
  animator.Play("bow");
  animator.Queue("wave");
  // Both clips last 0.4 seconds, so ends fall at 0.4, 0.8 and 1.2, and the looping wave is told
  // twice.
  Run(1.3);
  EXPECT_EQ(ends, "bow wave wave ");
}

TEST_F(UnplayedWidgets, TheMovieSwitchGoesToTheOtherMovieAndBack) {
  const std::filesystem::path movie = MovieManager::UsmFilePath("a.usm");
  std::filesystem::create_directories(movie.parent_path());
  // Both entries use the same file, so the players are told apart by their number and not by their
  // movie.
  std::filesystem::copy(SourceFolder() / "tests/engine/video/colours.webm", movie);
  auto& movies = node.Add<DynamicMovieSwitch>();
  movies.moviePaths = {"a.usm", "a.usm"};
  movies.AnimObj = {&movies.node->AddChild()};
  const auto isPlaying = [&](size_t number) {
    return movies.moviePlayers[number]->GetStatus() == MoviePlayer::Status::Playing;
  };
  Run(0.2);
  EXPECT_TRUE(isPlaying(0) && !isPlaying(1));
  movies.OnPushSkipButton();
  // The way to the other movie gets 5 seconds, the way back below only 0.2.
  Run(5);
  EXPECT_TRUE(!isPlaying(0) && isPlaying(1) && movies.AnimObj[0]->IsActive());
  movies.OnPushSkipButton();
  Run(0.2);
  EXPECT_TRUE(isPlaying(0) && !isPlaying(1) && !movies.AnimObj[0]->IsActive());
}

TEST_F(DrawnApp, AnImageWithoutAPictureIsClear) {
  Image& image = Flat(root, 0, 0, 50, 50, blue);
  const auto white = WholeSprite(Texture::FromPixels(1, 1, Texture::Format::Color, {255, 255, 255, 255}));
  const auto colorWith = [&](const SpriteRef& sprite) {
    image.SetSprite(sprite);
    Draw();
    return At(25, 25);
  };
  // An image without a sprite is normally filled with its own colour.
  EXPECT_EQ(colorWith({}), "0000ff");
  image.node->Add<ImageAlphaController>();
  EXPECT_EQ(colorWith({}), "000000");
  EXPECT_EQ(colorWith(white), "0000ff");
  // The controller follows each change of sprite: once the white picture is gone, the image is
  // clear again and the black ground shows.
  EXPECT_EQ(colorWith({}), "000000");
}

TEST_F(RunningGame, ACopyStandsUnderItsParentWhereItStoodAlone) {
  Open("A");
  Node& parent = app.scenes.Active().Root().AddChild();
  // The parent is moved and halved on purpose, so a copy that took over its transform would differ
  // in place and size.
  parent.SetPosition({100, 50, 0});
  parent.SetScale({0.5f, 0.5f, 1});
  const auto make = [](Node* above) {
    return CommonLibrary::TemplateInstantiate<MemberThumbnailView>(above, "partners/Card")->node;
  };
  const Node *alone = make(nullptr), *below = make(&parent);
  EXPECT_EQ(below->Parent(), &parent);
  // The bounds in the world are compared, since the local values have to differ under such a
  // parent.
  EXPECT_EQ(below->WorldBounds(), alone->WorldBounds());
}

TEST_F(RunningGame, TheStatusWindowCountsToTheNextRank) {
  Open("A");
  GameManager& game = *GameManager::Instance();
  auto& window = app.scenes.Active().Root().AddChild().Add<MainStatusInfo>();
  window.trans = window.node;
  window.txtNum = &window.node->Add<Label>();
  // Each row is a rank and the total experience at which it begins.
  game.master->m_user_exp = {{1, 0}, {2, 100}, {3, 300}};
  const struct {
    int rank;
    uint64_t exp;
    const char* text;
  } cases[] = {{1, 40, "60EXP"}, {2, 100, "200EXP"}, {2, 301, "0EXP"}, {3, 300, "上限です。"}};
  for (const auto& [rank, exp, text] : cases) {
    game.user->user_status = {{.rank = rank, .exp = exp}};
    window.ReloadHeader();
    EXPECT_EQ(window.txtNum->Text(), text);
  }
}

TEST_F(RunningGame, AListOfLabelsIsShownAsItIsNow) {
  Open("A");
  Node& node = app.scenes.Active().Root().AddChild();
  const auto& text = node.Add<Label>();
  auto& list = node.Add<DisplayText>();
  for (const char* last : {"効果音", "声"}) {
    // The list is changed without telling the widget, so one frame has to be enough for it to
    // show. A line break follows the last label too.
    list.labels = {"音楽", last};
    Frames(1);
    EXPECT_EQ(text.Text(), std::string("音楽\n") + last + "\n");
  }
}

TEST_F(RunningGame, APageWithScriptsAndTheGameTalkWithEachOther) {
  Open("A");
  auto& view = app.scenes.Active().Root().AddChild("WebViewObject").Add<ScriptedWebView>();
  std::string told;
  const auto hear = [&told](const std::string& what) { told += what + " "; };
  view.onJS = hear;
  // The same listener is given twice, as onJS and to Init, yet each message below arrives once.
  view.Init(false, hear);
  view.CallFromJS("lit");
  view.EvaluateJS("alert(1)");
  // A call from the page arrives as it is; a script for the page comes back with "javascript:"
  // before it and leaves an entry in the log.
  EXPECT_EQ(told, "lit javascript:alert(1) ");
  EXPECT_EQ(TakeLog().size(), 1u) << "the game's own pages have none";
  for (const char* isVisible : {"true", "false"}) {
    view.SetKeyboardVisible(isVisible);
    // The visibility comes as text. Comparing with a std::string compares the letters; two plain
    // literals would compare addresses.
    EXPECT_EQ(view.mIsKeyboardVisible, isVisible == std::string("true"));
  }
}

}  // namespace
