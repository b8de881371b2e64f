#include "ui/dialogs/dialog_paper.h"

#include <cmath>

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"

namespace Zeph {
namespace {

const Kind<DialogPaper> kind("DialogPaper");

/// Above and below the message, together.
constexpr float air = 40;

}  // namespace

void DialogPaper::Wire(Wires& w) { w(Msg, "Msg"); }

void DialogPaper::Fit() {
  const Node& message = *Msg->node;
  const float text = Msg->Text().empty() ? 0 : Msg->PreferredSize(message.Size().x).y + air;
  const float height = message.OffsetMin().y + text - message.OffsetMax().y;
  node->SetSize(
      {node->Size().x, std::ceil(height / 2) * 2});  // its middle stands on whole units, and so do its lines
}

}  // namespace Zeph
