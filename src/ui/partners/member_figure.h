#pragma once

#include <string>

#include "core/engine.h"
#include "data/records/rows.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"

namespace engine {
class LayeredFigure;
}

namespace Zeph {

struct m_Member;

namespace Model {

/// Puts a figure where people stand on a page, by a row of content/offsets.csv. They are in a text that came with
/// him; an empty one changes nothing.
void PlaceFigure(Node& figure, const std::string& offsets, const std::string& placement);

/// A partner as large as he stands in stories, on any page. His node lies on the middle of the screen's lower edge.
class MemberFigure : public Component {
 public:
  /// A row of content/offsets.csv.
  std::string placement = "home";

  /// By his card. Ends when he stands there, or can't come: then nobody does. Who is there already only changes his
  /// face.
  Routine Show(Row<m_Member> card, std::string face = "Base");
  /// The same by his bundle; an empty path is nobody's.
  Routine Show(std::string asked, std::string face = "Base");
  void SetFace(const std::string& face);
  bool IsSomebody() const;

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  Ref<LayeredFigure> figure;
  std::string wanted, shown;  // the paths of who was asked for last, and of who is there
};

}  // namespace Model
}  // namespace Zeph
