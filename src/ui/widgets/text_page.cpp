#include "ui/widgets/text_page.h"

#include <algorithm>

#include "core/util_string.h"
#include "engine/app.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/scroll_view.h"
#include "ui/widgets/scroll_paper.h"

namespace Zeph {
namespace {

const Kind<TextPage> kind("TextPage");

constexpr std::string_view pictureBegin = "<img src=\"", pictureEnd = "\"/>";

}  // namespace

void TextPage::Wire(Wires& w) { w(window, "window")(blocks, "blocks")(paper, "paper"); }

void TextPage::Show(const std::string& text) {
  while (!blocks->Children().empty()) blocks->Children().front()->Destroy();
  for (size_t at = 0; at < text.size();) {
    const size_t end = std::min(text.find("\n\n", at), text.size());
    const std::string block = UtilString::Trimmed(text.substr(at, end - at));
    if (!block.empty()) Add(block);
    at = end + 2;
  }
  window->SetOffset({});
  if (auto* sheet = node->Get<ScrollPaper>()) sheet->Fit();
}

void TextPage::Add(const std::string& block) {
  if (block == "---") {
    AddBlock("page/Rule");
  } else if (block.starts_with("## ")) {
    AddBlock("page/Heading", block.substr(3));
  } else if (block.starts_with("# ")) {
    AddBlock("page/Title", block.substr(2));
  } else if (block.starts_with(pictureBegin) && block.ends_with(pictureEnd)) {
    AddPicture(block.substr(pictureBegin.size(), block.size() - pictureBegin.size() - pictureEnd.size()));
  } else {
    AddBlock("page/Paragraph", block);
  }
}

Node* TextPage::AddBlock(const char* layout, const std::string& words) {
  Node* made = App::Get().templates.Instantiate(layout, blocks.Get());
  auto* label = made ? made->GetFirstBelow<Label>(true) : nullptr;
  if (label) label->SetText(words);
  return made;
}

void TextPage::AddPicture(const std::string& name) {
  Node* made = AddBlock("page/Picture");
  auto* image = made ? made->GetFirstBelow<Image>(true) : nullptr;
  const SpriteRef sprite = App::Get().sprites.Find(name);
  if (!image || !sprite) return;
  image->SetSprite(sprite);
  const float scale = std::min(1.f, made->Size().x / sprite->body.x);
  image->node->SetSize(sprite->body * scale);
  made->SetSize({made->Size().x, sprite->body.y * scale});
}

}  // namespace Zeph
