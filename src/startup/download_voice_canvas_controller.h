#pragma once

#include "ui/system/base_content_page.h"

namespace Zeph {

class ProgressController;

/// Brings the voices of all stories at once. Whatever one answers, the menu follows.
class DownloadVoiceCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "DownloadVoice";

  /// Seen once there is something to fetch.
  Ref<ProgressController> progressController;

  void Wire(Wires& w) override;

 protected:
  void OnFadeComplete() override;

 private:
  Routine FetchVoices();
};

/// Asks whether all voices shall come. The question closes, then the answer's action runs.
void AskForAllVoices(const char* yes, Action onYes, const char* no, Action onNo);

}  // namespace Zeph
