#include "ui/widgets/balloon_manager.h"

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph {
namespace {

const Kind<BalloonManager> kind("BalloonManager");

}  // namespace

void BalloonManager::Wire(Wires& w) { w(balloons, "balloons"); }

Balloon* BalloonManager::Create(Balloon::Type type, const std::string& message, Node* trParent) {
  if (type < 0 || type >= Balloon::MAX) return nullptr;
  Node* made = App::Get().templates.Instantiate("UI/Balloon", trParent);
  if (!made) return nullptr;
  Balloon& balloon = *PartOf<BalloonManager>(*made).balloons.at(type);
  balloon.node->SetActive(true);
  return &balloon.SetMessage(message);
}

}  // namespace Zeph
