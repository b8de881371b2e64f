#include <optional>

#include "data/records/json.h"
#include "data/stills/still_image.h"
#include "data/stills/user_still_list_model.h"
#include "data/user_data_pack.h"
#include "data/user_still_list_data.h"
#include "tests/net/request_fixture.h"

using namespace Zeph;
using Model::StillImage;
namespace Stills = Model::UserStillListModel;

namespace {

class StillsTest : public RequestFixture {
 protected:
  void Put(const std::string& name) {
    package.Put("image/still/7/" + name + ".jpg", SmallPackage::FileType::IMAGE, SmallPackage::Png(), true);
  }
};

TEST_F(StillsTest, PicturesStandInTheirOwnOrderAndAMissingOneHoldsNobodyUp) {
  for (const char* name : {"thumbnail", "1", "3"}) Put(name);
  ResourceDataPack::Reset();
  StillImage still(7, 3);
  EXPECT_EQ(still.NextStill(0), 1);
  EXPECT_EQ(still.NextStill(2), 0);

  std::vector<std::vector<bool>> heard;
  int thumbnails = 0;
  still.SetStillDifferenceData([&](const std::vector<SpriteRef>& pictures) {
    heard.push_back({pictures[0] != nullptr, pictures[1] != nullptr, pictures[2] != nullptr});
  });
  still.SetThumbnail([&](const SpriteRef&) { ++thumbnails; });
  Run(2);
  EXPECT_EQ(heard, (std::vector<std::vector<bool>>{{true, false, true}}));
  EXPECT_EQ(thumbnails, 1);
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(StillsTest, WhoHasGoneHearsNothing) {
  Put("1");
  ResourceDataPack::Reset();
  std::optional<StillImage> still(std::in_place, 7, 1);
  still->SetStillDifferenceData([](const auto&) { ADD_FAILURE() << "It is gone"; });
  still.reset();
  Run(2);
}

TEST_F(StillsTest, OneListOfThreeIsTaken) {
  UserDataPack& user = *Game().user;
  user.user_still_story = {{.still_id = 1}};
  user.user_still_member = {{.still_id = 2}};
  user.user_still_event = {{.still_id = 3}};
  const auto table =
      R"({"user_still_member": [{"still_id": 5}], "user_still_event": []})"_json.get<Stills::UserStillTable>();
  Stills::SetList(Stills::StillUrlType::Member, table);
  EXPECT_TRUE(Stills::IsExist(Stills::StillUrlType::Story, 1));
  EXPECT_FALSE(Stills::IsExist(Stills::StillUrlType::Member, 2));
  EXPECT_TRUE(Stills::IsExist(Stills::StillUrlType::Member, 5));
  EXPECT_TRUE(Stills::IsExist(Stills::StillUrlType::Event, 3));
  EXPECT_FALSE(Stills::IsExist(Stills::StillUrlType::Event, 5));
}

TEST_F(StillsTest, ListsOfPartnersAreMerged) {
  UserStillListData& lists = *Game().userStillListData;
  EXPECT_FALSE(lists.GetUserStillList(10));
  for (const char* answer : {R"({"user_still_list": [{"member_id": 10, "still_ids": [1]}, {"member_id": 20}]})",
                             R"({"user_still_list": [{"member_id": 10, "still_ids": [1, 2]}]})", R"([1])"}) {
    lists.GetUserStillListJson(nlohmann::json::parse(answer));
  }
  EXPECT_EQ(lists.GetUserStillList(10)->still_ids, (std::vector<int>{1, 2}));
  EXPECT_TRUE(lists.GetUserStillList(20));
}

}  // namespace
