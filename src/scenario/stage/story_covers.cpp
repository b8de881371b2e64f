#include "scenario/stage/story_covers.h"

#include <algorithm>

#include "engine/app.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/style.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "scenario/stage/fade.h"

namespace Zeph::Novel {
namespace {

const Kind<StoryCovers> kind("StoryCovers");

constexpr const char* usualName = "sc";
/// The white of a whirl takes the last part of its time, in the pattern of a light from the middle.
constexpr float whiteShare = 0.3f;
constexpr const char* lamp = "2";

/// A colour between two tints, weighted by their alpha, so that a transparent one doesn't add its hue.
Color Between(Color from, Color to, float share) {
  const float strength = Lerp(from.a, to.a, share);
  return Lerp(from, to, strength > 0 ? to.a * share / strength : share).WithAlpha(strength);
}

}  // namespace

void StoryCovers::Wire(Wires& w) { w(overlay, "overlay")(kaiso, "Kaiso"); }

void StoryCovers::Perform(const Delivery& tag) {
  const std::string& name = tag->Name;
  if (name == "screen_show") return ShowScreen(tag);
  if (name == "screen_hide") return HideScreen(tag);
  if (name == "overlay") return Tint(tag);
  if (name == "camera_effect_on" || name == "camera_effect_off") return Remember(tag.GetTag());
  if (name == "suck_on" || name == "suck_off") return Suck(tag);
  if (name == "flash") Flash(tag);
}

void StoryCovers::Finish() {
  Performer::Finish();
  std::erase_if(screens, [](const Screen& screen) { return !screen.fade; });
  for (const Screen& screen : screens) {
    screen.isLeaving ? screen.fade->node->Destroy() : screen.fade->FadeIn(0, {}, {}, {});
  }
}

// ---------------------------------------------------------------- screens

/// Finds a screen by its name. One that is opening for good no longer counts.
StoryCovers::Screen* StoryCovers::Find(std::string_view name) {
  const auto isMeant = [&](const Screen& each) {
    return each.fade && !each.isLeaving && each.fade->node->name == name;
  };
  const auto found = std::ranges::find_if(screens, isMeant);
  return found == screens.end() ? nullptr : &*found;
}

Fade* StoryCovers::Closed() const {
  const auto hides = [](const Screen& each) { return each.fade && !each.isLeaving && each.fade->HidesAll(); };
  const auto found = std::ranges::find_if(screens, hides);
  return found == screens.end() ? nullptr : found->fade.Get();
}

/// A screen of this name that is there already is closed at once.
void StoryCovers::Cover(const std::string& name, const Look& look, float seconds) {
  if (const Screen* known = Find(name)) return known->fade->FadeIn(0, {}, {}, {});
  Fade& made = *Ref(Fade::Create(node));
  made.node->name = name;
  screens.push_back({&made, false});
  seconds > 0 ? made.FadeIn(seconds, look.color, look.pos, look.type)
              : made.FadeInRestore(look.color, look.pos, look.type);
}

void StoryCovers::Uncover(std::string_view name, const std::string& type, float seconds) {
  Screen* known = Find(name);
  if (!known) return;
  known->isLeaving = true;
  known->fade->FadeOut(seconds, type, [screen = known->fade->node] { screen->Destroy(); });
}

void StoryCovers::ShowScreen(const Delivery& tag) {
  Cover(tag->Text("name", usualName),
        {tag->Text("color", "#000000"), tag->Text("pos", "front"), tag->Text("type", "0")}, tag.Seconds());
  tag.ReadNextInTime();
}

void StoryCovers::HideScreen(const Delivery& tag) {
  Uncover(tag->Text("name", usualName), tag->Text("type", "0"), tag.Seconds());
  tag.ReadNextInTime();
}

// ---------------------------------------------------------------- what lies over the scene

void StoryCovers::Tint(const Delivery& tag) {
  const float strength = tag->Float("val", -1);
  if (strength < 0) return;
  ReadHtmlColor(tag->Text("color"), tint);
  tint.a = std::min(strength, 1.f);
  Tweens& tweens = App::Get().tweens;
  tweens.Cancel(*overlay);
  tweens.Value(*overlay, 0, 1, tag.Seconds(), [this, from = overlay->GetColor(), to = tint](float share) {
    overlay->SetColor(share < 1 ? Between(from, to, share) : to);
  });
  tag.ReadNextInTime();
}

/// The worn edges of a memory are a camera effect in the scripts, but a picture here.
void StoryCovers::Remember(const Tag& tag) {
  const std::vector<std::string> types = tag.List("type");
  const bool isMeant = std::ranges::find(types, "kaiso") != types.end();
  const bool comes = tag.Is("camera_effect_on");
  if (isMeant || (!comes && types.empty())) kaiso->SetActive(comes);
}

// ---------------------------------------------------------------- the camera's light

void StoryCovers::Suck(const Delivery& tag) {
  const float white = tag.Seconds() * whiteShare;
  whitening.Cancel();  // when the whirl turns back early, the white doesn't come
  if (tag->Is("suck_off")) return Uncover(usualName, lamp, white);
  const auto cover = [this, white, pos = tag->Text("pos", "front")] {
    Cover(usualName, {"white", pos, lamp}, white);
  };
  whitening = App::Get().tweens.Wait(*this, tag.Seconds() - white).OnEnd(cover);
}

/// Even light, whatever the patterns of the screens.
void StoryCovers::Flash(const Delivery& tag) {
  if (!tag.IsLive()) return;
  const double start = tag.Seconds("start", 300), wait = tag.Seconds("wait", 0), end = tag.Seconds("end", 300);
  Node& flash = *Ref(Fade::Create(node))->node;
  flash.name = tag->Text("name", "flash");
  flash.Get<Fade>()->FadeInRestore("white", tag->Text("pos", "front"), "0");
  Group& light = flash.Add<Group>();
  light.SetAlpha(0);
  Tweens& tweens = App::Get().tweens;
  tweens.Alpha(light, 1, start);
  tweens.Alpha(light, 0, end).After(start + wait).OnEnd([&flash] { flash.Destroy(); });
}

}  // namespace Zeph::Novel
