#pragma once

#include <string>
#include <vector>

#include "core/thread_manager.h"
#include "menu/menu_button_data.h"
#include "ui/dialogs/cache_clear.h"
#include "ui/system/base_content_page.h"

namespace Zeph {

class ScrollListController;

namespace MenuScene {

/// The menu. A page that opens it may hand it other entries, a std::vector<MenuButtonData>.
class MenuCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "Menu";
  /// Entries to show in place of the menu's own.
  using Args = std::vector<MenuButtonData>;

  static constexpr const char* MENU_DIALOG_PATH = "UI/Menu/MenuDialog";

  MenuCanvasController();

  Ref<ScrollListController> scrollController;
  std::vector<MenuButtonData> buttonDatas;
  std::vector<MenuButtonData> accountButtonDatas;

  void SetDataList();
  void OnClick(const std::string& nextSceneName) { StartNextScene(nextSceneName); }
  void OpenVoiceDeleteModal();

  void Wire(Wires& w) override;

 protected:
  void OnAwake() override;
  void OnLoadComplete() override;
  void OnClickBackKey() override;

 private:
  void Follow(const MenuButtonData& entry);
  void AskForTitle();

  ThreadManager threadManager;
  CacheClear cacheClear{*this, threadManager};
};

/// Whoever came straight from home goes on there instead of back.
void GoHomeFromFirstPage(BaseContentPage& page);

}  // namespace MenuScene
}  // namespace Zeph
