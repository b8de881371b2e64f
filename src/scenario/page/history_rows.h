#pragma once

#include <string>
#include <vector>

#include "engine/text/markup.h"
#include "scenario/state/novel_state.h"

namespace Zeph::Novel {

class Answers;

/// Something that was said, or a question with its answers.
struct HistoryRow {
  /// Empty when the same person speaks on, and when nobody speaks.
  std::string speaker;
  /// The colour of his name, by its name in the style sheet.
  std::string color;
  /// His face, by its name in m_asset_novel_chara.
  std::string icon;
  engine::MarkedText words;
  /// The size of the letters; 0: as usual.
  float size = 0;
  /// The cue that was heard with it.
  std::string voice;
  bool isNarration = false;
  bool isQuestion = false;
};

/// The backlog's rows, made from the recorded tags of a reading.
std::vector<HistoryRow> RowsOf(const std::vector<TagRef>& history, const Answers& answers, bool hasVoices);

}  // namespace Zeph::Novel
