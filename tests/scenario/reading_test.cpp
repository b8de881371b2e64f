#include "scenario/reading.h"

#include "engine/scene/component.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/scene/tween.h"
#include "scenario/script/novel_script_loader.h"
#include "tests/support/running_app.h"

using namespace Zeph;
using namespace Zeph::Novel;

namespace {

/// Knows some tags: a load that ends when the test says so, a thing that moves aside in half a second, pages.
struct Stagehand : Component, Performer {
  std::string seen;
  Work load;

  void Perform(const Delivery& tag) override {
    seen += (tag.IsLive() ? "" : "(") + tag->Name + (tag.IsLive() ? " " : ") ");
    if (tag->Is("init") || tag->Is("asset_loaded") || tag->Is("dialog_load")) tag.ReadNext();
    if (tag->Is("bg_load")) load = tag.BeginWork();
    if (tag->Is("bg_move")) {
      engine::App::Get().tweens.MoveX(*node, tag->Float("x"), tag.Seconds());
      tag.ReadNextInTime();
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

TEST_F(ReadingTest, AStoryThatLeadsNowhereSaysSo) {
  Read("[message val=a]\n*q1-a1\n[scene]");
  int failures = 0;
  reading->failed.Subscribe(hand, [&](NovelState::Trouble) { ++failures; });
  Frames(9);
  EXPECT_EQ(failures, 1);
  EXPECT_EQ(TakeLog().size(), 1u);
}

}  // namespace
