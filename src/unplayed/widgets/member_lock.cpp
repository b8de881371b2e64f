/*
 * A tap sends the card's id to the server, and only the answer flips the lock here and shows the
 * card again. Until then the old state stays visible.
 */
#include "unplayed/widgets/member_lock.h"

#include "data/partners/user_member_custom.h"
#include "data/user_info.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/store/json.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"
#include "net/connect_container.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<MemberLock> kind("MemberLock");

constexpr const char* API_MEMBER_LOCK = "member/lock";

}  // namespace

void MemberLock::Wire(Wires& w) { w(goLock, "goLock"); }

void MemberLock::Awake() {
  OnTap(*node->Get<Button>(), *this, [this] { OnClickLock(); });
}

void MemberLock::Show(Row<User_Member> card) {
  userMember = std::move(card);
  // Without a card the button is hidden, so OnClickLock can rely on userMember.
  node->SetActive(userMember && !GameManager::Instance()->userInfo->IsTutorial());
  const bool isLocked = userMember && userMember->lock_flg != 0;
  // Both pictures have to be wired, open first, since at() throws for a missing one.
  goLock.at(0)->SetActive(!isLocked);
  goLock.at(1)->SetActive(isLocked);
}

void MemberLock::OnClickLock() {
  ConnectContainer request(API_MEMBER_LOCK);
  request.argParams["lock_id"] = userMember->user_member_id;
  GameManager::Instance()->AccessRequest(std::move(request),
                                         WhileThere(*this, [this](const Answer&) { OnLocked(); }));
}

void MemberLock::OnLocked() {
  UserMemberCustom card(*userMember);
  // The comparison flips the flag: 0 becomes 1, anything else 0.
  card.lock_flg = card.lock_flg == 0;
  card.RefreshAll();
  Show(card.userMember);
}

}  // namespace Zeph
