#pragma once

#include <string>

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"

namespace engine {
class Image;
class Label;
class Toggle;
}  // namespace engine

namespace Zeph {

/// A tab with two looks and a badge for what is new behind it.
class BadgeTab : public Component {
 public:
  Ref<Toggle> toggle;
  Ref<Image> selectedImage;
  Ref<Image> notSelectedImage;
  Ref<Label> toggleText;
  Ref<Node> badgeParent;
  Ref<Label> badgeNumText;
  std::string backGroundImageName;
  /// The badge shows how many, too.
  bool isNumber = false;
  bool isSelected = false;
  /// After each change of the toggle.
  Signal<> toggleTapped;

  void Initialize(int badgeNum, bool isSelect);
  /// The chosen tab takes no taps.
  void Select(bool isSelect);
  /// Takes so many off the badge.
  void UpdateBadgeInfo(int delCount);
  const std::string& ImagePath() const { return backGroundImageName; }
  void SetActive(bool active);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void ShowNum(int next);

  int num = 0;
};

}  // namespace Zeph
