#include "scenario/page/history_rows.h"

#include <cmath>
#include <utility>

#include "scenario/page/novel_dialog_button.h"
#include "scenario/page/story_text.h"
#include "scenario/state/answers.h"

namespace Zeph::Novel {
namespace {

constexpr float smaller = 0.56f;  // the scale of letters, compared with the story's own screen

/// Reads one tag after the other.
class Scribe {
 public:
  Scribe(const Answers& given, bool voices) : answers(given), hasVoices(voices) {}

  void Read(const TagRef& tag) {
    if (tag->Is("name_plate")) {
      plate = tag;
    } else if (tag->Is("cm")) {
      plate = nullptr;
    } else if (tag->Is("voice_play")) {
      if (hasVoices) voice = tag->Text("storage");
    } else if (tag->Is("message")) {
      AddHistoryCell(*tag);
    } else if (tag->Is("dialog_load")) {
      options.push_back(tag);
    } else if (tag->Is("dialog_show")) {
      AddDialogCell();
    }
  }

  std::vector<HistoryRow> rows;

 private:
  void AddHistoryCell(const Tag& message) {
    HistoryRow row;
    const std::string name = plate ? plate->Text("val") : "direction";
    row.isNarration = SpeakerName(name).empty();
    // Two lines by "？？？" may be by different people.
    if (!row.isNarration && (name != last || name == "？？？")) {
      row.speaker = SpeakerName(name);
      row.color = SpeakerColor(*plate, true);
      row.icon = plate->Text("icon");
    }
    last = name;
    row.words = StoryText::ReadMessage(message);
    row.words.readings.clear();
    row.size = std::ceil(message.Float("size") * smaller);
    row.voice = std::exchange(voice, {});
    if (hasVoices && message.Has("voice")) row.voice = message.Text("voice");
    rows.push_back(std::move(row));
  }

  void AddDialogCell() {
    std::string lines;
    for (const TagRef& option : std::exchange(options, {})) {
      const auto label = AnswerLabel::Read(option->Text("target"));
      const bool isChosen = label && answers.At(label->question) == label->answer;
      lines += (lines.empty() ? "" : "\n") + std::string(isChosen ? "→" : "　") + WordsOf(*option);
    }
    HistoryRow row;
    row.words = engine::PlainText(lines);
    row.isQuestion = true;
    rows.push_back(std::move(row));
    last.clear();
  }

  const Answers& answers;
  const bool hasVoices;
  TagRef plate;
  std::string last;  // who spoke
  std::string voice;
  std::vector<TagRef> options;
};

}  // namespace

std::vector<HistoryRow> RowsOf(const std::vector<TagRef>& history, const Answers& answers, bool hasVoices) {
  Scribe scribe(answers, hasVoices);
  for (const TagRef& tag : history) scribe.Read(tag);
  return std::move(scribe.rows);
}

}  // namespace Zeph::Novel
