#include "ui/widgets/web_view_object.h"

#include <algorithm>

#include "core/util_string.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/platform/view.h"
#include "engine/scene/part_of.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/store/package.h"
#include "ui/widgets/scroll_paper.h"
#include "ui/widgets/text_page.h"

namespace Zeph {
namespace {

/// What follows the host, without a question behind it.
std::string PageName(const std::string& address) {
  const size_t scheme = address.find("://");
  const size_t begin =
      scheme == std::string::npos ? 0 : std::min(address.find('/', scheme + 3), address.size() - 1) + 1;
  return address.substr(begin, address.find_first_of("?#", begin) - begin);
}

/// {0} in it stands for the folder with all that the game keeps of the player.
std::optional<std::string> ReadPage(const std::string& name) {
  const App& game = App::Get();
  const auto text = game.package.Read("pages/" + name + ".txt");
  return text ? std::optional(UtilString::Format(*text, game.home.string())) : text;
}

}  // namespace

void WebViewObject::Init(bool transparent, Message error, Message loaded) {
  onError = std::move(error);
  onLoaded = std::move(loaded);
  if (page) return;
  node->FillParent();
  Node* made = App::Get().templates.Instantiate("page/TextPage", node);
  page = made ? made->Get<TextPage>() : nullptr;
  if (!page) return;
  page->paper->SetActive(!transparent);
  // Somebody else's paper has margins of its own.
  if (transparent) page->node->FillParent();
  page->node->SetActive(false);
}

void WebViewObject::LoadURL(const std::string& address) {
  if (address.empty() || !page) return;
  const auto text = ReadPage(PageName(address));
  if (!text) LogWarning("The package has no page for " + address);
  page->Show(text ? *text : ReadPage("missing").value_or(""));
  Run(text ? onLoaded : onError, address);
}

void WebViewObject::SetVisibility(bool isVisible) {
  if (!page) return;
  page->node->SetActive(isVisible);
  visibility = isVisible;
}

float WebViewObject::Length() const { return page ? PartOf<ScrollPaper>(*page->node).WholeLength() : 0; }

void WebViewObject::SetMargins(int left, int top, int right, int bottom) {
  if (!page) return;
  const Box screen = App::Get().view.Bounds();
  const Node& around = node->Parent() ? *node->Parent() : node->GetScene()->Root();
  const Vec2 low =
      around.ToLocal({screen.left + static_cast<float>(left), screen.bottom + static_cast<float>(bottom)});
  const Vec2 high =
      around.ToLocal({screen.right - static_cast<float>(right), screen.top - static_cast<float>(top)});
  const Vec2 pivot = around.GetPlacement().pivot;
  node->SetPlacement({pivot, pivot, {0.5f, 0.5f}, (low + high) * 0.5f, high - low});
  PartOf<ScrollPaper>(*page->node).Fit();
}

}  // namespace Zeph
