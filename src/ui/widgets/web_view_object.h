#pragma once

#include <functional>
#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph {

class TextPage;

/// Shows a page of the game's own by its address: https://HOST/faq is the package's pages/faq.txt, whatever the
/// host. Nothing is ever fetched.
class WebViewObject : public Component {
 public:
  /// Gets the address.
  using Message = std::function<void(std::string)>;

  /// Prepares the view, which fills its parent and stays hidden. A transparent one has no paper below the text.
  void Init(bool transparent = false, Message error = {}, Message loaded = {});
  void LoadURL(const std::string& address);
  void SetVisibility(bool isVisible);
  bool GetVisibility() const { return visibility; }
  /// The height of the whole page.
  float Length() const;
  /// Sets the view's edges, in units from the edges of the screen.
  void SetMargins(int left, int top, int right, int bottom);

 private:
  Message onError, onLoaded;
  bool visibility = false;
  Ref<TextPage> page;
};

}  // namespace Zeph
