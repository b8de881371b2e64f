#pragma once

#include <any>

#include "data/records/rows.h"
#include "engine/base/routine.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Node;
}  // namespace engine

namespace Zeph {

class RowPicture;
struct m_Member;

namespace Partner {

class CharDetailZoomScaler;

/// A partner from head to foot, to be moved and zoomed. The back button fades when the screen hasn't been touched
/// for a while.
class CharDetailZoomCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "CharDetailZoom";

  struct Args {
    /// Handed to the page before when the player goes back.
    std::any returnData;
    Row<m_Member> mstMember;
  };

  Ref<Button> btnZoom;
  Ref<CharDetailZoomScaler> btnChara;
  Ref<RowPicture> imgChara;

  void Wire(Wires& w) override;

 protected:
  std::any PreSetArgs() override;
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;
  void DestroyPage() override;

 private:
  Routine ShowZoomButton();

  Routine zoomButton;
  bool isTouched = false;
};

}  // namespace Partner
}  // namespace Zeph
