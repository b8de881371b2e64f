#include "ui/widgets/progress_controller.h"

#include <algorithm>
#include <string>

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"

namespace Zeph {
namespace {

const Kind<ProgressController> kind("ProgressController");

}  // namespace

void ProgressController::Wire(Wires& w) {
  w(txtNowCount, "txtNowCount")(txtMaxCount, "txtMaxCount")(bar, "bar")(text, "text");
}

void ProgressController::Init(int count) {
  maxCount = count;
  nowCount = 0;
}

void ProgressController::UpdateCounter() {
  nowCount = std::max(0, std::min(nowCount, maxCount));
  txtMaxCount->SetText(std::to_string(maxCount));
  const int percent = maxCount < 1 ? 0 : static_cast<int>(nowCount * 100LL / maxCount);
  Show(nowCount, maxCount < 1 ? 0 : static_cast<float>(nowCount) / static_cast<float>(maxCount), percent);
}

void ProgressController::MaxCounter() { Show(maxCount, 1, 100); }

void ProgressController::Show(int count, float share, int percent) {
  txtNowCount->SetText(std::to_string(count));
  bar->SetFillAmount(share);
  text->SetText(std::to_string(percent) + "%");
}

}  // namespace Zeph
