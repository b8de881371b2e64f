#include "scenario/reading.h"

#include <algorithm>
#include <utility>

#include "engine/scene/component.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/scene/tween.h"
#include "scenario/script/novel_script_loader.h"
#include "tests/support/running_app.h"

using namespace Zeph;
using namespace Zeph::Novel;

namespace {

/// Knows some tags: a load that ends when the test says so, a thing that moves aside in half a second or at once,
/// pages.
struct Stagehand : Component, Performer {
  std::string seen;
  Work load;

  void Perform(const Delivery& tag) override {
    seen += (tag.IsLive() ? "" : "(") + tag->Name + (tag.IsLive() ? " " : ") ");
    if (tag->Is("init") || tag->Is("asset_loaded") || tag->Is("dialog_load")) tag.ReadNext();
    if (tag->Is("bg_load") || tag->Is("persona_mod")) load = tag.BeginWork();
    if (tag->Is("bg_move")) {
      engine::App::Get().tweens.MoveX(*node, tag->Float("x"), tag.Seconds());
      tag.ReadNextInTime();
    }
    if (tag->Is("persona_pos")) {
      node->SetPosition({tag->Float("offsetx"), 0, 0});
      tag.ReadNext();
    }
    if (tag->Is("p") || tag->Is("dialog_show") || tag->Is("scene")) tag.Claim();
    if (tag->Is("message")) tag.ReadOn();
    if (tag->Is("jump")) tag.Jump(tag->Text("target"));
  }
};

class ReadingTest : public RunningApp {
 protected:
  void Read(const char* text) {
    reading = std::make_unique<Reading>(NovelScriptLoader::Load(text));
    reading->Add(hand);
    reading->Begin();
  }
  Stagehand& hand = app.scenes.Active().Root().AddChild("Hand").Add<Stagehand>();
  std::unique_ptr<Reading> reading;
};

TEST_F(ReadingTest, EachTagComesWhenTheOneBeforeItIsDone) {
  Read("[bg_load name=a storage=a][bg_move name=a x=30 time=100][message val=A][p][p][scene]");
  Frames(3);
  EXPECT_EQ(hand.seen, "init asset_loaded bg_load ");
  Frames(9);
  EXPECT_EQ(hand.seen, "init asset_loaded bg_load ") << "a load holds the story";
  hand.load = nullptr;
  Frames(1);
  hand.seen.clear();
  Frames(2);
  EXPECT_EQ(hand.seen, "");
  Frames(2);
  EXPECT_EQ(hand.seen, "message p ");
  hand.seen.clear();
  EXPECT_FALSE(reading->ReadOnFrom("message"));
  EXPECT_TRUE(reading->ReadOnFrom("p"));
  EXPECT_TRUE(reading->ReadOnFrom("p"));
  Frames(5);
  EXPECT_EQ(hand.seen, "p ") << "two taps in one frame turn one page";
}

TEST_F(ReadingTest, WhatTagsChangeTogetherIsSeenTogether) {
  const struct {
    const char *script, *seen;
    float patience;
  } cases[] = {
      {"[persona_pos offsetx=1][persona_pos offsetx=2][se_play storage=a][message val=A][p]", "0 2 ", 0},
      {"[persona_pos offsetx=1][bg_load name=a storage=a][persona_pos offsetx=2][message val=A][p]", "0 1 ", 0.25f},
      {"[persona_pos offsetx=1][persona_mod name=a storage=a][persona_pos offsetx=2][message val=A][p]", "0 1 ",
       0.25f},
      {"[persona_pos offsetx=1][persona_pos offsetx=2]\n*q1-a1\n[scene]", "0 2 ", 0.25f},  // leads nowhere
      {"[persona_pos offsetx=1][bg_move name=a x=9 time=900][p]", "0 1 ", 0},
      {"[bg_move name=a x=9 time=900 next=0][bg_load name=a storage=a][p]", "0 1 ", 0},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.script);
    hand.Finish();
    hand.node->SetPosition({});
    std::string seen;
    double since = 0, longest = 0;
    app.draw = [&] {
      const std::string now = std::to_string(static_cast<int>(hand.node->Position().x)) + " ";
      if (!seen.ends_with(now)) seen += now;
      longest = std::max(longest, app.GameTime() - std::exchange(since, app.GameTime()));
    };
    since = app.GameTime();
    Read(each.script);
    for (int i = 0; i < 24; ++i) {
      app.Redraw();
      Frames(1, 1.0 / 60);
    }
    EXPECT_EQ(seen.substr(0, 4), each.seen);
    EXPECT_NEAR(longest, each.patience, 0.07) << "and meanwhile the picture stands still for a blink at most";
    TakeLog();
  }
  app.draw = nullptr;
}

TEST_F(ReadingTest, WhatNobodyPerformsIsReadPast) {
  Read("[voice_stop][overlay val=x][p][scene]");
  Frames(7);
  EXPECT_TRUE(reading->CurrentTag().Is("p"));
  EXPECT_EQ(TakeLog().size(), 2u);
}

TEST_F(ReadingTest, ASkipLeavesWhatReadingWouldHaveLeft) {
  Read(
      "[bg_move name=a x=30 time=500][bg_load name=b storage=b][bg_move name=b x=70][p]"
      "[dialog_load target=*q1-a1 val=a][dialog_show]\n*q1-a1\n[scene]");
  Frames(3);
  hand.seen.clear();
  reading->Skip(false, {});
  EXPECT_FLOAT_EQ(hand.node->Position().x, 30) << "what moved has arrived";
  EXPECT_FALSE(reading->CanSkip());
  Frames(5);
  EXPECT_EQ(hand.seen, "(bg_load) ") << "it waits for what must be loaded";
  hand.load = nullptr;
  Frames(1);
  EXPECT_FLOAT_EQ(hand.node->Position().x, 70);
  EXPECT_EQ(hand.seen, "(bg_load) (bg_move) dialog_load ");
  Frames(9);
  EXPECT_TRUE(reading->CurrentTag().Is("dialog_show"));
  EXPECT_FALSE(reading->CanSkip());
}

TEST_F(ReadingTest, ASkipShowsNothingUntilAllIsInPlaceThoughItCameInACut) {
  Read(
      "[persona_pos offsetx=1][bg_load name=a storage=a][persona_pos offsetx=2][p][dialog_load target=*q1-a1 val=a]"
      "[dialog_show]\n*q1-a1\n[scene]");
  Frames(5);
  ASSERT_TRUE(app.IsPictureHeld());
  reading->Skip(false, {});
  Run(1);
  EXPECT_TRUE(app.IsPictureHeld()) << "longer than a cut may last";
  hand.load = nullptr;
  Frames(2);
  EXPECT_FALSE(app.IsPictureHeld());
  EXPECT_FLOAT_EQ(hand.node->Position().x, 2);
}

TEST_F(ReadingTest, AStoryThatLeadsNowhereSaysSo) {
  Read("[message val=a]\n*q1-a1\n[scene]");
  int failures = 0;
  reading->failed.Subscribe(hand, [&](NovelState::Trouble) { ++failures; });
  Frames(9);
  EXPECT_EQ(failures, 1);
  EXPECT_EQ(TakeLog().size(), 1u);
}

}  // namespace
