#pragma once

#include <string>

#include "engine/pictures/sprite.h"
#include "ui/dialogs/base_dialog_content.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace Zeph {

class DialogPaper;

/// Tells what something has brought, with its picture.
class EffectModal : public BaseDialogContent {
 public:
  Ref<Button> positiveButton;
  Ref<Label> txtTitle;
  Ref<Label> txtMessage;
  Ref<Image> iconSprite;
  Ref<Image> iconBgSprite;

  /// The callback runs once the modal has begun to close.
  void Init(const std::string& titleText, const std::string& messageText, SpriteRef sprite, Action callback);
  void setSprite(SpriteRef icon, SpriteRef iconBg);

  bool IsNotice() const override { return true; }
  void OnClickBackKey() override { Close(); }
  void Wire(Wires& w) override;

 private:
  void Close();

  Ref<DialogPaper> paper;
  Action callBack;
};

}  // namespace Zeph
