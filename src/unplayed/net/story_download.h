#pragma once

#include "engine/base/routine.h"

namespace Zeph::Novel {

class NovelApp;

namespace StoryDownload {

/// Fetches what a story names and the device lacks. The story waits for its figures and places; the rest comes
/// while one reads. Where it would fetch voices that not everybody wants, the reader is asked.
engine::Routine Fetch(NovelApp& app);

}  // namespace StoryDownload
}  // namespace Zeph::Novel
