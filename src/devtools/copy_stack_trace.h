#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

/// The part of the error panel that shows a stack trace and copies it.
class CopyStackTrace : public Component {
 public:
  bool isUseCopyStackTrace = false;
  Ref<Label> txtStackTrace;
  Ref<Button> btnCopyStackTrace;

  void OnPushCopyStackTraceButton();

  void Wire(Wires& w) override;

 protected:
  void Start() override;
};

}  // namespace Zeph
