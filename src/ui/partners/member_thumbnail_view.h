#pragma once

#include <string>
#include <vector>

#include "core/engine.h"
#include "data/records/rows.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace Zeph {

class RowPicture;
struct User_Member;
struct m_Member;

/// A partner's card in small: his face, his colour, his stars and how far his story is. Rows may reuse it.
///
///   <use name="card" template="partners/Card"/>
class MemberThumbnailView : public Component {
 public:
  // A layout may do without any of these.
  Ref<Image> imgBackground, imgBottomBar, imgPartnerStatusMark;
  Ref<RowPicture> imgThumbnail;
  std::vector<Ref<Image>> imgRarityStarArray;
  Ref<Label> text;
  /// Can be pressed while the card has a hold.
  Ref<Button> buttonHold;
  /// What the text tells: "level", "having" (how many of the card the player has), or nothing.
  std::string formatType;

  /// A card as anybody may have it. Without one nothing changes.
  void Initialize(const Row<m_Member>& card, const Action& hold = {});
  /// The player's own.
  void Initialize(const Row<User_Member>& card, bool isUseAwakeningIcon = true, const Action& hold = {});

  void Wire(Wires& w) override;

 private:
  void Draw(const m_Member& card, const User_Member* owned, bool isUseAwakeningIcon);
  void SetRarityStar(int rarity, const User_Member* owned);
  void SetHold(const Action& hold);
  std::string Caption(const m_Member& card, const User_Member* owned) const;

  Subscription held;
};

}  // namespace Zeph
