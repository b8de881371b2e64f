#pragma once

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
  struct Args {
    bool isDeveloper = false;
  };

  Ref<Button> btnStory, btnPartner, btnEvent;
  Ref<Image> ImgEvent;
  /// For developers: the next list shows everything as found.
  Ref<Button> btnDebug;
  bool isDebug = false;

  void Wire(Wires& w) override;

 protected:
  std::any PreSetArgs() override { return Args{.isDeveloper = true}; }
  void OnStart() override;

 private:
  /// Opens a list. A developer who has started with this page (./play Gallery) sees every still.
  void OpenList(STILL_CATEGORY category);
};

}  // namespace Zeph::Partner
