/*
 * Checks who hears a Signal, a Property or a Stream, in which order and until when. Each
 * subscription belongs to an owner Object, and the subscribers note what they hear in local
 * variables that the expectations read.
 */
#include "engine/base/signal.h"

#include "tests/support/running_app.h"

using namespace engine;

namespace {

using SignalTest = RunningApp;

TEST_F(SignalTest, ASubscriptionEndsWithItsOwnerOrByHand) {
  Signal<int> signal;
  int heard = 0;
  auto owner = std::make_unique<Object>();
  Object other;
  signal.Subscribe(*owner, [&](int value) { heard += value; });
  const Subscription byHand = signal.Subscribe(other, [&](int value) { heard += 10 * value; });
  // The first Emit adds 1 and 10, the second 1, as the tenfold subscription has ended, and the
  // third nothing: 12.
  signal.Emit(1);
  byHand.End();
  signal.Emit(1);
  owner.reset();
  signal.Emit(1);
  EXPECT_EQ(heard, 12);
}

TEST_F(SignalTest, SubscribersMayComeGoAndEndTheSignalWhileItSpeaks) {
  auto signal = std::make_unique<Signal<>>();
  Object owner;
  std::string heard;
  signal->Subscribe(owner, [&] {
    heard += "a";
    signal->Subscribe(owner, [&] { heard += "late"; });
    // The signal dies in the middle of its own Emit. Those subscribed when it began are still
    // called, so "b" follows, but "late" doesn't.
    signal.reset();
  });
  signal->Subscribe(owner, [&] { heard += "b"; });
  signal->Emit();
  EXPECT_EQ(heard, "ab");
}

TEST_F(SignalTest, AFailingSubscriberDoesNotSilenceTheNext) {
  Signal<> signal;
  Object owner;
  bool isHeard = false;
  signal.Subscribe(owner, [] { throw std::runtime_error("hoarse"); });
  signal.Subscribe(owner, [&] { isHeard = true; });
  signal.Emit();
  EXPECT_TRUE(isHeard);
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(SignalTest, APropertyTellsItsValueAndThenOnlyChanges) {
  Property<int> property(3);
  Object owner;
  std::vector<int> heard;
  property.Subscribe(owner, [&](int value) { heard.push_back(value); });
  property.Set(3);
  property.Set(4);
  EXPECT_EQ(heard, (std::vector{3, 4}));
}

TEST_F(SignalTest, WhoeverSetsAPropertyAgainHasTheLastWord) {
  Property<int> property;
  Object owner;
  std::string heard;
  property.Subscribe(owner, [&](int value) {
    heard += "a" + std::to_string(value);
    if (value == 1) property.Set(2);
  });
  property.Subscribe(owner, [&](int value) { heard += "b" + std::to_string(value); });
  // Subscribing has already told both the 0. Now "a1" sets 2 from within, which tells both the 2,
  // and the outer round then stops: the second subscriber never hears the outdated 1 after it.
  property.Set(1);
  EXPECT_EQ(heard, "a0b0a1a2b2");
}

TEST_F(SignalTest, ThrottleFirstLetsOneThroughAWindow) {
  Signal<> taps;
  Object owner;
  std::vector<int> passed;
  Stream<>(taps).ThrottleFirst(1).Subscribe(
      owner, [&] { passed.push_back(static_cast<int>(app.GameTime() * 1000 + 0.5)); });
  // The taps come at 0, 0.4, 0.9 and 1.1 seconds. The first opens a window of one second that
  // swallows the next two; the last lies beyond it.
  for (const double wait : {0.0, 0.4, 0.5, 0.2}) {
    app.Frame(wait);
    taps.Emit();
  }
  EXPECT_EQ(passed, (std::vector{0, 1100}));
}

}  // namespace
