#pragma once

#include <string>
#include <vector>

#include "closed/storylibrary/relation_data.h"
#include "engine/scene/input.h"
#include "ui/dialogs/base_dialog_content.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {
class ScrollListController;
}

namespace Zeph::Quest::Relation {

/// The stories between partners, one at a time, with the partners in it. A drag over the page or an arrow brings
/// the next one, the outer arrows lead to the ends.
class TopCanvasController : public BaseContentPage, public DragListener {
 public:
  static constexpr const char* PAGE = "QuestRelationStoryTop";
  struct Args {
    /// The page was opened from "QuestMemory".
    bool is_history = false;
  };

  /// What is shown while there is a story, and what is shown without one.
  Ref<Node> relation, txtEmpty;
  /// Four places; those that are needed share the room.
  std::vector<Ref<Node>> members;
  Ref<Label> title, ipTitle, summary, pageText;
  Ref<Node> complete;
  Ref<Button> btnSelect, btnPagenation, btnPrev, btnNext, arrowPrev, arrowNext;

  void OnBeginDrag(const PointerEvent&) override { isDrag = true; }
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent&) override { isDrag = false; }
  void Wire(Wires& w) override;

 protected:
  std::string GetBGName() const override { return "quest_bg_003"; }
  void OnStart() override;

 private:
  /// Shows a story; an index out of range gives the first or the last one.
  void Show(int index);
  void OnSelect();

  std::vector<RelationData> dataList;
  int currentIndex = 0;
  bool isDrag = false;  // a drag has begun, and hasn't brought another story yet
  double turnedAt = 0;  // when a drag last brought another story
};

/// A list of all these stories by their titles.
class StoryListDialog : public BaseDialogContent {
 public:
  Ref<ScrollListController> scroller;
  Ref<Button> btnClose;

  /// The callback gets the place of the chosen story.
  static void Open(const std::vector<RelationData>& stories, std::function<void(int)> chosen);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
};

}  // namespace Zeph::Quest::Relation
