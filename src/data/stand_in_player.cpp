/*
 * Replaces two master tables and two of the player's with short fixed lists; both quest tables
 * name the same 100020.
 */
#include "data/stand_in_player.h"

#include "core/game_manager.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"

namespace Zeph {

void MeetStandInPlayer(GameManager& game) {
  game.master->m_main_member = {{1, "標"}, {2, "刻"}, {3, "蕗"}};
  game.master->m_quest_main = {{100020, 1, 2, 3}};
  game.user->user_status = {{.rank = 1, .exp = 0, .finish_flg = 1}};
  game.user->user_quest_main = {{1, 1, 100020}};
}

}  // namespace Zeph
