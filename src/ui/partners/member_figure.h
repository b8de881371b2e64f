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

struct AssetMessageBase;
struct m_Member;

namespace Model {

/// Puts a figure where people stand on a page, by a row of content/offsets.csv. `offsets` is the text that belongs
/// to his figure; an empty one changes nothing. A number that can't be read is 0, and without a scale he keeps his
/// size.
void SetOffset(Node& figure, const std::string& offsets, const std::string& placement);

/// A partner's large figure, as in the stories, on any page. His node lies on the middle of the screen's lower
/// edge.
class MemberFigure : public Component {
 public:
  /// A row of content/offsets.csv.
  std::string placement = "home";

  /// Shows the partner of a card, and ends when his figure has come. Nothing is shown when it can't be read. When
  /// he is there already, only his face changes.
  Routine Show(Row<m_Member> card, std::string face = "Base");
  /// The same as a line wants him: in its pose, or his card's when it names none, and with its face.
  Routine Show(Row<m_Member> card, const AssetMessageBase& line);
  /// The same by his bundle; an empty path is nobody's.
  Routine LoadPersonaAssetBundle(std::string asked, std::string face = "Base");
  void SetFace(const std::string& face);
  bool IsSomebody() const;

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  Ref<LayeredFigure> figure;
  std::string wanted, shown;  // the paths of the figure asked for last, and of the one that is shown
};

}  // namespace Model
}  // namespace Zeph
