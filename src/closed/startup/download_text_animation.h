#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Zeph {

/// The text that tells how a download goes, with an animation until it is complete.
class DownloadTextAnimation : public Component {
 public:
  Ref<Label> txtDownload;
  Ref<Node> WriteAnimation;

  void SetDownLoadText(const std::string& text);
  void DownloadComplete();

  void Wire(Wires& w) override;
};

}  // namespace Zeph
