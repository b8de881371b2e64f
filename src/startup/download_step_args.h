#pragma once

#include "core/config/download.h"

namespace Zeph {

/// What the page "Download" is opened with.
struct DownloadStepArgs {
  using Step = GameConfig::Download::Step;

  /// Where it begins; for who comes back, where he had left.
  Step step = Step::CREATE_RESOURCES;
  bool returnFlag = false;
  /// What to fetch, a bit for each GameConfig::DownloadData::Point. There is nothing to fetch in this edition.
  int dlPoint = GameConfig::DownloadData::ALL;
  /// The player wants all voices.
  bool voiceDownload = false;
};

}  // namespace Zeph
