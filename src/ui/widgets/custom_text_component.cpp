#include "ui/widgets/custom_text_component.h"

#include <algorithm>

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/text/utf.h"
#include "engine/widgets/label.h"

namespace Zeph {
namespace {

const Kind<CustomTextComponent> kind("CustomTextComponent");

}  // namespace

void CustomTextComponent::Wire(Wires& w) { w(textComponent, "textComponent").Set(useTextSpeed, "useTextSpeed"); }

void CustomTextComponent::Activate(std::string nextMessage, float speed, Action endAction) {
  display.Stop();
  textEndCallback = std::move(endAction);
  Init(std::move(nextMessage), speed);
  StartRoutine(display, Display());
}

void CustomTextComponent::Init(std::string nextMessage, float speed) {
  message = ToUtf16(nextMessage);
  characterEnds = CharacterEnds(message);
  textSpeed = speed;
  Parse();
  textComponent->SetText("");
}

/// A tag is a "<" and the nearest ">" after it.
void CustomTextComponent::Parse() {
  groupCollection.clear();
  groupIndex = 0;
  for (size_t begin = message.find(u'<'); begin != message.npos;) {
    const size_t end = message.find(u'>', begin);
    if (end == message.npos) return;
    groupCollection.push_back({message.substr(begin, end + 1 - begin), begin, end + 1 - begin});
    begin = message.find(u'<', end);
  }
}

Routine CustomTextComponent::Display() {
  if (message.empty()) co_return;
  size_t at = 0;
  while (useTextSpeed && textSpeed > 0) {
    at = PassTags(at);
    if (at == message.size()) break;
    at = NextCharacter(at);
    Show(at);
    co_await Seconds(textSpeed);
  }
  Show(message.size());
  Run(Action(textEndCallback));  // a copy: it may start the next message
}

void CustomTextComponent::Show(size_t length) {
  std::u16string shown = message.substr(0, length);
  for (const MatchData& tag : groupCollection) {
    if (tag.index >= length) shown += tag.str;
  }
  textComponent->SetText(ToUtf8(shown));
}

size_t CustomTextComponent::PassTags(size_t at) {
  while (groupIndex < groupCollection.size() && groupCollection[groupIndex].index == at) {
    at += groupCollection[groupIndex++].len;
  }
  return at;
}

size_t CustomTextComponent::NextCharacter(size_t at) const {
  const auto end = std::upper_bound(characterEnds.begin(), characterEnds.end(), static_cast<int>(at));
  const size_t next = static_cast<size_t>(*end);
  return groupIndex < groupCollection.size() ? std::min(next, groupCollection[groupIndex].index) : next;
}

}  // namespace Zeph
