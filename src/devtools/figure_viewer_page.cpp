/*
 * Lets one pose after another be chosen and shows its faces. The dropdown holds the choice: the
 * arrows and Choose set its value, and its change starts ShowChosen, which waits for Bring, then
 * makes a button for each of the Faces and applies the first. AutoDraw takes the same way and
 * waits for `showing` between two poses. A derived page supplies Bring, Faces and ApplyFace, and
 * hands in its list with SetPoses.
 */
#include "devtools/figure_viewer_page.h"

#include <algorithm>
#include <utility>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/dropdown.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {

void FigureViewerPage::Wire(Wires& w) {
  w(switchPose, "switchPose")(btnNext, "btnNext")(btnBack, "btnBack")(btnBulkCheck, "btnBulkCheck");
  w(btnHomeCheck, "btnHomeCheck")(btnFaceNextButton, "btnFaceNextButton")(btnVisibleCheck, "btnVisibleCheck");
  w(objFaceButtons, "objFaceButtons")(txtFaceName, "txtFaceName")(controls, "controls");
}

void FigureViewerPage::OnStart() {
  switchPose->changed.Subscribe(*this, [this](int) { StartRoutine(showing, ShowChosen()); });
  OnTap(*btnNext, *this, [this] { switchPose->SetValue(switchPose->Value() + 1); });
  OnTap(*btnBack, *this, [this] { switchPose->SetValue(switchPose->Value() - 1); });
  OnTap(*btnBulkCheck, *this, [this] {
    // A tap during a round is ignored, so two rounds never set the dropdown in turns.
    if (!bulk) StartRoutine(bulk, AutoDraw());
  });
  OnTap(*btnHomeCheck, *this, [] { GameManager::Instance()->GoHome(); });
  OnEveryTap(*btnFaceNextButton, *this, [this] { ShowNextFace(); });
  OnEveryTap(*btnVisibleCheck, *this, [this] { ChangeVisible(); });
}

// ---------------------------------------------------------------- poses

void FigureViewerPage::SetPoses(std::vector<std::string> names) {
  poseList = std::move(names);
  switchPose->SetOptions(poseList);
  Choose(0);
}

void FigureViewerPage::Choose(int pose) {
  // A dropdown that already stands at this pose has no change to report, so loading starts
  // directly. SetPoses needs that when a new list comes while the value is 0.
  switchPose->Value() == pose ? StartRoutine(showing, ShowChosen()) : switchPose->SetValue(pose);
}

Routine FigureViewerPage::ShowChosen() {
  const auto pose = static_cast<size_t>(switchPose->Value());
  // Catches an empty list and a value past its end. A negative value becomes a huge size_t and
  // stops here as well.
  if (pose >= poseList.size()) co_return;
  co_await Bring(pose);
  if (pose != static_cast<size_t>(switchPose->Value())) co_return;  // another one is on his way
  FaceButton();
  // During a round AutoDraw logs who is missing, so nothing more is told here.
  if (faceList.empty() && !bulk) TellMissing(pose);
}

Routine FigureViewerPage::AutoDraw() {
  for (size_t pose = 0; pose < poseList.size(); ++pose) {
    LogInfo("読み込み:" + poseList[pose]);
    Choose(static_cast<int>(pose));
    // ShowChosen fills faceList, by which the next line tells a figure that came from a missing
    // one. Going on earlier would judge by the faces of the pose before.
    co_await Until([this] { return !showing; });
    faceList.empty() ? LogWarning("There is no figure " + poseList[pose])
                     : LogInfo("AssetBundleの展開成功:" + poseList[pose]);
    LogInfo("次のBundleへ");
  }
}

// ---------------------------------------------------------------- faces

void FigureViewerPage::FaceButton() {
  while (!objFaceButtons->Children().empty()) objFaceButtons->Children().back()->Destroy();
  faceList = Faces();
  txtFaceName->SetText("");
  for (const std::string& name : faceList) {
    Button& button =
        PartOf<Button>(*Ref(App::Get().templates.Instantiate("devtools/FaceButton", objFaceButtons.Get())));
    button.SetText(name);
    // The name is copied into the handler because faceList is replaced with each pose.
    OnEveryTap(button, *this, [this, name] { OnButtonClick(name); });
  }
  if (!faceList.empty()) OnButtonClick(faceList.front());
}

void FigureViewerPage::OnButtonClick(const std::string& target) {
  selectFaceID = static_cast<size_t>(std::ranges::find(faceList, target) - faceList.begin());
  txtFaceName->SetText(target);
  ApplyFace(target);
}

void FigureViewerPage::ShowNextFace() {
  // Goes round: with three faces, 2 is followed by (2 + 1) % 3 = 0. An empty list is left out
  // first, as the remainder by zero is undefined.
  if (!faceList.empty()) OnButtonClick(std::string(faceList[(selectFaceID + 1) % faceList.size()]));
}

void FigureViewerPage::ChangeVisible() {
  isVisible = !isVisible;
  for (const auto& part : controls) part->SetActive(isVisible);
  // The words name what the next tap does, not what is now. The button itself fades to half, so it
  // can still be found.
  btnVisibleCheck->SetText(isVisible ? "非表示" : "表示");
  btnVisibleCheck->node->GetOrAdd<Group>().SetAlpha(isVisible ? 1 : 0.5f);
}

}  // namespace Zeph
