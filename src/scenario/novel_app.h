#pragma once

#include <memory>
#include <string>

#include "core/config/quest.h"
#include "core/engine.h"
#include "engine/scene/component.h"
#include "scenario/novel_share_data_args.h"
#include "scenario/reading.h"
#include "scenario/state/answers.h"

namespace Zeph::Novel {

/// The root of a story's page: finds the script, starts its reading, and holds what all performers need. It
/// performs the tags that belong to none of them.
class NovelApp : public Component, public Performer {
 public:
  using Category = GameConfig::Quest::Category;
  /// The same, as stories call them.
  enum QuestCategory {
    Q_CATEGORY_0_NONE = 0,
    Q_CATEGORY_1_MAIN = int(Category::Main),
    Q_CATEGORY_2_FREE = int(Category::Free),
    Q_CATEGORY_3_CHALLENGE = int(Category::Challenge),
    Q_CATEGORY_4_PARTNER = int(Category::Partner),
    Q_CATEGORY_5_RELATION = int(Category::Relation),
    Q_CATEGORY_6_COMMUNITY = int(Category::Community),
    Q_CATEGORY_9_EVENT = int(Category::Scenario),
    Q_CATEGORY_10_PROLOGUE = int(Category::Prologue),
    Q_CATEGORY_99_TUTORIAL = int(Category::Tutorial),
  };

  /// The page sets it before Initialize.
  NovelShareData novelShareDataArgs;
  /// The name under which the script is stored.
  std::string novelID;
  /// The folder of the story's figures and places, in small letters.
  std::string ipName;
  int questCategory = Q_CATEGORY_99_TUTORIAL;
  bool isVoicePlay = true;
  bool isSpecialSkip = false;
  int countSkip = 0;
  int countSkipSP = 0;
  float initBgmVolume = 1;
  /// What has been answered in this reading, with what was answered before an interruption.
  Answers answers;

  /// Starts the story of the hand-over.
  void Initialize();
  using Performer::Initialize;  // as a performer it has nothing to prepare
  /// Reads the script of this name, and begins.
  void LoadScript(const std::string& name);
  void SetText(const std::string& text);
  /// None until the script has come.
  Reading* GetReading() const { return reading.get(); }
  /// The story's first picture is there.
  Signal<> ready;
  /// The script or a part of the page can't be read, or the story leads nowhere.
  Signal<> failed;
  /// The reading is there: the moment to subscribe to its stores.
  Signal<> began;

  /// Adds a performer, who gets every tag from the next one on.
  void Add(Performer& performer);

  void Perform(const Delivery& tag) override;

  /// Remembers the place in a main story: the present page, or the question that is being asked. Answers whether
  /// this reading has a bookmark.
  bool Save();
  /// Where the disk refuses what he has read and answered, the reader hears of it, once a story. Waits until he has
  /// closed the dialog.
  Routine TellOfRefusal();
  /// Whether this reading changes the player's data.
  bool IsRecorded() const { return !novelShareDataArgs->isHistory && !novelShareDataArgs->isNovelList; }
  /// It can be interrupted, and goes on later.
  bool IsMarked() const { return IsRecorded() && !novelShareDataArgs->isFromList; }

  /// Shakes a node as a tag says. One unit of the tag's "val" is 100 of the scene's.
  void ShakeOn(Node& shaken, const Delivery& tag, bool isPersona);

 private:
  Routine Furnish(Delivery tag);
  void EmitReady();
  bool HasBookmark() const;
  void Resume();

  std::unique_ptr<Reading> reading;
  bool isReady = false;
  bool hasBegun = false;  // at its beginning, or at the bookmark
  bool isToldOfRefusal = false;
};

}  // namespace Zeph::Novel
