/*
 * Moves a label to the left inside its parent's window and puts it back at the start once it has
 * gone its range.
 */
#include "devtools/marquee_text.h"

#include "core/util_string.h"
#include "engine/app.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/label.h"

namespace Zeph {
namespace {

const Kind<MarqueeText> kind("MarqueeText");

}  // namespace

void MarqueeText::Awake() {
  label = node->Get<Label>();
  node->Parent()->GetOrAdd<Window>();
  StartPos = node->Position();
}

void MarqueeText::SetText(const std::string& text) {
  // The same text again must not restart the run.
  if (text == label->Text()) return;
  label->SetText(text);
  node->SetPosition(StartPos);
  const int beyond = label->SignCount() - MARQUEECOUNT;
  const int signWidth = static_cast<int>(label->Style().size) / 2;
  // 15 signs at size 20: 3 beyond, 10 wide each, so (3 + 1) * 10 = 40.
  moveRange = beyond > 0 ? static_cast<float>((beyond + 1) * signWidth) : 0;
}

void MarqueeText::Update() {
  if (moveRange == 0) return;
  const Vec3 now = node->Position() - Vec3{MARQUEESPEED * static_cast<float>(DeltaTime()), 0, 0};
  node->SetPosition(now.x <= StartPos.x - moveRange ? StartPos : now);
}

}  // namespace Zeph
