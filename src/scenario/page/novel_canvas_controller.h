#pragma once

#include "scenario/novel_app.h"
#include "ui/system/base_content_page.h"

namespace Zeph::Novel {

/// The page "Novel": a story, read from its first line to its end. Its arguments are a NovelShareData. It appears
/// when there is something to see; what happens at the end is StoryEnd's part.
class NovelCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "Novel";
  using Args = NovelShareData;

  Ref<NovelApp> app;
  /// The player has pressed the back key. The story itself is never left by it.
  Signal<> backKey;

  void Wire(Wires& w) override;

 protected:
  void OnLoadComplete() override;
  void OnClickBackKey() override { backKey.Emit(); }
  void DestroyPage() override;

 private:
  void ReadHandOver();
};

}  // namespace Zeph::Novel
