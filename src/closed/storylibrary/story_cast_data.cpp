#include "closed/storylibrary/story_cast_data.h"

#include "core/utility_date_time.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"
#include "ui/partners/member_thumbnail_view.h"

namespace Zeph::Quest {
namespace {

const Kind<StoryCastDataView> kind("StoryCastDataView");

}  // namespace

StoryCastData::StoryCastData(int member_id) : memberData(Model::Member::GetMasterMember(member_id)) {
  if (!memberData || UtilityDateTime::IsPeriodAgo(memberData->open_date)) return;
  is_open = true;
  charaName = memberData->name;
  const auto voice = Master().m_asset_cv.Find(&m_Asset_Cv::cv_id, memberData->cv_id);
  if (voice) cvName = "CV." + voice->name;
}

void StoryCastDataView::Wire(Wires& w) { w(charaName, "charaName")(cvName, "cvName")(memberData, "memberData"); }

void StoryCastDataView::SetData(const StoryCastData& cast) {
  charaName->SetText(cast.charaName);
  cvName->SetText(cast.cvName);
  memberData->Initialize(cast.memberData);
}

}  // namespace Zeph::Quest
