#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Zeph {

/// How far a download is: two counts, a bar and a percentage. The counts are shown when there is something to
/// count.
class ProgressController : public Component {
 public:
  Ref<Node> counts;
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
  void Show(int count, float share, const std::string& percent);
};

}  // namespace Zeph
