#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph::Novel {

class NovelApp;

/// For developers: shows one of a story's people and offers his faces, while the story waits at the end of a page.
/// He goes with the panel. Its node is called like him.
class PersonaPanel : public Component {
 public:
  Ref<NovelApp> app;
  Ref<Node> faces;

  void OnButtonClick(const std::string& target);

  void Wire(Wires& w) override;

 protected:
  void Start() override;
  void OnDestroy() override;

 private:
  /// A tag that isn't in the script, about him. The story stays where it is.
  void Perform(const std::string& tag, const std::string& attributes = {});
};

}  // namespace Zeph::Novel
