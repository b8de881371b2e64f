#pragma once

namespace Zeph {

/// What the page "Download" is opened with.
struct DownloadStepArgs {
  int step = 0;
  bool returnFlag = false;
  int dlPoint = 0;
  bool voiceDownload = false;
};

}  // namespace Zeph
