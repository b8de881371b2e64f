#pragma once

#include <string>

#include "core/engine.h"
#include "engine/pictures/sprite.h"
#include "engine/scene/component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Zeph::System {

/// One page of the loading carousel: a partner, and where he comes from.
class LoadingScrollContent : public Component {
 public:
  Ref<Image> image;
  Ref<Image> logo;
  Ref<Image> charaName;
  Ref<Label> descriptionText;
  Ref<Label> nameText;
  /// The page is being destroyed.
  Signal<> OnDestroyAction;

  void SetCharaImage(SpriteRef sprite);
  void SetLogo(SpriteRef sprite);
  /// Shows the picture of his name in its own size; the layout fixes its lower edge.
  void SetCharaName(SpriteRef sprite);
  void SetDescriptionText(const std::string& text);
  void SetNameText(const std::string& text);

  void Wire(Wires& w) override;

 protected:
  void OnDestroy() override;
};

}  // namespace Zeph::System
