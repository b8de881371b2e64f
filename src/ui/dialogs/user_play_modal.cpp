#include "ui/dialogs/user_play_modal.h"

#include "engine/app.h"
#include "engine/scene/template.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/navigation_tutorial_component.h"

namespace Zeph {
namespace {

const Kind<UserPlayModal> kind("UserPlayModal");

}  // namespace

void UserPlayModal::Init(const std::string& userPlayObjPath, Action initEndCB, Action endCB) {
  nowPage = nowGetImgNum = 0;
  userPlayObjectPath = userPlayObjPath;
  initEndCallback = std::move(initEndCB);
  endCallback = std::move(endCB);
  SetPageData(0);
}

void UserPlayModal::SetPageData(int page) {
  PageData& data = pageDataList.emplace_back();
  data.pageNum = page;
  data.userPlayObj = userPlayObjectPath;
  InitEnd();
}

/// The thing first: nobody could leave a dialog in which there is nothing to do.
void UserPlayModal::InitEnd() {
  SetPageView();
  auto* guide = dispUserPlayObj ? dispUserPlayObj->Get<NavigationTutorialComponent>() : nullptr;
  if (!guide) return Run(endCallback);
  ImageModalBase::InitEnd();
  guide->Activate(endCallback);
}

void UserPlayModal::SetPageView() {
  if (dispUserPlayObj) dispUserPlayObj->Destroy();
  dispUserPlayObj = App::Get().templates.Instantiate(pageDataList[static_cast<size_t>(nowPage)].userPlayObj, node);
}

void UserPlayModal::SetNextPage(int) { DialogManager::Instance()->ResetBgAlphaRect(); }

}  // namespace Zeph
