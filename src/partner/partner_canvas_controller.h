#pragma once

#include "data/partners/member.h"
#include "ui/partners/partner_strips.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

class PartnerBalloonPlayer;
class PartnerSDGroup;
class PartnerWords;

namespace Partner {

/// The strips of the partners on duty, who speak.
class PartnerScreen : public DeckSelectViewNewUI {
 public:
  Ref<PartnerBalloonPlayer> partnerBalloonPlayer;
  Ref<PartnerWords> trBalloonParent;

  /// Where somebody is, from the left.
  std::vector<int> PlacesOnDuty() const;
  void PlayVoice(int place);
  /// The same in words.
  void Tell(int place);

  void Wire(Wires& w) override;
};

/// The partners on duty: from near on five strips, and in small below them. Each answers on both when he is
/// touched, and who is held shows his card. Beside them one touches the first one's words. From here one comes to
/// all cards, and to the album.
class PartnerCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "Partner";

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;
  void OnFadeComplete() override;
  void DestroyPage() override;

 private:
  Routine Open();
  void Answer(int place);
  void OnCanvas();

  Ref<Button> btnCanvas, btnUnitList, btnGallery;
  Ref<Node> deckName;
  Ref<Label> txtDeckName;
  Ref<PartnerScreen> partnerScreen;
  Ref<PartnerSDGroup> partnerSDGroup;
};

}  // namespace Partner
}  // namespace Zeph
