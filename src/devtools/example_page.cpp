/*
 * Gives each button of a sample page one way on: through a menu, back, to a page by its name, or
 * with a small page laid beside this one. The words come from the arguments with which the page
 * was opened.
 */
#include "devtools/example_page.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "menu/menu_canvas_controller.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<ExamplePage> kind("ExamplePage");

/// A small page beside this one: layouts/Scenes/ExampleNote.xml.
constexpr const char* note = "ExampleNote";

}  // namespace

void ExamplePage::Wire(Wires& w) {
  w(told, "told")(next, "next")(previous, "previous")(home, "home")(addNote, "addNote")(removeNote, "removeNote");
}

void ExamplePage::OnLoadComplete() { told->SetText(GetArgs<Args>().told); }

void ExamplePage::OnStart() {
  OnTap(*next, *this, [this] {
    // The menu gets a single entry, and that leads to this page again, so the round can be tried
    // without another page.
    GoTo<MenuScene::MenuCanvasController>({{.name = "ページの見本", .nextSceneName = PAGE, .iconPath = "010"}});
  });
  OnTap(*previous, *this, [this] { StartPrevScene(); });
  OnTap(*home, *this, [this] { StartPrevSceneBySelect("Home"); });
  OnTap(*addNote, *this, [this] { AddSubPage(note); });
  OnTap(*removeNote, *this, [this] { RemoveSubPage(note); });
}

/// It would stay over the next page.
void ExamplePage::OnFadeStart() { RemoveSubPage(note); }

}  // namespace Zeph
