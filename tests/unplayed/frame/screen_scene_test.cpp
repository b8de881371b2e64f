/*
 * Drives a navigation bar by taps and a main scene by loads, then looks at what is shown, which
 * callbacks ran and which scenes remain. The bar's tests let time pass, because its motion and its
 * tap interval depend on it. The main scene's tests use simple scenes built on demand. Loads
 * finish some frames after they are asked for, so frames have to run before a result is checked.
 */
#include "engine/scene/scene.h"
#include "engine/widgets/button.h"
#include "tests/engine/widgets/touched_app.h"
#include "unplayed/frame/scene_manager_util.h"
#include "unplayed/frame/screen_navigator.h"
#include "unplayed/frame/ui_content_scene.h"
#include "unplayed/frame/ui_main_scene.h"

using namespace Zeph;

namespace {

// ---------------------------------------------------------------- the navigator

class ScreenNavigatorTest : public TouchedApp {
 protected:
  ScreenNavigatorTest() {
    Node& bar = Put({0, 0}, {600, 100});
    // The bar stays inactive until Prev and Next are set and have their buttons, so the navigator
    // does not become active with half of its parts.
    bar.SetActive(false);
    navigator = bar.Add<ScreenNavigator>();
    navigator->Prev = Put({-100, 0}, {100, 80}, "Prev", &bar);
    navigator->Next = Put({100, 0}, {100, 80}, "Next", &bar);
    navigator->Prev->Add<Button>();
    navigator->Next->Add<Button>();
    bar.SetActive(true);
  }

  Ref<ScreenNavigator> navigator;
  std::string events;
};

TEST_F(ScreenNavigatorTest, ShowsOnlyWaysThatLeadSomewhere) {
  navigator->SetProperty("", {}, [] {});
  EXPECT_FALSE(navigator->Prev->IsActive());
  EXPECT_TRUE(navigator->Next->IsActive());
  navigator->SetProperty("", {}, {});
  EXPECT_FALSE(navigator->Next->IsActive());
}

TEST_F(ScreenNavigatorTest, BothWaysShareOneInterval) {
  navigator->SetProperty("", [this] { events += "back "; }, [this] { events += "on "; });
  Tap({100, 0});
  Run(0.5);
  // Lost, although it is another button than the first: half a second is too soon. The same tap
  // counts 0.6 seconds later.
  Tap({-100, 0});
  EXPECT_EQ(events, "on ");
  Run(0.6);
  Tap({-100, 0});
  EXPECT_EQ(events, "on back ");
}

TEST_F(ScreenNavigatorTest, TheEndOfASceneComesOnceAndAfterTheBar) {
  navigator->Show();
  Run(0.3);
  EXPECT_FLOAT_EQ(navigator->node->Position().y, -192);
  navigator->SetEndSceneEvent([this] { events += "end "; });
  navigator->Close();
  Run(0.1);
  EXPECT_EQ(events, "");
  Run(0.2);
  EXPECT_FLOAT_EQ(navigator->node->Position().y, 0);
  navigator->Close();
  Run(0.5);
  EXPECT_EQ(events, "end ");
}

// ---------------------------------------------------------------- main scene and contents

struct Content : UIContentScene {
  int inits = 0;
  void OnInitScene() override { ++inits; }
};

class MainSceneTest : public TouchedApp {
 protected:
  MainSceneTest() {
    // Any name is accepted, so tests can load whatever scene they like: "Main" gets the main
    // scene's component, the rest a Content.
    app.scenes.AddMaker({[](const std::string&) { return true; },
                         [](const std::string& name) {
                           auto top = std::make_unique<Node>(name);
                           // Both branches are cast to void because the two Add calls give
                           // unrelated types, which the conditional could not join.
                           name == "Main" ? static_cast<void>(top->Add<UIMainScene>())
                                          : static_cast<void>(top->Add<Content>());
                           return top;
                         }});
    app.scenes.Load("Main", LoadMode::Single);
    Frames(4);
    main = app.scenes.FindFirst<UIMainScene>();
  }
  std::string Loaded() const {
    std::string names;
    for (const auto* scene : SceneManagerUtil::GetAllActiveScenes()) names += scene->name + " ";
    return names;
  }

  Ref<UIMainScene> main;
};

TEST_F(MainSceneTest, FooterPlacesComeBesideWhatIsThere) {
  // The fixture asked for Main alone; Home was brought in by the main scene itself.
  EXPECT_EQ(Loaded(), "Main Home ");
  main->OnFooterClick(UIFooter::BtnType::GACHA);
  main->OnFooterClick(UIFooter::BtnType::NUN);
  Frames(3);
  EXPECT_EQ(Loaded(), "Main Home GachaTop ");
  EXPECT_EQ(main->currentContentName, "GachaTop");
}

TEST_F(MainSceneTest, AWayBackLeadsThereAndBackAgain) {
  int loads = 0;
  // The argument is taken out below with any_cast<std::string>, which needs the exact type; a bare
  // literal would be held as a const char* and fail there.
  main->LoadAsyncContent("Shop", std::string("oil")).Subscribe(*main, [&] { ++loads; });
  Frames(3);
  auto* shop = app.scenes.Find("Shop")->Root().GetFirstBelow<Content>();
  EXPECT_EQ(std::any_cast<std::string>(shop->Args), "oil");
  EXPECT_EQ(shop->inits, 1);
  EXPECT_EQ(shop->mainScene(), main.Get());

  // Going back unloads Shop together with the component that shop points to, so the pointer must
  // not be used from here on.
  shop->LoadAsyncPrevContent();
  Frames(3);
  EXPECT_EQ(main->currentContentName, "Home");
  EXPECT_EQ(app.scenes.Find("Shop"), nullptr);
  main->LoadAsyncPrevContent();
  Frames(3);
  EXPECT_EQ(main->currentContentName, "Shop");
  // Shop has been opened twice, but the subscription belongs to the first load alone.
  EXPECT_EQ(loads, 1);
}

/// Such a load ends the scene that has asked for it.
TEST_F(MainSceneTest, ASingleLoadIsToldOf) {
  // The listener belongs to an object outside the scenes, because main is destroyed by this load
  // and could not be relied on to hear its end.
  const Object ears;
  int loads = 0;
  main->LoadAsyncMain("Title", LoadMode::Single).Subscribe(ears, [&] { ++loads; });
  Frames(4);
  EXPECT_EQ(Loaded(), "Title ");
  EXPECT_TRUE(main.IsLost());
  EXPECT_EQ(loads, 1);
}

TEST_F(MainSceneTest, StartsAnewWithOneContent) {
  main->LoadAsyncContent("Shop");
  Frames(3);
  UIMainScene::StartUIMainScene("Menu");
  Frames(3);
  EXPECT_EQ(Loaded(), "Main Menu ");
}

}  // namespace
