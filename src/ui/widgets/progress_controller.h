#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Zeph {

/// How far a download is: two counts, a bar and a percentage.
class ProgressController : public Component {
 public:
  Ref<Label> txtNowCount;
  Ref<Label> txtMaxCount;
  Ref<Image> bar;
  Ref<Label> text;
  int maxCount = 0;
  int nowCount = 0;

  /// Sets the number of files and shows no progress.
  void Init(int count);
  void UpdateCounter();
  /// Shows that all is done, whatever was counted.
  void MaxCounter();

  void Wire(Wires& w) override;

 private:
  void Show(int count, float share, int percent);
};

}  // namespace Zeph
