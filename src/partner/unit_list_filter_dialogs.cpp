#include "partner/unit_list_filter_dialogs.h"

#include <algorithm>

#include "core/message_config.h"
#include "core/util_string.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member_image.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/toggle.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/message_dialog.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::Partner {
namespace {

const Kind<UnitListFilterSettingDialog> kind("UnitListFilterSettingDialog");
const Kind<UnitListFilterTitleDialog> titleKind("UnitListFilterTitleDialog");

using Order = UnitListFilter::ORDER_TYPE;
using Direction = UnitListFilter::ORDER_DIRECTION;

constexpr const char* ORDER_DIRECTION_UP = "昇順";
constexpr const char* ORDER_DIRECTION_DOWN = "降順";

bool IsOn(const std::pair<const int, bool>& title) { return title.second; }

}  // namespace

// ---------------------------------------------------------------- order and conditions

void UnitListFilterSettingDialog::Wire(Wires& w) {
  DialogExtension::Wire(w);
  w(btnOrder, "btnOrder")(btnOrderDirection, "btnOrderDirection")(btnConditionsTitle, "btnConditionsTitle");
  w(tglConditionsAttribute, "tglConditionsAttribute")(tglConditionsRarity, "tglConditionsRarity");
  w(tglConditionsSkill, "tglConditionsSkill")(tglConditionsMember, "tglConditionsMember");
  w(goSkill, "goSkill");
}

Ref<UnitListFilterSettingDialog> UnitListFilterSettingDialog::Create(const UnitListFilter& filter) {
  const auto dialog = DialogManager::Instance()->CreateCustomDialog<UnitListFilterSettingDialog>(
      "Dialog/Partner/UnitListFilterSettingDialog");
  dialog->SetFilter(filter);
  return dialog;
}

template <class Visit>
void UnitListFilterSettingDialog::ForEachCondition(Visit visit) {
  const auto each = [&](const std::vector<Ref<Toggle>>& toggles, auto& conditions) {
    for (size_t i = 0; i < toggles.size(); ++i) visit(*toggles[i], conditions.at(i));
  };
  each(tglConditionsAttribute, filter.conditionsAttribute);
  each(tglConditionsRarity, filter.conditionsRarity);
  each(tglConditionsSkill, filter.conditionsSkill);
  each(tglConditionsMember, filter.conditionsMember);
}

void UnitListFilterSettingDialog::Awake() {
  DialogExtension::Awake();
  for (size_t i = 0; i < btnOrder.size(); ++i) {
    OnSwitch(*btnOrder[i], *this, [this, i](bool on) {
      if (!on) return;
      filter.orderType = static_cast<Order>(i);
      TellChange();
    });
  }
  OnSwitch(*btnOrderDirection, *this, [this](bool on) {
    SetOrderDirection(on ? Direction::DOWN : Direction::UP);
    TellChange();
  });
  ForEachCondition([this](Toggle& toggle, bool& condition) {
    OnSwitch(toggle, *this, [this, &condition](bool on) {
      condition = on;
      TellChange();
    });
  });
  OnTap(*btnConditionsTitle, *this, [this] { OpenTitleModal(); });
  if (Master().m_skill_battle.empty()) HideSkills();
}

/// Without a table of skills there is nothing to filter by.
void UnitListFilterSettingDialog::HideSkills() {
  goSkill->SetActive(false);
  node->SetSize(node->Size() - Vec2{0, goSkill->Size().y});
}

void UnitListFilterSettingDialog::SetFilter(const UnitListFilter& next, Action changed) {
  filteredCallback = {};  // what follows nobody has chosen
  filter = next;
  for (size_t i = 0; i < btnOrder.size(); ++i) btnOrder[i]->SetOn(next.orderType == static_cast<Order>(i));
  btnOrderDirection->SetOn(next.orderDirection == Direction::DOWN);
  ForEachCondition([](Toggle& toggle, const bool& condition) { toggle.SetOn(condition); });
  SetOrderDirection(next.orderDirection);
  SetTitleButton();
  filteredCallback = std::move(changed);
}

void UnitListFilterSettingDialog::SetOrderDirection(Direction direction) {
  filter.orderDirection = direction;
  btnOrderDirection->SetText(direction == Direction::DOWN ? ORDER_DIRECTION_DOWN : ORDER_DIRECTION_UP);
}

void UnitListFilterSettingDialog::SetTitleButton() {
  btnConditionsTitle->SetStyle(std::ranges::any_of(filter.conditionAssetIps, IsOn) ? "choices-made" : "choices");
}

void UnitListFilterSettingDialog::OpenTitleModal() {
  if (!CanTap) return;
  UnitListFilterTitleDialog::Open(filter.conditionAssetIps, [self = Ref(this)](const auto& chosen) {
    self->filter.conditionAssetIps = chosen;
    self->SetTitleButton();
    self->TellChange();
  });
}

void OpenRefineAlertModal(const std::string& message) {
  const auto alert = MessageDialog::Create(message);
  if (!alert) return;
  alert->SetMessageFontSize(25);
  alert->SetNeutralBtn(MessageConfig::BUTTON_OK, [] { DialogManager::Instance()->Dismiss(); });
  DialogManager::Instance()->Show(alert);
}

// ---------------------------------------------------------------- works

void ShowWork(ListRow& row, int ipId, const std::string& name) {
  const Model::IpImage work(ipId);
  const bool hasLogo = ipId != 0 && work.IsExistsFile();
  auto& logo = row.Part<RowPicture>("imgTitle");
  hasLogo ? logo.Show(work.LogoPath()) : logo.Show(SpriteRef());
  row.Part<Button>().SetText(hasLogo ? "" : name);
}

void UnitListFilterTitleDialog::Wire(Wires& w) {
  DialogExtension::Wire(w);
  w(titles, "titles");
}

void UnitListFilterTitleDialog::Open(Titles chosen, std::function<void(const Titles&)> changed) {
  DialogManager* dialogs = DialogManager::Instance();
  const auto dialog =
      dialogs->CreateCustomDialog<UnitListFilterTitleDialog>("Dialog/Partner/UnitListFilterTitleDialog");
  dialog->chosen = std::move(chosen);
  dialog->callback = std::move(changed);
  dialog->SetNeutralBtn(MessageConfig::BUTTON_OK, [] { DialogManager::Instance()->Dismiss(); });
  dialog->ShowTitles();
  dialogs->Show(dialog);
}

/// The first row switches all titles at once.
void UnitListFilterTitleDialog::ShowTitles() {
  struct Choice {
    Row<m_Asset_Ip> title;
    bool isOn = false;
  };
  const bool areAllOn = std::ranges::all_of(chosen, IsOn);
  std::vector<Choice> choices{{nullptr, areAllOn}};
  for (const auto& [order, on] : chosen) {
    const auto title = Master().m_asset_ip.Find(&m_Asset_Ip::order_no, order);
    if (title) choices.push_back({title, on});
  }
  const auto draw = [](ListRow& row, const Choice& choice) {
    row.Part<Button>().SetStyle(choice.isOn ? "option-taken" : "option-free");
    choice.title ? ShowWork(row, choice.title->ip_id, choice.title->name) : ShowWork(row, 0, "すべて");
  };
  titles->ReplaceDataList(std::move(choices), draw).OnTap(*this, [this, areAllOn](const Choice& choice) {
    if (!CanTap) return;
    for (auto& [order, on] : chosen) {
      if (!choice.title) on = !areAllOn;
      if (choice.title && choice.title->order_no == order) on = !on;
    }
    callback(chosen);
    ShowTitles();
  });
}

}  // namespace Zeph::Partner
