#pragma once

#include "ui/system/base_content_page.h"

namespace Zeph {

class MovieViewer;

namespace Profile {
class PlayerNameInput;
}

/// What the tutorial shows between its stories: the opening movie, and the sheet for the player's name. Stories of
/// the tutorial also return to this page, which leads on at once.
class TutorialCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "Tutorial";

  static constexpr const char* MOVIE = "Vellumshrine_OP.usm";

  Ref<MovieViewer> mainMovieViewer;
  /// The terms of service.
  Ref<Node> serviceModal;
  Ref<Profile::PlayerNameInput> objNameInput;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;
  void OnClickBackKey() override;
  void DestroyPage() override;

 private:
  void StepOp();
  void StepNameInput();
};

}  // namespace Zeph
