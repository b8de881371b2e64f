#pragma once

#include <string>

#include "storylibrary/still_records.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace Zeph::Partner {

/// The album's three parts.
class GalleryCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "Gallery";

  Ref<Button> btnStory, btnPartner, btnEvent;
  Ref<Image> ImgEvent;
  /// Lies over the events as long as there are no stills of any.
  Ref<Node> eventClosed;
  /// For developers: the next list shows everything as found.
  Ref<Button> btnDebug;
  bool isDebug = false;

  void Wire(Wires& w) override;

 protected:
  /// Who has started with this page (./play Gallery) is a developer, also when he comes back to it.
  std::any PreSetArgs() override;
  std::string GetBGName() const override { return "partner_bg_003"; }
  void OnStart() override;

 private:
  void OpenList(STILL_CATEGORY category);
};

}  // namespace Zeph::Partner
