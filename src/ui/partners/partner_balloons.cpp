#include "ui/partners/partner_balloons.h"

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"
#include "ui/partners/partner_lines.h"
#include "ui/widgets/balloon_manager.h"

namespace Zeph {
namespace {

const Kind<PartnerBalloon> balloonKind("PartnerBalloon");
const Kind<PartnerBalloonPlayer> playerKind("PartnerBalloonPlayer");
const Kind<PartnerWords> wordsKind("PartnerWords");

constexpr double growSeconds = 0.3;
constexpr int mostDots = 3;
constexpr double readSeconds = 0.1;  // a sign

}  // namespace

// ---------------------------------------------------------------- one balloon

void PartnerBalloon::Wire(Wires& w) { w(txtBalloon, "txtBalloon"); }

void PartnerBalloon::Awake() { node->SetScale({0, 0, 1}); }

void PartnerBalloon::Begin() {
  growing.Cancel();
  node->SetActive(true);
  counting.Stop();
  StartRoutine(counting, CountDots());
  growing = App::Get().tweens.Scale(*node, {1, 1, 1}, growSeconds).With(Ease::OutBack);
}

void PartnerBalloon::End() {
  if (!IsOpen()) return;
  counting.Stop();
  growing.Cancel();
  growing = App::Get().tweens.Scale(*node, {0, 0, 1}, growSeconds).With(Ease::InBack).OnEnd([this] {
    node->SetActive(false);
  });
}

Routine PartnerBalloon::CountDots() {
  for (int dots = 1;; dots = (dots + 1) % (mostDots + 1)) {
    txtBalloon->ShowOnly(dots);
    co_await Seconds(COUNT_UP_TIME);
  }
}

// ---------------------------------------------------------------- all of them

void PartnerBalloonPlayer::Wire(Wires& w) { w(partnerBalloon, "balloon"); }

void PartnerBalloonPlayer::PlayVoice(int place, const User_Member& member,
                                     GameConfig::AssetMessage::CategoryPartner category) {
  const Ref<PartnerBalloon> balloon = partnerBalloon.at(place);
  if (balloon->IsOpen()) return;
  const auto line = AssetMessage::GetMessage(member, category);
  if (!line) return;
  BalloonButtonUnable();
  balloon->Begin();
  Speak(*line, [balloon] {
    if (balloon) balloon->End();
  });
}

void PartnerBalloonPlayer::BalloonButtonUnable() {
  for (const auto& balloon : partnerBalloon) balloon->End();
}

// ---------------------------------------------------------------- words

void PartnerWords::Show(Balloon::Type type, const std::string& words) {
  lasting.Stop();
  while (!node->Children().empty()) node->Children().back()->Destroy();
  balloon = BalloonManager::Create(type, words, node);
}

void PartnerWords::Say(Balloon::Type type, const AssetMessageBase& line) {
  Show(type, WordsOf(line));
  const auto isSaid = std::make_shared<bool>(false);
  Speak(line, [isSaid] { *isSaid = true; });
  if (balloon) StartRoutine(lasting, Last(isSaid, balloon->txtMessage->SignCount()));
}

void PartnerWords::Close() {
  lasting.Stop();
  if (balloon) balloon->Close();
  balloon = nullptr;
}

/// Who hears nothing, since a voice is missing, still has the time to read.
Routine PartnerWords::Last(std::shared_ptr<const bool> isSaid, int signs) {
  co_await Seconds(signs * readSeconds);
  const auto isOver = [isSaid] { return *isSaid; };
  co_await Until(isOver);
  Close();
}

}  // namespace Zeph
