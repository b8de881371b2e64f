/*
 * Turns rows of m_banner into banners on the screen. The various ways to create one all end in
 * Make, which picks a layout by the row's size, puts it under the parent and has Initialize fill
 * in title, picture and tap. The tap runs what CreateAction reads from the row, unless the caller
 * of CreateCustom brings an action of his own.
 */
#include "closed/quest/banner.h"

#include <algorithm>
#include <utility>

#include "core/config/table.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"
#include "ui/system/open_site.h"

namespace Zeph {
namespace {

const Kind<Banner> kind("Banner");

const Rows<m_Banner>& AllBanners() { return Master().m_banner; }

/// Shows "題,本文" as a dialog. Without a comma there is only a title; text after a second comma is ignored.
void CreateDialog(const std::string& text) {
  // find gives npos without a comma, so it is cut to the length of the text. The second min is
  // needed because substr throws when it starts beyond the end. "A,B,C" gives the title "A" and,
  // from the rest "B,C", the text "B"; "A" gives the title "A" and an empty text.
  const size_t comma = std::min(text.find(','), text.size());
  const std::string rest = text.substr(std::min(comma + 1, text.size()));
  DialogManager& dialogs = *DialogManager::Instance();
  const auto dialog = dialogs.CreateBasicDialog(text.substr(0, comma), rest.substr(0, rest.find(',')));
  if (dialog) dialogs.Show(dialog->SetSize(DialogSize::L));
}

}  // namespace

// A layout may lack the title and the plate, which is why SetTitle tests each of them before use.
// The picture is required.
void Banner::Wire(Wires& w) { w(bannerBG, "bannerBG").Optional(title, "title").Optional(plate, "plate"); }

void Banner::Initialize(const m_Banner& row, Action clickEvent) {
  SetTitle(row.title);
  bannerBG->Show("image/" + row.img_url + ".png");
  OnTap(PartOf<Button>(*node), *this, std::move(clickEvent));
}

void Banner::SetTitle(const std::string& text) {
  if (title) title->SetText(text);
  if (plate) plate->SetActive(!text.empty());
}

namespace BannerCreator {
namespace {

Ref<Banner> Make(const m_Banner& row, Node& parent, Action action) {
  // A row of size S loads "Banner/Banner_s", one of size N plain "Banner/Banner".
  const Ref made(App::Get().templates.Instantiate("Banner/Banner" + GetSize(row.size), &parent));
  const Ref banner(made->Get<Banner>());
  banner->Initialize(row, std::move(action));
  return banner;
}

}  // namespace

Ref<Banner> Create(const Row<m_Banner>& row, Node& parent) {
  return row ? Make(*row, parent, CreateAction(*row)) : nullptr;
}

Ref<Banner> Create(int bannerId, Node& parent) {
  return Create(AllBanners().Find(&m_Banner::banner_id, bannerId), parent);
}

std::vector<Ref<Banner>> Create(const std::vector<int>& bannerIds, Node& parent) {
  std::vector<Ref<Banner>> banners;
  // The loop runs over the table and not over the ids. So an id that is listed twice adds no
  // second banner, and one without a row is passed over silently: {5, 3, 5} gives the banners 3
  // and 5 if the table has them in that order.
  for (const m_Banner& row : AllBanners()) {
    if (std::ranges::count(bannerIds, row.banner_id)) banners.push_back(Make(row, parent, CreateAction(row)));
  }
  return banners;
}

Ref<Banner> CreateCustom(int bannerId, Node& parent, Action action) {
  const auto row = AllBanners().Find(&m_Banner::banner_id, bannerId);
  return row ? Make(*row, parent, std::move(action)) : nullptr;
}

Action CreateAction(const m_Banner& row) {
  // Each action keeps its own copy of the text, so it can run long after the reference to the row
  // has gone. Display and Dialog read option_param, External reads action_param.
  switch (row.action) {
    case Banner::Display:
      return [given = row.option_param] { GameManager::Instance()->ChangeScene("QuestTop", given); };
    case Banner::Dialog:
      return [text = row.option_param] { CreateDialog(text); };
    case Banner::External:
      return [address = row.action_param] { OpenSite(address); };
    default:
      // An action that does nothing, not an empty one, so the result can be called whatever number
      // the row holds.
      return [] {};
  }
}

std::string GetSize(int size) {
  static constexpr auto endings = MakeTable<int, const char*>(
      {{Banner::S, "_s"}, {Banner::SS, "_ss"}, {Banner::HA, "_ha"}, {Banner::HB, "_hb"}});
  const auto* ending = endings.Find(size);
  // N has no entry because its layout has no ending; an unknown size falls back to the same
  // layout.
  return ending ? *ending : "";
}

std::string GetPageName(int index) {
  static constexpr auto pages = MakeTable<int, const char*>({{Banner::Home, "Home"},
                                                             {Banner::Gacha, "GachaTop"},
                                                             {Banner::Quest, "QuestTop"},
                                                             {Banner::Shop, "Shop"},
                                                             {Banner::Partner, "Partner"},
                                                             {Banner::News, "NewsDetail"},
                                                             {Banner::Event, "Home"}});
  const auto* page = pages.Find(index);
  return page ? *page : "";
}

}  // namespace BannerCreator
}  // namespace Zeph
