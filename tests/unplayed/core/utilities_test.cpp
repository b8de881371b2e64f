/*
 * Tries out small helpers one at a time: a curve, moves of nodes, default volumes, observables and
 * a view over JSON text. The first group runs on the RunningApp fixture, while the JSON checks are
 * plain tests without an app. Of these, one reads values that are there or missing, and the other
 * collects the errors thrown when a value is used as another kind.
 */
#include "engine/scene/scene.h"
#include "tests/support/running_app.h"
#include "unplayed/core/bezier_path.h"
#include "unplayed/core/json_data_view.h"
#include "unplayed/core/observable_async.h"
#include "unplayed/core/setting_default.h"
#include "unplayed/core/transform_extension.h"
#include "unplayed/core/transform_find_root.h"

using namespace Zeph;

namespace {

using UnplayedUtilities = RunningApp;

TEST_F(UnplayedUtilities, ACurveRunsFromEndToEnd) {
  // The two middle points are offsets from their ends, 0 + 1 = 1 and 3 - 1 = 2, so x at 0.5 is (0
  // + 3*1 + 3*2 + 3) / 8 = 1.5.
  BezierPath path{{0, 0, 0}, {1, 0, 0}, {-1, 0, 0}, {3, 0, 0}};
  EXPECT_EQ(path.GetPointAtTime(0), path.p0);
  EXPECT_EQ(path.GetPointAtTime(1), path.p3);
  EXPECT_FLOAT_EQ(path.GetPointAtTime(0.5f).x, 1.5f);
  // The end moves after the curve has been used, so nothing worked out earlier may be kept. Its
  // handle moves along, and y becomes (3*8 + 8) / 8 = 4.
  path.p3 = {3, 8, 0};
  EXPECT_FLOAT_EQ(path.GetPointAtTime(0.5f).y, 4);
}

TEST_F(UnplayedUtilities, NodesAreMovedAlongOneAxisAndFoundAtTheTop) {
  engine::Node& desk = app.scenes.Active().Root().AddChild("Desk");
  engine::Node& lamp = desk.AddChild("Lamp");
  lamp.SetPosition({1, 2, 3});
  TransformExtension::SetLocalPositionX(lamp, 5);
  TransformExtension::AddLocalPositionY(lamp, 1);
  EXPECT_EQ(lamp.Position(), (engine::Vec3{5, 3, 3}));
  EXPECT_EQ(TransformFindRoot::FindRootObject(), std::vector<engine::Node*>{&desk});
}

TEST_F(UnplayedUtilities, AMixerGetsThePlayersVolumes) {
  std::map<std::string, float> set;
  SettingDefault([&](const std::string& name, float value) { set[name] = value; });
  EXPECT_EQ(set, (std::map<std::string, float>{
                     {"BgmVolumeParam", 0.5f}, {"SeVolumeParam", 0.5f}, {"VoiceVolumeParam", 1.f}}));
  PlayerSetting::Forget();
}

TEST_F(UnplayedUtilities, EachSubscriberHasTheWorkDoneForItself) {
  int work = 0;
  int heard = 0;
  // The first subscription gets 1 and the second 2, together 3; one shared run would give 2.
  const auto result = ObservableAsync::Create<int>([&] { return ++work; });
  const engine::Object owner;
  result.Subscribe(owner, [&](int value) { heard += value; });
  result.Subscribe(owner, [&](int value) { heard += value; });
  EXPECT_EQ(heard, 3);
}

TEST(JsonView, AViewShowsWhatIsThere) {
  const auto view = JsonDataView::Deserialize(R"({"a": "true", "list": [1, "2", 2.5], "no": null})");
  EXPECT_TRUE(view["a"].Bool());
  EXPECT_EQ(view.Count(), 3u);
  const auto list = view["list"];
  EXPECT_EQ(list.At(0)->Long() + list.At(1)->Int(), 3);
  EXPECT_EQ(list.At(2)->Double(), 2.5);
  // An index outside the list, on either side, gives nothing instead of throwing.
  EXPECT_FALSE(list.At(3) || list.At(-1));
  EXPECT_EQ(AppData::Int(list.At(3)) + AppData::Long(list.At(1)), 1);
  EXPECT_EQ(list.Members().size(), 3u);
  EXPECT_EQ(view.Members()[0].key, "a");
  EXPECT_TRUE(view["no"].IsNull() && JsonDataView::Deserialize("").IsNull());
  EXPECT_FALSE(JsonDataView::Deserialize(R"("True")").Bool());
  EXPECT_EQ(JsonDataView::Deserialize(R"("2020/01/02 03:04:05")").Date(), ReadDate("2020-01-02 03:04:05"));
  EXPECT_EQ(view["list"].At(2)->Date(), MIN_DATE);
}

TEST(JsonView, AViewRefusesWhatIsOfAnotherKind) {
  const auto view = JsonDataView::Deserialize(R"({"list": [1.5], "word": "ship"})");
  // Returns the message of what was thrown, or an empty text if nothing was, so a comparison with
  // "" asks just for some error.
  const auto complaint = [](const auto& look) -> std::string {
    try {
      look();
    } catch (const std::exception& error) {
      return error.what();
    }
    return "";
  };
  EXPECT_EQ(complaint([&] { view.At(0); }), "FE11121");
  EXPECT_EQ(complaint([&] { view["list"]["word"]; }), "FE11120");
  EXPECT_NE(complaint([&] { view["missing"]; }), "");
  // 1.5 is refused, not cut down to 1.
  EXPECT_NE(complaint([&] { view["list"].At(0)->Long(); }), "");
  EXPECT_NE(complaint([&] { view["word"].Int(); }), "");
  EXPECT_NE(complaint([&] { view["word"].Double(); }), "");
}

}  // namespace
