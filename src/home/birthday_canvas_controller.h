#pragma once

#include <string>
#include <vector>

#include "data/records/rows.h"
#include "startup/download_step_args.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Animator;
class Button;
class Label;
}  // namespace engine

namespace Zeph {

struct m_Asset_Message_Birthday;
struct m_Member;

namespace Model {
class MemberFigure;
}

namespace Birthday {

/// On the player's birthday his favourite partners congratulate him, one after the other. The page comes on the way
/// from the title into the game.
class BirthdayCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "Birthday";
  using Args = DownloadStepArgs;

  struct BirthdayMembers {
    Row<m_Member> mst_member;
    Row<m_Asset_Message_Birthday> message;
    std::string cvName, nameRuby;
  };

  Ref<Button> btnOK, btnVoice, btnChara;
  /// The letter that comes first, and the change from one partner to the next.
  Ref<Animator> birthdayAnimationRoot, transitionAnimationRoot;
  Ref<Model::MemberFigure> imgChara;
  Ref<Label> messageText, cvNameText, memberNameText, rubyText;
  Ref<RawImage> imgGradation;

  /// Always false: this edition doesn't ask for the player's birthday.
  static bool IsUserBirthday() { return false; }

  void Wire(Wires& w) override;

 protected:
  std::string GetBGName() const override { return "birthday_bg_001"; }
  void OnStart() override;
  void OnClickBackKey() override;
  void DestroyPage() override;

 private:
  Routine Celebrate(std::vector<BirthdayMembers> members);
  Routine LoadMemberTemplates(BirthdayMembers member);
  Routine StartBirthdayAnimation();
  Routine NextMember(BirthdayMembers next);
  void PlayCharacterVoice();
  void SetVoicePlayButtonEnable(bool isEnable);

  Row<m_Asset_Message_Birthday> message;
  bool isThanked = false;
};

}  // namespace Birthday
}  // namespace Zeph
