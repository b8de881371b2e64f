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

/// A small card of a partner: his face, his colour, his stars and how far his story is. Rows may reuse it.
///
///   <use name="card" template="partners/Card"/>
class MemberThumbnailView : public Component {
 public:
  // A layout may do without any of these.
  Ref<Image> imgBackground, imgBottomBar, imgPartnerStatusMark;
  Ref<RowPicture> imgThumbnail;
  std::vector<Ref<Image>> imgRarityStarArray;
  Ref<Label> text;
  /// The area that can be held, while there is an action for that.
  Ref<Button> buttonHold;
  /// What the text tells: the level, or how many of the card the player has. A layout writes it small: "having".
  enum class TextFormatType { NONE, LEVEL, HAVING };
  TextFormatType formatType{};

  /// Shows a card of the tables, whether or not the player has it. Without a card nothing changes.
  void Initialize(const Row<m_Member>& card, const Action& hold = {});
  /// Shows one of the player's cards.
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
