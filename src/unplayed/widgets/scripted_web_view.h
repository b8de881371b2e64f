#pragma once

#include <string>
#include <utility>

#include "ui/widgets/web_view_object.h"

namespace Zeph {

/// A view for pages that talk with the game. Its own pages have no scripts: somebody else has to run them, and
/// calls back by these names.
class ScriptedWebView : public WebViewObject {
 public:
  Message onJS;
  bool mIsKeyboardVisible = false;

  void EvaluateJS(const std::string& script) { LoadURL("javascript:" + script); }
  void CallFromJS(const std::string& message) { Run(onJS, message); }
  void SetKeyboardVisible(const std::string& isVisible) { mIsKeyboardVisible = isVisible == "true"; }
};

}  // namespace Zeph
