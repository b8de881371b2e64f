#pragma once

#include <memory>
#include <nlohmann/json_fwd.hpp>

#include "data/partners/user_member_custom.h"
#include "partner/route_stories.h"
#include "scenario/story_start.h"

namespace Zeph::Partner {

/// Opens the other route of an awakened card that has finished its own, for a key or for stones. In this edition
/// the last story of a route opens the other one for free, so that this only tells how far the card is.
class SecretStoryReleaseController : public std::enable_shared_from_this<SecretStoryReleaseController> {
 public:
  static constexpr int ITEM_USE_AMOUNT = 1;
  static constexpr int STONE_USE_AMOUNT = 10;

  /// Says why the route is closed, or asks for the price. `ready` gets the first story of the opened route.
  static void Initialize(const User_Member& card, NovelType asked, Novel::StoryStart::Ready ready);

  SecretStoryReleaseController(const User_Member& card, Novel::StoryStart::Ready ready);
  /// Takes the server's answer to the payment.
  void OnReleased(const nlohmann::json& answer);

 private:
  int NextStageId() const;
  const char* NovelName() const {
    return releaseNovelType == NovelType::Law ? GameConfig::Novel::LAW : GameConfig::Novel::CHAOS;
  }
  bool HasKey() const { return item && item->amount >= ITEM_USE_AMOUNT; }

  void AskForPrice();
  void Pay();

  const UserMemberCustom userMember;
  const NovelType releaseNovelType;
  const Row<User_Item> item;
  const Novel::StoryStart::Ready started;
};

}  // namespace Zeph::Partner
