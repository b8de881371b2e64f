#pragma once

#include <string>

#include "core/config/tutorial.h"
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

/// The partners on duty, on strips. They speak when they are touched.
class PartnerScreen : public DeckSelectViewNewUI {
 public:
  Ref<PartnerBalloonPlayer> partnerBalloonPlayer;
  Ref<PartnerWords> trBalloonParent;

  /// The places that aren't empty, from the left.
  std::vector<int> PlacesOnDuty() const;
  void PlayVoice(int place);
  /// Shows a line of this partner as text.
  void ShowLine(int place);

  void Wire(Wires& w) override;
};

/// The partners on duty: as portraits on five strips, and as small figures below. A touched partner answers in both
/// places, and holding a strip opens the card. A tap beside them lets the first one speak. Buttons lead to all
/// cards and to the album.
class PartnerCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "Partner";

  /// Lets a new player try something here. Groups of other pages do nothing.
  void TutorialNavigation(GameConfig::Navigation::Group groupID);

  void Wire(Wires& w) override;

 protected:
  std::string GetBGName() const override { return "partner_bg_001"; }
  void OnStart() override;
  void OnFadeComplete() override;
  void DestroyPage() override;

 private:
  void BindWaysOn();
  Routine Open();
  void Answer(int place);
  void ChangeCharaDetail(const Row<User_Member>& member);
  void OnCanvas();

  Ref<Button> btnCanvas, btnUnitList, btnGallery;
  Ref<Node> deckName;
  Ref<Label> txtDeckName;
  Ref<PartnerScreen> partnerScreen;
  Ref<PartnerSDGroup> partnerSDGroup;
};

}  // namespace Partner
}  // namespace Zeph
