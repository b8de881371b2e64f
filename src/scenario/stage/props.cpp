/*
 * Answers the load tag wired in here by making a node from the wired layout, unless the name is
 * empty or already found under this node.
 */
#include "scenario/stage/props.h"

#include <utility>

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "scenario/novel_app.h"

namespace Zeph::Novel {
namespace {

const Kind<Props> kind("Props");

}  // namespace

void Props::Wire(Wires& w) { w.Set(loadTag, "tag").Set(layout, "layout"); }

void Props::Initialize(NovelApp& novelApp) { app = &novelApp; }

void Props::Perform(const Delivery& tag) {
  const std::string& name = tag->Text("name");
  if (!tag->Is(loadTag) || name.empty() || node->Find(name)) return;
  auto made = App::Get().templates.Make(layout);
  if (!made) return;
  made->name = name;
  auto& performer = PartOf<Performer>(*made);  // before it comes in: what hears no tags would stay for ever
  node->Adopt(std::move(made));
  app->Add(performer);
  // Hands over the load tag itself, as the new performer joins the app only while this delivery is
  // under way.
  performer.Perform(tag);
}

}  // namespace Zeph::Novel
