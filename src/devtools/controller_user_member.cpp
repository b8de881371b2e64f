/*
 * Changes the player's partners and their album entries together, in one database call each time.
 */
#include "devtools/controller_user_member.h"

#include "data/tables/history.h"
#include "localserver/local_database.h"
#include "localserver/model_user_member.h"

namespace Zeph {

void ControllerUserMember::AddUserMembers(const std::vector<int>& memberIds, const Action& callBack) const {
  LocalDatabase::Open()->Store([&] {
    ModelUserMember().InsertMembers(memberIds);
    ModelUserAlbum().InsertAlbums(memberIds);
  });
  // Runs after the Store call, so the callback comes when both inserts have been asked for.
  Run(callBack);
}

void ControllerUserMember::DeleteAllUserMembers() const {
  LocalDatabase::Open()->Transaction([] {
    ModelUserMember().DeleteAll();
    ModelUserAlbum().DeleteAll();
    DAOTable<History_Novel>("history_novel").DeleteAll();
  });
}

}  // namespace Zeph
