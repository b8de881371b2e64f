/*
 * Loads the pictures of one partner and moves him on and off the screen. SetImg comes first, since
 * it stores the partner from whom the paths, the letter and the darkening are derived. Its
 * pictures are loaded with their pixels left for later, so Unpack can read them ahead before
 * SlideIn. SlideOut ends the view by destroying its node.
 */
#include "quest/chara_view.h"

#include "data/partners/persona_data.h"
#include "data/tables/partners.h"
#include "engine/app.h"
#include "engine/figure/layered_figure.h"
#include "engine/pictures/texture.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "net/cache/util_file.h"
#include "ui/partners/member_figure.h"

namespace Zeph::Quest::CharaSelect {
namespace {

const Kind<CharaView> kind("CharaView");

constexpr Color dark{0.4f, 0.46f, 0.66f, 1};
constexpr float way = 240;  // how far aside a partner begins, and ends
constexpr double slideSeconds = 0.6;

}  // namespace

void CharaView::Wire(Wires& w) {
  w(room, "room")(backGround, "backGround")(imgCircleBoard, "imgCircleBoard")(imgChara, "imgChara");
  w(person, "person")(imgCharaName, "imgCharaName")(imgCv, "imgCv")(imgProf, "imgProf")(closed, "closed");
}

void CharaView::Awake() { anim = node->Get<Animator>(); }

// The partner is taken by value because the routine pauses at each load, and the caller's object
// may be gone by then.
Routine CharaView::SetImg(CharaSelectData partner) {
  // Has to come before the first ShowPlate, which builds its folder from shown.
  shown = std::move(partner);
  // A partner whose story is finished starts with the second letter; the button then changes from
  // there.
  isAnswer = shown.isClear;
  closed->SetActive(!shown.IsOpen());
  co_await ShowPlate(backGround, "select_chara_bg.jpg");
  co_await ShowPlate(imgCircleBoard, "select_chara_circle.png");
  co_await ShowPlate(imgCharaName, "select_chara_name.png");
  co_await ShowPlate(imgCv, "select_chara_actor.png");
  co_await ShowProf();
  const auto card = DataAccess::GetChara(shown.member_id);
  const UtilFile::GetFigure keepPacked = [](const auto&) {};  // imgChara then finds it so
  if (card) {
    const std::string path = Model::PersonaData::GetTemplatePath(card->ip_id, card->pose_name);
    co_await UtilFile::Instance().LoadFigure(path, keepPacked, UtilFile::Pixels::Later);
  }
  const std::string face = shown.isClear ? "smile" : "Base";
  co_await imgChara->Show(card, face);
  // Comes last, because Darken colours only the graphics that are below person at that moment.
  Darken();
}

void CharaView::Unpack() const {
  for (const Image* image : node->GetBelow<Image>(true)) {
    // An image may have no sprite, for instance when its file didn't come.
    if (image->GetSprite()) Texture::ReadAhead(image->GetSprite()->texture);
  }
  for (const LayeredFigure* figure : node->GetBelow<LayeredFigure>(true)) {
    if (figure->Parts()) Texture::ReadAhead(figure->Parts()->texture);
  }
}

/// Shows a partner who can't be chosen yet as a dark figure.
void CharaView::Darken() {
  if (shown.IsOpen()) return;
  for (Graphic* part : person->GetBelow<Graphic>(true)) part->SetColor(dark);
  backGround->SetColor(dark);
}

Routine CharaView::ShowPlate(Ref<Image> image, std::string name) {
  // For main_member_id 3 and "select_chara_bg.jpg" the path is
  // "image/quest/main_member/3/select_chara_bg.jpg".
  const std::string folder =
      "image/quest/main_member/" + std::to_string(static_cast<int>(shown.main_member_id)) + "/";
  // Captures its own copy of the reference, so it doesn't depend on the routine's parameter.
  const UtilFile::GetSprite show = [image](SpriteRef sprite) { image->SetSprite(std::move(sprite)); };
  co_await UtilFile::Instance().LoadCacheSpriteFileAndroid(folder + name, show, true, UtilFile::Pixels::Later);
}

Routine CharaView::ShowProf() {
  const std::string name = isAnswer ? "select_chara_prof2.png" : "select_chara_prof1.png";
  co_await ShowPlate(imgProf, name);
}

void CharaView::OnChangeProfBtn() {
  // Flipped before the routine starts, since ShowProf picks the file by isAnswer.
  isAnswer = !isAnswer;
  StartRoutine(ShowProf());
}

Routine CharaView::SlideIn(float side) {
  node->SetActive(true);
  // The resting place is read before the shift, as it is the goal of the move. With side 1 he
  // starts 240 to the right of it and moves left.
  const Vec3 place = person->Position();
  person->SetPosition(place + Vec3{side * way, 0, 0});
  App::Get().tweens.Move(*person, place, slideSeconds).With(Ease::OutCubic);
  co_await Play("SlideIn");
}

Routine CharaView::SlideOut(float side) {
  // The side is subtracted here: with 1 he ends 240 further left, so a pair of views given the
  // same side moves in one direction.
  App::Get().tweens.MoveX(*person, person->Position().x - side * way, slideSeconds).With(Ease::OutQuad);
  co_await Play("SlideOut");
  // Only after the clip, because the wait in Play still asks this view's animator.
  node->Destroy();
}

Routine CharaView::Play(std::string clip) {
  anim->Play(clip);
  co_await Until([this] { return !anim->IsPlaying(); });
}

}  // namespace Zeph::Quest::CharaSelect
