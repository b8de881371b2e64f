#include "startup/init_expansion_controller.h"

#include <filesystem>

#include "core/config/game_config.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/store/package.h"
#include "net/cache/util_file.h"
#include "scenario/state/novel_save.h"
#include "startup/expansion_files.h"
#include "ui/system/system_scene.h"

namespace Zeph {
namespace {

const Kind<InitExpansionController> kind("InitExpansionController");

constexpr double pollPause = 0.17;

/// Without one of them the game would stop here, and couldn't say why.
bool HasWayIn() {
  const engine::Scenes& scenes = App::Get().scenes;
  return scenes.Knows("System") && scenes.Knows("Title");
}

}  // namespace

void InitExpansionController::Wire(Wires& w) { w(fetching, "fetching")(notice, "notice"); }

void InitExpansionController::Start() { StartRoutine(Begin()); }

Routine InitExpansionController::Begin() {
  co_await CheckObbAndroid();
  fetching->SetActive(false);
  if (!isInitComplete || !HasWayIn()) co_return notice->SetActive(true);
  CopyFiles();
  NovelSave::Instance().FindLost();
  // Loads the system scene, too, for which the splash would have to wait anyway.
  System::SystemScene::PreLoad("InitSplash");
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
  if (!files.fetch) {
    LogError("The game's files aren't in " + expFilePath);
    co_return;
  }
  fetching->SetActive(true);
  files.fetch();
  double waited = 0;
  bool isThere = false;
  while (!isThere && !isTimeOut) {
    co_await Seconds(pollPause);
    isThere = !files.mainPath(expFilePath).empty() && !files.patchPath(expFilePath).empty();
    // Only frames in which the game runs count, not pauses.
    waited += DeltaTime();
    isTimeOut = waited > TIME_OUT;
  }
  if (isTimeOut) LogError("フェッチタイムアウト");
  isInitComplete = !isTimeOut;
}

/// The game also begins without these files.
void InitExpansionController::CopyFiles() {
  const auto copy = [](const std::string& name) {
    const std::string target = UtilFile::LocalPersistentCachePath() + name;
    const Package& package = App::Get().package;
    if (std::filesystem::exists(target) || !package.Has(name) || !UtilFile::MakeDirectory(target)) return;
    if (const auto bytes = package.Read(name)) UtilFile::WriteData(target, *bytes);
  };
  for (const std::string name : GameConfig::copyFiles) Attempt(*this, name, [&] { copy(name); });
}

}  // namespace Zeph
