#include "ui/widgets/balloon.h"

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"

namespace Zeph {
namespace {

const Kind<Balloon> kind("Balloon");
constexpr double openTime = 0.2, closeTime = 0.2;

}  // namespace

void Balloon::Wire(Wires& w) {
  w(paper, "paper")(txtMessage, "txtMessage").Set(widest, "widest");
  if (paper) smallest = paper->Size();
}

void Balloon::Awake() {
  messageProperty.Subscribe(*this, [this](const std::string& message) {
    txtMessage->SetText(message);
    Fit();
  });
}

void Balloon::OnEnable() {
  node->SetScale({0.6f, 0.6f, 1});
  App::Get().tweens.Scale(*node, {1, 1, 1}, openTime).With(Ease::OutBack);
}

Balloon& Balloon::SetMessage(const std::string& msg, int fontSize) {
  if (fontSize != -1) txtMessage->SetFontSize(static_cast<float>(fontSize));
  messageProperty.Set(msg);
  Fit();
  return *this;
}

void Balloon::Close() {
  Tweens& tweens = App::Get().tweens;
  tweens.Cancel(*node);
  tweens.Scale(*node, {0, 0, 1}, closeTime).With(Ease::InBack).OnEnd([this] { node->Parent()->Destroy(); });
}

/// The label spans the paper, less its margins.
void Balloon::Fit() {
  const Vec2 margins = paper->Size() - txtMessage->node->Size();
  const Vec2 needed = txtMessage->PreferredSize(widest) + margins;
  paper->SetSize({std::max(needed.x, smallest.x), std::max(needed.y, smallest.y)});
}

}  // namespace Zeph
