/*
 * Runs the pages from which prologues and main stories are read again. Main stories go from the
 * chapters of a partner to the episodes, by way of the endings where a chapter is a branch scene;
 * prologues go straight to the novel page. Each main story page takes its subject from its
 * arguments and uses SetPrevArgs to leave the page behind it what that one needs. The lists share
 * MemoryList's scroller and differ in their rows and taps.
 */
#include "storylibrary/memory_lists.h"

#include "core/game_manager.h"
#include "data/master_data_pack.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "quest/chara_select_canvas_controller.h"
#include "scenario/page/novel_canvas_controller.h"
#include "scenario/story_start.h"
#include "ui/lists/record_list.h"

namespace Zeph::Quest {
namespace {

const Kind<PrologueTopController> topKind("PrologueTopController");
const Kind<Memory::IntroCanvasController> introKind("IntroCanvasController");
const Kind<Memory::ChapterCanvasController> chapterKind("ChapterCanvasController");
const Kind<Memory::TaleCanvasController> taleKind("TaleCanvasController");
const Kind<QuestMainStoryBranchController> branchKind("QuestMainStoryBranchController");

const MasterDataPack& Master() { return *GameManager::Instance()->master; }

/// Those of this work.
std::vector<TaleData> Prologues() {
  std::vector<TaleData> tales;
  for (const m_Asset_Book_Room& prologue : Master().m_asset_book_room) {
    if (prologue.ip_id != 1) continue;
    // The position among the kept rows serves as chapter and episode number. It starts at 0, so
    // the first name is built from 0 + 1 as 第1話.
    const int position = static_cast<int>(tales.size());
    tales.push_back({.chapterID = position,
                     .taleID = position,
                     .taleName = "第" + std::to_string(position + 1) + "話",
                     .stageID = prologue.stage_id});
  }
  return tales;
}

/// The server has nothing to say about a prologue.
Novel::NovelShareData PrologueAgain(const TaleData& tale, const std::string& wayBack) {
  auto story = std::make_shared<Novel::NovelShareDataArgs>();
  story->stage_id = std::to_string(tale.stageID);
  // The novel page gets the name of the page to return to, so the caller decides where the player
  // ends up.
  story->prevScene = wayBack;
  story->isHistory = true;
  story->isPrologue = true;
  return story;
}

void DrawTale(ListRow& row, const TaleData& tale) { row.Part<Button>().SetText(tale.taleName); }

}  // namespace

void MemoryList::Wire(Wires& w) { w(scroller, "scroller"); }

// ---------------------------------------------------------------- prologues

void PrologueTopController::OnStart() {
  const std::vector<TaleData> tales = Prologues();
  // Exactly one prologue is read at once. With none or several the player gets the list, which
  // also keeps front() below from being called on an empty vector.
  if (tales.size() != 1) return GoTo<Memory::IntroCanvasController>();
  // Without a page before this one the story leads back to Home.
  const std::string before = GetPrevPageName();
  GoTo<Novel::NovelCanvasController>(PrologueAgain(tales.front(), before.empty() ? "Home" : before));
}

void Memory::IntroCanvasController::OnStart() {
  onPrevClick = [this] { StartPrevSceneBySelect("Library"); };
  scroller->Show(Prologues(), DrawTale).OnTap(*this, [this](const TaleData& tale) {
    // The list names itself as the way back, so after a prologue the player can choose another.
    GoTo<Novel::NovelCanvasController>(PrologueAgain(tale, pageName));
  });
}

// ---------------------------------------------------------------- main stories

void Memory::ChapterCanvasController::OnStart() {
  const MainMemberId partner = GetArgs<Args>().memberID;
  // The partner choice behind this page gets the partner whose chapters are shown here.
  SetPrevArgs(CharaSelect::CharaSelectCanvasController::Args{.partner = partner});
  const auto draw = [](ListRow& row, const ChapterData& chapter) {
    row.Part<Button>().SetText(chapter.chapterName);
  };
  scroller->Show(DataAccess::GetChapterList(partner), draw).OnTap(*this, [this](const ChapterData& chapter) {
    // A branch scene goes to its endings first. Other chapters become a BranchData with just the
    // chapter set, so its stageCategory stays 0 and its name empty.
    chapter.isBranchScene ? GoTo<QuestMainStoryBranchController>(chapter) : GoTo<TaleCanvasController>({chapter});
  });
}

void Memory::TaleCanvasController::OnStart() {
  const auto [chapter, category, name] = GetArgs<Args>();
  // The chapter alone is enough for either page that leads here: both the chapters and the endings
  // take a ChapterData as their arguments.
  SetPrevArgs(chapter);
  scroller->Show(DataAccess::GetTaleList(chapter.memberID, chapter.chapterID, category), DrawTale)
      .OnTap(*this, [this](const TaleData& tale) { Replay(tale); });
}

void Memory::TaleCanvasController::Replay(const TaleData& tale) {
  // Passing on receivedArgs lets the player come back from the story to the same chapter and
  // ending.
  Novel::StoryStart::ReadAgain(tale.stageID, nullptr, Novel::StoryStart::FromPage(*this, receivedArgs));
}

// ---------------------------------------------------------------- endings

std::string QuestMainStoryBranchController::GetBranchName(MainMemberId partner, int stageCategory) {
  // Both values have to match, because the same category numbers are used for different partners.
  const auto ending = Master().m_asset_novel_title.Find([&](const m_Asset_Novel_Title& row) {
    return row.main_member_id == static_cast<int>(partner) && row.category == stageCategory;
  });
  return ending ? ending->title : "";
}

std::vector<BranchData> QuestMainStoryBranchController::BranchesOf(const ChapterData& chapter) {
  std::vector<BranchData> branches;
  // The reached endings are looked up by partner. Each row carries a copy of the chapter, since
  // the episode page needs its memberID and chapterID together with the category.
  for (const int category : DataAccess::GetClearedBranch(chapter.memberID)) {
    branches.push_back({chapter, category, GetBranchName(chapter.memberID, category)});
  }
  return branches;
}

void QuestMainStoryBranchController::OnStart() {
  const auto chapter = GetArgs<Args>();
  // The chapter page reads just the memberID from this.
  SetPrevArgs(chapter);
  const auto draw = [](ListRow& row, const BranchData& branch) {
    row.Part<Button>().SetText(branch.chapter.chapterName);
    row.Part<Button>().SetNote(branch.branchName);
  };
  scroller->Show(BranchesOf(chapter), draw).OnTap(*this, [this](const BranchData& branch) {
    GoTo<Memory::TaleCanvasController>(branch);
  });
}

}  // namespace Zeph::Quest
