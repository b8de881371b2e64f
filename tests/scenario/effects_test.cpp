/*
 * Plays short scripts of tags on a drawn stage and checks the pixels, game time, nodes and log
 * lines they leave. Begin builds a fresh page, lets NovelApp read the script with Reader as the
 * player, and stops at a first [p] ahead of the tags under test. GoOn then reads or skips to the
 * next [p]. Tests that need a moment in between call ReadOnFrom themselves and move the clock with
 * Run.
 */
#include <algorithm>
#include <cmath>
#include <filesystem>

#include "engine/scene/camera.h"
#include "engine/scene/stack.h"
#include "engine/scene/template.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/particles.h"
#include "game/movie_manager.h"
#include "scenario/novel_app.h"
#include "tests/engine/render/drawn_app.h"
#include "tests/support/shipped_package.h"

using namespace Zeph;
using namespace Zeph::Novel;

namespace {

/// The player's part: pages wait for somebody. There is no window.
struct Reader : Component, Performer {
  // Claiming a page keeps the story at "p" until a test reads on or skips. The tags in the second
  // line are answered at once, so the story passes them by itself.
  void Perform(const Delivery& tag) override {
    if (tag->Is("p") || tag->Is("scene")) tag.Claim();
    if (tag->Is("skip_stop") || tag->Is("messageframe_show")) tag.ReadNext();
  }
};

/// A stage with a place to look at, and whatever the tags do to it.
class EffectsTest : public DrawnApp {
 protected:
  // Movie tags find the package's films through this link. The call throws if "novel" is already
  // there, so the movie root has to be without it for each fixture.
  EffectsTest() : DrawnApp(ShippedPackage()) {
    Stack::SetSortingLayers({"Contents", "Overlay"});
    const std::filesystem::path movies = MovieManager::MovieRootFullPath();
    std::filesystem::create_directories(movies);
    std::filesystem::create_directory_symlink(ShippedPackage() / "buildin/movie/novel", movies / "novel");
  }
  // The layers are set on Stack itself and not on this app, so they are emptied for the tests that
  // follow.
  ~EffectsTest() override { Stack::SetSortingLayers({}); }

  void Begin(const std::string& tags) {
    if (page) page->Destroy();
    Frames(1);
    page = &root.AddChild("Page").FillParent();
    app.templates.Instantiate("novel/Stage", page.Get());
    app.templates.Instantiate("novel/Titles", page.Get());
    page->AddChild().Add<Reader>();
    novel = &page->AddChild("App").Add<NovelApp>();
    novel->novelShareDataArgs = std::make_shared<NovelShareDataArgs>();
    // The room is on show before the first [p], so what changes after that stop is the work of
    // tags. A [p] inside tags is one more stop and takes one more GoOn.
    novel->SetText("[ip_set name=lighthouse][bg_load name=room storage=lamp_room][bg_show name=room time=0][p]" +
                   tags + "[skip_stop][p][scene]");
    WaitForPage();
  }
  bool IsAt(const char* tag) { return novel->GetReading()->CurrentTag().Is(tag); }
  // Gives up after 600 frames and prints the tag the story hangs on. ASSERT_TRUE leaves only this
  // helper, so the caller still goes on.
  void WaitForPage() {
    for (int i = 0; i < 600 && !IsAt("p"); ++i) Frames(1);
    ASSERT_TRUE(IsAt("p")) << novel->GetReading()->CurrentTag().tagLine;
  }
  /// Turns the page and waits for the next one, or skips to it.
  void GoOn(bool reads) {
    reads ? void(novel->GetReading()->ReadOnFrom("p")) : novel->GetReading()->Skip(false, {});
    // The story stands at a [p] when it is told to go on; without these frames the wait could take
    // the old page for the new one.
    Frames(2);
    WaitForPage();
  }
  /// Seconds from the turn of the page to the next one.
  double TimeOf(const std::string& tags) {
    Begin(tags);
    const double start = app.GameTime();
    GoOn(true);
    return app.GameTime() - start;
  }
  std::vector<uint8_t> Picture() {
    Draw();
    return pixels;
  }
  Camera& Eye() { return *page->GetFirstBelow<Camera>(); }

  Ref<Node> page;
  Ref<NovelApp> novel;
};

struct Trick {
  const char* tags;
  bool lasts;
  friend void PrintTo(const Trick& trick, std::ostream* out) { *out << trick.tags; }
};

class EffectTags : public EffectsTest, public testing::WithParamInterface<Trick> {};

// Reading and skipping must end in the same bytes. The third picture, from before the tags, shows
// whether they changed anything, so a script without effect can't pass as a lasting one.
TEST_P(EffectTags, LeaveTheSamePictureWhetherReadOrSkipped) {
  const auto& [tags, lasts] = GetParam();
  Begin(tags);
  const auto before = Picture();
  GoOn(true);
  // With next=0 the page comes while an effect of, say, 900 ms still runs. Longer ones need a wait
  // in their tags. The skipped story gets no such time: a skip has to bring everything to its end.
  Run(1.5);  // whatever the story didn't wait for
  const auto read = Picture();
  Begin(tags);
  GoOn(false);
  EXPECT_TRUE(Picture() == read) << tags;
  EXPECT_EQ(read != before, lasts) << tags;
}

constexpr Trick lasting[] = {
    {"[screen_show]", true},
    {"[screen_show color=#fbf3e2 type=3 time=900 next=0]", true},
    {"[screen_show][screen_hide][screen_show name=other color=#182a54 time=0]", true},
    {"[overlay val=0.5 color=#ffd98a time=300]", true},
    {"[overlay val=0.5 time=300][overlay val=0.2 color=#ff0000 time=900 next=0]", true},
    {"[camera_effect_on type=sepia]", true},
    {"[camera_effect_on type=grayscale,aberration,kaiso][camera_effect_off type=aberration]", true},
    {"[camera_pos x=0.5 y=0.3]", true},
    {"[camera_move x=0.5 y=0.3 time=900][zoom x=0.2 ratio=1.4 next=0]", true},
    {"[camera_move x=0.5 time=900][shake_on name=camera val=0.2 time=900 next=0][camera_move x=-0.5 time=100]",
     true},
    {"[distortion_on]", true},
    {"[suck_on time=400]", true},
    {"[item_window_load name=it storage=charred_letter][item_window_show name=it]", true},
    {"[item_window_load name=it storage=charred_letter][item_window_show name=it type=0 next=0]", true},
    {"[cutin_load name=it storage=stopped_clock][cutin_show name=it]", true},
    {"[cutin_load name=it storage=stopped_clock][cutin_show name=it][cutin_hide name=it][fade_in target=me,it]",
     true},
    {"[title_load name=it storage=toki chapter=1 story=1 episode=A val=B][title_show name=it]", true},
    {"[title_load name=it storage=toki chapter=9 story=0 val=B fin=true][title_show name=it last=true]", true}};
INSTANTIATE_TEST_SUITE_P(Lasting, EffectTags, testing::ValuesIn(lasting));

// These scripts undo themselves or run out. The waits leave room for that: suck_on and suck_off
// with 1200 ms each take 2400 together, within the 3000 of the wait.
constexpr Trick passing[] = {
    {"[screen_show][screen_show][screen_hide]", false},
    {"[screen_hide name=nobody][suck_on time=400][suck_off time=400][wait time=2000]", false},
    {"[suck_on time=1200][suck_off time=1200][wait time=3000]", false},
    {"[overlay val=0.5 color=#ffd98a time=120][overlay val=0]", false},
    {"[camera_effect_on type=sepia,grayscale,aberration,kaiso][camera_effect_off]", false},
    {"[zoom x=1 y=1 ratio=2 time=300][zoom time=300]", false},
    {"[distortion_on][distortion_off]", false},
    {"[flash][flash start=0 end=0 pos=back][camera_shake][shake_on name=camera]", false},
    {"[item_window_load name=it storage=charred_letter][item_window_show name=it][item_window_remove name=it]",
     false},
    {"[cutin_load name=it storage=stopped_clock][cutin_show name=it][cutin_hide name=it]", false},
    {"[title_load name=it storage=toki chapter=1 story=1][title_show name=it][title_hide name=it]", false},
    {"[title_load name=it storage=toki chapter=1 story=1][title_show name=it][title_hide name=it last=true]",
     false},
    {"[movie_load name=it storage=book_003][movie_show name=it]", false},
    {"[effect_movie_load storage=noise][effect_movie_on name=cef1][effect_movie_off]", false},
    {"[effect_load storage=Letter][effect_on name=ef1 type=gun][wait time=4000]", false},
    {"[effect_load storage=Scraps][effect_on name=ef1 type=1][effect_off name=ef1 type=1]", false}};
INSTANTIATE_TEST_SUITE_P(Passing, EffectTags, testing::ValuesIn(passing));

/// All that is held up shares one dark room.
TEST_F(EffectsTest, TheRoomStaysDarkForWhatIsStillHeldUp) {
  // The diary asks for the dark, the bench with type=0 doesn't. So removing the bench leaves 0.5
  // while the diary is up, and removing the diary gives 0 although the bench remains.
  const std::string diary = "[item_window_load name=diary storage=diary][item_window_show name=diary]";
  const std::string bench = "[item_window_load name=bench storage=bench][item_window_show name=bench type=0]";
  const std::pair<std::string, float> cases[] = {
      {diary + bench + "[item_window_remove name=bench]", 0.5f},
      {diary + bench + "[item_window_remove name=diary]", 0},
      {bench + diary + "[item_window_remove name=diary]", 0},
      {diary + "[item_window_hide name=diary type=0]" + bench + "[item_window_remove name=bench]", 0},
      {diary + "[item_window_hide name=diary][item_window_show name=diary next=0][item_window_remove name=diary]",
       0}};
  for (const auto& [tags, dark] : cases) {
    for (const bool reads : {true, false}) {
      Begin(tags);
      GoOn(reads);
      Run(0.6);
      EXPECT_EQ(page->FindBelow("ItemWindowGroup")->Get<Graphic>()->GetColor().a, dark) << tags << reads;
    }
  }
}

/// Lamp light that gives way to the night: neither colour jumps, and the one that has no strength yet isn't seen.
TEST_F(EffectsTest, ATintFlowsIntoTheNext) {
  // The white takes 100 ms, the wait 100 and the black 600, so 750 ms are left after the first 50.
  // The 60 frames below have to cover them for the last check to hold.
  Begin("[overlay val=0.5 color=#ffffff time=100][wait time=100][overlay val=0.5 color=#000000 time=600]");
  const auto light = [&] { return page->FindBelow("overlay")->Get<Graphic>()->GetColor(); };
  novel->GetReading()->ReadOnFrom("p");
  Run(0.05);
  // Half way through the first 100 ms red is already full: a tint that starts from nothing takes
  // its colour at once.
  EXPECT_EQ(light().r, 1);
  float before = 1;
  for (int i = 0; i < 60; ++i) {
    Frames(1);
    // Red falls from 1 to 0 in 0.6 seconds, at an even pace about 0.03 in a frame of 1/60 second,
    // so 0.15 passes a smooth change and catches a jump.
    EXPECT_NEAR(light().r, before, 0.15);
    before = light().r;
  }
  EXPECT_EQ(light(), (Color{0, 0, 0, 0.5f}));
}

TEST_F(EffectsTest, TheStoryWaitsAsLongAsItIsTold) {
  // Tags count in milliseconds, this table in seconds. Where next is given, the story waits for
  // that instead of time: time=900 next=200 gives 0.2. Flash adds up its parts, 100 + 300 + 200 =
  // 600 ms.
  const std::pair<const char*, double> waits[] = {
      {"[camera_shake]", 0.5},
      {"[camera_move time=700]", 0.7},
      {"[zoom]", 1},
      {"[zoom time=900 next=200]", 0.2},
      {"[distortion_on time=3000]", 0.51},
      {"[flash]", 0.6},
      {"[flash start=100 wait=300 end=200]", 0.6},
      {"[overlay val=0.5 time=800]", 0.8},
      {"[overlay val=0.5 time=800 next=0]", 0},
      {"[fade_out target=room][fade_in target=room time=900]", 1.45},
      {"[shake_on name=room time=900][shake_off]", 1.45},
      {"[shake_on name=room time=900 next=0]", 0.05},
      {"[title_load name=it storage=toki chapter=1 story=1][title_show name=it]", 5},
      {"[title_load name=it storage=toki chapter=1 story=1][title_show name=it last=true]", 5},
      {"[title_load name=it storage=toki chapter=1 story=1][title_show name=it][title_hide name=it]", 7}};
  for (const auto& [tags, seconds] : waits) EXPECT_NEAR(TimeOf(tags), seconds, 0.2) << tags;
}

/// Otherwise its picture shines through its frame.
TEST_F(EffectsTest, ACardComesAsOnePicture) {
  // If frame and picture faded one by one, at half strength 0.5 × 0.5 = 0.25 of the room would
  // remain where they overlap and 0.5 elsewhere. Faded as one, all bytes stand at the same share
  // between before and after.
  Begin("[title_load name=card storage=shirube chapter=1 story=1][p][title_show name=card]");
  GoOn(true);
  Run(0.5);
  const auto before = Picture();
  novel->GetReading()->ReadOnFrom("p");
  Run(0.5);
  const auto half = Picture();
  Run(0.5);  // its words come later
  const auto after = Picture();
  // The byte that changes most gives the share with the least rounding error. Bytes become int
  // before the subtraction, so a darker result is negative and doesn't wrap.
  size_t most = 0;  // where the change is largest
  for (size_t i = 0; i < half.size(); ++i) {
    if (std::abs(after[i] - before[i]) > std::abs(after[most] - before[most])) most = i;
  }
  const double share = (half[most] - before[most]) / double(after[most] - before[most]);
  int furthest = 0;
  for (size_t i = 0; i < half.size(); ++i) {
    furthest = std::max(furthest, std::abs(half[i] - int(std::lerp(before[i], after[i], share))));
  }
  EXPECT_LT(furthest, 6);
}

TEST_F(EffectsTest, ACardHasTheWordsAndTheSealThatItIsTold) {
  // The text in seen is what the loop below collects from the card's rows. The second caption is
  // the other two at 0.9: 510 × 0.9 = 459 and 124 × 0.9 = 111.6.
  const struct {
    const char *words, *seen;
    Vec2 caption;
  } cases[] = {{"storage=toki chapter=9 story=2 episode=刻の物語 val=今、何時ですか fin=tRuE",
                "story_bg_toki chapter_text_009 episode 刻の物語 story_text_002 panel-slip 今、何時ですか fin ",
                {510, 124}},
               {"storage=fuki chapter=10 story=0 val=窓 fin=false",
                "story_bg_fuki chapter_text_010 panel-slip 窓 ",
                {459, 111.6f}},
               {"storage=shirube chapter=1 story=1 episode=標の物語 val=糊",
                "story_bg_shirube chapter_text_001 episode 標の物語 story_text_001 panel-slip 糊 ",
                {510, 124}}};
  for (const auto& [words, seen, caption] : cases) {
    Begin("[title_load name=card " + std::string(words) + "][title_show name=card]");
    GoOn(false);  // with all its pictures
    std::string shown;
    for (const auto& row : page->FindBelow("card")->Children()) {
      // A row counts only when it is active and fully opaque, so the card has to be complete; the
      // skip above sees to that.
      if (!row->IsActive() || row->Get<Group>()->Alpha() < 1) continue;
      const auto* image = row->Get<Image>();
      const SpriteRef picture = image ? image->GetSprite() : nullptr;
      shown += (picture ? std::filesystem::path(picture->name).stem().string() : row->name) + " ";
      if (const auto* label = row->GetFirstBelow<Label>()) shown += label->Text() + " ";
    }
    EXPECT_EQ(shown, seen);
    EXPECT_EQ(page->FindBelow("card")->Find("chapter")->Size(), caption) << words;
  }
}

TEST_F(EffectsTest, ZoomComesNearerByItsRatio) {
  // One unit of x or y is 100 in the world, so 1 and -0.5 become 100 and -50, and ratio=2 halves
  // the size of the view.
  Begin("[zoom x=1 y=-0.5 ratio=2 time=0]");
  GoOn(true);
  EXPECT_FLOAT_EQ(Eye().Size(), Camera::wholeView / 2);
  const Vec3 place = Eye().node->WorldPosition();
  EXPECT_EQ((Vec2{place.x, place.y}), (Vec2{100, -50}));
}

TEST_F(EffectsTest, AJoltMovesTheWholePicture) {
  Begin("[camera_shake]");
  const Vec3 home = Eye().node->Position();
  // The shake lasts half a second, so 0.1 falls inside it; GoOn would have waited for its end.
  // Afterwards the position must match home exactly, with no offset left over.
  novel->GetReading()->ReadOnFrom("p");
  Run(0.1);
  EXPECT_NE(Eye().node->Position(), home);
  EXPECT_NE(Eye().node->Rotation().z, 0);
  WaitForPage();
  EXPECT_EQ(Eye().node->Position(), home);
}

TEST_F(EffectsTest, ParticlesComeWhenTheyAreSwitchedOn) {
  // The inner pages split the story in three: loading alone plays nothing, effect_show starts the
  // particles and effect_hide stops them.
  Begin("[effect_load storage=LampDust][p][effect_show name=ef1 type=1][p][effect_hide name=ef1 type=1]");
  const auto isPlaying = [&] { return page->FindBelow("ef1")->GetFirstBelow<ParticleSystem>(true)->IsPlaying(); };
  GoOn(true);
  EXPECT_FALSE(isPlaying());
  GoOn(true);
  EXPECT_TRUE(isPlaying());
  GoOn(true);
  EXPECT_FALSE(isPlaying());
}

TEST_F(EffectsTest, TheMasksOfATallScreenComeWithTheFirstWordsOrAfterATitle) {
  const std::string title = "[title_load name=it storage=toki chapter=1 story=1][title_show name=it]";
  // The alpha expected of both masks is in seen. A title alone leaves them at 0; its title_hide or
  // a message frame brings them to 1.
  const struct {
    std::string tags;
    bool reads;
    float seen;
  } cases[] = {{"[bg_show name=room]", true, 0},
               {"[messageframe_show]", true, 1},
               {"[messageframe_show]", false, 1},
               {title, true, 0},
               {title + "[title_hide name=it]", true, 1}};
  for (const auto& each : cases) {
    Begin(each.tags);
    GoOn(each.reads);
    Run(0.6);
    for (const char* mask : {"hideHeaderFrame", "hideFooterFrame"}) {
      EXPECT_EQ(page->FindBelow(mask)->Get<Group>()->Alpha(), each.seen) << each.tags << each.reads;
    }
  }
}

/// Each of them is one line in the log, and the story goes on.
TEST_F(EffectsTest, WhatIsMissingHoldsNobodyUp) {
  // The limit is one line for a whole story, even where four tags in a row name the same missing
  // effect, so only one of them may report it.
  const char* stories[] = {
      "[item_window_load name=it storage=nothing][item_window_show name=it]",
      "[cutin_load name=it storage=nothing][cutin_show name=it]",
      "[effect_load storage=Nothing][effect_on name=ef1][effect_off name=ef1][effect_remove name=ef1]",
      "[movie_load name=it storage=nothing][movie_show name=it]",
      "[movie_show name=nobody]",
      "[effect_movie_on name=nobody]",
      "[overlay]",
      "[title_show name=nobody]",
      "[cutin_show name=nobody]"};
  for (const char* tags : stories) {
    EXPECT_LT(TimeOf(tags), 1.5) << tags;
    EXPECT_EQ(TakeLog().size(), 1u) << tags;
  }
}

/// Nobody can shorten a title; a skip ends it at once.
TEST_F(EffectsTest, ASkipEndsWhatTheStoryWaitsFor) {
  const char* stories[] = {"[title_load name=it storage=toki chapter=1 story=1][title_show name=it]",
                           "[movie_load name=it storage=book_003][movie_show name=it]"};
  for (const char* tags : stories) {
    Begin(tags);
    novel->GetReading()->ReadOnFrom("p");
    Run(1.5);
    // The title runs 5 seconds, so 3.5 are left for the skip to cut. A story already at its page
    // would prove nothing.
    ASSERT_FALSE(IsAt("p")) << tags;
    const double start = app.GameTime();
    GoOn(false);
    EXPECT_LT(app.GameTime() - start, 0.3) << tags;
  }
}

}  // namespace
