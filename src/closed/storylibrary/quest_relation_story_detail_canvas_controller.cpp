/*
 * Lists the episodes of one relation story and decides what a tap on each does. Drawing and
 * tapping share CanBeRead, so a row's look and its behaviour rest on the same flags. A readable
 * episode starts the novel, the active but closed one opens the release dialogs, and other rows
 * ignore the tap. After a release ShowEpisodes runs again and fetches both the key count and the
 * episodes anew.
 */
#include "closed/storylibrary/quest_relation_story_detail_canvas_controller.h"

#include "closed/storylibrary/book_key.h"
#include "closed/storylibrary/relation_confirm_dialog_chain.h"
#include "core/config/quest.h"
#include "core/message_config.h"
#include "core/util_string.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "scenario/story_start.h"
#include "shop/shop_canvas_controller.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::Quest::Relation {
namespace {

const Kind<DetailCanvasController> kind("RelationDetailCanvasController");

// Being open isn't enough: the episode must also have been read or be the active one.
bool CanBeRead(const RelationTaleData& episode) {
  return episode.is_open && (episode.is_clear || episode.is_active);
}

// An active episode that is still closed gets the same style as a readable next one; the key icon
// and the note in Draw tell them apart.
const char* StyleOf(const RelationTaleData& episode) {
  if (CanBeRead(episode)) return episode.is_clear ? "rich-row-read" : "rich-row-next";
  return episode.is_active ? "rich-row-next" : "rich-row-locked";
}

void Draw(ListRow& row, const RelationTaleData& episode) {
  // An active, closed episode with book_key 3 shows the key and a note asking for 3; with book_key
  // 0 it keeps the letter and an empty note.
  const bool needsKeys = episode.is_active && !episode.is_open && episode.book_key > 0;
  auto& button = row.Part<Button>();
  button.SetStyle(StyleOf(episode));
  button.SetIcon(needsKeys ? "key" : "letter");
  button.SetText(UtilString::Format("第{0}話", episode.episode_id));
  button.SetNote(needsKeys ? UtilString::Format("ブックキー{0}本で解放", episode.book_key) : "");
}

/// The stages of an episode in their order, without fights.
std::string StagesOf(const RelationTaleData& episode) {
  std::string stages;
  for (const StepStage& stage : episode.stages) {
    if (stage.stage_category == GameConfig::Quest::Battle) continue;
    // The comma goes before every id but the first one kept, so a skipped fight leaves no gap:
    // stages 101, 102 (a fight) and 103 give "101,103".
    stages += (stages.empty() ? "" : ",") + std::to_string(stage.stage_id);
  }
  return stages;
}

/// Fights can't be played.
void TellNotYet() { CommonDialog::OkOnly("", MessageConfig::NOT_YET_MESSAGE); }

}  // namespace

void DetailCanvasController::Wire(Wires& w) {
  w(scroller, "scroller")(keys, "keys")(txtEmpty, "txtEmpty")(keyCount, "keyCount");
}

void DetailCanvasController::OnStart() {
  const Args* relation = FindArgs<Args>();
  // Without arguments no story was chosen, so the player is sent back if there is a page to return
  // to.
  if (!relation && !GetPrevPageName().empty()) return StartPrevScene();
  if (relation) ChangeTitle(relation->title);
  ShowEpisodes();
}

void DetailCanvasController::ShowEpisodes() {
  keyCount->SetText("×" + std::to_string(DataAccess::GetBookKeyAmount().amount));
  const auto episodes = DataAccess::GetRelationEpisode(GetArgs<Args>().story_relation_id);
  keys->SetActive(!episodes.empty());
  txtEmpty->SetActive(episodes.empty());
  scroller->ReplaceDataList(episodes, Draw).OnTap(*this, [this](const RelationTaleData& episode) {
    OnClick(episode);
  });
}

void DetailCanvasController::OnClick(const RelationTaleData& episode) {
  if (CanBeRead(episode)) return episode.is_clear ? ReadAgain(episode) : Read(episode);
  if (!episode.is_active) return;
  using RelationConfirmDialogChain::Outcome;
  // Declined and Failed change nothing here, so the list stays as it was drawn.
  const auto goOn = [this](Outcome outcome) {
    if (outcome == Outcome::Released) ShowEpisodes();
    if (outcome == Outcome::Shop) GoTo<Shop::ShopCanvasController>();
  };
  RelationConfirmDialogChain::ShowDialog(episode, WhileThere(*this, goOn));
}

void DetailCanvasController::Read(const RelationTaleData& episode) {
  const StepStage* stage = episode.GetActiveStage();
  // Null means that no stage of this episode carries the step the player has reached.
  if (!stage) return TellNotYet();
  Novel::StoryStart::Read(stage->stage_id, nullptr, Novel::StoryStart::FromPage(*this, receivedArgs));
}

void DetailCanvasController::ReadAgain(const RelationTaleData& episode) {
  const std::string stages = StagesOf(episode);
  if (stages.empty()) return TellNotYet();
  // The joined list must be in stage_id before ready gets the story, which is why ready is wrapped
  // instead of being passed on directly.
  const auto open = [stages, ready = Novel::StoryStart::FromPage(*this, receivedArgs)](const auto& story) {
    story->stage_id = stages;
    ready(story);
  };
  // front() needs at least one stage; a non-empty list of ids has already proved that there is
  // one.
  Novel::StoryStart::ReadAgain(episode.stages.front().stage_id, nullptr, open);
}

}  // namespace Zeph::Quest::Relation
