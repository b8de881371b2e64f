#include <stdexcept>

#include "core/bezier_path.h"
#include "core/enum_ex.h"
#include "core/observable_async.h"
#include "core/transform_extension.h"
#include "core/transform_find_root.h"
#include "core/util_random.h"
#include "core/util_string.h"
#include "engine/scene/scene.h"
#include "tests/support/running_app.h"

using namespace Zeph;

namespace {

using UtilitiesTest = RunningApp;

TEST_F(UtilitiesTest, RandomNumbersStayInTheirRangeAndReachAllOfIt) {
  int seen[3] = {};
  for (int i = 0; i < 300; ++i) ++seen[UtilRandom::Range(-1, 2) + 1];
  for (const int count : seen) EXPECT_GT(count, 60);
  EXPECT_EQ(UtilRandom::Next(0), 0);
  EXPECT_EQ(UtilRandom::Range(0, 0), 0);
  EXPECT_EQ(UtilRandom::Range(7, 7), 7);
}

TEST_F(UtilitiesTest, PatternsTakeTheirValuesByNumber) {
  EXPECT_EQ(UtilString::Format("{1}/{0}、{1}", 3, "光"), "光/3、光");
  EXPECT_EQ(UtilString::Format("chara/{0:D8}_chara", 42), "chara/00000042_chara");
  EXPECT_EQ(UtilString::Format("{\"a\": {0}} {9} {x} {", 1), "{\"a\": 1} {9} {x} {");
  EXPECT_EQ(UtilString::Format("{0}", "{0}"), "{0}");
  EXPECT_EQ(UtilString::BuildString({"a", "", "灯"}), "a灯");
  EXPECT_EQ(UtilString::BuildString({}), "");
}

TEST_F(UtilitiesTest, ACurveRunsFromEndToEnd) {
  BezierPath path{{0, 0, 0}, {1, 0, 0}, {-1, 0, 0}, {3, 0, 0}};
  EXPECT_EQ(path.GetPointAtTime(0), path.p0);
  EXPECT_EQ(path.GetPointAtTime(1), path.p3);
  EXPECT_FLOAT_EQ(path.GetPointAtTime(0.5f).x, 1.5f);
  path.p3 = {3, 8, 0};
  EXPECT_FLOAT_EQ(path.GetPointAtTime(0.5f).y, 4);
}

TEST_F(UtilitiesTest, NodesAreMovedAlongOneAxisAndFoundAtTheTop) {
  engine::Node& desk = app.scenes.Active().Root().AddChild("Desk");
  engine::Node& lamp = desk.AddChild("Lamp");
  lamp.SetPosition({1, 2, 3});
  TransformExtension::SetLocalPositionX(lamp, 5);
  TransformExtension::AddLocalPositionY(lamp, 1);
  EXPECT_EQ(lamp.Position(), (engine::Vec3{5, 3, 3}));
  EXPECT_EQ(TransformFindRoot::FindRootObject(), std::vector<engine::Node*>{&desk});
}

TEST_F(UtilitiesTest, OperationsOfTheGameLibraryHaveNames) {
  EXPECT_STREQ(EnumEx::ToStringFromEnum(GameLibConnect::REQUEST_MIGRATION), "REQUEST_MIGRATION");
  for (const int code : {0, 24}) {
    EXPECT_THROW(EnumEx::ToStringFromEnum(static_cast<GameLibConnect>(code)), std::invalid_argument);
  }
}

TEST_F(UtilitiesTest, EachSubscriberHasTheWorkDoneForItself) {
  int work = 0;
  int heard = 0;
  const auto result = ObservableAsync::Create<int>([&] { return ++work; });
  const engine::Object owner;
  result.Subscribe(owner, [&](int value) { heard += value; });
  result.Subscribe(owner, [&](int value) { heard += value; });
  EXPECT_EQ(heard, 3);
}

}  // namespace
