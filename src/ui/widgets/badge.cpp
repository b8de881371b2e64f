#include "ui/widgets/badge.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"

namespace Zeph {
namespace {

const Kind<Badge> kind("Badge");
constexpr int most = 99;

}  // namespace

void Badge::Wire(Wires& w) { w.Optional(txtNum, "txtNum"); }

void Badge::SetNum(int num) {
  if (!txtNum) enable = false;
  const bool isShown = num > 0;
  // A badge that SetNew has hidden stays hidden until its count has been 0.
  if (!isShown || !enable) node->SetActive(isShown);
  enable = isShown;
  if (txtNum) txtNum->SetText(num > most ? "99+" : std::to_string(num));
}

void Badge::SetNew(bool isEnable) { node->SetActive(isEnable); }

}  // namespace Zeph
