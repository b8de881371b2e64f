/*
 * Fills a page with story text: a name plate adds a row, each message goes into the current row,
 * and a message that no longer fits clears the rest away. Tags other than the mode switches are
 * ignored while the mode is off. The text on the page that no voice reads is counted in unread,
 * which sets the auto play time.
 */
#include "scenario/page/message_novel_mode_frame.h"

#include <algorithm>
#include <string>
#include <utility>

#include "core/settings/player_setting.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/style.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"
#include "engine/widgets/layout_group.h"
#include "scenario/page/story_text.h"

namespace Zeph::Novel {
namespace {

const Kind<MessageNovelModeFrame> kind("MessageNovelModeFrame");

void DestroyAllBut(const Node* kept, const Node& parent) {
  // Counts down, so that a child leaving the list doesn't shift those still to be visited.
  for (size_t i = parent.Children().size(); i-- > 0;) {
    if (parent.Children()[i].get() != kept) parent.Children()[i]->Destroy();
  }
}

}  // namespace

void MessageNovelModeFrame::Wire(Wires& w) {
  frame = node->Get<Group>();
  w(novelModeContent, "novelModeContent");
}

void MessageNovelModeFrame::Finish() {
  if (text) text->Finish();
  Performer::Finish();
}

void MessageNovelModeFrame::Perform(const Delivery& tag) {
  const std::string& name = tag->Name;
  if (name == "novel_mode_on" || name == "novel_mode_off") {
    isOn = name == "novel_mode_on";
    // A quick return can find rows of the last time still fading out.
    if (isOn) Off();
    CrossFadeAlphaForMessageNovelModeFrame(isOn ? 1 : 0, tag.Seconds());
    return tag.ReadNextInTime();
  }
  if (!isOn) return;
  if (name == "name_plate") {
    UpdateNamePlate(tag.GetTag());
    return tag.ReadNext();
  }
  if (name == "message") ShowMessage(tag);
  if (name == "p") isTurned = true;
}

void MessageNovelModeFrame::CrossFadeAlphaForMessageNovelModeFrame(float alpha, float seconds) {
  fade.Cancel();
  fade = App::Get().tweens.Alpha(*frame, alpha, seconds);
  if (alpha == 0) fade.OnEnd([this] { Off(); });
}

void MessageNovelModeFrame::UpdateNamePlate(const Tag& tag) {
  cell = App::Get().templates.Instantiate("novel/NovelModeCell", novelModeContent->node);
  Label& name = PartOf<Label>(*cell, "name");
  name.SetText(PlainText(SpeakerName(tag.Text("val"))));
  name.SetColor(App::Get().styles.ColorNamed(SpeakerColor(tag, false)));
  // InkNarration takes this flag as the sign that the row has a speaker.
  name.node->SetActive(!name.Text().empty());
}

void MessageNovelModeFrame::ShowMessage(const Delivery& tag) {
  text = AddMessage();
  // The text is laid out before it is written, because the count and the height below depend on
  // it.
  text->LayOut(tag.GetTag());
  if (std::exchange(isTurned, false) || !tag.IsLive()) unread = 0;
  if (!tag->Has("voice")) unread += text->textComponent->SignCount();
  if (novelModeContent->PreferredSize().y > novelModeContent->node->Size().y) KeepOnly(*text->node);
  InkNarration();
  text->Write(tag);
}

StoryText& MessageNovelModeFrame::AddMessage() {
  if (!cell) UpdateNamePlate(Tag("[name_plate val=direction]"));
  const Ref message(App::Get().templates.Instantiate("novel/NovelModeMessage", cell->FindBelow("MessagePanel")));
  return PartOf<StoryText>(*message);
}

void MessageNovelModeFrame::InkNarration() {
  // Older rows are inked again too, since a speaker's row that comes or goes changes how they
  // should look.
  const auto& cells = novelModeContent->node->Children();
  const auto hasSpeaker = [](const auto& row) { return PartOf<Node>(*row, "name").IsSelfActive(); };
  const Color ink = App::Get().styles.ColorNamed(std::ranges::any_of(cells, hasSpeaker) ? "usuzumi" : "sumi");
  for (const auto& row : cells) {
    if (hasSpeaker(row)) continue;
    for (const auto& message : PartOf<Node>(*row, "MessagePanel").Children()) PartOf<Label>(*message).SetColor(ink);
  }
}

void MessageNovelModeFrame::Off() {
  DestroyAllBut(nullptr, *novelModeContent->node);
  cell = nullptr;
  unread = 0;
}

// The message must stand in the current row, or the first pass would destroy it with the others.
void MessageNovelModeFrame::KeepOnly(const Node& message) {
  DestroyAllBut(cell.Get(), *novelModeContent->node);
  DestroyAllBut(&message, *message.Parent());
}

float MessageNovelModeFrame::GetAutoPlayTime() const {
  constexpr float signsRead = 24;
  const int pace = PlayerSetting::Instance().novelAutoTextPlaySpeed;
  // 72 unread characters take 3 seconds at the usual pace and 15 at pace 0; at pace 2 the 0.3 is
  // raised to MinAutoPlayTime, 1.
  const float factor = pace == 0 ? 5 : pace == 2 ? 0.1f : 1;
  return std::max(factor * static_cast<float>(unread) / signsRead, MinAutoPlayTime);
}

}  // namespace Zeph::Novel
