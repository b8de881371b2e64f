/*
 * Puts the person named by the panel's node into the running story, makes a button for each of his
 * faces, and removes him when the panel is destroyed. All of it goes through Perform, as tags sent
 * to the reading.
 */
#include "devtools/persona_panel.h"

#include "devtools/figure_faces.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "scenario/novel_app.h"
#include "scenario/stage/persona.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Novel {
namespace {

const Kind<PersonaPanel> kind("PersonaPanel");

}  // namespace

void PersonaPanel::Wire(Wires& w) { w(faces, "faces"); }

void PersonaPanel::Start() {
  // Has to come first, as Perform does nothing without the app.
  app = App::Get().scenes.FindFirst<NovelApp>();
  Perform("persona_show", " pos=center scale=1");
  for (const Persona* persona : App::Get().scenes.FindAll<Persona>(true)) {
    if (persona->node->name != node->name) continue;
    for (const std::string& name : FacesOf(*persona->node)) {
      Button& button = PartOf<Button>(*Ref(App::Get().templates.Instantiate("devtools/FaceButton", faces.Get())));
      button.SetText(name);
      OnEveryTap(button, *this, [this, name] { OnButtonClick(name); });
    }
  }
}

void PersonaPanel::OnDestroy() { Perform("persona_remove"); }

void PersonaPanel::OnButtonClick(const std::string& target) { Perform("persona_face", " type=" + target); }

void PersonaPanel::Perform(const std::string& tag, const std::string& attributes) {
  Reading* reading = app ? app->GetReading() : nullptr;
  if (!reading) return;
  // Copied before the new tag is sent, then sent again, so the reading ends on the tag it had.
  // Attributes bring their own leading space: " type=smile" makes "[persona_face name=X
  // type=smile]".
  const Tag waiting = reading->CurrentTag();
  reading->Store.Dispatch(CommandAction{Tag("[" + tag + " name=" + node->name + attributes + "]")});
  reading->Store.Dispatch(CommandAction{waiting});
}

}  // namespace Zeph::Novel
