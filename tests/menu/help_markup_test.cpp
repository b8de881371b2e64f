/*
 * Compares help text, once parsed, with the blocks expected of it, and checks how a parent id is
 * taken in each state.
 */
#include <gtest/gtest.h>

#include "menu/help_controller.h"
#include "menu/help_detail_product.h"

using Zeph::HelpScene::HelpBlock;
using Zeph::HelpScene::HelpController;
using Zeph::HelpScene::HelpDetailProduct;

namespace {

TEST(HelpMarkupTest, BecomesBlocks) {
  struct Case {
    const char* text;
    std::vector<HelpBlock> blocks;
  };
  // A blank line or a tab ends a block, while a single line break stays inside it. A block with
  // pictures keeps the first one and drops its text.
  const Case cases[] = {
      {"一\n二", {{"一\n二"}}},
      {"一\n\n二\t三", {{"一"}, {"二"}, {"三"}}},
      {"<center>中</center>", {{"中", true}}},
      {"<right>右</right>", {{"右", false, true}}},
      {"<right><center>両</center></right>", {{"両", true, true}}},
      {"前<img src=\"ui/a.png\"/>後<img src=\"b.png\"/>\n\n次", {{.image = "ui/a.png"}, {"次"}}},
      {"1 < 2 <b>太</b> <center", {{"1 < 2 <b>太</b> <center"}}},
      {"<center\n中</center>", {{"<center\n中", true}}},
      {"<img src=\"a.png\">", {{"<img src=\"a.png\">"}}},
  };
  for (const auto& [text, blocks] : cases) EXPECT_EQ(HelpDetailProduct::Parse(text), blocks) << text;
}

TEST(HelpControllerTest, BelowAnArticleThereIsNoList) {
  HelpController help;
  for (const auto state : {HelpController::State::Top, HelpController::State::Sub, HelpController::State::Detail}) {
    help.state = state;
    help.SetNextParentId(static_cast<int>(state) + 1);
  }
  // The ids offered differ by state, so the one left shows whether the Detail call took effect.
  EXPECT_EQ(help.helpId, 2);
}

}  // namespace
