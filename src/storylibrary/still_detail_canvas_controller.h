#pragma once

#include <memory>
#include <vector>

#include "storylibrary/still_records.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace Zeph {

class RowPicture;
struct User_Member;
struct m_Member;

namespace Model {
class StillImage;
}

namespace Partner {

class CharDetailZoomScaler;
class StillDetailButtonManager;

/// One still, large. A touch shows its title and the buttons. A still that hasn't been found is shown wrapped up,
/// with a hint where to find it.
class StillDetailCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "StillDetail";
  using Args = StillDetailSceneArgs;

  Ref<CharDetailZoomScaler> scaler;
  Ref<StillDetailButtonManager> groupButton;
  Ref<Node> goGroupUI, goFilter, goButtons;
  Ref<Image> imgFilter;

  Ref<Label> txtName, txtKana, txtTale, txtHint;
  Ref<Image> imgAttribute;
  Ref<RowPicture> imgIp;
  std::vector<Ref<Image>> imgRarity;

  Ref<Button> btnSecretVoice, btnSD, btnDifference, btnSwitch, btnFullScreen, btnStory;
  /// What the footer takes of the screen.
  float footerRoom = 0;

  StillDetailCanvasController();
  ~StillDetailCanvasController() override;
  void Wire(Wires& w) override;

 protected:
  void OnAwake() override;
  void OnStart() override;
  void DestroyPage() override;

 private:
  void ShowGroupUI(bool isShown);
  void ShowPanel();
  void ShowMember();
  void ShowStill();
  void BindButtons();
  void ShowFullScreen();

  Row<User_Member> OwnCard() const;
  void OnDifference();
  void FuncSD();
  void FuncStory();
  /// The stage of the story that gives the still; 0 when there is none.
  int StageOfStill() const;
  void StartNovel();

  StillDetailSceneArgs sceneArgs;
  Row<m_Still> mStill;
  Row<m_Member> mMember;
  std::unique_ptr<Model::StillImage> stillImage;
};

}  // namespace Partner
}  // namespace Zeph
