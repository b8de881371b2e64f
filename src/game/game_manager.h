#pragma once

#include <any>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/scene/component.h"
#include "net/access.h"

namespace Zeph {

class ConnectContainer;
class GameLibData;
class MasterDataPack;
class NetWorkController;
class Screen;
class UserDataPack;
class UserInfo;
class UserStillListData;
struct Common;
struct m_Member;

namespace Model {
class UserModel;
struct IpImage;
}  // namespace Model

/// The hub of the running game: what every screen shares, and access to the services.
class GameManager : public Component {
 public:
  GameManager();
  ~GameManager() override;

  /// None before the system scene exists.
  static GameManager* Instance() { return instance.Get(); }

  int masterVersion = 27;
  int resourceVersion = 7;
  std::string tapEffectObj = "System/TapEffect";
  bool isInitialize = false;
  bool isInitializeStart = false;
  bool isMasterDownload = false;
  int favoriteMemberNum = 0;
  Ref<NetWorkController> netWorkController;
  /// What shows the pages.
  Ref<Screen> screen;
  /// Runs once the tables are being loaded. StartGame sets it.
  static inline Action letPlayerIn;
  /// What the last server answer said about the service.
  std::unique_ptr<Common> common;
  std::unique_ptr<MasterDataPack> master;
  std::unique_ptr<UserDataPack> user;
  std::unique_ptr<UserInfo> userInfo;
  std::unique_ptr<UserStillListData> userStillListData;
  std::unique_ptr<Model::UserModel> userModel;
  std::unique_ptr<GameLibData> gameLibData;
  /// Home and menu buttons may act; screens clear it while an action runs.
  bool btnEnable = true;
  /// What one page leaves for the next during the run.
  std::map<std::string, std::any> temporarySceneData;

  void Initialize(Action ready);
  void GetServerData(Action action);
  void GetMasterData(std::function<void(std::any)> success, Action failure);
  /// Loads what the player has. When that fails the player hears of it.
  void GetUserData(Action success, Access::LoaderType loaderType = Access::LoaderType::NORMAL);
  /// The pictures of a title; each title has one shared object.
  std::shared_ptr<const Model::IpImage> GetImageData(int ipId);
  std::shared_ptr<const m_Member> GetFavoriteRandomMember();
  NetWorkController* GetNetWorkController() const { return netWorkController.Get(); }

  // ---- requests and resources

  /// Sends an API request. The game itself answers most paths inside this call; any other ends without an answer,
  /// and its path is logged. A missing action leaves the container's own.
  void AccessRequest(ConnectContainer container, std::function<void(const std::any&)> success = {},
                     std::function<void(const std::any&)> error = {}, bool isCrypt = true);
  /// Whether AccessRequest answers this path.
  static bool IsAnswered(const std::string& path);
  /// Loads a resource. The answer comes on a later frame, once: none when it can't be read.
  void DownloadRequest(ConnectContainer container, Access::Download kind, bool isCache = true);
  void AccessMasterResourcesRequest(ConnectContainer container, bool isCrypt);
  void AccessGameLibRequest(ConnectContainer container);
  int RequestCount() const;

  // ---- what a server's last answer said about the service

  bool CheckUpdateMaster(bool) const { return false; }
  bool CheckDateUpdate();
  bool CheckVersionUp();
  bool CheckMaintenance() const;
  bool CheckReviewVersion() const;

  // ---- page changes that abandon all pending work

  void GoSplash() { GoPage("InitSplash"); }
  void GoTitle() { GoPage("Title"); }
  void GoHome() { GoPage("Home"); }
  void GoMaintenance() { GoPage("Maintenance"); }
  /// Loads the page and leaves pending requests alone.
  void ChangeScene(const std::string& pageName, std::any args = {});

  // ---- what frames the page

  /// The waiting overlay, which says that the game is busy.
  void StartLoading();
  void EndLoading(Action action = {});
  void HideLoadingForNow(Action action = {});
  void ShowLoadingAgain();
  void ForgetHiddenLoading();
  void SelectLoadTips();
  void SelectRegularLoad();
  void ReloadHeader();

  // ---- scene objects

  Node* TemplateInstantiate(Node* parent, std::string_view templatePath, bool isSystemScene);
  Node* CreateBlockObject(Node* parent);
  static void SetLayerRecursively(Node& object, int layer);

  // ---- waits

  void WaitFrames(int count, Action action);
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
  void InitComplete();
  Routine WaitFrame(int count, Action action);
  void ShowTapEffect(Vec2 position);

  Action ReadyCB;
  std::map<int, std::shared_ptr<const Model::IpImage>> ipImageList;
  static inline Ref<GameManager> instance;
};

}  // namespace Zeph
