/*
 * Checks how the header learns the chapter, the story and the partner from the player's progress.
 * The master tables hold the quests and members, the user table says which of them is current. The
 * first test listens to what HeaderInfoChanger announces; the second reads the finished texts and
 * the icon from the header after a reload.
 */
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/scene/scene.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"
#include "ui/system/header.h"
#include "ui/system/header_info_changer.h"

using namespace Zeph;

namespace {

TEST_F(RunningGame, TheHeaderHearsWhereTheStoryStands) {
  Open("A");
  auto& info = *app.scenes.FindFirst<HeaderInfoChanger>(true);
  std::string heard;
  // The handlers append to one string, so it also records the order of the announcements: chapter,
  // story, name, picture.
  info.OnUpdateChapter().Subscribe(info, [&](int chapter) { heard += std::to_string(chapter); });
  info.OnUpdateStory().Subscribe(info, [&](int story) { heard += "-" + std::to_string(story); });
  info.OnUpdateMemberName().Subscribe(info, [&](const std::string& name) { heard += " " + name; });
  info.OnUpdateMemberImage().Subscribe(info,
                                       [&](const SpriteRef& icon) { heard += " " + (icon ? icon->name : "-"); });

  GameManager& game = *GameManager::Instance();
  game.master->m_main_member = {{1, 0, "標"}, {2, 0, "刻"}, {12, 0, "誰か"}};
  // The first number is the quest, the second its member, and the last two are chapter and story.
  // Quest 11 thus belongs to member 1 and is announced as "2-3".
  game.master->m_quest_main = {{10, 1, 0, 0, 1, 1}, {11, 1, 0, 0, 2, 3}, {20, 2, 0, 0, 4, 5}, {30, 12, 0, 0, 6, 7}};
  const struct {
    User_Quest_Main story;
    const char* heard;
  } cases[] = {{{1, 1, 1, 11}, "2-3 標 chara_icon_003"},
               {{2, 1, 1, 0}, "4-5 刻 chara_icon_005"},
               {{2, 1, 1, 999}, "4-5 刻 chara_icon_005"},
               {{12, 1, 1, 30}, "6-7 誰か -"},
               {{5, 1, 1, 999}, ""},
               {{1, 1, 0, 11}, ""}};
  for (const auto& [story, expected] : cases) {
    heard.clear();
    game.user->user_quest_main = {{1, 1, 0, 10}, story};
    info.UpdateInfo();
    EXPECT_EQ(heard, expected);
  }
}

TEST_F(RunningGame, TheHeaderShowsChapterStoryAndPartner) {
  Open("A");
  const auto& header = *app.scenes.FindFirst<System::Header>(true);
  GameManager& game = *GameManager::Instance();
  game.user->user_status = {{}};
  const struct {
    int partner, chapter, story;
    const char *told, *whose;
  } cases[] = {{2, 0, 4, "導入 4", "刻 chara_icon_005"},
               {1, 3, 2, "3章 2", "標 chara_icon_003"},
               {2, 9, 1, "最終章 1", "刻 chara_icon_005"}};
  for (const auto& [partner, chapter, story, told, whose] : cases) {
    game.master->m_quest_main = {{10, partner, 0, 0, chapter, story}};
    game.user->user_quest_main = {{partner, 1, 1, 10}};
    game.ReloadHeader();
    // The unit behind the number is a label of its own and counts only while it is switched on.
    // Chapter 3 gives "3" and "章", whereas chapters 0 and 9 have whole words in the number's
    // place.
    const bool isNumbered = header.chapterTopText->node->IsSelfActive();
    const std::string unit = isNumbered ? header.chapterTopText->Text() : "";
    EXPECT_EQ(header.chapterNumText->Text() + unit + " " + header.storyNumText->Text(), told);
    EXPECT_EQ(header.memberName->Text() + " " + header.memberImage->GetSprite()->name, whose);
  }
}

}  // namespace
