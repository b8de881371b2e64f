#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "core/config/tutorial.h"
#include "home/home_lines.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Animator;
class Button;
class Label;
}  // namespace engine

namespace Zeph {

class MainEventOnPressed;
class ObservableClickHandler;
class ParticleAliveController;
struct User_Quest_Main;
struct m_Main_Member;

namespace Model {
class MemberFigure;
}

namespace Home {

class HomeEventOnFlick;
class HomeStills;
struct Flick;

/// Where the player returns every day. The partner whose main story he reads waits here, greets him and answers
/// when he is touched; from here the story goes on. His stills can be looked at in his place.
class HomeCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "Home";
  /// What the end of a main story hands over.
  struct Args {
    /// The player has read a main story to its end for the first time.
    bool isFirstClearFlg = false;
    /// The partner whose story it was.
    int mainMemberId = 0;
  };

  /// A guide explains something, and then lets the player try it. Groups of other pages do nothing.
  void TutorialNavigation(GameConfig::Navigation::Group groupID);
  /// Shows what has come for the player since his last visit, as the server tells it.
  void DrawModal(const nlohmann::json& action, std::string_view step);

  void Wire(Wires& w) override;

 protected:
  std::string GetBGName() const override { return bgName; }
  void OnStart() override;
  void OnFadeComplete() override;
  void OnClickBackKey() override;
  void BGLoadCallback(std::shared_ptr<Texture> texture) override;
  void DestroyPage() override;

 private:
  void SetCharacter();
  void BindButtons();
  void BindTouches();
  Routine Open();
  Routine SetCharaMessage();

  // ---- the room, by the time of day
  void SetBackGround();
  void ShowParticles();
  Routine FollowTheSun();

  // ---- what he says
  Row<Line> NextLine();
  void SetPersona(const Row<Line>& line);
  void OnTouch();
  void OnTapChara();

  // ---- the partner, or his stills
  void OnFlick(const Flick& flick);
  void ChangeMode();
  void ChangeUI();

  void StartNovel();
  void ChangeMember();
  void AskWhatHasCome();

  Ref<Node> objHomePage, objStillPage, noonBackParticle, nightBackParticle, imgCharScaler, message;
  Ref<Button> btnStory, btnMemberChange, btnStill, btnHome, btnNextStill;
  std::vector<Ref<Button>> btnPages;  // each is called like the page that it opens
  Ref<Label> txtMessage;
  Ref<Model::MemberFigure> charTransform;
  Ref<MainEventOnPressed> charaPress;
  Ref<ObservableClickHandler> charaTap;
  std::vector<Ref<ParticleAliveController>> tapEffects;
  std::vector<Ref<HomeEventOnFlick>> flicks;
  Ref<HomeStills> stills;

  Row<User_Quest_Main> selectUserQuestMain;
  Row<m_Main_Member> selectMember;
  Rows<Line> lines, tapMsgList;  // all that he says, and his answers to a touch
  Row<Line> spoken;
  std::string bgName;
  bool isBackGroundThere = false;
  bool activePage = true;       // the partner is shown, not his stills
  bool isHomeAnimPlay = false;  // the buttons have appeared
  bool tapBlock = true;         // touches do nothing yet, because the buttons haven't appeared
  size_t tapSPObjectNum = 0;
};

}  // namespace Home
}  // namespace Zeph
