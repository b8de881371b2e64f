/*
 * Finds the stills that belong to a partner and cross-fades between his figure and one still at a
 * time. A change first sets the state (areShown, index, slot), then ReadImage loads the picture
 * into the image of the current slot, and Fade brings everything to what the state says. The
 * routine in reading guards this path: while it is live, no further still is started.
 */
#include "home/home_stills.h"

#include <string>

#include "core/config/member.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/stills/user_still_list_model.h"
#include "engine/app.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "net/cache/util_file.h"

namespace Zeph::Home {
namespace {

const Kind<HomeStills> kind("HomeStills");

constexpr double ANIME_TIME = 0.3;

}  // namespace

/// A still of his own stories names one of his cards, one of the main story whose story that is.
std::vector<int> StillsOf(int mainMemberId) {
  using Model::UserStillListModel::IsExist;
  using Model::UserStillListModel::StillUrlType;
  // What search_member_id means depends on the category: in 1 it is a card, which must first be
  // led back to its main member; in 2 it is the main member himself. Either way the player must
  // own the still.
  const auto isHis = [&](const m_Still& still) {
    if (still.still_category == 1)
      return GameConfig::Member::CardId(still.search_member_id).MainMember() == mainMemberId &&
             IsExist(StillUrlType::Member, still.still_id);
    return still.still_category == 2 && still.search_member_id == mainMemberId &&
           IsExist(StillUrlType::Story, still.still_id);
  };
  std::vector<int> ids;
  for (const m_Still& still : Master().m_still.Where(isHis)) ids.push_back(still.still_id);
  return ids;
}

void HomeStills::Wire(Wires& w) { w(slots, "still")(imgChar, "imgChar")(txtCount, "txtCount"); }

void HomeStills::Awake() {
  // The fitted size depends on the parent's size, so both a hidden and a visible image are fitted
  // again when the size changes.
  App::Get().scenes.size.Subscribe(*this, [this](Vec2) {
    for (const auto& image : slots) Fit(*image);
  });
}

void HomeStills::SetStills(std::vector<int> ids) {
  stillIds = std::move(ids);
  index = slot = 0;
  UpdateStillCount();
}

void HomeStills::SetShown(bool isShown) {
  areShown = isShown;
  // A live read isn't started twice. Its closing Fade reads areShown afresh, so it follows the
  // newest choice even if that changed during the read.
  if (reading) return Fade(0);  // what comes late finds everything in its place
  // Showing waits for the picture, since ReadImage fades only at its end; hiding needs no picture
  // and fades at once.
  isShown ? StartRoutine(reading, ReadImage()) : Fade(ANIME_TIME);
}

void HomeStills::ChangeStill() {
  if (reading || stillIds.empty()) return;
  index = (index + 1) % stillIds.size();
  // The slot flips between 0 and 1, so the next picture goes into the image that is hidden, while
  // the old one stays visible until the fade. With three stills, index goes 0, 1, 2, 0.
  slot = 1 - slot;
  UpdateStillCount();
  StartRoutine(reading, ReadImage());
}

/// Without its picture the image keeps the one that it had.
Routine HomeStills::ReadImage() {
  const Ref<Image> image = slots.at(slot);
  const UtilFile::GetSprite show = [this, image](SpriteRef sprite) {
    if (!sprite) return;
    image->SetSprite(std::move(sprite));
    Fit(*image);
  };
  const std::string path = "image/still/" + std::to_string(stillIds.at(index)) + "/1.jpg";
  co_await UtilFile::Instance().LoadCacheSpriteFileAndroid(path, show, true);
  Fade(ANIME_TIME);
}

/// As large as it can be whole.
void HomeStills::Fit(Image& image) {
  if (!image.GetSprite()) return;
  const Vec2 picture = image.GetSprite()->body, room = image.node->Parent()->Size();
  // The smaller ratio wins: a picture of 1000 by 500 in a room of 500 by 500 gives 0.5 and 1, so
  // it becomes 500 by 250.
  image.node->SetSize(picture * std::min(room.x / picture.x, room.y / picture.y));
}

void HomeStills::Fade(double seconds) {
  Tweens& tweens = App::Get().tweens;
  const auto fade = [&](auto& part, bool isSeen) {
    // An earlier fade may still be running towards the opposite value, so it is cancelled before
    // the new one starts.
    tweens.Cancel(part);
    tweens.Alpha(part, isSeen ? 1.f : 0.f, seconds);
  };
  fade(*imgChar, !areShown);
  for (size_t i = 0; i < slots.size(); ++i) fade(*slots[i], areShown && i == slot);
}

void HomeStills::UpdateStillCount() {
  txtCount->SetText(std::to_string(index + 1) + "/" + std::to_string(Count()));
}

}  // namespace Zeph::Home
