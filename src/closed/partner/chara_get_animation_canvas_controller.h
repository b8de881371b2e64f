#pragma once

#include <any>
#include <string>

#include "ui/system/base_content_page.h"

namespace engine {
class Button;
}

namespace Zeph::CharaGet {

/// Where the page leads. Without a next page it goes back.
struct CharaGetArgs {
  std::string nextSceneName;
  std::any sceneArgs;
};

/// Shows that a new partner is on his way. A tap leads on.
class CharaGetAnimationCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "CharaGetAnimation";
  using Args = CharaGetArgs;

  Ref<Button> btnSkip;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;
  void OnClickBackKey() override { OnResult(); }

 private:
  void OnResult();
};

/// Opens it from another page. What that one hands on goes along, if it is meant for this page.
void StartCharaGetScene(BaseContentPage& page);

}  // namespace Zeph::CharaGet
