#pragma once

#include <functional>
#include <string>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/render/sprite.h"
#include "engine/scene/component.h"

namespace Zeph {

/// The picture of a row, on an image that serves one row after the other: what it showed goes at once, and a
/// picture that comes when another one is wanted is dropped. Drawn again with the same name, it keeps what it has.
///
///   <image name="thumb" is="RowPicture" at="left 16 0" size="112 112"/>
class RowPicture : public Component {
 public:
  /// A resource by its name.
  void Show(const std::string& path);
  /// A picture out of a bundle.
  void Show(const std::string& folder, const std::string& fileName);
  /// One that is there already, or none.
  void Show(SpriteRef sprite);
  /// The picture isn't there yet. One that can't be read is none.
  bool IsComing() const { return fetching.IsRunning(); }

  /// What fetches a picture and gives it to the action.
  using Fetch = std::function<Routine(std::function<void(SpriteRef)>)>;
  void ShowWhenFetched(const Fetch& fetch);

 private:
  /// It shows this one already, or waits for it.
  bool Has(const std::string& name) const;

  std::string wanted;
  Routine fetching;
};

}  // namespace Zeph
