#pragma once

#include <string>

#include "ui/system/base_content_page.h"

namespace engine {
class Label;
class Pager;
}  // namespace engine

namespace Zeph {

class CustomSlider;
class PageIndicator;
class ScrollListController;

/// For developers: a long list, and above it pages with what one writes in, chooses from or moves.
class ListSamplesPage : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "ListSamples";

  Ref<Pager> pager;
  Ref<PageIndicator> dots;
  Ref<CustomSlider> lamp;
  /// A list of faces that always rests on one of them.
  Ref<ScrollListController> people;
  Ref<Label> told;
  Ref<ScrollListController> letters;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  void FillPages();
  void FillList();
};

}  // namespace Zeph
