#include "ui/widgets/custom_text_component.h"

#include "engine/app.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"

namespace Zeph {
namespace {

const Kind<CustomTextComponent> kind("CustomTextComponent");
/// Sums of frames don't come out exactly; a sign isn't a frame late for that.
constexpr double tolerance = 0.001;

}  // namespace

void CustomTextComponent::Wire(Wires& w) { w(textComponent, "textComponent").Set(useTextSpeed, "useTextSpeed"); }

void CustomTextComponent::Activate(std::string_view message, float speed, Action endAction) {
  if (useTextSpeed && message.empty()) endAction = {};  // one of tags alone is a message, and ends
  Activate(Label::Read(message), speed, std::move(endAction));
}

void CustomTextComponent::Activate(MarkedText message, float speed, Action endAction) {
  display.Stop();
  textEndCallback = std::move(endAction);
  Init(std::move(message), speed);
  StartRoutine(display, Display());
}

void CustomTextComponent::Init(MarkedText message, float speed) {
  textSpeed = speed;
  textComponent->SetText(std::move(message));
  textComponent->ShowOnly(0);
}

/// By the time that has passed, not by frames: these may be longer than a sign's time.
Routine CustomTextComponent::Display() {
  const int signs = textComponent->SignCount();
  for (double written = tolerance; useTextSpeed && textSpeed > 0 && written < signs;) {
    textComponent->ShowOnly(static_cast<int>(written) + 1);
    co_await NextFrame();
    written += DeltaTime() / textSpeed;
  }
  textComponent->ShowAll();
  Run(Action(textEndCallback));  // a copy: it may start the next message
}

}  // namespace Zeph
