#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"

namespace engine {
class Layer;
class Texture;
}  // namespace engine

namespace Zeph {

class FadeImage;
struct IFade;

/// Covers the screen with one colour in the pattern of a mask, and opens it again. Each fade begins where the last
/// one stands and takes its share of the time; the last one's action doesn't run any more.
class Fade : public Component {
 public:
  Ref<IFade> fade;
  /// The masks, by mask type.
  std::vector<std::shared_ptr<Texture>> texture;
  /// The layer that puts the cover in front of the picture or behind it.
  Ref<Layer> fadeCamera;
  Ref<FadeImage> fadeImage;
  float cutoutRange = 0;
  /// The fade on its way.
  Routine running;

  static Fade* Create(Node* parent);
  void Init();

  /// Seconds; an HTML colour; "front" or "back"; the mask's number. Without time it covers at once, in the colour
  /// and the mask of the last time.
  void FadeIn(float time, const std::string& color, const std::string& cameraPosition, const std::string& maskType,
              Action action = {});
  void FadeOut(float time, const std::string& maskType, Action action = {});
  /// Covers at once, in this colour.
  void FadeInRestore(const std::string& color, const std::string& cameraPosition, const std::string& maskType);
  /// Whether nothing can be seen but its colour.
  bool HidesAll() const;
  /// Frees the masks.
  void Unload();

  void Wire(Wires& w) override;

 protected:
  void Start() override;

 private:
  void SetLook(const std::string& color, const std::string& cameraPosition, const std::string& maskType);
  void SetMask(const std::string& maskType);
  void Show(float range);
  Routine Move(float target, float time, Action action);
};

}  // namespace Zeph
