/*
 * Fills a page with card marks, partner views and effects, out of the tables and the player's own
 * deck, and gives them taps to try. Nothing is filled in before the tables and the player's data
 * are there: ShowPartners waits for both and then calls the filling methods in turn. The ones for
 * the deck run only if there is a main deck, the others in any case. The handlers lead back into
 * the page's own methods: OpenCard goes on to a card's own page, and Compare draws the deck again
 * with other rows.
 */
#include "devtools/partner_samples_page.h"

#include <array>
#include <memory>
#include <utility>

#include "closed/battle/battle.h"
#include "closed/battle/battle_stage.h"
#include "closed/battle/pen_light.h"
#include "closed/partner/chara_get_animation_canvas_controller.h"
#include "closed/partner/character_roller.h"
#include "closed/partner/deck_select_views.h"
#include "closed/partner/member_data_view.h"
#include "closed/storylibrary/story_release_modal.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
#include "engine/scene/part_of.h"
#include "engine/scene/style.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/pager.h"
#include "game/game_manager.h"
#include "partner/char_detail_canvas_controller.h"
#include "partner/secret_story_release.h"
#include "partner/unit_icon_list.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/page_indicator.h"
#include "ui/lists/row_picture.h"
#include "ui/partners/member_thumbnail_view.h"

namespace Zeph {
namespace {

const Kind<PartnerSamplesPage> kind("PartnerSamplesPage");

// The null card matters: a tap on this place hands on no card, which the handler in ShowMarks
// takes as the sign to restore.
UnitIconData TakingOut() {
  UnitIconData place(nullptr);
  place.isFormationRemove = true;
  place.marks = {UnitIcon::IconType::REMOVE};
  return place;
}

}  // namespace

void PartnerSamplesPage::Wire(Wires& w) {
  w(pager, "pager")(dots, "dots")(cards, "cards")(roller, "roller")(deck, "deck")(status, "status");
  w(levels, "levels")(multiDeck, "multiDeck")(penLight, "penLight")(enemies, "enemies")(battle, "battle");
}

void PartnerSamplesPage::OnStart() {
  dots->Follow(*pager);
  StartRoutine(ShowPartners());
}

/// The game's first page may be there before its tables.
Routine PartnerSamplesPage::ShowPartners() {
  const GameManager& game = *GameManager::Instance();
  // ShowMarks reads the tables and ShowSigns dereferences the member model, so both have to be
  // there first.
  co_await Until([&game] { return game.master->isMasterLoadComplete && game.user->Member(); });
  ShowMarks();
  if (const auto onDuty = Model::Member::GetMainDeck()) {
    ShowOnDuty(onDuty);
    ShowValues(onDuty);
  }
  ShowWords();
  BindEvents();
  ShowSigns();
}

/// A tap takes somebody out, and one on an empty place brings all of them back.
void PartnerSamplesPage::ShowMarks() {
  const Rows<m_Member>& all = Master().m_member;
  std::vector<UnitIconData> places;
  // One place for each mark below AWAKENING_FRAME, which is itself left out. The remainder begins
  // the members again if there are fewer of them than marks: with 4 members, place 5 shows the one
  // at 1. Asking for an empty table in the condition keeps that remainder from dividing by zero.
  for (int i = 0; i < static_cast<int>(UnitIcon::IconType::AWAKENING_FRAME) && !all.empty(); ++i) {
    // Both values rise with every second place and start over after ten: places 0 and 1 have limit
    // 0 and status 1, places 8 and 9 have 4 and 5, place 10 has 0 and 1 again.
    const User_Member card{.member_id = all[static_cast<size_t>(i) % all.size()].member_id,
                           .overlimit_count = i / 2 % 5,
                           .novel_status = i / 2 % 5 + 1};
    UnitIconData place(std::make_shared<const User_Member>(card));
    place.marks = {UnitIcon::IconType{i}};
    if (place.marks.contains(UnitIcon::IconType::N)) {
      place.marks.insert(UnitIcon::IconType::SELECTED);
      place.selectingNumber = 1;
    }
    place.battleNumber = i == static_cast<int>(UnitIcon::IconType::BATTLE_NUMBER) ? 3 : 0;
    places.push_back(place);
  }
  // Keeps its own copy of the places as they were, since SetData overwrites those in the list. The
  // loop goes on after a match, because several emptied places share the null card and have to
  // come back together.
  const auto change = [this, places](const Row<User_Member>& card) {
    for (size_t i = 0; i < places.size(); ++i) {
      const bool isTapped = cards->GetData(i).userMember == card;
      if (isTapped) cards->SetData(i, card ? TakingOut() : places[i]);
    }
  };
  cards->SetDataList(places, change, {});
}

void PartnerSamplesPage::ShowOnDuty(const Row<User_Member_Deck>& onDuty) {
  const Model::Member::Cards partners = Model::Member::GetUserMembers(*onDuty);
  roller->Setup(partners);
  roller->goCircle->GetOrAdd<RowPicture>().Show("image/quest/main_member/2/select_chara_circle.png");
  roller->tapped.Subscribe(*this, [this] { OpenCard(roller->SelectedMember()); });
  battle->Setup(partners);

  // Places count from 0, the message from 1: place 2 is told as the third.
  const auto tell = [this](int place) { deck->SetWarningMessage(std::to_string(place + 1) + "番目の場所です。"); };
  deck->Setup(*onDuty, tell, [this, partners](int place) { OpenCard(partners.at(place)); });
  deck->SetupSupport(partners[0], [this] { deck->SetWarningMessage("手伝いは、ひと晩にひとりまでです。"); });
  // Both buttons turn the same flag over but hand on different sides of it: from false, "fade"
  // passes the new true and "cut" the old false. Either leaves true behind.
  OnTapOf("fade", [this] { deck->ChangeStatusState(areWholeBodiesShown = !areWholeBodiesShown); });
  OnTapOf("cut", [this] { deck->SetStatusDisplay(std::exchange(areWholeBodiesShown, !areWholeBodiesShown)); });
}

void PartnerSamplesPage::ShowValues(const Row<User_Member_Deck>& onDuty) {
  const Model::Member::Cards partners = Model::Member::GetUserMembers(*onDuty);
  if (partners[0]) ShowStatus(partners[0]);
  // The levels stand in the deck's order, so the node needs a child for each place.
  for (size_t i = 0; i < partners.size(); ++i) PartOf<MemberLevelView>(*levels->Children().at(i)).Show(partners[i]);
  Compare(onDuty, nullptr);
}

/// A tap locks it, or opens it again; a hold on its picture shows it from near.
void PartnerSamplesPage::ShowStatus(const Row<User_Member>& card) {
  status->Display(card);
  status->SetTextLevel(Model::Member::GetLevel(*card, true));
  status->card->Initialize(card, true, [this, card] { OpenCard(card); });
  // The lock's icon is itself the state: while it shows, a tap resets the view, otherwise the tap
  // turns on icon and filter together.
  status->SetButtonEvent([this] {
    if (status->iconLock->IsActive()) return status->Reset();
    status->iconLock->SetActive(true);
    status->objFilter->SetActive(true);
  });
}

// An empty place hands on null, and then the page stays.
void PartnerSamplesPage::OpenCard(const Row<User_Member>& card) {
  if (card) GoTo<Partner::CharDetailCanvasController>({.userMember = card});
}

/// A tap sends a partner away, a hold brings all of them back.
void PartnerSamplesPage::Compare(Row<User_Member_Deck> onDuty, Row<User_Member_Deck> edited) {
  // Works on a copy, so that onDuty stays whole for the comparison and for the hold. What is sent
  // away adds up through edited: ids 5, 6, 7 become 5, 0, 7 after a tap on place 1, then 0, 0, 7
  // after one on place 0.
  const auto sendAway = [=, this](int place) {
    User_Member_Deck left = edited ? *edited : *onDuty;
    left.user_member_id_pos.at(place) = 0;
    Compare(onDuty, std::make_shared<const User_Member_Deck>(left));
  };
  multiDeck->Setup(onDuty, edited, sendAway, [=, this](int) { Compare(onDuty, nullptr); });
}

void PartnerSamplesPage::ShowWords() {
  const auto color = [](const char* name) { return App::Get().styles.ColorNamed(name); };
  const std::string sample = "短、短、長";
  // The counter belongs to the page, so each call moves one light on: 0, 1, 2, then 0 again. The
  // call below takes the first, and the first tap on the button the second.
  const auto write = [=, this] { penLight->SetActive(color("moon"), sample, PenLight::FAR_TYPE{word++ % 3}); };
  write();
  OnTapOf("word", write);
  OnTapOf("pictureWord",
          [=, this] { penLight->SetActive(color("moon"), App::Get().sprites.Find("flying-letter")); });
  OnTapOf("flash", [this] { penLight->FadeOutTextOutline(); });
  OnTapOf("otherFar",
          [=, this] { penLight->SetActive(color("moon"), sample, App::Get().sprites.Find("panel-paper")); });
  // The edge gets its colour after SetActive, on the word just written. The fourth tap is back at
  // the first colour.
  OnTapOf("edge", [=, this] {
    penLight->SetActive(color("moon"), sample, PenLight::FAR_TYPE::BLUE);
    penLight->SetWordOutlineColor(color(std::array{"wakaba", "beni", "fuji"}.at(edge++ % 3)));
  });
}

void PartnerSamplesPage::BindEvents() {
  OnTapOf("charaGet", [this] { CharaGet::StartCharaGetScene(*this); });
  // Players never stand between two roads: the last story of one opens the other.
  OnTapOf("otherRoad", [] {
    // Made here and not looked up, so the player needn't own such a card.
    User_Member card;
    card.member_id = 10103001;
    card.quest_id = 400102001;
    card.novel_status = static_cast<int>(GameConfig::Member::NovelStatus::Law);
    Partner::SecretStoryReleaseController::Initialize(card, Partner::NovelType::Chaos, {});
  });
  OnTapOf("nextStory", [] {
    // Create runs only with a card. For a player who has none, Show is given nullptr.
    const auto card = User().user_member.At(0);
    DialogManager::Instance()->Show(card ? Partner::StoryReleaseModal::Create(card) : nullptr);
  });
}

/// Of a battle's enemies, and what it brings.
void PartnerSamplesPage::ShowSigns() {
  Model::Member& shared = *User().Member();
  for (size_t i = 0; i < enemies->Children().size(); ++i) {
    // Each child takes the letter at its own position, the first r and the fifth p. With five
    // letters there is room for five children: a sixth would get an empty string, and a seventh
    // makes substr throw.
    const int attribute = Model::Enemy::GetAttributeId(std::string_view("rbgyp").substr(i, 1));
    PartOf<Image>(*enemies->Children().at(i)).SetSprite(shared.GetCharaAttributeSprite(1, attribute));
  }
  // The path itself is shown as text, not the picture it leads to.
  PartOf<Label>(*node, "treasureBox")
      .SetText(TreasureBoxLoader::GetImagePath(7, TreasureBoxLoader::ImgType::CLOSE));
}

// The name is looked up below the page's node, so it has to match a button there.
void PartnerSamplesPage::OnTapOf(const char* button, Action action) {
  OnTap(PartOf<Button>(*node, button), *this, std::move(action));
}

}  // namespace Zeph
