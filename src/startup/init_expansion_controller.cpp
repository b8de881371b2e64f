#include "startup/init_expansion_controller.h"

#include <filesystem>

#include "core/config/game_config.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/store/package.h"
#include "engine/widgets/button.h"
#include "net/cache/util_file.h"
#include "startup/expansion_files.h"
#include "ui/system/system_scene.h"

namespace Zeph {
namespace {

const Kind<InitExpansionController> kind("InitExpansionController");

constexpr double pollPause = 0.17;

}  // namespace

void InitExpansionController::Wire(Wires& w) { w(notice, "notice"); }

void InitExpansionController::Start() { StartRoutine(Begin()); }

Routine InitExpansionController::Begin() {
  co_await CheckObbAndroid();
  if (!isInitComplete) {
    notice->SetActive(true);
    notice->GetFirstBelow<Button>()->clicked.Subscribe(*this, [] { App::Get().Quit(); });
    co_return;
  }
  CopyFiles();
  // With the frame of all pages, which the splash would have to wait for.
  System::SystemScene::PreLoad("InitSplash", {});
}

Routine InitExpansionController::CheckObbAndroid() {
  const ExpansionFiles& files = ExpansionFiles::Instance();
  expFilePath = files.folder();
  if (expFilePath.empty()) {
    LogError("外部ストレージがありません");
    co_return;
  }
  isInitComplete = !files.mainPath(expFilePath).empty();
  if (isInitComplete) co_return;
  files.fetch();
  double waited = 0;
  bool isThere = false;
  while (!isThere && !isTimeOut) {
    co_await Seconds(pollPause);
    isThere = !files.mainPath(expFilePath).empty() && !files.patchPath(expFilePath).empty();
    // Of each pause only the last frame counts.
    waited += DeltaTime();
    isTimeOut = waited > TIME_OUT;
  }
  if (isTimeOut) LogError("フェッチタイムアウト");
  isInitComplete = !isTimeOut;
}

void InitExpansionController::CopyFiles() {
  for (const std::string name : GameConfig::copyFiles) {
    const std::string target = UtilFile::LocalPersistentCachePath() + name;
    const Package& package = App::Get().package;
    if (std::filesystem::exists(target) || !package.Has(name)) continue;
    if (const auto bytes = package.Read(name)) UtilFile::WriteData(target, *bytes);
  }
}

}  // namespace Zeph
