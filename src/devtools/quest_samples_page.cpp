#include "devtools/quest_samples_page.h"

#include "core/game_manager.h"
#include "core/utility_date_time.h"
#include "data/master_data_pack.h"
#include "devtools/stamina_check.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "quest/campaign.h"
#include "quest/event_data_banner_base.h"
#include "quest/event_product.h"
#include "quest/map_canvas_controller.h"
#include "quest/quest_free_renewal_canvas_controller.h"
#include "quest/story_cast_data.h"
#include "storylibrary/still_filter_dialogs.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<QuestSamplesPage> kind("QuestSamplesPage");

/// Of a free quest, with what campaigns make of it.
void TryWith(int stamina) {
  const int needed = Campaign::QuestCampaign().CalculateVital(stamina, 2);
  if (!Quest::CheckStamina(needed)) CommonDialog::OkOnly("", "体力は足りています");
}

/// The works that there are, one below the other.
void ShowSubTitles() {
  const auto read = [] {
    std::vector<Partner::FilterChoice> titles;
    for (const m_Asset_Ip& ip : GameManager::Instance()->master->m_asset_ip) titles.push_back({ip.ip_id, ip.name});
    return titles;
  };
  const auto tell = [](const Partner::FilterChoice& title) { CommonDialog::OkOnly("", title.text); };
  Partner::StillListFilterConditionDialog::Open("OK", read, tell);
}

}  // namespace

void QuestSamplesPage::OnStart() {
  using Quest::CharaSelect::CharaSelectType;
  const auto addQuests = [this](const char* name, CharaSelectType type) {
    AddRow(name, [this, type] { GoTo<Quest::QuestFreeRenewalCanvasController>({type}); });
  };
  addQuests("フリークエスト", CharaSelectType::FREE_QUEST);
  addQuests("曜日クエスト", CharaSelectType::YOUBI_QUEST);
  addQuests("育成クエスト", CharaSelectType::IKUSEI_QUEST);
  AddRow("物語の海図", [this] { GoTo<Quest::Map::CanvasController>(); });
  AddRow("体力が10いるクエスト", [] { TryWith(10); });
  AddRow("体力が30いるクエスト", [] { TryWith(30); });
  AddRow("作品の一覧", ShowSubTitles);
  AddBanners();
  AddCast();
}

void QuestSamplesPage::AddBanners() {
  const DateTime now = UtilityDateTime::GetServerDate();
  const auto add = [&](std::optional<DateTime> end) {
    EventDataBannerBase event;
    event.fromTime = now - std::chrono::days(3);
    event.endTime = end;
    event.imgOnPath = "summer.png";
    event.imgOffPath = "winter.png";
    const Ref made(App::Get().templates.Instantiate("quest/EventBanner", rows.Get()));
    const Ref banner(made->Get<EventProduct>());
    banner->SetData(event);
    OnTap(*made->Get<Button>(), *this, [event] { CommonDialog::OkOnly("", event.GetDiffTime(false)); });
    OnTap(*banner->btnDetail, *this, [] { CommonDialog::OkOnly("", "くわしいこと"); });
  };
  add(now + std::chrono::hours(50));
  add(now - std::chrono::hours(1));
}

void QuestSamplesPage::AddCast() {
  for (const int card : {10103010, 10105030}) {
    const Ref made(App::Get().templates.Instantiate("quest/StoryCast", rows.Get()));
    made->Get<Quest::StoryCastDataView>()->SetData(Quest::StoryCastData(card));
  }
}

}  // namespace Zeph
