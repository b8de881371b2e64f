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

  /// Fills what it stands in, unseen. Before this, and on a transparent one also the paper below the text, there is
  /// nothing.
  void Init(bool transparent = false, Message error = {}, Message loaded = {});
  void LoadURL(const std::string& address);
  void SetVisibility(bool isVisible);
  bool GetVisibility() const { return visibility; }
  /// What the whole page takes; more than its place scrolls.
  float Length() const;
  /// In units from the edges of the screen.
  void SetMargins(int left, int top, int right, int bottom);

 private:
  Message onError, onLoaded;
  bool visibility = false;
  Ref<TextPage> page;
};

}  // namespace Zeph
