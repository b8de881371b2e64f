#pragma once

#include <string>
#include <vector>

#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Dropdown;
class Label;
}  // namespace engine

namespace Zeph {

/// For developers: one figure out of all that there are, with a button for each thing that it can show.
class FigureViewerPage : public BaseContentPage {
 public:
  Ref<Dropdown> switchPose;
  Ref<Button> btnNext, btnBack, btnBulkCheck, btnHomeCheck, btnFaceNextButton, btnVisibleCheck;
  Ref<Node> objFaceButtons;
  Ref<Label> txtFaceName;
  /// What can be hidden, so that one sees all of the figure.
  std::vector<Ref<Node>> controls;

  void Wire(Wires& w) override;

  /// Whether all are being brought, one after the other.
  bool IsGoingRound() const { return bulk.IsRunning(); }

 protected:
  void OnStart() override;

  /// What the page offers from now on. The first one comes.
  void SetPoses(std::vector<std::string> names);
  /// Brings each pose once, one after the other, and logs who comes and who is missing.
  virtual Routine AutoDraw();

  /// Ends when the figure is there, or can't come.
  virtual Routine Bring(size_t pose) = 0;
  /// What the figure that is there can show; nothing when nobody is there.
  virtual std::vector<std::string> Faces() const = 0;
  virtual void ApplyFace(const std::string& name) = 0;
  /// One that was chosen doesn't come.
  virtual void TellMissing(size_t /*pose*/) {}

 private:
  void Choose(int pose);
  Routine ShowChosen();
  void FaceButton();
  void OnButtonClick(const std::string& target);
  void ShowNextFace();
  void ChangeVisible();

  std::vector<std::string> poseList, faceList;
  size_t selectFaceID = 0;
  bool isVisible = true;
  Routine showing, bulk;
};

}  // namespace Zeph
