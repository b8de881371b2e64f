#include "devtools/partner_samples_page.h"

#include "core/game_manager.h"
#include "data/master_data_pack.h"
#include "data/partners/member.h"
#include "data/partners/user_member_custom.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "ui/lists/row_picture.h"
#include "ui/partners/member_blink.h"
#include "ui/partners/small_figure_group.h"

namespace Zeph {
namespace {

const Kind<PartnerSamplesPage> kind("PartnerSamplesPage");

constexpr int inRing = 5;

Image& ImageIn(Node& card, const char* name) { return *card.FindBelow(name)->Get<Image>(); }

}  // namespace

void PartnerSamplesPage::Wire(Wires& w) { w(cards, "cards")(ring, "ring")(onDuty, "onDuty"); }

void PartnerSamplesPage::OnStart() { StartRoutine(ShowPartners()); }

/// The game's first page may be there before its tables.
Routine PartnerSamplesPage::ShowPartners() {
  const GameManager& game = *GameManager::Instance();
  co_await Until([&game] { return game.isMasterLoadComplete && game.user->Member(); });
  const Rows<m_Member>& all = game.master->m_member;
  for (size_t i = 0; i < all.size() && i < 2 * inRing; ++i) {
    UserMemberCustom partner;
    partner.member_id = all[i].member_id;
    partner.novel_status = static_cast<int>(i) / 2 + 1;
    partner.Refresh();
    AddCard(partner, static_cast<int>(i) / 2);
  }
  AddPortraits();
  onDuty->Initialize();
}

void PartnerSamplesPage::AddCard(const UserMemberCustom& partner, int overlimitCount) {
  Model::Member& shared = *GameManager::Instance()->user->Member();
  Node& card = *App::Get().templates.Instantiate("partners/Card", cards.Get());
  const Model::MemberImage& pictures = Model::Member::GetImageData(partner.member_id);
  card.FindBelow("imgThumbnail")->Get<RowPicture>()->Show(pictures.imgPath, pictures.GetThumbnailPath());
  ImageIn(card, "imgBackground").SetSprite(shared.GetCharBg(partner.master->attribute));
  ImageIn(card, "imgBottomBar").SetSprite(shared.GetCharaFrame(partner.master->attribute));
  ImageIn(card, "imgPartnerStatusMark").SetSprite(shared.GetAwakeningSprite(partner));
  int stars = partner.master->rarity;
  for (Image* star : card.GetBelow<Image>(true)) {
    if (star->node->name != "imgRarityStarArray") continue;
    star->SetSprite(shared.GetRaritySprite(overlimitCount, overlimitCount > 4));
    star->node->SetActive(stars-- > 0);
  }
}

void PartnerSamplesPage::AddPortraits() {
  const Rows<User_Member>& owned = GameManager::Instance()->user->user_member;
  // The farthest first: who is nearer stands before him.
  for (const int place : {2, 3, 1, 4, 0}) {
    auto* portrait = App::Get().templates.Instantiate("partners/Portrait", ring.Get())->Get<Model::MemberBlink>();
    portrait->Setup(owned.At(static_cast<size_t>(place)));
    portrait->node->SetPosition(portrait->CalcPoz(static_cast<float>(360 / inRing * place - 90)));
    portrait->UpdateImage();
  }
}

}  // namespace Zeph
