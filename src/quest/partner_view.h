#pragma once

#include "core/engine.h"
#include "data/records/rows.h"
#include "engine/scene/component.h"

namespace Zeph {

class RowPicture;
struct m_Main_Member;
struct m_Quest_Map;

namespace Quest {

/// Whose quests a page shows: he stands before a map, or in his own place when there is none.
class PartnerView : public Component {
 public:
  Ref<RowPicture> questMap, mainCharaImage;

  void Show(const m_Main_Member& partner, const Row<m_Quest_Map>& map);
  /// Until his pictures are there, or can't come.
  bool IsComing() const;

  void Wire(Wires& w) override;
};

}  // namespace Quest
}  // namespace Zeph
