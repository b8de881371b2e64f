#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"
#include "scenario/reading.h"

namespace Zeph::Novel {

class NovelApp;

/// Creates the things that tags load, one for each name. After that each of them performs its tags itself.
class Props : public Component, public Performer {
 public:
  void Wire(Wires& w) override;
  void Initialize(NovelApp& novelApp) override;
  void Perform(const Delivery& tag) override;

 private:
  std::string loadTag, layout;
  Ref<NovelApp> app;
};

}  // namespace Zeph::Novel
