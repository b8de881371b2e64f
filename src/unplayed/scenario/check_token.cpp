/*
 * Loads the bookmark first, since the request carries its token; if that fails, the bookmark is
 * deleted and no request is sent.
 */
#include "unplayed/scenario/check_token.h"

#include "engine/store/json.h"
#include "game/game_manager.h"
#include "net/connect_container.h"
#include "scenario/state/novel_save.h"

namespace Zeph {

void CheckTokenAPI() {
  NovelSave& bookmark = NovelSave::Instance();
  if (!bookmark.LoadResumeData()) return bookmark.DeleteData(false, "");
  ConnectContainer request("quest/novel/token_check");
  request.argParams["token"] = bookmark.GetToken();
  GameManager::Instance()->AccessRequest(std::move(request));
}

}  // namespace Zeph
