#pragma once

#include <any>
#include <memory>
#include <string>
#include <vector>

#include "data/records/rows.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Image;
class Label;
class LayoutGroup;
}  // namespace engine

namespace Zeph {

class Badge;
class MemberThumbnailView;
class PartnerWords;
class RowPicture;
class UserMemberCustom;
struct User_Member;
struct m_Member;

namespace Model {
class MemberFigure;
}

namespace Partner {

class CharDetailCharacter;

/// One card from near: who he is, what he can do, what he says, and the ways to his stories and stills.
class CharDetailCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "CharDetail";

  /// What the page "CharDetail" is opened with. Stories and stills bring it back. Without a card it shows the one
  /// that was looked at last, or the player's first.
  struct Args {
    Row<User_Member> userMember{};
    /// Set instead of `userMember` for a card that the player hasn't got.
    Row<m_Member> mstMember{};
    /// Handed to the page before when the player goes back.
    std::any returnData{};
    /// Hides the buttons that lead to stories and stills.
    bool isDisableChangeScene = false;
    /// The page to go back to. Set when the player comes out of a story, so that "back" doesn't lead into it again.
    std::string prevScene{};
  };

  Ref<Model::MemberFigure> imgChara;
  Ref<Node> goCard;  // holds all texts about the partner
  Ref<Image> imgPaper, imgPlate, imgAttribute;
  Ref<Node> goName;
  Ref<Label> txtCharaName, txtCharaRuby, txtCharaAbout;
  Ref<MemberThumbnailView> marks;
  Ref<RowPicture> imgIp;  // the logo of the work that he comes from

  Ref<Node> goDetailPage, goProfilePage;
  Ref<Label> txtLevel, txtOverlimit, txtHp, txtAtk, txtHeal, txtCost;
  Ref<LayoutGroup> goSkillGroup;
  Ref<Label> txtSkill, txtSkillDescription, txtLeaderSkill, txtLeaderSkillDescription;
  Ref<Button> btnCv;
  Ref<Label> txtCvRuby;

  Ref<CharDetailCharacter> sdChara;
  Ref<Button> btnChara;
  Ref<PartnerWords> trBalloonParent;
  Ref<Button> btnStoryRelease, btnSecret, btnProfile, btnDetail, btnStill, btnStory;
  Ref<Badge> badgeStory;

  void Wire(Wires& w) override;

 protected:
  std::string GetBGName() const override { return "gacha_bg_001"; }
  void OnStart() override;
  void OnFadeComplete() override { Speak(); }
  void DestroyPage() override;

 private:
  void FindCard();
  Routine Come();
  void ShowCard();
  void ShowStatus();
  void ShowSkills();
  void ShowProfile();
  void ShowWays();
  void BindButtons();

  void Speak();
  void OnStory();
  void OnStill();
  void OnStoryRelease();

  Args sceneArgs;
  /// The card with its present values; none when there is no card to show.
  std::shared_ptr<const UserMemberCustom> userMember;
};

}  // namespace Partner
}  // namespace Zeph
