#include "partner/partner_story_canvas_controller.h"

#include <algorithm>
#include <cmath>

#include "data/packs.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "net/cache/util_file.h"
#include "partner/partner_story_list_canvas_controller.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/page_indicator.h"

namespace Zeph::Partner {
namespace {

const Kind<PartnerStoryCanvasController> kind("PartnerStoryCanvasController");

constexpr float turnSeconds = 0.2f;
constexpr float turnWay = 100;  // how far a finger moves to turn to the next book
constexpr int farthest = 3;     // books that are further away are placed here, too
constexpr int usualPartner = 3;

std::string PlaceOf(int steps) {
  const int place = std::clamp(steps, -farthest, farthest);
  if (place == 0) return "Center";
  return (place < 0 ? "Left" : "Right") + std::to_string(std::abs(place));
}

}  // namespace

void PartnerStoryCanvasController::Wire(Wires& w) {
  w(charaCardRoot, "charaCardRoot")(pageToggles, "pageToggles");
  w(btnPageLeft, "PageLeft")(btnPageRight, "PageRight")(btnOpen, "btnOpen");
}

void PartnerStoryCanvasController::OnStart() {
  if (!FindArgs<Quest::MainMemberId>()) SaveCacheFile(GetArgs<Args>());
  std::string prevScene = LoadCacheFile<Args>();
  // A tap on the footer among the stories is no reason to lead back into them.
  if (prevScene.empty() || prevScene == PartnerStoryListCanvasController::PAGE) prevScene = "Home";
  onPrevClick = [this, prevScene] { StartNextScene(prevScene); };
  OnEveryTap(*btnPageLeft, *this, [this] { PageLeft(); });
  OnEveryTap(*btnPageRight, *this, [this] { PageRight(); });
  OnTap(*btnOpen, *this, [this] { OnClickCard(pageNo); });
  StartRoutine(Open());
}

Routine PartnerStoryCanvasController::Open() {
  partners = Quest::DataAccess::GetMainCharaSelectData();
  for (int i = 0; i < static_cast<int>(partners.size()); ++i) co_await MakeCard(i);
  SetCursor();
  pageToggles->Initialize(static_cast<int>(partners.size()), pageNo);
  isInit = !charaCardList.empty();
  ShowPlaces(0);
  SetFadeEffectSkip(false);
  StartFadeInEffect();
}

/// Without his picture a book can still be opened.
Routine PartnerStoryCanvasController::MakeCard(int index) {
  const Ref made(App::Get().templates.Instantiate("partner/Book", charaCardRoot.Get()));
  const Ref card(made->Get<Button>());
  charaCardList.push_back(card);
  OnTap(*card, *this, [this, index] { OnClickCard(index); });
  const auto id = static_cast<int>(partners[index].main_member_id);
  const Ref<Image> image(PartOf<Image>(*card->node, "image"));
  const UtilFile::GetSprite show = [image](SpriteRef sprite) { image->SetSprite(std::move(sprite)); };
  co_await UtilFile::Instance().LoadCacheSpriteFileAndroid(
      "image/quest/main_member/" + std::to_string(id) + "/quest_char_button.png", show, true);
}

/// Begins with the book that was open, or with the partner whose main story is being read.
void PartnerStoryCanvasController::SetCursor() {
  const auto* opened = FindArgs<Quest::MainMemberId>();
  const auto active = GetActiveUserQuest(User());
  const auto wanted =
      opened ? *opened : static_cast<Quest::MainMemberId>(active ? active->main_member_id : usualPartner);
  const auto found = std::ranges::find(partners, wanted, &Quest::CharaSelectData::main_member_id);
  const auto count = static_cast<int>(partners.size());
  pageNo = found == partners.end() ? std::max(0, count - 1) / 2 : static_cast<int>(found - partners.begin());
}

// ---------------------------------------------------------------- from one to the next

void PartnerStoryCanvasController::OnDrag(const PointerEvent& event) {
  const float way = event.position.x - event.pressPosition.x;
  if (!isDrag || std::abs(way) <= turnWay) return;
  isDrag = false;
  way > 0 ? PageLeft() : PageRight();
}

void PartnerStoryCanvasController::Turn(int steps) {
  const int next = pageNo + steps;
  if (!isInit || next < 0 || next >= static_cast<int>(partners.size())) return;
  pageNo = next;
  ShowPlaces(turnSeconds);
}

void PartnerStoryCanvasController::ShowPlaces(float seconds) {
  const int count = static_cast<int>(charaCardList.size());
  for (int i = 0; i < count; ++i) {
    Button& card = *charaCardList[i];
    card.SetInteractable(i == pageNo);
    auto& animator = *Ref(card.node->Get<Animator>());
    animator.blend = seconds;
    if (const std::string place = PlaceOf(i - pageNo); place != animator.Current()) animator.Play(place);
  }
  btnPageLeft->node->SetActive(pageNo > 0);
  btnPageRight->node->SetActive(pageNo + 1 < count);
  btnOpen->node->SetActive(isInit);
  if (!isInit) return;
  const auto middle = static_cast<size_t>(pageNo);
  charaCardList[middle]->node->SetSiblingIndex(count - 1);
  pageToggles->SetIndex(pageNo);
  btnOpen->SetText(partners[middle].name + "の本をひらく");
}

void PartnerStoryCanvasController::OnClickCard(int index) {
  if (isInit && index == pageNo) GoTo<PartnerStoryListCanvasController>(partners[index].main_member_id);
}

}  // namespace Zeph::Partner
