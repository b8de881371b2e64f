/*
 * Sorts the tags meant for one standee and moves it in and out. Stand sets the node from place,
 * scale and lag, and entrances and slides go through it. An exit instead runs a tween on the
 * picture or the node itself and calls Stand when it ends.
 */
#include "scenario/stage/standee.h"

#include "engine/app.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "scenario/novel_app.h"

namespace Zeph::Novel {

void Standee::Initialize(NovelApp& novelApp) { app = &novelApp; }

/// Fades and shakes are for everything that they name. NovelApp decides when reading goes on.
void Standee::Perform(const Delivery& tag) {
  if (!IsMeant(tag.GetTag())) return;
  if (tag->Is("fade_in")) return FadeIn(tag);
  if (tag->Is("fade_out")) return Hide(tag.Seconds());
  if (tag->Is("shake_on")) return app->ShakeOn(*picture->node, tag, isPerson);
  Act(tag);
}

void Standee::SetPicture(Graphic& next) { picture = &next; }

void Standee::SetAlpha(float alpha) { picture->SetColor(picture->GetColor().WithAlpha(alpha)); }

void Standee::Stand() {
  if (IsLeaving()) return;
  const Vec2 at = Here() * unit;
  node->SetPosition({at.x, at.y, (isShown ? Depth() : HIDE_POS_Z) * unit});
  node->SetScale({scale, scale, 1});
}

void Standee::Appear(float seconds) {
  // Has to come before Stand, which does nothing while an exit is running.
  leaving.Cancel();
  isShown = true;
  Stand();
  SetAlpha(0);
  coming = App::Get().tweens.Alpha(*picture, 1, seconds);
  if (seconds <= 0) coming.Finish();
}

void Standee::ComeFrom(Vec2 elsewhere, float seconds) {
  sliding.Cancel();
  // The way is measured once, but Stand reads the goal anew at each step, so a changed place still
  // counts. From x 300 to 100 the way is 200; with half of it left, the lag is 100 and the node is
  // at 200.
  const auto step = [this, way = elsewhere - Ground()](float left) {
    lag = way * left;
    Stand();
  };
  step(1);
  sliding = App::Get().tweens.Value(*this, 1, 0, seconds, step).With(Ease::InOutCubic);
  if (seconds <= 0) sliding.Finish();
}

void Standee::FadeAway(float seconds) { Leave(App::Get().tweens.Alpha(*picture, 0, seconds), seconds); }

void Standee::SlideAway(float x, float seconds) {
  Leave(App::Get().tweens.MoveX(*node, x * unit, seconds).With(Ease::InOutCubic), seconds);
}

void Standee::Leave(const Tween& way, float seconds) {
  for (const Tween& other : {coming, sliding, leaving}) other.Cancel();
  isShown = false;
  lag = {};
  leaving = way;
  leaving.OnEnd([this] {
    // A fade has left the alpha at 0, so it is restored here, just before Stand takes the node to
    // z = -20 * 100, behind the camera.
    SetAlpha(1);
    Stand();
  });
  if (seconds <= 0) leaving.Finish();
}

}  // namespace Zeph::Novel
