/*
 * Passes what `visible` tells on to the `content` node, which is left alone when none is wired.
 */
#include "unplayed/frame/ui_header.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph {
namespace {

const Kind<UIHeader> kind("UIHeader");

}  // namespace

void UIHeader::Wire(Wires& w) { w(content, "content"); }

void UIHeader::Awake() {
  visible.Subscribe(*this, [this](bool shown) {
    if (content) content->SetActive(shown);
  });
}

}  // namespace Zeph
