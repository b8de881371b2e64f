#pragma once

#include <string>
#include <vector>

#include "core/thread_manager.h"
#include "menu/menu_button_data.h"
#include "ui/system/base_content_page.h"

namespace Zeph {

class ScrollListController;

namespace MenuScene {

/// The menu. A page that opens it may hand it other entries, a std::vector<MenuButtonData>.
class MenuCanvasController : public BaseContentPage {
 public:
  static constexpr const char* MENU_DIALOG_PATH = "UI/Menu/MenuDialog";

  MenuCanvasController();

  Ref<ScrollListController> scrollController;
  std::vector<MenuButtonData> buttonDatas;
  std::vector<MenuButtonData> accountButtonDatas;
  bool isPushCacheClear = false;

  void SetDataList();
  void OnClick(const std::string& nextSceneName) { StartNextScene(nextSceneName); }
  void OpenVoiceDeleteModal();

  void Wire(Wires& w) override;

 protected:
  std::string GetPageName() const override { return "Menu"; }
  std::string GetPageTitle() const override { return "メニュー"; }
  void OnAwake() override;
  void OnLoadComplete() override;
  void OnClickBackKey() override { StartNextScene("Home"); }

 private:
  Action ActionOf(const MenuButtonData& entry);
  void AskForTitle();
  void ClearVoice();

  ThreadManager threadManager;
};

/// The game's accounts elsewhere.
class OfficialAccountCanvasController : public BaseContentPage {
 public:
  Ref<ScrollListController> scrollController;

  void SetScrollData(const std::vector<MenuButtonData>& buttons);

  void Wire(Wires& w) override;

 protected:
  std::string GetPageName() const override { return "OfficalAccount"; }
  std::string GetPageTitle() const override { return "公式アカウント"; }
  void OnLoadComplete() override;
};

}  // namespace MenuScene
}  // namespace Zeph
