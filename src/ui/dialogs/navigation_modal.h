#pragma once

#include <string>
#include <vector>

#include "core/config/tutorial.h"
#include "data/records/rows.h"
#include "engine/scene/node.h"
#include "engine/text/markup.h"
#include "ui/dialogs/image_modal_base.h"

namespace engine {
class Label;
}

namespace Zeph {

class CustomTextComponent;
struct m_Asset_Navigation_Message;

/// A guide in front of the darkened page, who speaks sentence by sentence and can point things out.
class NavigationModal : public ImageModalBase {
 public:
  Ref<Button> BtnPage;
  Ref<Button> BtnSkip;
  Ref<Node> naviCharaTrans;
  Ref<Label> naviCharaName;
  Ref<CustomTextComponent> naviCharaMsg;
  /// Shown when the sentence is complete.
  Ref<Node> cursor;

  /// `tutorialObjPaths` has a layout for each page on which the guide points something out, and an empty text for
  /// others. False, and nothing is shown, when there are no sentences.
  bool Init(GameConfig::Navigation::Group pageId, std::vector<std::string> tutorialObjPaths, Action endCB);
  void OnClickBackKey() override {}

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  void SetPageView() override;
  void SetNextPage() override { GoOn(NowPage() + 1); }

 private:
  const m_Asset_Navigation_Message& Page() const { return pages[NowPage()]; }
  void SetSkipPage();
  void GoOn(int page);
  void ShowSkip(bool isThere);
  void PointOut(const std::string& layout);
  void Say(MarkedText message);
  void SetRead(bool next);

  Rows<m_Asset_Navigation_Message> pages;
  std::vector<std::string> naviTutorialObjPathArray;
  Ref<Node> dispNaviTutorialObj;
  Node::Placement skipPlace;  // in the layout
  bool isRead = false;
};

}  // namespace Zeph
