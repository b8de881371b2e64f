#include "unplayed/widgets/animator_finish_event_trigger.h"

#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<AnimatorFinishEventTrigger> kind("AnimatorFinishEventTrigger");

}  // namespace

Stream<std::string> AnimatorFinishEventTrigger::ObservableAnimationFinish() const {
  const auto* animator = node->Get<Animator>();
  return animator ? animator->finished : Stream<std::string>();
}

}  // namespace Zeph
