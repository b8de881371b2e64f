#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
}

namespace Zeph {

/// The terms of service, with which the tutorial begins. Closing them leads on.
class ServiceModal : public Component {
 public:
  Ref<Button> btnClose, btnTermsOfService, btnSpecificCommercialTransaction;

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
};

}  // namespace Zeph
