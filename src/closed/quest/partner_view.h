#pragma once

#include "core/engine.h"
#include "data/records/rows.h"
#include "engine/scene/component.h"

namespace Zeph {

class RowPicture;
struct m_Main_Member;
struct m_Quest_Map;

namespace Quest {

/// The partner whose quests a page shows. He stands in front of a map, or of his own background when there is none.
class PartnerView : public Component {
 public:
  Ref<RowPicture> questMap, mainCharaImage;

  void Show(const m_Main_Member& partner, const Row<m_Quest_Map>& map);
  /// True until his pictures have come or failed.
  bool IsComing() const;

  void Wire(Wires& w) override;
};

}  // namespace Quest
}  // namespace Zeph
