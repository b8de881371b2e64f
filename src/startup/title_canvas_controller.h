#pragma once

#include <string>
#include <string_view>

#include "core/thread_manager.h"
#include "localserver/local_database.h"
#include "ui/dialogs/cache_clear.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
}

namespace Zeph {

/// The title. A voice calls the game's name, then the player can begin.
class TitleCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "Title";

  /// The game only begins with more free space than this, in MiB.
  static constexpr int STORAGE_MIN_MB = 9;

  Ref<Button> tapStartButton;
  /// The player's data have been read.
  bool startFlag = false;

  // For developers.
  Ref<Button> btnMasterDownload;
  Ref<Button> btnResourceDownload;
  Ref<Node> debugMenuPanel;
  Ref<Node> objDbgMenu;

  /// Forgets what is stored about the player beside his databases: a new one begins.
  static void ForgetPlayer();

  void OnClickStartButton();
  /// A button of the page by its name; others do nothing.
  void ClickButton(std::string_view btnName);
  void DbgClickButton(std::string_view btnName);

  void Wire(Wires& w) override;

 protected:
  void OnAwake() override;
  void OnFastStart() override;
  void OnStart() override;
  void OnClickBackKey() override;
  void OnGameLibInitialize() override {}
  void DestroyPage() override;

 private:
  Routine TellFullStorage();
  Routine InitIE();
  Routine StartMusic();
  Routine UserInit();
  Routine MakeSaveUsable();
  Routine Told(Action tell);
  static void TellObstacle(LocalDatabase::State state);
  static void TellLostSettings();
  static void TellCopy();
  static void TellLostHistory();
  static void TellDamage();
  static void BeginAnew();
  Routine ForgetFormerPlayer();
  Routine BeginAgain();
  void PlayVoice();
  void OnTitleVoiceEnd();

  void OpenCheckCacheClearModal();
  void OpenCheckAllVoiceDownloadModal();

  // The developers' part, in title_developer_menu.cpp.
  void BindDeveloperButtons();
  void DBReset();
  void CreateMaster();
  Routine IEGetResourceData();

  ThreadManager threadManager;
  CacheClear cacheClear{*this, threadManager};
};

}  // namespace Zeph
