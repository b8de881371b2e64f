/*
 * Checks how coroutines are started, moved on by frames, awaited and ended. Diary's routines
 * append to one text, so the tests read from it which pieces ran and in what order. A routine runs
 * to its first wait inside the call that starts it; from there on Frames carries it. Failures and
 * refused starts end up in the log, which TakeLog hands over.
 */
#include "engine/base/routine.h"

#include "engine/scene/component.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "tests/support/running_app.h"

using namespace engine;

namespace {

struct Diary : Component {
  std::string text;
  Routine handle;

  // The word is written twice, at the start and in the next frame, so a single one shows that the
  // routine ended while it waited.
  Routine Write(std::string word) {
    text += word;
    co_await NextFrame();
    text += word;
  }
  Routine TwoParts() {
    co_await Write("a");
    text += "|";
  }
  Routine KnowsItself() {
    text += handle.IsRunning() ? "running" : "unknown";
    co_return;
  }
  // StopRoutines doesn't cut off the piece that calls it: "2" is still written, and the routine
  // ends at the co_await.
  Routine StopsEverything() {
    text += "1";
    StopRoutines();
    text += "2";
    co_await NextFrame();
    text += "never";
  }
  Routine Breaks() {
    co_await NextFrame();
    throw std::runtime_error("torn page");
  }
  Routine WaitsFor(Routine other) {
    co_await other;
    text += "!";
  }
  Routine AfterSeconds(double seconds) {
    co_await Seconds(seconds);
    text += "s";
  }
  Routine AtEnd() {
    text += "u";
    co_await AfterDrawn();
    text += "d";
    co_await AfterDrawn();
    text += "d";
  }
  Routine HasEndingPart() {
    co_await EndsItsNode();
    text += "never";
  }
  Routine EndsItsNode() {
    node->Destroy();
    text += "still here";
    co_await NextFrame();
    text += "never";
  }
};

class RoutineTest : public RunningApp {
 protected:
  Diary& diary = app.scenes.Active().Root().AddChild("Desk").Add<Diary>();
};

TEST_F(RoutineTest, FirstPieceRunsInsideTheCallAndTheHandleIsThereBefore) {
  // The handle goes in as an argument because a returned one would come too late: KnowsItself
  // reads it during its first piece, inside this very call.
  diary.StartRoutine(diary.handle, diary.KnowsItself());
  EXPECT_EQ(diary.text, "running");
  EXPECT_FALSE(diary.handle.IsRunning());
}

TEST_F(RoutineTest, AdvancesOncePerFrameInStartOrder) {
  diary.StartRoutine(diary.Write("a"));
  diary.StartRoutine(diary.Write("b"));
  EXPECT_EQ(diary.text, "ab");
  Frames(1);
  EXPECT_EQ(diary.text, "abab");
}

TEST_F(RoutineTest, APartEndsWithTheWhole) {
  diary.StartRoutine(diary.handle, diary.TwoParts());
  diary.handle.Stop();
  Frames(3);
  EXPECT_EQ(diary.text, "a");
  // The text still holds the "a" of the stopped run. This start adds a second, and the next frame
  // adds the third and, without another frame's delay, the "|" of the awaiting routine.
  diary.StartRoutine(diary.TwoParts());
  Frames(1);
  EXPECT_EQ(diary.text, "aaa|") << "whoever awaits goes on within the frame";
}

TEST_F(RoutineTest, StoppingAllFromInsideEndsAtTheNextWait) {
  diary.StartRoutine(diary.Write("x"));
  // The second "x" is missing from the result because StopRoutines also ends the Write that was
  // started before.
  diary.StartRoutine(diary.StopsEverything());
  Frames(3);
  EXPECT_EQ(diary.text, "x12");
}

TEST_F(RoutineTest, AFailureEndsOneRoutineAndWhoeverWaitsGoesOn) {
  diary.StartRoutine(diary.handle, diary.Breaks());
  // To the one who waits, a routine that threw has ended like any other: "!" is written in the
  // same frame, and the exception is left as one line in the log.
  diary.StartRoutine(diary.WaitsFor(diary.handle));
  Frames(1);
  EXPECT_EQ(diary.text, "!");
  ASSERT_EQ(log.size(), 1u);
  EXPECT_NE(TakeLog()[0].find("torn page"), std::string::npos);
}

TEST_F(RoutineTest, GoingOnWithWhatIsGoneEndsTheStepAndSaysSo) {
  // One reference outlives its target and the other never had one. Using either throws inside
  // Attempt, which logs it and returns false, and the two messages differ.
  const Ref<Diary> lost = &diary, none;
  diary.node->Destroy();
  EXPECT_FALSE(lost);
  EXPECT_EQ(lost.Get(), nullptr);
  EXPECT_FALSE(Attempt("A late answer", [&] { lost->text = "ink on air"; }));
  EXPECT_FALSE(Attempt("An early one", [&] { (*none).text = "too soon"; }));
  const auto said = TakeLog();
  ASSERT_EQ(said.size(), 2u);
  EXPECT_NE(said[0].find("Diary is gone"), std::string::npos) << said[0];
  EXPECT_NE(said[1].find("Diary isn't there"), std::string::npos) << said[1];
}

TEST_F(RoutineTest, WaitsForFrameTime) {
  diary.StartRoutine(diary.AfterSeconds(0.1));
  Frames(2);
  EXPECT_EQ(diary.text, "");
  Frames(1);
  EXPECT_EQ(diary.text, "s");
}

TEST_F(RoutineTest, WaitsForTheDrawnFrameAlsoWhenNothingIsDrawn) {
  // "u" comes at the start and the first "d" at the end of frame 1. The second wait begins after
  // that frame's drawing, so it lasts until frame 2.
  diary.StartRoutine(diary.AtEnd());
  Frames(1);
  EXPECT_EQ(diary.text, "ud");
  Frames(1);
  EXPECT_EQ(diary.text, "udd");
}

TEST_F(RoutineTest, EndsWithItsOwnerAndWithItsNodesActivity) {
  diary.StartRoutine(diary.Write("a"));
  // Switching the node off ends the routine for good; switching it on again doesn't resume it, so
  // the second "a" never comes.
  diary.node->SetActive(false);
  diary.node->SetActive(true);
  Frames(2);
  EXPECT_EQ(diary.text, "a");

  diary.node->SetActive(false);
  diary.StartRoutine(diary.handle, diary.Write("b"));
  EXPECT_FALSE(diary.handle.IsRunning());
  EXPECT_EQ(TakeLog().size(), 1u);

  diary.node->SetActive(true);
  diary.text.clear();
  diary.StartRoutine(diary.HasEndingPart());
  EXPECT_EQ(diary.text, "still here");
  Frames(2);
}

TEST_F(RoutineTest, StoppedBeforeItsStartItNeverBegins) {
  diary.handle = diary.Write("a");
  diary.handle.Stop();
  diary.StartRoutine(diary.handle);
  // A routine stopped before its start counts as ended, so the one waiting for it passes the
  // co_await at once, without a frame.
  diary.StartRoutine(diary.WaitsFor(diary.handle));
  EXPECT_EQ(diary.text, "!");
}

TEST_F(RoutineTest, AServiceThatIsNoComponentRunsItsOwn) {
  struct Service : Object {
    int pieces = 0;
    Routine Run() {
      for (;;) {
        ++pieces;
        co_await NextFrame();
      }
    }
  };
  auto service = std::make_unique<Service>();
  Routine handle;
  app.routines.Start(*service, service->Run(), &handle);
  Frames(2);
  // One piece ran inside Start and one in each of the two frames. The loop has no end of its own;
  // its owner's end is what stops it.
  EXPECT_EQ(service->pieces, 3);
  service.reset();
  Frames(1);
  EXPECT_FALSE(handle.IsRunning());
}

}  // namespace
