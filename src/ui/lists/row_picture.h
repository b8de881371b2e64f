#pragma once

#include <functional>
#include <string>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/pictures/sprite.h"
#include "engine/scene/component.h"

namespace Zeph {

/// The picture of a row, on an image that serves one row after the other: what it showed goes at once, and a
/// picture that comes when another one is wanted is dropped. Asked for the same name again, it keeps the present
/// picture.
///
///   <image name="thumb" is="RowPicture" at="left 16 0" size="112 112"/>
class RowPicture : public Component {
 public:
  /// Shows a resource by its name.
  void Show(const std::string& path);
  /// Shows a picture out of a bundle.
  void Show(const std::string& folder, const std::string& fileName);
  /// Shows a sprite that has been read already, or nothing.
  void Show(SpriteRef sprite);
  /// The picture isn't there yet. One that can't be read is none.
  bool IsComing() const { return fetching.IsRunning(); }

  /// What fetches a picture and gives it to the action.
  using Fetch = std::function<Routine(std::function<void(SpriteRef)>)>;
  void ShowWhenFetched(const Fetch& fetch);

 private:
  /// Whether it shows this picture already, or waits for it.
  bool Has(const std::string& name) const;

  std::string wanted;
  Routine fetching;
};

}  // namespace Zeph
