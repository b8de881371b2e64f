#include "core/config/message.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/figure/layered_figure.h"
#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "home/birthday_canvas_controller.h"
#include "home/birthday_modal.h"
#include "tests/support/running_game.h"

using namespace Zeph;
using Birthday::BirthdayCanvasController;
using Birthday::BirthdayModal;

namespace {

/// The player has 標, 刻 and 蕗 with all their clothes; 刻 has nothing to say.
class BirthdayTest : public GameAtPage {
 protected:
  BirthdayTest() {
    user.user_status = {{.finish_flg = 1}};
    user.user_member = {{.user_member_id = 1, .member_id = 10103001},  // awake: his first form has the line
                        {.user_member_id = 2, .member_id = 10105000},
                        {.user_member_id = 3, .member_id = 10101010},
                        {.user_member_id = 4, .member_id = 10101010}};
    user.user_member_deck = {{.user_member_id_pos = {3, 0, 1}, .main_deck_flg = 1}};
    master.m_asset_message_birthday = {Line(10103000, "灯りを、ひとつ"), Line(10101010, "芽が出たよ")};
  }
  static m_Asset_Message_Birthday Line(int member, const char* words) {
    return {{.member_id = member,
             .use_type = static_cast<int>(GameConfig::AssetMessage::UseType::All),
             .serif = words,
             .expression = "Base"}};
  }
  /// The lines of those who come, while somebody taps all the time, until the way into the game goes on.
  std::vector<std::string> Lines() {
    Page(Loaded())->GoTo<BirthdayCanvasController>(
        {.step = DownloadStepArgs::Step::CHECK_BIRTHDAY, .returnFlag = true});
    std::vector<std::string> lines;
    for (int i = 0; i < 100 && Loaded() != "Home"; ++i) {
      Run(0.5);
      if (Loaded() != "Birthday" || !Part("btnOK").IsActive()) continue;
      // Who stands there, and not in the light that lies between two.
      const std::string line = Part("light").IsActive() ? "" : Part("messageText").Get<Label>()->Text();
      if (!line.empty() && (lines.empty() || lines.back() != line)) lines.push_back(line);
      Part("btnOK").Get<Button>()->clicked.Emit();
    }
    EXPECT_EQ(Loaded(), "Home");
    Page(Loaded())->StartNextScene("A");
    Run(1);
    return lines;
  }

  MasterDataPack& master = *GameManager::Instance()->master;
  UserDataPack& user = *GameManager::Instance()->user;
};

TEST_F(BirthdayTest, WhomThePlayerLikesCongratulatesAndNobodyIsSkipped) {
  using Said = std::vector<std::string>;
  const struct {
    std::array<uint64_t, 5> favourites;
    Said said;
  } cases[] = {
      {{1, 0, 3, 0, 4}, {"灯りを、ひとつ", "芽が出たよ"}},
      {{2, 1}, {"灯りを、ひとつ"}},
      {{}, {"芽が出たよ", "灯りを、ひとつ"}},  // who is on duty
      {{2}, {}},
  };
  for (const auto& [favourites, said] : cases) {
    user.user_member_favorite = {{favourites}};
    EXPECT_EQ(Lines(), said);
  }
}

TEST_F(BirthdayTest, HisLineSaysHowHeStands) {
  user.user_member_favorite = {{{1}}};
  std::vector<engine::Box> drawings;
  for (const char* pose : {"shirube", "shirube-winter"}) {
    auto line = Line(10103000, "灯りを、ひとつ");
    line.pose_name = pose;
    master.m_asset_message_birthday = {line};
    Come<BirthdayCanvasController>();
    drawings.push_back(Part("imgChara").GetFirstBelow<engine::LayeredFigure>(true)->Parts()->body);
    Come("A");
  }
  EXPECT_NE(drawings[0], drawings[1]);
}

TEST_F(BirthdayTest, GiftsWithoutARowAreLeftOut) {
  master.m_item = {{{.item_id = 1, .item_category = 1, .name = "お茶"}}};
  master.m_birthday_incentive = {{1, 58, 0, 10105010, 1}, {2, 1, 1, 0, 3}, {3, 1, 1, 0, 9}};
  const struct {
    std::vector<int> ids;
    std::string told;
  } cases[] = {
      {{2}, "お茶 3個"}, {{2, 7, 1, 3}, "お茶 3個\n刻〈夕涼み〉 1個\nプレゼントしました！"}, {{7}, ""}, {{}, ""}};
  for (const auto& [ids, told] : cases) {
    int closed = 0;
    BirthdayModal::Open("Happy\nBirthday！", ids, [&closed] { ++closed; });
    Run(1);
    auto* dialog = dynamic_cast<BirthdayModal*>(DialogManager::Instance()->Current());
    EXPECT_EQ(dialog ? dialog->messageText->Text() : "", told);
    EXPECT_EQ(closed, told.empty());
    if (!dialog) continue;
    EXPECT_EQ(dialog->gifts[1]->IsActive(), told.ends_with("！"));
    dialog->OnClickBackKey();
    Run(1);
    EXPECT_EQ(closed, 1);
  }
}

}  // namespace
