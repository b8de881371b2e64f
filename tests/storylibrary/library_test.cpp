#include <map>

#include "closed/storylibrary/quest_memory_canvas_controller.h"
#include "closed/storylibrary/quest_relation_story_top_canvas_controller.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/scene/input.h"
#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"
#include "quest/quest_chara_select_canvas_controller.h"
#include "scenario/novel_share_data_args.h"
#include "storylibrary/quest_main_story_branch_canvas_controller.h"
#include "storylibrary/quest_main_story_tale_canvas_controller.h"
#include "tests/support/running_game.h"
#include "ui/lists/scroll_list_controller.h"

using namespace Zeph;
using namespace Zeph::Quest;

namespace {

class Library : public GameAtPage {
 protected:
  void Go(const char* from, const char* to) {
    Page(from)->StartNextScene(to);
    Run(2);
  }
  void Tap(const char* page, const char* button) {
    Page(page)->node->FindBelow(button)->Get<Button>()->clicked.Emit();
  }

  MasterDataPack& master = *GameManager::Instance()->master;
  UserDataPack& user = *GameManager::Instance()->user;
};

TEST_F(Library, EachShelfLeadsToItsPageAndBackLeadsHome) {
  struct Shelf {
    const char *button, *page;
  };
  for (const auto& [button, page] : {Shelf{"btnPrologue", "QuestTutorialTale"},
                                     {"btnMainStory", "QuestCharaSelect"},
                                     {"btnPartnerStory", "PartnerStory"},
                                     {"btnGallery", "Gallery"}}) {
    SCOPED_TRACE(button);
    Open("Library");
    Run(2);
    Tap("Library", button);
    Run(2);
    ASSERT_TRUE(Page(page)) << Loaded();
    if (page == std::string("QuestCharaSelect")) {
      EXPECT_EQ(Page(page)->GetArgs<CharaSelect::CharaSelectCanvasController::Args>().type,
                CharaSelect::CharaSelectType::MEMORY);
    }
  }
  Go("Gallery", "B");
  Go("B", "Library");
  Page("Library")->onPrevClick();
  Run(2);
  EXPECT_EQ(Loaded(), "Home");
}

TEST_F(Library, TheOnlyPrologueIsReadAtOnceAndLeadsBackToThePageBefore) {
  master.m_asset_book_room = {{2, 910000100}, {1, 910000200}};
  Go("A", "QuestPrologueTop");
  ASSERT_TRUE(Page("Novel")) << Loaded();
  const auto story = Page("Novel")->GetArgs<Novel::NovelShareData>();
  EXPECT_EQ(story->stage_id, "910000200");
  EXPECT_EQ(story->prevScene, "A");
  EXPECT_TRUE(story->isHistory);
}

TEST_F(Library, WithoutAPrologueTheListIsEmptyAndOneCanLeave) {
  master.m_asset_book_room = {};
  Go("A", "QuestPrologueTop");
  ASSERT_TRUE(Page("QuestTutorialTale")) << Loaded();
  EXPECT_FALSE(Page("QuestTutorialTale")->IsFade());
  Page("QuestTutorialTale")->onPrevClick();
  Run(2);
  EXPECT_EQ(Loaded(), "Library");
}

/// A picture that isn't found yet names its story by its place on the shelf.
TEST_F(Library, HintsCountTheProloguesAsTheirShelfDoes) {
  int place = 0, pictures = 0;
  for (const m_Asset_Book_Room& tale : master.m_asset_book_room) {
    ++place;
    const auto stage = master.m_quest_stage.Find(&m_Quest_Stage::stage_id, tale.stage_id);
    const auto quest = master.m_quest.Find(&m_Quest::quest_id, stage->quest_id);
    for (const m_Still_Novel& gift : master.m_still_novel) {
      if (gift.stage_id != tale.stage_id) continue;
      const auto still = master.m_still.Find(&m_Still::still_id, gift.still_id);
      EXPECT_EQ(still->about, "序章、¥n第" + std::to_string(place) + "話「" + quest->name + "」。");
      ++pictures;
    }
  }
  EXPECT_GT(pictures, 0);
}

TEST_F(Library, EndingsThatWereReachedStandInTheirOrder) {
  master.m_asset_novel_title = {{13, 1, "幸"}, {11, 2, "他"}, {11, 1, "悲"}};
  const auto told = [](const ChapterData& chapter) {
    std::string all;
    for (const BranchData& branch : QuestMainStoryBranchController::BranchesOf(chapter)) {
      all += std::to_string(branch.stageCategory) + branch.branchName + " ";
    }
    return all;
  };
  user.user_quest_main = {{.main_member_id = 1, .clear_happy_flg = 1, .clear_normal_flg = 1, .clear_bad_flg = 1},
                          {.main_member_id = 2, .clear_happy_flg = 1}};
  EXPECT_EQ(told({9, "最終章", MainMemberId{1}}), "11悲 12 13幸 ");
  EXPECT_EQ(told({9, "最終章", MainMemberId{2}}), "13 ");
  EXPECT_EQ(told({}), "");
}

TEST_F(Library, WithoutAChapterTheEndingsOfTheLastOneAreListed) {
  user.user_quest_main = {{.main_member_id = 1, .clear_happy_flg = 1, .clear_bad_flg = 1}};
  const auto rows = [this](std::any chapter) {
    Page("A")->StartNextScene("QuestMainStoryBranch", std::move(chapter));
    Run(2);
    const size_t count = Page("QuestMainStoryBranch")->node->GetBelow<ListRow>().size();
    Go("QuestMainStoryBranch", "A");
    return count;
  };
  EXPECT_EQ(rows(ChapterData{9, "最終章", MainMemberId{1}}), 2u);
  EXPECT_EQ(rows({}), 2u);
}

TEST_F(Library, WhoComesFromAStillToAChaptersEpisodesGoesBackToIt) {
  std::any back;
  TestPage::onStart["A"] = [&](TestPage& page) { back = page.GetArgs<Partner::StillDetailSceneArgs>().returnData; };
  using Memory::TaleCanvasController;
  Partner::StillDetailSceneArgs still;
  still.returnData = 7;
  Page("A")->GoTo<TaleCanvasController>({.data = {}, .return_data = still});
  Run(2);
  app.input.BackKey();
  Run(2);
  TestPage::onStart.erase("A");
  EXPECT_EQ(std::any_cast<int>(&back) ? std::any_cast<int>(back) : 0, 7);
}

TEST_F(Library, TheMemoriesTellOnlyRelationsThatTheyAreRead) {
  Go("A", "QuestMemory");
  static_cast<Memory::CanvasController*>(Page("QuestMemory"))->OnClick(Memory::CanvasController::BtnType::RELATION);
  Run(2);
  EXPECT_TRUE(Page("QuestRelationStoryTop")->GetArgs<Relation::TopCanvasController::Args>().is_history);
}

}  // namespace
