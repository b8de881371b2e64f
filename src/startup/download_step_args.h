#pragma once

#include "core/config/download.h"

namespace Zeph {

/// What the page "Download" is opened with.
struct DownloadStepArgs {
  using Step = GameConfig::Download::Step;

  /// The step with which it begins. When the player comes back from another page, the step that he had left.
  Step step = Step::CREATE_RESOURCES;
  bool returnFlag = false;
  /// What to fetch, a bit for each GameConfig::DownloadData::Point. There is nothing to fetch in this edition.
  int dlPoint = GameConfig::DownloadData::ALL;
  /// The player wants all voices.
  bool voiceDownload = false;
};

}  // namespace Zeph
