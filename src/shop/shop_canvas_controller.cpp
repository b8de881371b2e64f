#include "shop/shop_canvas_controller.h"

#include <algorithm>
#include <vector>

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/toggle.h"
#include "home/home_canvas_controller.h"
#include "partner/story_groups.h"
#include "scenario/story_start.h"
#include "shop/shop_keeper.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::Shop {
namespace {

const Kind<ShopCanvasController> kind("ShopCanvasController");

/// The table has them in their order.
const Rows<m_Main_Member>& Partners() { return Master().m_main_member; }

/// The partner whose story is being read.
ShopArgs UsualArgs() {
  ShopArgs usual{.backScene = "Home"};
  const auto active = GetActiveUserQuest(User());
  if (!active) return usual;
  const auto& partners = Master().m_main_member;
  const auto partner = partners.Find(&m_Main_Member::main_member_id, active->main_member_id);
  if (partner) usual.orderNum = partner->order_no;
  return usual;
}

/// What led to a season is the same for all partners.
struct Season {
  int priority = 0;
  std::string picture;
  int prologueStageId = 0;
};

std::vector<Season> Seasons() {
  std::vector<Season> seasons;
  for (const m_Main_Member& partner : Partners()) {
    for (const auto& group : Partner::GetStoryGroups(Quest::MainMemberId{partner.main_member_id})) {
      const auto known = std::ranges::find(seasons, group.prologueStageId, &Season::prologueStageId);
      if (group.prologueStageId == 0 || known != seasons.end()) continue;
      seasons.push_back({static_cast<int>(seasons.size()) + 1, group.imgPath, group.prologueStageId});
    }
  }
  return seasons;
}

}  // namespace

void ShopCanvasController::Wire(Wires& w) {
  w(keeper, "keeper")(mainToggle, "mainToggle")(partnerToggle, "partnerToggle");
  w(notice, "notice")(mainStories, "mainStories")(partnerStories, "partnerStories");
}

void ShopCanvasController::OnStart() {
  onPrevClick = [this] { GoTo<Home::HomeCanvasController>(); };
  shopArgs = GetArgs<Args>().value_or(UsualArgs());

  // The tab that is shown already doesn't change: its list stays where it stands.
  OnSwitch(*mainToggle, *this, [this](bool chosen) {
    if (chosen) ShowMainStories();
  });
  OnSwitch(*partnerToggle, *this, [this](bool chosen) {
    if (chosen) ShowPartnerStories();
  });
  (shopArgs.shopType == ShopArgs::MAIN ? mainToggle : partnerToggle)->SetOn(true);
}

void ShopCanvasController::OnFadeComplete() { keeper->Greet(); }

void ShopCanvasController::ShowMainStories() {
  partnerStories->node->SetActive(false);
  notice->SetActive(true);
  mainStories->SetDataList(Partners().Copy(), [](ListRow& row, const m_Main_Member& partner) {
    row.Part<Label>("name").SetText(partner.name);
    row.Part<Label>("job").SetText(partner.job);
    row.Part<Label>("personality").SetText(partner.personality);
    row.Part<Image>("rule").node->SetActive(partner.order_no > 1);
  });
}

void ShopCanvasController::ShowPartnerStories() {
  notice->SetActive(false);
  partnerStories->node->SetActive(true);
  const auto draw = [](ListRow& row, const Season& season) {
    row.Part<Button>().SetSprite(App::Get().sprites.Find(season.picture));
  };
  const auto read = [this](const Season& season) {
    shopArgs.orderNum = season.priority;
    shopArgs.shopType = ShopArgs::PARTNER;
    StartNovelHistory(season.prologueStageId);
  };
  partnerStories->SetDataList(Seasons(), draw).OnTap(*this, read).OnTap("btnDetail", *this, read);
}

void ShopCanvasController::StartNovelHistory(int stageId) {
  Novel::StoryStart::ReadAgain(stageId, {}, Novel::StoryStart::FromPage(*this, Args(shopArgs)));
}

}  // namespace Zeph::Shop
