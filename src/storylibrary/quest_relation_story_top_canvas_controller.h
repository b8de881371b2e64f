#pragma once

#include <vector>

#include "engine/scene/input.h"
#include "quest/relation_data.h"
#include "ui/dialogs/base_dialog_content.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {
class RecordList;
}

namespace Zeph::Quest::Relation {

/// The stories between partners, one at a time, with who is in it. A drag over the page or an arrow brings the next
/// one, the outer arrows lead to the ends.
class TopCanvasController : public BaseContentPage, public DragListener {
 public:
  static constexpr const char* PAGE = "QuestRelationStoryTop";
  struct Args {
    /// He comes from the memories.
    bool is_history = false;
  };

  /// All that is there while there is a story.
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
  void OnStart() override;

 private:
  /// The nearest that there is.
  void Show(int index);
  void OnSelect();

  std::vector<RelationData> dataList;
  int currentIndex = 0;
  bool isDrag = false;  // and hasn't brought another story yet
  double turnedAt = 0;  // by a drag
};

/// All of them by their titles.
class StoryListDialog : public BaseDialogContent {
 public:
  Ref<RecordList> scroller;
  Ref<Button> btnClose;

  /// Tells the place of the one that is chosen.
  static void Open(const std::vector<RelationData>& stories, std::function<void(int)> chosen);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
};

}  // namespace Zeph::Quest::Relation
