#include "ui/partners/member_thumbnail_view.h"

#include <algorithm>

#include "core/util_string.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/partners/user_member_custom.h"
#include "data/tables/partners.h"
#include "data/user_data_pack.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "ui/lists/row_picture.h"
#include "ui/partners/unit_icon_button.h"

namespace Zeph {
namespace {

const Kind<MemberThumbnailView> kind("MemberThumbnailView");

Model::Member& Partners() { return *User().Member(); }

}  // namespace

void MemberThumbnailView::Wire(Wires& w) {
  w.Optional(imgBackground, "imgBackground").Optional(imgBottomBar, "imgBottomBar").Optional(text, "text");
  w.Optional(imgThumbnail, "imgThumbnail").Optional(imgPartnerStatusMark, "imgPartnerStatusMark");
  w.Optional(buttonHold, "buttonHold");
  std::string format;
  w(imgRarityStarArray, "imgRarityStarArray").Set(format, "formatType");
  if (format == "level") formatType = TextFormatType::LEVEL;
  if (format == "having") formatType = TextFormatType::HAVING;
}

void MemberThumbnailView::Initialize(const Row<m_Member>& card, const Action& hold) {
  if (!card) return;
  Draw(*card, nullptr, false);
  SetHold(hold);
}

void MemberThumbnailView::Initialize(const Row<User_Member>& card, bool isUseAwakeningIcon, const Action& hold) {
  const auto master = card ? Model::Member::GetMasterMember(*card) : nullptr;
  if (!master) return;
  Draw(*master, card.get(), isUseAwakeningIcon);
  SetHold(hold);
}

void MemberThumbnailView::SetHold(const Action& hold) {
  if (!buttonHold) return;
  held.End();
  if (hold) held = OnHold(*buttonHold, *this, hold);
  buttonHold->SetEnabled(hold != nullptr);
}

void MemberThumbnailView::Draw(const m_Member& card, const User_Member* owned, bool isUseAwakeningIcon) {
  if (imgBackground) imgBackground->SetSprite(Partners().GetCharBg(card.attribute));
  if (imgThumbnail) {
    const Model::MemberImage& pictures = Model::Member::GetImageData(card.member_id);
    imgThumbnail->Show(pictures.imgPath, pictures.GetThumbnailPath());
  }
  if (imgBottomBar) {
    imgBottomBar->SetSprite(Partners().GetCharaFrame(card.attribute));
    imgBottomBar->node->SetActive(card.member_category == static_cast<int>(GameConfig::Member::Category::PARTNER));
  }
  SetRarityStar(card.rarity, owned);
  if (imgPartnerStatusMark) {
    const bool isMarked = owned && isUseAwakeningIcon;
    imgPartnerStatusMark->SetSprite(isMarked ? Partners().GetAwakeningSprite(UserMemberCustom(*owned)) : nullptr);
  }
  if (text) text->SetText(Caption(card, owned));
}

void MemberThumbnailView::SetRarityStar(int rarity, const User_Member* owned) {
  const auto star = Partners().GetRaritySprite(owned ? owned->overlimit_count : 0,
                                               owned && Model::Member::IsFullLimitMember(*owned));
  for (const auto& slot : imgRarityStarArray) {
    slot->SetSprite(star);
    slot->node->SetActive(rarity-- > 0);
  }
}

std::string MemberThumbnailView::Caption(const m_Member& card, const User_Member* owned) const {
  if (formatType == TextFormatType::HAVING) {
    const auto& all = User().user_member;
    return UtilString::Format("所持:{0}", std::ranges::count(all, card.member_id, &User_Member::member_id));
  }
  if (formatType != TextFormatType::LEVEL) return "";
  if (card.member_category != static_cast<int>(GameConfig::Member::Category::PARTNER)) return "LV:--";
  const bool isMax = owned && Model::Member::IsLevelMax(*owned);
  return UtilString::Format(isMax ? "LV:<color=#158d15ff>{0}</color>" : "LV:{0}",
                            owned ? Model::Member::GetLevel(*owned, true) : 1);
}

}  // namespace Zeph
