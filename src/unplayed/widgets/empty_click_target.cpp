/*
 * Turns pointer clicks into a signal, and offers a stream that asks at each tap whether the
 * control still exists and is interactable.
 */
#include "unplayed/widgets/empty_click_target.h"

#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<EmptyClickTarget> kind("EmptyClickTarget");

}  // namespace

Stream<> EmptyClickTarget::OnClickAsObservable() {
  return Stream<>(onClick).Where([self = Ref(this)] { return self && self->IsInteractable(); });
}

}  // namespace Zeph
