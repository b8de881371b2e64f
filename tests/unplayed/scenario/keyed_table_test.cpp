/*
 * Checks a table that is kept as a list of pairs and turned into a map on first use, and the
 * default work name of a scenario.
 */
#include "unplayed/scenario/keyed_table.h"

#include "engine/scene/scene.h"
#include "tests/support/running_app.h"
#include "unplayed/scenario/novel_shared_data.h"

using namespace Zeph::Novel;

namespace {

using Faces = TableBase<std::string, int>;

TEST(KeyedTable, TheMapIsMadeOnceOfWhatTheFileLists) {
  const auto listed = R"([{"Key": "smile", "Value": 2}, {"Key": "base", "Value": 1}])"_json;
  Faces faces(listed.get<std::vector<Faces::Pair>>());
  faces.AddList({"frown", 3});
  const std::map<std::string, int> all{{"base", 1}, {"frown", 3}, {"smile", 2}};
  EXPECT_EQ(faces.GetTable(), all);
  // The map has been made by now, so a late pair reaches the list but not the map.
  faces.AddList({"late", 4});
  EXPECT_EQ(faces.GetTable(), all);
  EXPECT_EQ(nlohmann::json(faces.GetList())[3], R"({"Key": "late", "Value": 4})"_json);

  Faces doubled({{"base", 1}, {"base", 2}});
  // Doubled keys pass the constructor and throw only when the map is made.
  EXPECT_THROW(doubled.GetTable(), std::invalid_argument);
}

TEST_F(RunningApp, AScenarioWithoutAWorkBelongsToTheGame) {
  engine::Node& top = app.scenes.Active().Root();
  EXPECT_EQ(top.AddChild().Add<NovelSharedData>().IpName, "Vellumshrine");
  engine::Node& resting = top.AddChild();
  // Kept inactive so the name is set before the component starts; only an empty name is replaced.
  resting.SetActive(false);
  auto& data = resting.Add<NovelSharedData>();
  data.IpName = "Harbour";
  resting.SetActive(true);
  EXPECT_EQ(data.IpName, "Harbour");
}

}  // namespace
