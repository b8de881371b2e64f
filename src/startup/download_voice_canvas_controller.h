#pragma once

#include "ui/system/base_content_page.h"

namespace Zeph {

class ProgressController;

/// Offers to fetch the voices of all stories at once. The menu follows, whatever the answer. No player reaches it
/// in this edition: his way in, the page "Download", asks the same by AskForAllVoices.
class DownloadVoiceCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "DownloadVoice";

  /// Shown once there is something to fetch.
  Ref<ProgressController> progressController;

  void Wire(Wires& w) override;

 protected:
  void OnFadeComplete() override;

 private:
  Routine FetchVoices();
};

/// Asks whether to fetch all voices. The question closes, then the answer's action runs.
void AskForAllVoices(const char* yes, Action onYes, const char* no, Action onNo);

}  // namespace Zeph
