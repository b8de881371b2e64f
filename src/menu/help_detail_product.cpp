/*
 * Shows an article in one of two ways. Markup is cut into blocks, and each becomes a label or a
 * picture below content. An address waits in tempData until EnableWebView has been called, then
 * opens in a web view; after that first call, later addresses open at once.
 */
#include "menu/help_detail_product.h"

#include <algorithm>
#include <string_view>

#include "engine/app.h"
#include "engine/pictures/texture.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "ui/system/page_bg_loader.h"
#include "ui/widgets/web_view_object.h"

namespace Zeph::HelpScene {
namespace {

const Kind<HelpDetailProduct> kind("HelpDetailProduct");

constexpr std::string_view imageBegin = "<img src=\"", imageEnd = "\"/>";

/// Takes all tags of a name out, <center> as well as </center>, and answers whether there was one.
bool TakeTags(std::string& text, std::string_view name) {
  bool isThere = false;
  for (size_t at = text.find('<'); at != std::string::npos; at = text.find('<', at)) {
    // The name starts one place later in a closing tag: at + 2 for "</center>", at + 1 for
    // "<center>".
    const size_t word = at + (text.compare(at + 1, 1, "/") == 0 ? 2 : 1);
    const size_t end = text.find_first_of(">\n", word);
    // Only the start of the word is compared, so attributes after the name don't matter. A tag
    // that isn't closed on its own line stays in the text as words.
    if (text.compare(word, name.size(), name) != 0 || end == std::string::npos || text[end] == '\n') {
      ++at;
      continue;
    }
    // The search goes on from the same place, as the text after the tag has moved up to it.
    text.erase(at, end + 1 - at);
    isThere = true;
  }
  return isThere;
}

HelpBlock ReadBlock(std::string text) {
  // Without a picture, path has no meaning; end is then npos, and path goes unused.
  const size_t image = text.find(imageBegin), path = image + imageBegin.size();
  const size_t end = image == std::string::npos ? image : text.find(imageEnd, path);
  // A picture takes the whole block: words around the tag are dropped.
  if (end != std::string::npos) return {.image = text.substr(path, end - path)};
  HelpBlock block;
  block.isCenter = TakeTags(text, "center");
  block.isRight = TakeTags(text, "right");
  block.text = std::move(text);
  return block;
}

}  // namespace

void HelpDetailProduct::Wire(Wires& w) {
  w(goScrollView, "goScrollView")(goWebViewBg, "goWebViewBg")(content, "content");
}

void HelpDetailProduct::Setup(const HelpDetailProductData& data) {
  goScrollView->SetActive(!data.isWebView);
  goWebViewBg->SetActive(data.isWebView);
  if (data.isWebView) {
    tempData = data;
    if (isEnableWebView) EnableWebView();
    return;
  }
  for (const HelpBlock& block : Parse(data.detail)) {
    block.image.empty() ? CreateText(block) : CreateImage(block.image);
  }
}

// ---------------------------------------------------------------- laid out

std::vector<HelpBlock> HelpDetailProduct::Parse(const std::string& text) {
  std::vector<HelpBlock> blocks;
  // The end itself still counts as a start, so an empty text gives one empty block, and so does a
  // separator at the very end.
  for (size_t at = 0; at <= text.size();) {
    const size_t tab = std::min(text.find('\t', at), text.size()),
                 line = std::min(text.find("\n\n", at), text.size());
    blocks.push_back(ReadBlock(text.substr(at, std::min(tab, line) - at)));
    // "a\tb\n\nc" gives "a", "b" and "c", with at going 0, 2, 5, 7. When neither separator is
    // left, both equal the size, and tab + 1 ends the loop.
    at = line < tab ? line + 2 : tab + 1;
  }
  return blocks;
}

void HelpDetailProduct::CreateText(const HelpBlock& block) {
  Node* made = App::Get().templates.Instantiate("menu/HelpText", content.Get());
  auto* label = made ? made->Get<Label>() : nullptr;
  if (!label) return;
  TextFit fit = label->Fit();
  if (block.isRight) fit.align.x = 1;
  // Set after the right side, so a block with both tags is centred.
  if (block.isCenter) fit.align.x = 0.5f;
  label->SetFit(fit);
  label->SetText(block.text);
}

void HelpDetailProduct::CreateImage(const std::string& path) {
  Node* made = App::Get().templates.Instantiate("menu/HelpImage", content.Get());
  auto* image = made ? made->GetFirstBelow<RawImage>(true) : nullptr;
  if (!image) return;
  PageBGLoader::Request("image/" + path, [block = Ref<Node>(made), image = Ref<RawImage>(image)](auto texture) {
    // The texture may come after the picture has gone, or not at all.
    if (!image || !texture) return;
    image->SetTexture(texture);
    const Vec2 size{static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
    // Pictures shrink to the block's width but never grow: 1200 by 400 in a block 600 wide gives
    // 0.5, so 600 by 200. The block then takes the picture's height.
    const float scale = std::min(1.f, block->Size().x / size.x);
    image->node->SetSize(size * scale);
    block->SetSize({block->Size().x, size.y * scale});
  });
}

// ---------------------------------------------------------------- a page

void HelpDetailProduct::EnableWebView() {
  isEnableWebView = true;
  // Nothing waits here for an article in markup, so the call then only sets the flag.
  if (tempData) OpenWebView(tempData->detail);
  tempData.reset();
}

void HelpDetailProduct::OpenWebView(const std::string& url) {
  // One web view at a time: a new address needs OnDestroyWebView first.
  if (webView) return;
  webView = node->AddChild("WebViewObject").Add<WebViewObject>();
  webView->Init();
  webView->LoadURL(url);
  webView->SetVisibility(true);
  App::Get().scenes.size.Subscribe(*webView, [this](Vec2 screen) {
    // The second and fourth margins follow the screen's height: about 230 and 119 for a height of
    // 1000.
    webView->SetMargins(0, static_cast<int>(screen.y * 0.23f), 0, static_cast<int>(screen.y * 0.119f));
  });
}

void HelpDetailProduct::OnDestroyWebView() {
  if (webView) webView->node->Destroy();
  webView = nullptr;
}

}  // namespace Zeph::HelpScene
