/*
 * Turns a partner's row, and a map's if there is one, into the paths of two pictures, and tells
 * whether either is still loading.
 */
#include "closed/quest/partner_view.h"

#include "data/tables/master_tables.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "ui/lists/row_picture.h"

namespace Zeph::Quest {
namespace {

const Kind<PartnerView> kind("PartnerView");

}  // namespace

void PartnerView::Wire(Wires& w) { w(questMap, "questMap")(mainCharaImage, "mainCharaImage"); }

void PartnerView::Show(const m_Main_Member& partner, const Row<m_Quest_Map>& map) {
  const std::string own = "image/quest/main_member/" + std::to_string(partner.main_member_id);
  // Without a map, partner 7 gets image/quest/main_member/7/select_chara_bg.jpg.
  questMap->Show(map ? "image/quest/map/" + map->img_path : own + "/select_chara_bg.jpg");
  mainCharaImage->Show(own + "/quest_char_bg.png");
}

bool PartnerView::IsComing() const { return questMap->IsComing() || mainCharaImage->IsComing(); }

}  // namespace Zeph::Quest
