#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "scenario/story_start.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"
#include "ui/system/base_content_page.h"

namespace Zeph::Novel {
namespace {

/// Goes on with the main story that the player follows. Without one the button is off.
class ReadOnButton : public Component {
 protected:
  void Start() override {
    auto* button = node->Get<Button>();
    const int stage = StoryStart::NextStage();
    UIClickExtension::SetPushable(*button, stage != 0);
    OnTap(*button, *this, [stage] {
      StoryStart::Read(stage, nullptr, [](const NovelShareData& story) {
        BaseContentPage* page = DialogManager::Instance()->CurrentContentPage();
        story->prevScene = page->pageName;
        page->StartNextScene("Novel", story);
      });
    });
  }
};

const Kind<ReadOnButton> kind("ReadOnButton");

}  // namespace
}  // namespace Zeph::Novel
