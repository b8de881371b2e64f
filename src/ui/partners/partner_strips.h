#pragma once

#include <array>
#include <functional>
#include <vector>

#include "core/engine.h"
#include "data/partners/member.h"
#include "engine/pictures/sprite.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace Zeph {

class RowPicture;

/// The backgrounds of the strips, by the colour of a card.
///
///   <node is="PartnerStripBack" R="strip-ume" B="strip-umi" .../>
class PartnerStripBack : public Component {
 public:
  /// From the attribute 1 on.
  std::array<SpriteRef, 5> spPartnerStripBack;

  /// None for a card without such a colour.
  SpriteRef GetBGSprite(const User_Member& member) const;

  void Wire(Wires& w) override;
};

/// One partner from near, on a narrow strip. It can be tapped, and held.
class PartnerStrip : public Component {
 public:
  Ref<Button> btnFront;
  Ref<RowPicture> imgChara;
  Ref<Image> imgBack;
  Ref<Image> imgAttribute;  // his hat may lie over the one on the back

  /// Without a card the strip looks as in its layout, and can't be tapped.
  void Initialize(const Row<User_Member>& member, const PartnerStripBack& backs);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  SpriteRef emptyBack;
};

/// A deck: five places side by side, each with a partner's strip or an empty one.
class DeckSelectViewNewUI : public Component {
 public:
  static constexpr int partnerCount = 5;
  using Cards = Model::Member::Cards;
  using OnClicked = std::function<void(int)>;
  using OnHeld = std::function<void(const Row<User_Member>&)>;

  /// From the left.
  std::vector<Ref<PartnerStrip>> strips;
  Ref<PartnerStripBack> partnerStripBack;
  /// A row with another button for each place, which also works for an empty one. May be missing.
  Ref<Node> deckButton;
  /// Always five; a place may be empty.
  Cards deckMembers{partnerCount};

  /// A tap on a strip tells its place, a hold its card. After a hold the tap is told, too.
  void Initialize(const Cards& members, const OnClicked& click, const OnHeld& hold);
  /// The same for one place alone.
  void SetView(int place, const Row<User_Member>& member, OnClicked click, OnHeld hold);
  /// Whether all visible partners have been read.
  bool IsLoaded() const;

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  virtual void ShowPlace(int place);

 private:
  void Hear(Button& button, int place);

  struct Listener {
    OnClicked click;
    OnHeld hold;
  };
  std::array<Listener, partnerCount> listeners;
};

}  // namespace Zeph
