#include "engine/platform/view.h"
#include "engine/scene/graphic.h"
#include "engine/scene/stack.h"
#include "engine/widgets/image.h"
#include "game/game_manager.h"
#include "scenario/stage/fade.h"
#include "scenario/stage/fade_image.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/base_dialog_content.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/system/footer.h"
#include "ui/system/loading.h"
#include "ui/system/page_fade.h"

using namespace Zeph;

namespace {

TEST_F(GameAtPage, ACoverHidesThePageAndNeitherWhoWaitsNorWhoAsks) {
  Page("A")->SetFooterVisible(true);
  Node& page = *Page("A")->node;
  Fade& front = *Fade::Create(&page);
  Fade& back = *Fade::Create(&page);
  const auto& ground = page.AddChild().Add<Image>();
  front.FadeInRestore("#000000", "front", "0");
  back.FadeInRestore("#000000", "back", "0");
  GameManager::Instance()->StartLoading();
  CommonDialog::OkOnly("題", "本文");
  Run(1);

  const std::pair<const char*, const Component*> parts[] = {
      {"back cover", back.fadeImage.Get()},
      {"page", &ground},
      {"footer", app.scenes.FindFirst<System::Footer>()->content->GetFirstBelow<Graphic>()},
      {"front cover", front.fadeImage.Get()},
      {"waiting", app.scenes.FindFirst<System::Loading>()->fadeBG.Get()},
      {"dialog", DialogManager::Instance()->Current()->node->GetFirstBelow<Graphic>()}};
  std::string order;
  for (const StackEntry& entry : Stack::Build(app.scenes, app.view.Bounds())) {
    for (const auto& [name, part] : parts) {
      if (entry.graphic.Get() == part) order += std::string(name) + ", ";
    }
  }
  EXPECT_EQ(order, "back cover, page, footer, front cover, waiting, dialog, ");
}

TEST_F(GameAtPage, TheBoatComesToWhoWaitsAndNeverFlashesAtTheEndOfAShortWait) {
  System::PageFade& cover = *app.scenes.FindFirst<System::PageFade>();
  const auto* boat = cover.mascotLoadingAnimation->GetFirstBelow<Image>(true);
  const auto isSeen = [&] { return cover.mascotLoadingAnimation->IsActive() && boat->GetSprite(); };
  cover.SceneFade({});
  Run(0.8);
  cover.SceneFadeIn({});
  for (int frame = 0; frame < 15; ++frame) {
    Frames(1);
    EXPECT_FALSE(isSeen()) << "in frame " << frame;
  }
  cover.SceneFade({});
  Run(1.2);
  EXPECT_TRUE(isSeen());
  cover.SceneFadeIn({});
  Frames(1);
  EXPECT_TRUE(isSeen()) << "it goes with the cover";
}

}  // namespace
