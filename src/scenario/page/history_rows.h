#pragma once

#include <string>
#include <vector>

#include "engine/text/markup.h"
#include "scenario/state/novel_state.h"

namespace Zeph::Novel {

class Answers;

/// Something that was said, or a question with its answers.
struct HistoryRow {
  /// Empty while the same one speaks on, and for nobody.
  std::string speaker;
  /// Of his name, in the style sheet.
  std::string color;
  /// His face, by its name in m_asset_novel_chara.
  std::string icon;
  engine::MarkedText words;
  /// Of the letters; 0: as usual.
  float size = 0;
  /// The cue that was heard with it.
  std::string voice;
  bool isNarration = false;
  bool isQuestion = false;
};

/// What a reader has seen of a story, from its recorded tags.
std::vector<HistoryRow> RowsOf(const std::vector<TagRef>& history, const Answers& answers, bool hasVoices);

}  // namespace Zeph::Novel
