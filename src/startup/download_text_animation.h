#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Zeph {

/// Says what a download does, with something that moves beside it until all is there.
class DownloadTextAnimation : public Component {
 public:
  Ref<Label> txtDownload;
  Ref<Node> WriteAnimation;

  void SetDownLoadText(const std::string& text);
  void DownloadComplete();

  void Wire(Wires& w) override;
};

}  // namespace Zeph
