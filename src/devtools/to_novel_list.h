#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
}

namespace Zeph {
class BaseContentPage;
}

namespace Zeph::Novel {

/// The title's way to the developers' list. It comes with the first visit there, and stays as long as the game
/// runs.
class ToNovelList : public Component {
 public:
  Ref<Button> btnNovelList;

  /// Only once.
  static void Create();

  void Wire(Wires& w) override;

 protected:
  void Start() override;
  void Update() override;

 private:
  void OnClickBtn();
  /// None while another page is there.
  static BaseContentPage* Title();

  static inline Ref<ToNovelList> instance;
};

}  // namespace Zeph::Novel
