#pragma once

#include <string>

#include "core/engine.h"
#include "data/records/rows.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Zeph {

class MemberThumbnailView;
struct m_Member;

namespace Quest {

/// A partner in an event's story. His name is hidden until his date comes.
struct StoryCastData {
  explicit StoryCastData(int member_id);

  Row<m_Member> memberData;  // none for an unknown card
  std::string charaName, cvName;
  bool is_open = false;
};

/// The row that shows him.
class StoryCastDataView : public Component {
 public:
  Ref<Label> charaName, cvName;
  Ref<MemberThumbnailView> memberData;

  void SetData(const StoryCastData& cast);

  void Wire(Wires& w) override;
};

}  // namespace Quest
}  // namespace Zeph
