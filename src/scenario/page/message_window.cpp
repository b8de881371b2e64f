#include "scenario/page/message_window.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "scenario/novel_app.h"
#include "scenario/page/story_text.h"
#include "scenario/stage/audio_controller.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Novel {
namespace {

const Kind<MessageWindow> kind("MessageWindow");

constexpr const char* ownName = "messageframe";
/// The name plate's least width, its width beside the name, and its distance from the next button.
constexpr float shortestPlate = 170, plateEnds = 72, plateGap = 8;

/// Milliseconds without words for which the name plate stays.
constexpr int aBlink = 200;
/// Seconds in which the window comes back for a question, together with the answers.
constexpr float comesBack = 0.2f;

/// The types of a name plate, in the order of their pictures.
constexpr std::array<const char*, 4> strType{"direction", "user", "partner", "other"};

std::string LookOf(const Tag& plate) {
  const std::string& name = plate.Text("val");
  if (name == "user" || name == "direction") return name;
  if (plate.Has("type")) return strType[std::clamp(plate.Int("type", 2), 0, 3)];
  if (name.find("・") != name.npos) return "other";  // two speakers at once
  return name.find("user") != name.npos ? "user" : "partner";
}

}  // namespace

void MessageWindow::Wire(Wires& w) {
  frame = node->Get<Group>();
  w(messageFrame, "messageFrame")(namePlate, "namePlate")(namePlateText, "namePlateText");
  w(txtMessage, "txtMessage")(voiceButton, "voiceButton");
}

void MessageWindow::Initialize(NovelApp& novelApp) {
  app = novelApp;
  ShowHeading();
  CrossFadeAlphaForMessageFrame(0, 0);
  OnTap(*voiceButton, *this,
        [this] { Ref(node->GetScene()->Root().GetFirstBelow<AudioController>())->PlayVoice(heading.voice); });
}

void MessageWindow::Finish() {
  txtMessage->Finish();
  Performer::Finish();
}

void MessageWindow::Perform(const Delivery& tag) {
  if (!PerformWindow(tag)) PerformWords(tag);
}

// ---------------------------------------------------------------- the window

bool MessageWindow::PerformWindow(const Delivery& tag) {
  const std::string& name = tag->Name;
  const auto isMeant = [&](const char* names) { return tag->Text(names).find(ownName) != std::string::npos; };
  if (name == "messageframe_show" || name == "messageframe_hide") {
    CrossFadeAlphaForMessageFrame(name == "messageframe_show" ? 1 : 0, tag.Seconds());
    tag.ReadNextInTime();
  } else if (name == "fade_in" || name == "fade_out") {
    if (isMeant("target")) CrossFadeAlphaForMessageFrame(name == "fade_in" ? 1 : 0, tag.Seconds());
  } else if (name == "dialog_show") {
    if (!isNovelMode) CrossFadeAlphaForMessageFrame(1, tag.IsLive() ? comesBack : 0);
  } else if (name == "shake_on") {
    if (isMeant("name") && tag->Has("val")) app->ShakeOn(*messageFrame, tag, false);
  } else if (name == "novel_mode_on") {
    isNovelMode = true;
    heading = {};
    CrossFadeAlphaForMessageFrame(0, tag.Seconds());
  } else if (name == "novel_mode_off") {
    isNovelMode = false;
  } else {
    return false;
  }
  return true;
}

void MessageWindow::CrossFadeAlphaForMessageFrame(float alpha, float seconds) {
  if (alpha > 0) {
    ShowHeading();
    // There are words again, so the picture is no longer shown alone.
    auto& screen = app->GetReading()->UIStore;
    if (screen.GetState().screenState == ScreenState::Fullscreen) screen.Dispatch(NeutralAction{});
  }
  frame->blocksTouch = alpha > 0;
  fade.Cancel();
  if (seconds <= 0) return frame->SetAlpha(alpha);
  fade = App::Get().tweens.Alpha(*frame, alpha, seconds);
}

// ---------------------------------------------------------------- the words

void MessageWindow::PerformWords(const Delivery& tag) {
  const std::string& name = tag->Name;
  if (name == "voice_play") {
    if (app->isVoicePlay) voiceName = tag->Text("storage");
  } else if (name == "cm" || name == "cmp") {
    // When the same person speaks on, his plate stays until the next words.
    heading = {};
    txtMessage->Clear();
    tag.ReadNext();
  } else if (name == "er") {
    txtMessage->Clear();
    tag.ReadNext();
  } else if (name == "name_plate" && !isNovelMode) {
    UpdateNamePlate(tag.GetTag());
    tag.ReadNext();
  } else if (name == "message") {
    ShowMessage(tag);
  } else if (name == "p" || name == "skip_stop" || name == "camera_shake" || tag->Int("time") > aBlink) {
    ShowHeading();  // no name stands over an empty window meanwhile
  }
}

void MessageWindow::UpdateNamePlate(const Tag& tag) {
  const std::string& name = tag.Text("val");
  heading.speaker = SpeakerName(name);
  heading.look = LookOf(tag);
  // These speakers have no voice, so that the last one isn't repeated for them.
  if (name == "user" || name == "direction") voiceName.clear();
}

void MessageWindow::ShowMessage(const Delivery& tag) {
  const std::string voice = std::exchange(voiceName, {});
  if (isNovelMode) return;
  heading.voice = tag->Has("voice") && app->isVoicePlay ? tag->Text("voice") : voice;
  ShowHeading();
  txtMessage->Write(tag);
}

void MessageWindow::ShowHeading() {
  voiceButton->node->SetActive(!heading.voice.empty());
  namePlate->node->SetActive(!heading.speaker.empty());
  if (heading.speaker.empty()) return;
  namePlate->SetSprite(App::Get().sprites.Find("plate_" + heading.look));
  namePlateText->SetText(PlainText(heading.speaker));
  const float room = voiceButton->node->AnchoredPosition().x - namePlate->node->AnchoredPosition().x - plateGap;
  const float width = plateEnds + namePlateText->PreferredSize().x;
  namePlate->node->SetSize({std::clamp(width, shortestPlate, room), namePlate->node->Size().y});
}

}  // namespace Zeph::Novel
