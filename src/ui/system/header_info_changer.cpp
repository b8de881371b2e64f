/*
 * Finds the player's current main quest and its member in the master data and publishes chapter,
 * episode, name and icon through four signals. The icons come from a sprite list filled in Wire.
 */
#include "ui/system/header_info_changer.h"

#include <algorithm>

#include "core/config/member.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "game/game_manager.h"

namespace Zeph {
namespace {

const Kind<HeaderInfoChanger> kind("HeaderInfoChanger");

}  // namespace

void HeaderInfoChanger::Wire(Wires& w) {
  std::string icons = "Images/Atlas/CharaIconAtlas";
  w.Set(icons, "icons");
  spriteArray = App::Get().sprites.Under(icons);
}

void HeaderInfoChanger::UpdateInfo() {
  const GameManager& game = *GameManager::Instance();
  const auto way = GetActiveUserQuest(*game.user);
  auto quest = GetNextQuest(*game.user, *game.master);
  if (way && !quest) quest = game.master->m_quest_main.Find(&m_Quest_Main::main_member_id, way->main_member_id);
  const auto member =
      quest ? game.master->m_main_member.Find(&m_Main_Member::main_member_id, quest->main_member_id) : nullptr;
  // Checked before the first Emit, so listeners get all four values or none. A missing quest ends
  // here too, since member is then null.
  if (!member) return;
  updateChapter.Emit(quest->chapter_id);
  updateStory.Emit(quest->episode_id);
  updateName.Emit(member->name);
  updateImage.Emit(IconOf(member->main_member_id));
}

SpriteRef HeaderInfoChanger::IconOf(int mainMemberId) const {
  // A digit of 3 gives chara_icon_003; the zeros are fixed text, not padding.
  const std::string name = "chara_icon_00" + std::to_string(GameConfig::Member::DigitOf(mainMemberId));
  const auto found = std::find_if(spriteArray.begin(), spriteArray.end(),
                                  [&](const SpriteRef& sprite) { return sprite->name == name; });
  return found == spriteArray.end() ? nullptr : *found;
}

}  // namespace Zeph
