#include "ui/widgets/badge.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"

namespace Zeph {
namespace {

const Kind<Badge> kind("Badge");
constexpr int most = 99;
constexpr float ends = 28;
constexpr float signWidth = 12;

}  // namespace

void Badge::Wire(Wires& w) { w.Optional(txtNum, "txtNum"); }

void Badge::SetNum(int num) {
  if (!txtNum) enable = false;
  const bool isShown = num > 0;
  // A badge that SetNew has hidden stays hidden until its count has been 0.
  if (!isShown || !enable) node->SetActive(isShown);
  enable = isShown;
  if (txtNum) ShowText(num > most ? "99+" : std::to_string(num));
}

/// The badge is as wide as its signs need.
void Badge::ShowText(const std::string& text) {
  txtNum->SetText(text);
  node->SetSize({ends + signWidth * static_cast<float>(text.size()), node->Size().y});
}

void Badge::SetNew(bool isEnable) { node->SetActive(isEnable); }

}  // namespace Zeph
