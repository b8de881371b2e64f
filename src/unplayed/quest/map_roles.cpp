/*
 * Turns taps on a chart into scene moves. A fight emits its quest id at once, while a story goes
 * through StoryStart::Read, whose callback completes the story's data and emits it.
 */
#include "unplayed/quest/map_roles.h"

#include "closed/quest/quest_top_canvas_controller.h"
#include "scenario/story_start.h"

namespace Zeph::Quest::Map {

void FreeQuest::SetUp() const { observableInit.Emit(DataAccess::GetQuestMapList(mainMemberID, mapID, true)); }

void FreeQuest::OnClick(const MapData& stage) const {
  if (!stage.IsNovel()) observableSceneMove.Emit(stage.questID);
}

void MainQuest::OnClick(const MapData& stage) const {
  if (stage.isClear && !stage.IsNovel()) observableSceneMove.Emit(stage.questID);
  if (!stage.isPlay || !stage.IsNovel()) return;
  // Takes copies of the stage's values and captures neither the stage nor this, so the callback
  // doesn't depend on either still being there.
  const auto handOn = [move = observableSceneMove, second = stage.secondStageID,
                       isLast = stage.isLast](const Novel::NovelShareData& story) {
    story->puzzle_stage_id = second;
    if (isLast) story->prevScene = Top::QuestTopCanvasController::PAGE;
    move.Emit(story);
  };
  Novel::StoryStart::Read(stage.stageID, nullptr, handOn);
}

}  // namespace Zeph::Quest::Map
