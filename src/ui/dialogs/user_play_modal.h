#pragma once

#include <string>

#include "engine/scene/node.h"
#include "ui/dialogs/image_modal_base.h"

namespace Zeph {

/// Shows one thing that the player tries himself; only doing it leads out.
class UserPlayModal : public ImageModalBase {
 public:
  /// The thing's layout. Without anything to do there the end comes at once, and nothing is shown.
  void Init(const std::string& userPlayObjPath, Action initEndCB, Action endCB);

  void SetPageView() override;
  void SetNextPage(int addPage) override;
  void SetPageData(int page) override;
  void InitEnd() override;
  void OnClickBackKey() override {}
  bool GetNavigationEndEnable() const { return IsLastPage(); }

 private:
  Ref<Node> dispUserPlayObj;
  std::string userPlayObjectPath;
  Action endCallback;
};

}  // namespace Zeph
