#pragma once

#include <any>
#include <string>

#include "scenario/novel_app.h"

namespace Zeph::Novel {

class NovelCanvasController;

/// The end of a story: covers the picture, has the server record the reading, and leads the reader on. Where to,
/// the hand-over says, and the kind of the story.
class StoryEnd : public Component, public Performer {
 public:
  void Initialize(NovelApp& novelApp) override;
  void Perform(const Delivery& tag) override;
  void Wire(Wires& w) override;

 private:
  Routine NovelSceneEnd();
  void CallApiNovelEnd();
  void CallApiNovelEndSuccess(const std::any& answer);
  /// The script can't be had, or leads nowhere.
  Routine GiveUp();
  /// The story is over, whatever comes next: its bookmark and its picture go.
  void CleanUp();

  // ---- the ways on

  void GoOn();
  void Resume();
  /// Answers whether this reading was one that needs no question.
  bool ImmediatelyReturn();
  void PartnerStoryReturn();
  void LibraryEventStoryReturn();
  void MainStoryReturn();
  /// Where the hand-over says, or back.
  void SceneJump();
  void StartNovelConnect(int stageId);
  void Open(NovelShareData story);

  Ref<NovelApp> app;
  Ref<NovelCanvasController> page;
  bool hasEnded = false;
  bool isCovered = false;
  bool isRecorded = false;
};

}  // namespace Zeph::Novel
