/*
 * Steps the node's image through a ring of sprites by elapsed time, starting over whenever the
 * component is enabled.
 */
#include "engine/widgets/frames.h"

#include <sstream>

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/image.h"

namespace engine {
namespace {

const ElementKind element("frames", [](ElementBuild& build) {
  // Otherwise the null sprite during the delay would show as a filled rectangle.
  build.node.Add<Image>().SetStaysClear(true);
  Frames& frames = build.node.Add<Frames>();
  std::istringstream names(build.Text("sprites"));
  for (std::string name; names >> name;) frames.sprites.push_back(build.templates.sprites.Find(name));
  frames.seconds = build.Number("seconds", frames.seconds);
  frames.delay = build.Number("delay", frames.delay);
});

}  // namespace

void Frames::OnEnable() {
  time = 0;
  Show();
}

void Frames::Update() {
  time += DeltaTime();
  Show();
}

void Frames::Show() {
  auto* image = node->Get<Image>();
  if (!image || sprites.empty()) return;
  const double shown = time - delay;
  // With 0.13 seconds a sprite, 0.30 seconds give 2.3, cut to 2: the third sprite.
  image->SetSprite(shown < 0 ? nullptr : sprites[static_cast<size_t>(shown / seconds) % sprites.size()]);
}

}  // namespace engine
