#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph::Novel {

/// The scenario that a developer is at work on, as a layout keeps it.
class NovelSharedData : public Component {
 public:
  std::string ScenarioName, IpName, stageID;

  void Wire(Wires& w) override;

 protected:
  void OnEnable() override;
};

}  // namespace Zeph::Novel
