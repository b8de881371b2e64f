/*
 * Offers rows that open quest pages or dialogs, and below them sample events and banners. OnStart
 * adds the rows first, then AddEvents and AddBanners put their templates under the same node. The
 * samples are built here, except that the works come from the tables and the stamina needed is
 * worked out by the campaign. Adding the banners replaces the game's own banner table.
 */
#include "devtools/quest_samples_page.h"

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "closed/home/event_data.h"
#include "closed/home/event_point_up_view.h"
#include "closed/home/event_product.h"
#include "closed/quest/banner.h"
#include "closed/quest/campaign.h"
#include "closed/quest/quest_free_renewal_canvas_controller.h"
#include "closed/quest/quest_map_canvas_controller.h"
#include "closed/shop/stamina_check.h"
#include "core/utility_date_time.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "engine/widgets/pager.h"
#include "game/game_manager.h"
#include "storylibrary/still_filter_dialogs.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<QuestSamplesPage> kind("QuestSamplesPage");

/// Of a free quest, with what campaigns make of it.
void TryWith(int stamina) {
  // The check is made with the campaign's result, not with the number in the row's name.
  // CheckStamina answers false if there is enough, and only then does this page say something
  // itself.
  const int needed = Campaign::QuestCampaign().CalculateVital(stamina, 2);
  if (!Quest::CheckStamina(needed)) CommonDialog::OkOnly("", "体力は足りています");
}

/// The works that there are, one below the other.
void ShowSubTitles() {
  // The dialog is handed a function and calls on it for the choices, each with the work's id and
  // name.
  const auto read = [] {
    std::vector<Partner::FilterChoice> titles;
    for (const m_Asset_Ip& ip : Master().m_asset_ip) titles.push_back({ip.ip_id, ip.name});
    return titles;
  };
  const auto tell = [](const Partner::FilterChoice& title) { CommonDialog::OkOnly("", title.text); };
  Partner::StillListFilterConditionDialog::Open("OK", read, tell);
}

}  // namespace

void QuestSamplesPage::OnStart() {
  using Quest::CharaSelect::CharaSelectType;
  // The type is copied into the handler, since the tap comes long after this call has returned.
  const auto addQuests = [this](const char* name, CharaSelectType type) {
    AddRow(name, [this, type] { GoTo<Quest::QuestFreeRenewalCanvasController>({type}); });
  };
  addQuests("フリークエスト", CharaSelectType::FREE_QUEST);
  AddRow("フリークエストのパートナー",
         [this] { GoTo<Quest::CharaSelect::CharaSelectCanvasController>({.type = CharaSelectType::FREE_QUEST}); });
  addQuests("曜日クエスト", CharaSelectType::YOUBI_QUEST);
  addQuests("育成クエスト", CharaSelectType::IKUSEI_QUEST);
  AddRow("物語の海図", [this] { GoTo<Quest::Map::CanvasController>(); });
  AddRow("体力が10いるクエスト", [] { TryWith(10); });
  AddRow("体力が30いるクエスト", [] { TryWith(30); });
  AddRow("作品の一覧", ShowSubTitles);
  AddEvents();
  AddBanners();
}

void QuestSamplesPage::AddEvents() {
  // Taken once, so both events are measured from the same moment.
  const DateTime now = UtilityDateTime::GetServerDate();
  const auto add = [&](std::optional<DateTime> end) {
    // Shared, because the tap handlers below still need the event after this function has ended.
    const auto event = std::make_shared<GameEvent::EventData>();
    event->fromTime = now - std::chrono::days(3);
    event->endTime = end;
    event->imgOnPath = "summer.png";
    event->imgOffPath = "winter.png";
    // A tap on the banner only emits; what is shown comes from these subscriptions. The banner
    // tells the time that is left, its detail button a fixed text.
    event->eventAsObservable.Subscribe(*this,
                                       [](const auto& one) { CommonDialog::OkOnly("", one.GetDiffTime(false)); });
    event->detailAsObservable.Subscribe(*this, [](const auto&) { CommonDialog::OkOnly("", "くわしいこと"); });
    const Ref made(App::Get().templates.Instantiate("devtools/EventBanner", rows.Get()));
    const Ref banner(made->Get<EventProduct>());
    banner->SetData(*event);
    PartOf<EventPointUpView>(*made, "pointUp").SetView(event->IsOpen());
    OnTap(PartOf<Button>(*made), *this, [event] { event->eventAsObservable.Emit(*event); });
    OnTap(*banner->btnDetail, *this, [event] { event->detailAsObservable.Emit(*event); });
  };
  // Both began three days ago. The first still has 50 hours to go, the second ended an hour ago,
  // so the page shows an event that runs beside one that is over.
  add(now + std::chrono::hours(50));
  add(now - std::chrono::hours(1));
}

/// The first three do what their rows say. The others lead to a page, as a row with an id would like to.
void QuestSamplesPage::AddBanners() {
  GameManager* game = GameManager::Instance();
  const std::string fireworks = "banner/fireworks", summer = "quest/event/summer", winter = "quest/event/winter";
  // This is the table that the whole game reads, so the samples stay in it after the page is left.
  // It has to be filled before the banners are made, as they are asked for by id.
  game->master->m_banner = {
      {1, "花火の夜", fireworks, Banner::N, Banner::Display},
      {2, "夏の手紙", summer, Banner::N, Banner::Dialog, "", 0, "夏の手紙,浜に、時計が流れつきました。"},
      {3, "", winter, Banner::N, Banner::External},
      {4, "書庫へ", winter, Banner::N, Banner::Page, "", Banner::Home},
      {5, "売店", summer, Banner::S, Banner::Page, "", Banner::Shop},
      {6, "当番", winter, Banner::SS, Banner::Page, "", Banner::Partner},
      {7, "花火の夜", fireworks, Banner::HA, Banner::Page, "", Banner::Event},
      {8, "花火", fireworks, Banner::HB, Banner::Page, "", Banner::Quest}};
  Node* made = App::Get().templates.Instantiate("devtools/Banners", rows.Get());
  // These three go into the pager and keep the action of their row; the ones below are given a tap
  // of their own.
  BannerCreator::Create(std::vector{1, 2, 3}, *PartOf<Pager>(*made, "turning").Content());
  // Pairs of a banner's id and the child it goes into: 5 and 6 share child 2, the others have one
  // to themselves. Each id must stand in the table above, because the handler reads the row that
  // was found.
  for (const auto& [id, row] : {std::pair{4, 1}, {5, 2}, {6, 2}, {7, 3}, {8, 4}}) {
    const auto banner = game->master->m_banner.Find(&m_Banner::banner_id, id);
    BannerCreator::CreateCustom(id, *made->Children().at(row), [game, banner] {
      game->ChangeScene(BannerCreator::GetPageName(banner->id_param));
    });
  }
}

}  // namespace Zeph
