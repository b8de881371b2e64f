/*
 * Shows a partner's text and his two covers, found through the ids of his card. Initialize needs
 * charButtonImgs, which Wire doesn't fill: whoever creates the page must set it first.
 */
#include "closed/startup/character_data.h"

#include "core/util_string.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"
#include "net/cache/resource_data_pack.h"
#include "ui/lists/row_picture.h"

namespace Zeph {
namespace {

const Kind<CharacterData> kind("CharacterData");

}  // namespace

void CharacterData::Wire(Wires& w) { w(texts, "texts")(sheet, "sheet")(charBgImgs, "charBgImgs"); }

void CharacterData::Initialize(int member, int incentive) {
  memberId = member;
  incentiveId = incentive;
  const auto card = Model::Member::GetMasterMember(memberId);
  const auto person = card ? Master().m_asset_chara.Find(&m_Asset_Chara::chara_id, card->chara_id) : nullptr;
  sheet->SetActive(person && !person->about.empty());
  if (person) texts->SetText(person->about);
  // An unknown card ends here with the sheet hidden and both covers untouched, before PicturePath
  // reads its chara_id.
  if (!card) return;
  charButtonImgs->Show(PicturePath("button"));
  charBgImgs->Show(PicturePath("bg"));
}

/// A card without a cover of its own has that of his first one.
std::string CharacterData::PicturePath(const char* kindOf) const {
  const std::string own = UtilString::Format(MEMBER_BASE_IMG, memberId, kindOf);
  // The lookup is made for each kind of picture on its own, so button and bg may come from
  // different cards.
  if (Cache::resource().GetResourceFileOne(own)) return own;
  const auto& cards = Master().m_member;
  const auto first = cards.Find(&m_Member::chara_id, Model::Member::GetMasterMember(memberId)->chara_id);
  return UtilString::Format(MEMBER_BASE_IMG, first->member_id, kindOf);
}

}  // namespace Zeph
