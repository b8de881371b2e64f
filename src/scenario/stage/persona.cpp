#include "scenario/stage/persona.h"

#include <algorithm>
#include <cctype>
#include <map>

#include "core/config/game_config.h"
#include "data/partners/persona_data.h"
#include "engine/app.h"
#include "engine/figure/layered_figure.h"
#include "engine/scene/node.h"
#include "net/cache/util_file.h"
#include "scenario/novel_app.h"
#include "ui/partners/member_figure.h"

namespace Zeph::Novel {
namespace {

constexpr float aside = 1.6f;  // how far a person stands from the middle beside another one
constexpr float outside = 7;   // beyond the edge of the screen
constexpr Color speaking = White, listening{0.3f, 0.3f, 0.3f};
constexpr double turning = 0.2;  // seconds in which the light changes from one speaker to the other
constexpr double frame = 1.0 / 60;
/// How high the window with the words reaches above the floor.
constexpr float wordsHeight = 300;
constexpr float shortestHem = 110;  // of who is seen without them

/// "left", "right", or both with "front" and "back".
float SideOf(const Tag& tag) {
  float side = 0;
  for (const std::string& word : tag.List("pos")) side += word == "left" ? -aside : word == "right" ? aside : 0;
  return side;
}

}  // namespace

void Persona::Awake() {
  spot = &node->AddChild("Spot");
  figure = &spot->AddChild("Figure").Add<LayeredFigure>();
  SetPicture(*figure);
}

void Persona::Initialize(NovelApp& novelApp) {
  Standee::Initialize(novelApp);
  app->GetReading()->UIStore.Subscribe(*this, [this](const UIState&) { FadeHem(); });
}

/// Who comes and who goes is called by his whole name, with the clothes that he wears now. Other tags may shorten
/// it.
bool Persona::IsMeant(const Tag& tag) const {
  if (tag.Is("persona_load") || tag.Is("persona_remove")) return node->name == NameOf(tag);
  const bool isFade = tag.Is("fade_in") || tag.Is("fade_out");
  if (!isFade && !tag.Is("shake_on") && !tag.Name.starts_with("persona_")) return false;
  return std::ranges::any_of(tag.List(isFade ? "target" : "name"),
                             [this](const std::string& called) { return node->name.starts_with(called); });
}

std::shared_ptr<Texture> Persona::GetTexture() const {
  return figure->Parts() ? figure->Parts()->texture : nullptr;
}

/// As much of him as one sees.
float Persona::Growth() const {
  const auto& parts = figure->Parts();
  const float height = parts ? parts->origin.y - parts->body.bottom : 0;
  return (spot->Position().y + spot->Scale().y * height) / unit;
}

// ---------------------------------------------------------------- tags

Persona::Deed Persona::DeedOf(const Tag& tag) {
  static const std::map<std::string_view, Deed> deeds{{"persona_load", &Persona::Wear},
                                                      {"persona_mod", &Persona::Wear},
                                                      {"persona_remove", &Persona::Remove},
                                                      {"persona_show", &Persona::ShowPersona},
                                                      {"persona_show_move", &Persona::ShowMovePersona},
                                                      {"persona_hide", &Persona::HidePersona},
                                                      {"persona_hide_move", &Persona::HideMovePersona},
                                                      {"persona_move", &Persona::MovePersona},
                                                      {"persona_active", &Persona::ActiveMethod},
                                                      {"persona_on", &Persona::LightUp},
                                                      {"persona_off", &Persona::LightUp},
                                                      {"persona_face", &Persona::ChangeFace},
                                                      {"persona_pos", &Persona::PosMethod}};
  const auto found = deeds.find(tag.Name);
  return found == deeds.end() ? nullptr : found->second;
}

void Persona::Act(const Delivery& tag) {
  late.Finish();
  if (const Deed deed = DeedOf(tag.GetTag())) (this->*deed)(tag);
}

void Persona::Later(const Delivery& tag, Action action) {
  if (!tag.IsLive() || !tag->Has("frame")) return action();
  late = App::Get().tweens.Wait(*this, (tag->Int("frame") - 1) * frame).OnEnd(std::move(action));
  tag.ReadNext();
}

std::string Persona::StorageOf(const Tag& tag) {
  std::string storage = tag.Text("storage");
  std::ranges::transform(storage, storage.begin(), [](unsigned char sign) { return std::tolower(sign); });
  return storage;
}

std::string Persona::NameOf(const Tag& tag) { return tag.Text("name") + StorageOf(tag); }

std::string Persona::PathOf(const Tag& tag, const NovelApp& story) {
  return GameConfig::GetAssetBundlePersonas(story.ipName, StorageOf(tag));
}

/// He changes when the new clothes are there. Without any he stays as he is, or nobody.
void Persona::Wear(const Delivery& tag) {
  node->name = NameOf(tag.GetTag());
  path = PathOf(tag.GetTag(), *app);
  const auto wear = [this, tag, asked = path, load = tag.BeginWork()](std::shared_ptr<const FigureParts> parts) {
    if (asked != path) return;
    if (parts) FindSpot(tag->Is("persona_mod"));
    if (parts) figure->Show(std::move(parts));
    figure->Hang();
    Stand();
    Later(tag, [this, tag] { Mod(tag.GetTag()); });
  };
  App::Get().routines.Start(*this, UtilFile::Instance().LoadFigure(path, wear, UtilFile::Pixels::Later));
}

/// The file is short, and read at once: otherwise each person would cost the story some frames.
void Persona::FindSpot(bool keepsSize) {
  const std::string offsets = UtilFile::LoadCacheStringFile(Model::PersonaData::GetOffsetPath(path), true);
  const Vec3 size = spot->Scale();
  Model::SetOffset(*spot, offsets, "novel");
  if (keepsSize) spot->SetScale(size);
}

void Persona::Remove(const Delivery& tag) {
  node->Destroy();
  tag.ReadNext();
}

void Persona::ShowPersona(const Delivery& tag) {
  isInFront = isOn;
  Mod(tag.GetTag());
  Appear(tag.Seconds());
  tag.ReadNextInTime();
}

void Persona::FadeIn(const Delivery& tag) {
  isInFront = isOn;
  Appear(tag.Seconds());
}

void Persona::ShowMovePersona(const Delivery& tag) {
  ChangeLooks(tag.GetTag());
  Later(tag, [this, tag] {
    ChangePosition(tag.GetTag());
    Appear(0);
    ComeFrom(Here() + Vec2{place.x >= 0 ? outside : -outside, 0}, tag.Seconds());
    tag.ReadNextInTime();
  });
}

void Persona::HidePersona(const Delivery& tag) {
  Hide(tag.Seconds());
  tag.ReadNextInTime();
}

void Persona::HideMovePersona(const Delivery& tag) {
  Later(tag, [this, tag] {
    const std::string to = tag->Text("pos", "left");
    Forget();
    SlideAway(to == "left" ? -outside : to == "right" ? outside : 0, tag.Seconds());
    tag.ReadNextInTime();
  });
}

void Persona::MovePersona(const Delivery& tag) {
  ChangeLooks(tag.GetTag());
  Later(tag, [this, tag] {
    const Vec2 before = Here();
    place.x = SideOf(tag.GetTag());
    ComeFrom(before, tag.Seconds());
    tag.ReadNextInTime();
  });
}

/// Who speaks is lit, who listens is dimmed. With type 1 the speaker stands behind.
void Persona::ActiveMethod(const Delivery& tag) {
  const bool isSpeakerBehind = tag->Int("type") == 1;
  if (!tag->Has("on") || !tag->Has("off")) return tag.ReadNext();
  if (node->name.starts_with(tag->Text("on"))) {
    ChangeOnOff(true, !isSpeakerBehind);
  } else if (node->name.starts_with(tag->Text("off"))) {
    ChangeOnOff(false, isSpeakerBehind);
  }
  tag.ReadNext();
}

void Persona::LightUp(const Delivery& tag) {
  const bool isActive = tag->Is("persona_on");
  ChangeOnOff(isActive, tag->Int("type", isActive) == 1);
  Mod(tag.GetTag());
  tag.ReadNext();
}

void Persona::ChangeFace(const Delivery& tag) {
  ChangeLooks(tag.GetTag());
  Later(tag, [this, tag] { figure->SetFace(tag->Text("type")); });
  tag.ReadNext();
}

/// Here his size comes last: with a new one he stands on the floor, whatever height the tag gives him.
void Persona::PosMethod(const Delivery& tag) {
  Later(tag, [this, tag] {
    ChangeLooks(tag.GetTag());
    if (tag->Has("pos")) ChangePosition(tag.GetTag());
    if (tag->Has("scale")) ChangeScale(tag->Float("scale", 1));
    Stand();
  });
  tag.ReadNext();
}

// ---------------------------------------------------------------- how he looks and stands

void Persona::Mod(const Tag& tag) {
  ChangeLooks(tag);
  if (tag.Has("scale")) ChangeScale(tag.Float("scale", 1));
  if (tag.Has("pos")) ChangePosition(tag);
  Stand();
}

void Persona::ChangeLooks(const Tag& tag) {
  const bool isActive = tag.Text("active") == "true";
  if (tag.Has("face")) figure->SetFace(tag.Text("face"));
  if (tag.Has("active")) ChangeOnOff(isActive, isActive);
  hasOpenEyes = tag.Int("blink", hasOpenEyes) != 0;
  Stand();
}

void Persona::ChangeScale(float next) {
  scale = next;
  place.y = 0;
}

/// A tag's height is added to the former ones, until he leaves.
void Persona::ChangePosition(const Tag& tag) {
  place = {SideOf(tag) + tag.Float("offsetx"), place.y + tag.Float("offsety")};
  for (const std::string& word : tag.List("pos")) {
    if (word == "front" || word == "back") isOn = word == "front";
  }
  isInFront = isOn;
}

/// He steps in front halfway through the change, when both are equally dark.
void Persona::ChangeOnOff(bool isActive, bool comesToFront) {
  wasInFront = Depth() == SHOW_ON_POS_Z;
  isOn = isActive;
  isInFront = comesToFront;
  const auto step = [this, from = figure->GetColor(), to = isActive ? speaking : listening](float share) {
    figure->SetColor(Lerp(from, to, share).WithAlpha(figure->GetColor().a));
    light = share;
    Stand();
  };
  lighting.Cancel();
  step(IsShown() ? 0 : 1);
  if (IsShown()) lighting = App::Get().tweens.Value(*this, 0, 1, turning, step);
}

void Persona::Stand() {
  Standee::Stand();
  FadeHem();
  if (!IsLeaving()) ChangeBlink(hasOpenEyes);
}

void Persona::ChangeBlink(bool blinks) {
  if (figure->blinksByItself == blinks) return;
  figure->blinksByItself = blinks;
  figure->SetLids(blinks ? LayeredFigure::Lids::Open : LayeredFigure::Lids::Closed);
}

/// Drawings end at the knees, behind the words. Who stands so far away that one would see that edge without them
/// fades towards it: below the words' upper edge, and above it only while the reader looks at the picture alone.
void Persona::FadeHem() {
  const auto& parts = figure->Parts();
  if (!parts) return;
  const float size = node->Scale().y * spot->Scale().y;
  if (size <= 0) return;
  const float edge =
      node->Position().y + node->Scale().y * spot->Position().y - size * (parts->body.top - parts->origin.y);
  const bool isAlone = app->GetReading()->UIStore.GetState().screenState == ScreenState::Fullscreen;
  const float room = std::max(wordsHeight - edge, isAlone ? shortestHem : 0);
  figure->SetHem(std::clamp(edge * 1.5f, 0.f, room) / size);
}

void Persona::Hide(float seconds) {
  Forget();
  FadeAway(seconds);
}

/// Resets him for his next appearance. Only his side is kept.
void Persona::Forget() {
  place.y = 0;
  scale = 1;
  hasOpenEyes = true;
}

}  // namespace Zeph::Novel
