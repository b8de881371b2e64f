#pragma once

#include <string>

#include "ui/system/base_content_page.h"

namespace engine {
class Button;
}

namespace Zeph {

class MovieViewer;

/// The opening movie, once. Whatever ends it leads to the title.
class InitOpeningCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "InitOpening";

  static constexpr const char* MOVIE = "Vellumshrine_OP.usm";

  Ref<Button> skipButton;
  Ref<Node> objMainMovieViewer;
  Ref<MovieViewer> mainMovieViewer;

  void OnClickSkipButton();

  void Wire(Wires& w) override;

 protected:
  void OnFastStart() override;
  void OnStart() override;
  void OnClickBackKey() override { OnClickSkipButton(); }
};

}  // namespace Zeph
