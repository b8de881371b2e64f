/*
 * Puts one banner row into the shared master data, builds its banner on page A, emits the button's
 * click and reads back the dialog or the page it leads to. Further tests build several banners
 * from a list of ids and let a pager turn by itself. Master data and dialogs outlive a case, so a
 * loop dismisses its dialog before the next tap.
 */
#include "closed/quest/banner.h"

#include "closed/quest/banner_scroll_view.h"
#include "data/master_data_pack.h"
#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/widgets/pager.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/simple_dialog.h"

using namespace Zeph;

namespace {

class Banners : public GameAtPage {
 protected:
  void Tap(const m_Banner& row) {
    GameManager::Instance()->master->m_banner = {row};
    BannerCreator::Create(row.banner_id, *Page("A")->node)->node->Get<Button>()->clicked.Emit();
    Run(2);
  }
  /// "題|本文" of the dialog that is there.
  static std::string Told() {
    // With no SimpleDialog up this gives "", while one with empty texts gives "|", so the two can
    // be told apart.
    const auto* dialog = dynamic_cast<SimpleDialog*>(DialogManager::Instance()->Current());
    return dialog ? dialog->Title->Text() + "|" + dialog->Msg->Text() : "";
  }
  m_Banner Row(int action, std::string option) {
    return {.banner_id = 1, .img_url = "banner/fireworks", .action = action, .option_param = std::move(option)};
  }
};

TEST_F(Banners, ATapDoesWhatTheRowSays) {
  // The option is split at commas: the first piece is the title, the second the text, a third is
  // dropped and a lacking one stays empty.
  const struct {
    std::string option, told;
  } cases[] = {{"夏,海です", "夏|海です"}, {"夏,海です,もう一つ", "夏|海です"}, {"夏", "夏|"}, {"", "|"}};
  for (const auto& [option, told] : cases) {
    Tap(Row(Banner::Dialog, option));
    EXPECT_EQ(Told(), told);
    DialogManager::Instance()->Dismiss();
    Run(1);
  }
  Tap(Row(Banner::External, "https://example.com"));  // a web page, but it names none
  EXPECT_EQ(Told(), "|この窓口は、まだひらいていません。");
  DialogManager::Instance()->Dismiss();
  TakeLog();
  for (const int nothing : {int{Banner::Page}, 0, 5}) Tap(Row(nothing, "夏,海です"));
  EXPECT_EQ(Told(), "");
  EXPECT_EQ(Loaded(), "A");
  Tap(Row(Banner::Display, "5"));
  EXPECT_EQ(Loaded(), "QuestTop");
}

TEST_F(Banners, SeveralComeInTheOrderOfTheTable) {
  GameManager::Instance()->master->m_banner = {{.banner_id = 3, .title = "三", .img_url = "banner/fireworks"},
                                               {.banner_id = 4, .title = "四", .img_url = "banner/fireworks"},
                                               {.banner_id = 5, .img_url = "banner/fireworks", .size = 4}};
  Node& place = Page("A")->node->AddChild("Banners");
  // Row order decides, not the order asked for: 5, 3, 5, 9 gives 3 and then 5 once, and 9, having
  // no row, is passed over.
  const auto made = BannerCreator::Create(std::vector{5, 3, 5, 9}, place);
  ASSERT_EQ(made.size(), 2u);
  EXPECT_EQ(made[0]->title->Text(), "三");
  EXPECT_FALSE(made[1]->plate->IsActive()) << "it has no title";
  EXPECT_GT(made[1]->node->Size().y, made[0]->node->Size().y);
  EXPECT_FALSE(BannerCreator::Create(9, place));
  Run(0.5);
}

TEST_F(Banners, TakeTurnsEveryFiveSeconds) {
  Node& view = Page("A")->node->AddChild("Pager");
  view.SetSize({592, 108});
  auto& pager = view.Add<Pager>();
  for (int i = 0; i < 3; ++i) pager.Content()->AddChild();
  view.Add<BannerScrollView>();
  Run(0.5);
  std::vector<int> pages;
  // The first five seconds bring no turn, so the samples begin at 0; after page 2 it wraps round.
  for (int i = 0; i < 5; ++i) {
    Run(5);
    pages.push_back(pager.CurrentPage());
  }
  EXPECT_EQ(pages, (std::vector{0, 1, 2, 0, 1}));
  pager.GoToPage(0);
  Run(5);
  EXPECT_EQ(pager.CurrentPage(), 0) << "where the player has turned to he may stay for a while";
  Run(5);
  EXPECT_EQ(pager.CurrentPage(), 1);
}

}  // namespace
