#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Pager;
}

namespace Zeph {

/// Lets the banners of a pager take turns:
///
///   <pager is="BannerScrollView" .../>
class BannerScrollView : public Component {
 protected:
  void Start() override;

 private:
  Routine TakeTurns(Ref<Pager> scrollSnap);
};

}  // namespace Zeph
