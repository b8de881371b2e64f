#include "scenario/page/story_text.h"

#include <string_view>
#include <utility>

#include "core/settings/player_setting.h"
#include "data/user_data_pack.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"

namespace Zeph::Novel {
namespace {

const Kind<StoryText> kind("StoryText");

void PutIn(std::string& text, std::string_view sign, const std::string& words) {
  for (size_t at = 0; (at = text.find(sign, at)) != text.npos; at += words.size()) {
    text.replace(at, sign.size(), words);
  }
}

float SecondsPerSign() {
  switch (PlayerSetting::Instance().novelTextPlaySpeed) {
    case 1:
      return StoryText::NormalMessageSpeed / 2;
    case 2:
      return 0;
    default:
      return StoryText::NormalMessageSpeed;
  }
}

}  // namespace

std::string PlayerName() {
  const GameManager* game = GameManager::Instance();
  const auto player = game && game->user ? game->user->user_status.At(0) : nullptr;
  return player ? player->s_name : "";
}

std::string SpeakerName(std::string plate) {
  PutIn(plate, "direction", "");
  PutIn(plate, "user", PlayerName());
  return plate;
}

const char* SpeakerColor(const Tag& plate, bool isBacklog) {
  const std::string &name = plate.Text("val"), &type = plate.Text("type");
  const auto has = [&](const char* part) { return name.find(part) != name.npos; };
  if (name == "user" || type == "1") return "says-user";
  if (has("・") && !(isBacklog && type == "2")) return "says-other";
  if (has("user")) return "says-user";
  return type == "3" ? "says-other" : "says-partner";
}

MarkedText StoryText::ReadMessage(const Tag& message) {
  MarkedText text = Label::Read(message.Text("val"));
  TakeReadings(text);
  text.PutIn("{user}", PlayerName());
  return text;
}

void StoryText::Wire(Wires&) {
  textComponent = node->Get<Label>();
  usualSize = textComponent->Style().size;
}

void StoryText::LayOut(const Tag& message) {
  textComponent->SetFontSize(message.Float("size", usualSize));
  Init(ReadMessage(message), SecondsPerSign());
}

void StoryText::Write(const Delivery& message) {
  Finish();
  textComponent->SetFontSize(message->Float("size", usualSize));
  MarkedText text = ReadMessage(message.GetTag());
  if (!message.IsLive() || text.plain.empty()) {
    textComponent->SetText(std::move(text));
    textComponent->ShowAll();
    return message.ReadOn();
  }
  message.Claim();
  written = message;
  Activate(std::move(text), SecondsPerSign(), [message] { message.ReadOn(); });
}

void StoryText::Clear() {
  Finish();
  textComponent->SetText(std::string());
}

void StoryText::Finish() {
  StopRoutines();
  textComponent->ShowAll();
  if (written) std::exchange(written, std::nullopt)->ReadNext();
}

}  // namespace Zeph::Novel
