#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "scenario/novel_share_data_args.h"

namespace Zeph {

/// The bookmark in a main story that was interrupted, and the answers given so far in each story.
class NovelSave {
 public:
  static NovelSave& Instance();

  /// The story that is being read. The functions for answers are about this one.
  std::string nowReadNovelStageId;

  /// Whether there is a story to go on with. A bookmark in one that was read to its end since is forgotten. One in
  /// a story that this package lacks waits for a package that has it.
  bool IsSaveData();
  int GetStageId() const;
  int GetHistoryCount() const;
  bool IsAtQuestion() const { return novelData.is_question; }
  /// The answers given so far, by question: "2,1".
  std::string GetSelection() const;
  const std::string& GetToken() const { return novelData.token; }

  void SaveData(int stageId, int historyCount, bool isAtQuestion);
  void SaveToken(const std::string& token);
  void SaveSelection(const std::string& selection, const std::string& stageId);

  /// Reads the bookmark. False when there is none, or when its file was tampered with.
  bool LoadResumeData();
  /// Where the settings are gone or damaged, but not the bookmark, it still counts. With all of them the answers
  /// given so far are lost, too: the story goes on at its first question. Before anything is stored anew.
  void FindLost();
  /// Asks whether to go on with the story. The positive callback gets the story, ready for the page "Novel".
  void ShowDialog(std::function<void(Novel::NovelShareData)> positiveCallback, Action negativeCallback);

  /// Forgets the bookmark, or only one in a certain story: then another one's stays.
  void DeleteData(bool selectionReset, const std::string& stageId);
  /// Where it lies, of which one may be missing.
  static std::vector<std::filesystem::path> Files();
  /// For a bookmark that can't be read, or isn't this player's: moves its files to where somebody may mend them,
  /// and answers whether there were any.
  bool PutAside();
  /// Forgets all answers in a partner's main story.
  void DeleteSaveMainSelectData(int mainMemberId);
  /// Another player begins: he may answer for himself.
  void ForgetAnswers();

 private:
  struct NovelResumeData {
    std::string token;
    int stage_id = 0;
    int history_count = -1;
    std::string selection;
    /// How often the story had been finished by then.
    int clear_num = -1;
    /// The reader had stopped at an open question.
    bool is_question = false;
    /// Where the partner's story stood then: an earlier copy of the save may not have come that far.
    int next_quest = 0;

    std::string ToJson() const;
    static NovelResumeData FromJson(const std::string& text);
  };

  /// Empty when there is none.
  static std::string ReadFile(size_t index);
  void SaveResumeData();
  static void DeleteSaveSelectData(const std::string& stageId);
  void CallApiNovelStart(std::function<void(Novel::NovelShareData)> positiveCallback);

  NovelResumeData novelData;
  /// Of the two files that take turns, the one that counts. It belongs to the worker while that writes.
  size_t counted = 1;
};

}  // namespace Zeph
