#include "ui/partners/small_figure.h"

#include "data/tables/partners.h"
#include "engine/app.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph {
namespace {

const Kind<SmallFigure> kind("SmallFigure");

constexpr float blendSeconds = 0.08f;
constexpr float restFps = 10;
const std::string folder = "partners/small/";
const std::string idle = GetAnimationName(GameConfig::SDChara::AnimIndex::IDLE);

/// He only breathes then, and doesn't stop until somebody touches him.
bool IsRest(const std::string& clip) { return clip == idle || clip == "sleep"; }

std::string PersonOf(const m_Member& card) { return GameConfig::SDChara::FigureOf(card.pose_name); }

}  // namespace

bool SmallFigure::Knows(const m_Member& card) { return App::Get().templates.Has(folder + PersonOf(card)); }

void SmallFigure::Wire(Wires& w) { w.Set(who, "who"); }

void SmallFigure::Awake() {
  if (!who.empty()) Come();
}

void SmallFigure::Show(const m_Member& card) {
  if (const std::string next = PersonOf(card); next != who || !clips) {
    who = next;
    Come();
  }
  if (clips) clips->Play(idle);
}

void SmallFigure::Hide() {
  if (clips) clips->node->Destroy();
  clips = nullptr;
}

void SmallFigure::Come() {
  Hide();
  Node* figure = App::Get().templates.Instantiate(folder + who, node);
  if (!figure) return;
  clips = figure->Get<Animator>();
  clips->blend = blendSeconds;
  clips->entered.Subscribe(*this, [this](const std::string& clip) { clips->fps = IsRest(clip) ? restFps : 0; });
}

void SmallFigure::PlayOnce(GameConfig::SDChara::AnimIndex clip) {
  if (!clips) return;
  clips->Play(GetAnimationName(clip));
  clips->Queue(idle);
}

}  // namespace Zeph
