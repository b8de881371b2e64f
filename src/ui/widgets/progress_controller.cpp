#include "ui/widgets/progress_controller.h"

#include <algorithm>
#include <string>

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"

namespace Zeph {
namespace {

const Kind<ProgressController> kind("ProgressController");

}  // namespace

void ProgressController::Wire(Wires& w) {
  w(counts, "counts")(txtNowCount, "txtNowCount")(txtMaxCount, "txtMaxCount")(bar, "bar")(text, "text");
}

void ProgressController::Init(int count) {
  maxCount = count;
  nowCount = 0;
}

/// Where its layout can't be read nobody sees how far it is, and it goes on.
void ProgressController::UpdateCounter() {
  if (!counts) return;
  nowCount = std::max(0, std::min(nowCount, maxCount));
  counts->SetActive(maxCount > 0);
  txtMaxCount->SetText(std::to_string(maxCount));
  if (maxCount < 1) return Show(0, 0, "0%");
  const float share = static_cast<float>(nowCount) / static_cast<float>(maxCount);
  Show(nowCount, share, std::to_string(nowCount * 100LL / maxCount) + "%");
}

void ProgressController::MaxCounter() { Show(maxCount, 1, "100%"); }

void ProgressController::Show(int count, float share, const std::string& percent) {
  if (!bar) return;
  txtNowCount->SetText(std::to_string(count));
  bar->SetFillAmount(share);
  text->SetText(percent);
}

}  // namespace Zeph
