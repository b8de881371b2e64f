#include "ui/system/system_scene.h"

#include <utility>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/emphasis_layer_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/system/base_content_page.h"
#include "ui/system/content_scene_service.h"

namespace Zeph::System {
namespace {

const Kind<SystemScene> kind("SystemScene");

/// Every page asks for them. Where the layout has lost them no dialog comes, but the pages do.
void AddMissingManagers(Node& node) {
  const Scenes& scenes = App::Get().scenes;
  if (!scenes.FindFirst<DialogManager>(true)) node.Add<DialogManager>();
  if (!scenes.FindFirst<EmphasisLayerManager>(true)) node.Add<EmphasisLayerManager>();
}

}  // namespace

SystemScene::SystemScene() = default;
SystemScene::~SystemScene() = default;

void SystemScene::Wire(Wires& w) { w(uiCamera, "uiCamera"); }

void SystemScene::PreLoad(const std::string& preloadScene) {
  preLoadScene = preloadScene;
  App::Get().scenes.Load("System", LoadMode::Single);
}

void SystemScene::Awake() {
  if (IsStartSystem()) return;
  auto starting = std::make_unique<ContentSceneService>();
  if (!starting->IsInited()) return LogError("The scene \"System\" lacks what frames the pages");
  service = std::move(starting);
  running = this;
  instance = this;
  commonCamera = uiCamera;
  AddMissingManagers(*node);
  const std::string page = std::exchange(preLoadScene, {});
  if (!page.empty()) service->LoadContent(page, OwnArgs{});
}

void SystemScene::OnLoadContent(const std::string& sceneName, std::any args) {
  service->LoadContent(sceneName, std::move(args));
}

// ---------------------------------------------------------------- what the rooms below have to say

void SystemScene::Tell(const Notice& notice) {
  const auto& [way, title, text, action, answers] = notice;
  switch (way) {
    case Notice::Way::OK:
      return CommonDialog::OkOnly(title, text, action);
    case Notice::Way::TITLE:
      return CommonDialog::TitleOnly(title, text, action);
    case Notice::Way::LEAVE:
      return CommonDialog::AppEndOnly(title, text, action);
    case Notice::Way::RETRY:
      return text.empty() ? CommonDialog::NetworkConnectError()
                          : CommonDialog::NetworkConnectError(title, text, action, {});
    case Notice::Way::UPDATE:
      return CommonDialog::VersionUpModal();
    case Notice::Way::ANSWERS:
      break;
  }
  DialogManager& dialogs = *DialogManager::Instance();
  const auto& yes = answers.at(0);
  // What can't be chosen has to be heard on every page; a question is the present one's.
  if (answers.size() < 2) return dialogs.ShowInTurn(dialogs.CreateBasicDialog(title, text, yes.text, yes.action));
  const auto& no = answers[1];
  dialogs.Show(dialogs.CreateBasicDialog(title, text, yes.text, yes.action, no.text, no.action));
}

void SystemScene::CloseNotice() { DialogManager::Instance()->Dismiss(); }
void SystemScene::CloseAllNotices() { DialogManager::Instance()->DismissAll(); }
bool SystemScene::IsTelling() const { return DialogManager::Instance()->IsShow(); }
int SystemScene::ToldSoFar() const { return DialogManager::Instance()->AskedFor(); }

}  // namespace Zeph::System
