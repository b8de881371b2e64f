#pragma once

#include <string>
#include <vector>

#include "data/records/rows.h"
#include "devtools/figure_viewer_page.h"

namespace Zeph {

class SmallFigure;
struct m_Member;

namespace DbgScene {

/// For developers: each partner in small, with all that he does.
class SdCharCanvasController : public FigureViewerPage {
 public:
  static constexpr const char* PAGE = "SdChar";

  Ref<SmallFigure> drawObject;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;
  Routine Bring(size_t entry) override;
  std::vector<std::string> Faces() const override;
  void ApplyFace(const std::string& name) override;

 private:
  std::vector<Row<m_Member>> entries;  // none for an enemy: nobody draws them
};

}  // namespace DbgScene
}  // namespace Zeph
