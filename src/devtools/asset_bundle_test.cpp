/*
 * Requests one fixed figure bundle through GameManager's download path and shows the figure when
 * it arrives. Start wires the closing tap before it begins the download, so one can leave while it
 * still runs.
 */
#include "devtools/asset_bundle_test.h"

#include <memory>

#include "core/config/game_config.h"
#include "engine/figure/layered_figure.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"
#include "net/cache/asset_bundle.h"
#include "net/connect_container.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Novel {
namespace {

const Kind<AssetBundleTest> kind("AssetBundleTest");

}  // namespace

void AssetBundleTest::Wire(Wires& w) { w(figure, "figure")(btnClose, "btnClose"); }

void AssetBundleTest::Start() {
  OnTap(*btnClose, *this, [this] { node->Destroy(); });
  LoadAssetBundle();
}

void AssetBundleTest::LoadAssetBundle() {
  ConnectContainer request(GameConfig::GetAssetBundlePersonas("lighthouse", "toki"), Access::LoaderType::CLEAR);
  // The callback uses this component, which a tap may have destroyed by the time the answer comes;
  // WhileThere ties it to the component.
  request.successCallBack = WhileThere(*this, [this](const Answer& answer) {
    const auto bundle = AnswerAs<std::shared_ptr<AssetBundle>>(answer);
    // An answer without a bundle shows nothing.
    if (bundle) SuccessedCallBack(*bundle);
  });
  GameManager::Instance()->DownloadRequest(std::move(request), Access::Download::ASSET_BUNDLE);
}

void AssetBundleTest::SuccessedCallBack(const AssetBundle& bundle) {
  figure->Show(FigureParts::Read(bundle));
  figure->Hang();
}

}  // namespace Zeph::Novel
