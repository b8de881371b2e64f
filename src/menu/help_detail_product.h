#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/scene/node.h"

namespace Zeph {

class WebViewObject;

namespace HelpScene {

struct HelpDetailProductData {
  /// An article in the help's markup, or the address of a page.
  std::string detail;
  bool isWebView = false;
};

/// A part of an article: words, or a picture in their place.
struct HelpBlock {
  std::string text{};
  bool isCenter = false;
  bool isRight = false;
  /// A resource name without "image/" at its start.
  std::string image{};

  bool operator==(const HelpBlock&) const = default;
};

/// An article: laid out from its markup, or one of the game's own pages.
class HelpDetailProduct : public Component {
 public:
  Ref<Node> goScrollView;
  Ref<Node> goWebViewBg;
  /// Holds the parts of the article.
  Ref<Node> content;

  /// An empty line or a tab parts blocks. <img src="PATH"/> makes its block a picture; <center> and <right> say
  /// where its words stand.
  static std::vector<HelpBlock> Parse(const std::string& text);

  void Setup(const HelpDetailProductData& data);
  /// Shows the web page. Only call this once the page has faded in.
  void EnableWebView();
  void OnDestroyWebView();

  void Wire(Wires& w) override;

 private:
  void CreateText(const HelpBlock& block);
  void CreateImage(const std::string& path);
  void OpenWebView(const std::string& url);

  bool isEnableWebView = false;
  std::optional<HelpDetailProductData> tempData;
  Ref<WebViewObject> webView;
};

}  // namespace HelpScene
}  // namespace Zeph
