#include <utility>

#include "core/engine.h"
#include "engine/app.h"
#include "engine/scene/component.h"
#include "engine/scene/graphic.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"
#include "scenario/reading.h"

namespace Zeph::Novel {
namespace {

/// The bands above and below a story on a tall screen. They come with the first words, or when a title card has
/// gone, and stay.
class TallMasks : public Component, public Performer {
 public:
  Ref<Group> hideHeaderFrame, hideFooterFrame;

  void Wire(Wires& w) override { w(hideHeaderFrame, "hideHeaderFrame")(hideFooterFrame, "hideFooterFrame"); }

  void Perform(const Delivery& tag) override {
    // The story goes on when the card has gone.
    const bool hasTitleGone = std::exchange(isTitleGoing, tag->Is("title_hide"));
    if (isThere || !(hasTitleGone || tag->Is("messageframe_show"))) return;
    isThere = true;
    App::Get().tweens.Alpha(*hideHeaderFrame, 1, tag.IsLive() ? 0.5 : 0);
    App::Get().tweens.Alpha(*hideFooterFrame, 1, tag.IsLive() ? 0.2 : 0);
  }

 private:
  bool isTitleGoing = false, isThere = false;
};

const Kind<TallMasks> kind("TallMasks");

}  // namespace
}  // namespace Zeph::Novel
