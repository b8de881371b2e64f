#pragma once

#include <map>
#include <string>
#include <vector>

#include "devtools/figure_viewer_page.h"

namespace Zeph {

class MarqueeText;

namespace Model {
class MemberFigure;
}

namespace DbgScene {

/// For developers: everybody who can stand in a story, with each of his faces.
class PersonaDrawCanvasController : public FigureViewerPage {
 public:
  static constexpr const char* PAGE = "PersonaDraw";

  Ref<Dropdown> switchIp;
  Ref<Model::MemberFigure> selectPersona;
  Ref<Label> txtOfSetX, txtOfSetY;
  Ref<MarqueeText> txtPrefabName;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;
  Routine AutoDraw() override;
  Routine Bring(size_t pose) override;
  std::vector<std::string> Faces() const override;
  void ApplyFace(const std::string& name) override;
  void TellMissing(size_t pose) override;

 private:
  void ReadList();
  void ChooseIp();
  std::string PathOf(size_t pose) const;

  std::map<std::string, std::vector<std::string>> poseList;  // by title
  std::string selectIpName;
};

}  // namespace DbgScene
}  // namespace Zeph
