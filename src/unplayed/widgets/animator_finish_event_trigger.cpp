/*
 * Gathers the ends of an Animator's clips, finished or looped, into one signal that carries the
 * clip's name. On a node without an Animator nothing is subscribed and the stream stays silent.
 */
#include "unplayed/widgets/animator_finish_event_trigger.h"

#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<AnimatorFinishEventTrigger> kind("AnimatorFinishEventTrigger");

}  // namespace

void AnimatorFinishEventTrigger::Awake() {
  const auto* animator = node->Get<Animator>();
  if (!animator) return;
  for (const auto* ended : {&animator->finished, &animator->looped}) {
    ended->Subscribe(*this, [this](const std::string& clip) { ClipSubject.Emit(clip); });
  }
}

}  // namespace Zeph
