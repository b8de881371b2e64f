#include <any>
#include <map>
#include <string>
#include <utility>

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/store/json.h"
#include "game/game_manager.h"
#include "net/connect_container.h"
#include "scenario/page/novel_canvas_controller.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"

namespace Zeph::Novel {
namespace {

constexpr const char *scenarioA = "100107005", *scenarioB = "100107015";
constexpr int branchingStage = 100101160;

/// The page "Novel" was opened without a stage. It then has an episode that comes in two scripts: out of the story
/// list one chooses between them, elsewhere the way that the story took before decides.
class StoryWithoutStage : public Component {
 protected:
  void Start() override {
    app = node->GetAbove<NovelApp>(true);
    const auto* flags = std::any_cast<std::map<std::string, bool>>(&app->novelShareDataArgs->args);
    flags && flags->contains("is_novel_list") && flags->at("is_novel_list") ? Ask() : Follow();
  }

 private:
  void Ask() {
    node->GetAbove<NovelCanvasController>(true)->StartFadeInEffect();
    DialogManager& dialogs = *DialogManager::Instance();
    const auto read = [self = Ref(this), &dialogs](const char* script) {
      return [=, &dialogs] {
        dialogs.Dismiss();
        if (self) self->app->LoadScript(script);
      };
    };
    const auto question = dialogs.CreateBasicDialog("７章５話", "どちらを再生しますか？\nあああ");
    question->SetSize(DialogSize::SS)->SetNegativeBtn("シナリオA", read(scenarioA));
    question->SetPositiveBtn("シナリオB", read(scenarioB))->SetAndroidBackKeyCallBack([] {});
    dialogs.Show(question);
  }

  void Follow() {
    ConnectContainer request("quest/novel/history");
    request.argParams["stage_id"] = branchingStage;
    const auto read = [this](const Answer& answer) {
      NovelShareDataArgs& story = *app->novelShareDataArgs;
      NovelShareDataArgs earlier;
      earlier.SetData(answer);
      story.selection = earlier.selection;
      const bool isFirstWay = !story.jump_selection.empty() && story.jump_selection[0] == 1;
      app->LoadScript(isFirstWay ? scenarioB : scenarioA);
    };
    GameManager::Instance()->AccessRequest(std::move(request), WhileThere(*this, read));
  }

  Ref<NovelApp> app;
};

const Kind<StoryWithoutStage> kind("StoryWithoutStage");

}  // namespace
}  // namespace Zeph::Novel
