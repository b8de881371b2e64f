#pragma once

#include "engine/widgets/scroll_view.h"

namespace engine {

/// Pages side by side, each as large as the view. A swipe turns one of them, however quick it was.
///
///   <pager at="top 0 120" size="640 800"> <node> ... </node> <node> ... </node> </pager>
class Pager : public ScrollView {
 public:
  Pager() {
    isHorizontal = true;
    isVertical = false;
  }

  int PageCount() const;
  /// The page that fills most of the view.
  int CurrentPage() const { return PageAt(Offset()); }
  /// A number out of range leads to the first or the last page.
  void GoToPage(int page);
  void GoToNextPage() { GoToPage(PageAt(Destination()) + 1); }
  void GoToPreviousPage() { GoToPage(PageAt(Destination()) - 1); }
  /// Another page is the current one.
  Signal<int> turned;

  /// A notch turns a page. A touchpad sends small parts of one, and many more while the page is still turning.
  void OnWheel(float notches) override;

 protected:
  void Awake() override;
  void LateUpdate() override;
  std::optional<Vec2> RestNear(Vec2 end) const override;

 private:
  int PageAt(Vec2 offset) const;
  void Arrange();

  int shown = 0;
  float wheeled = 0;  // in notches, since the last page
};

}  // namespace engine
