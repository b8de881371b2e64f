#pragma once

#include <any>
#include <string>

#include "scenario/novel_app.h"

namespace Zeph::Novel {

class NovelCanvasController;

/// The end of a story: covers the picture, has the server record the reading, and leads the reader on. Where to
/// depends on NovelShareDataArgs and on the kind of story.
class StoryEnd : public Component, public Performer {
 public:
  void Initialize(NovelApp& novelApp) override;
  void Perform(const Delivery& tag) override;
  void Wire(Wires& w) override;

  /// What the server says to the reading.
  void CallApiNovelEndSuccess(const std::any& answer);

 private:
  Routine NovelSceneEnd();
  void Cover();
  void CallApiNovelEnd();
  /// Leaves a story whose script can't be read or leads nowhere.
  Routine GiveUp();
  void DeleteSaveData();
  /// Removes the story's picture, whatever comes next.
  void CleanUp();

  // ---- the ways on

  void GoOn();
  void Resume();
  void ResumeDialog();
  /// Goes straight back for readings that record nothing. Answers whether it did.
  bool ImmediatelyReturn();
  void PartnerStoryReturn();
  void LibraryEventStoryReturn();
  void MainStoryReturn();
  /// Goes on to the page that NovelShareDataArgs names, or back.
  void SceneJump();
  /// The same for a dialog's button, with the music that is heard there.
  Action Return();
  void StartNovelConnect(int stageId);
  void StartLibraryEventStoryStartConnect(const Quest::EventStoryData& next, const Action& missed);
  void OnNovelStartSuccess(NovelShareData story);

  Ref<NovelApp> app;
  Ref<NovelCanvasController> page;
  bool hasEnded = false;
  bool isCovered = false;
  bool isRecorded = false;
  bool isNewCharaJoin = false;
};

}  // namespace Zeph::Novel
