#pragma once

#include <any>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/scene/component.h"

namespace Zeph {

class MasterDataPack;
class NetWorkController;
class UserDataPack;
class UserInfo;
struct m_Member;

namespace System {
class HFTBAdapter;
class SystemScene;
}  // namespace System

/// The hub of the running game: what every screen shares, and the roads to the shared services.
class GameManager : public Component {
 public:
  GameManager();
  ~GameManager() override;

  /// None before the system scene exists.
  static GameManager* Instance() { return instance.Get(); }

  int masterVersion = 27;
  int resourceVersion = 7;
  std::string tapEffectObj = "Prefabs/System/TapEffect";
  bool isInitialize = false;
  bool isInitializeStart = false;
  bool isMasterDownload = false;
  bool isMasterLoadComplete = false;
  int favoriteMemberNum = 0;
  Ref<NetWorkController> netWorkController;
  Ref<System::HFTBAdapter> systemAdapter;
  Ref<System::SystemScene> systemScene;
  std::unique_ptr<MasterDataPack> master;
  std::unique_ptr<UserDataPack> user;
  std::unique_ptr<UserInfo> userInfo;
  /// Home and menu buttons may act; screens clear it while an action runs.
  bool btnEnable = true;
  /// What one page leaves for the next during the run.
  std::map<std::string, std::any> temporarySceneData;

  void Initialize(Action ready);
  void GetServerData(Action action);
  void GetMasterData(std::function<void(std::any)> success, Action failure);
  const m_Member* GetFavoriteRandomMember();
  NetWorkController* GetNetWorkController() const { return netWorkController.Get(); }

  // ---- page changes that abandon all pending work

  void GoSplash() { GoPage("InitSplash"); }
  void GoTitle() { GoPage("Title"); }
  void GoHome() { GoPage("Home"); }
  void GoMaintenance() { GoPage("Maintenance"); }
  /// Only loads the page.
  void ChangeScene(const std::string& pageName, std::any args = {});

  // ---- loading indicator and chrome

  void DovEdaLoading();
  void DovEdaLoadingEnd(Action action = {});
  void TempHideDovEdaLoading(Action action = {});
  void TempShowDovEdaLoading();
  void SetDovEdaTempHideFlagFalse();
  void SelectLoadTips();
  void SelectRegularLoad();
  void ReloadHeader();

  // ---- scene objects

  Node* TemplateInstantiate(Node* parent, std::string_view templatePath, bool isSystemScene);
  Node* CreateBlockObject(Node* parent);
  static void SetLayerRecursively(Node& object, int layer);

  // ---- waits

  void WaitFram(int count, Action action);
  Routine WaitTime(double seconds, Action action);

  // ---- memory, at once; the deferred forms are AppRootManager's

  void MemoryCleanCache();
  void MemoryUnloadUnusedAssets();
  void MemoryGCCollect();
  void MemoryCacheAll();
  void MemoryCacheAll(int count);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  void Start() override;
  void Update() override;

 private:
  void GoPage(const std::string& pageName);
  void BlankRequest();
  void InitComplete();
  Routine WaitFrame(int count, Action action);
  void ShowTapEffect(Vec2 position);

  Action ReadyCB;
  static inline Ref<GameManager> instance;
};

}  // namespace Zeph
