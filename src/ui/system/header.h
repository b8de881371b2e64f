#pragma once

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "engine/scene/node.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Zeph {
class HeaderInfoChanger;
}

namespace Zeph::System {

/// Where the player stands in the story, and with whom.
class Header : public Component {
 public:
  Ref<Node> content;
  Ref<Node> next;
  Ref<Label> memberName;
  Ref<Label> chapterNumText;
  Ref<Label> chapterTopText;
  Ref<Label> storyNumText;
  Ref<Image> memberImage;
  Ref<HeaderInfoChanger> infoChanger;
  Property<bool> visible;
  /// It has been filled once.
  bool enable = false;

  void ReloadHeader();

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void ShowChapter(int chapter);
};

}  // namespace Zeph::System
