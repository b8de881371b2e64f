#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/config/member.h"

namespace Zeph {
class UserMemberCustom;
struct User_Member;
}  // namespace Zeph

/// A partner's own story has three routes: the one before he awakens, and two after it.
namespace Zeph::Partner {

using GameConfig::Member::NovelType;

/// The other one of the two routes after the awakening.
inline NovelType OtherRoute(NovelType route) { return route == NovelType::Law ? NovelType::Chaos : NovelType::Law; }

/// A story as its route lists it.
struct CharDetailListViewData {
  std::string title;    // whose it is
  std::string message;  // what it is called
  /// 0 when there is nothing to read.
  int stageId = 0;
  bool isRelease = false;
  /// It is the next story, and was never read before.
  bool isNewStory = false;
};

/// The card as it is, or was, on a route. The player's own card stays as it is.
UserMemberCustom OnRoute(const User_Member& card, NovelType route);

/// The stories of the route on which `shown` is. `own` is the route that the player's card is reading.
std::vector<CharDetailListViewData> GetRouteStories(const UserMemberCustom& shown, NovelType own);
/// The same for the library: whatever was ever read.
std::vector<CharDetailListViewData> GetReadStories(const UserMemberCustom& shown);

struct RouteNotice {
  std::string title, message;
  bool isClosed = false;  // there is something to do first

  /// In a dialog of its own.
  void Show() const;
};
/// Why a card's other route can't be opened; nothing when it can.
std::optional<RouteNotice> WhyClosed(const UserMemberCustom& card, NovelType asked);
/// Whether the route's first story can be read, or was.
bool IsRouteOpen(const UserMemberCustom& card, NovelType asked);
/// What to say of a route of which nothing was read yet.
RouteNotice WhyUnread(const UserMemberCustom& card, NovelType asked);

}  // namespace Zeph::Partner
