/*
 * Times the still album when it is thick: opening it, turning its pages and leaving it alone. The
 * fixture starts the game, pads the still table and replaces the player's finds before a benchmark
 * opens the list, so the page is built from the padded data. Opening is measured in processor time
 * over all threads, the other two by the frame.
 */
#include <benchmark/benchmark.h>

#include "bench/at_home.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/widgets/pager.h"
#include "engine/window/offscreen.h"
#include "game/game_manager.h"
#include "storylibrary/still_records.h"
#include "ui/system/base_content_page.h"

using namespace Zeph;

namespace {

constexpr int count = 300;

/// A thick album of which the player has found what there is.
struct AtAlbum : AtHome {
  AtAlbum() {
    auto stills = GameManager::Instance()->master->m_still.Copy();
    std::vector<User_Still_Story> found;
    // Taken before the padding below, so only the stills of the original table count as found.
    for (const m_Still& still : stills) found.push_back({.still_id = still.still_id});
    // With 40 stills in the table this adds 260, with the ids 900001 to 900260; a table that
    // already has 300 stays as it is.
    for (int id = 900001; stills.size() < count; ++id) {
      stills.push_back({.still_id = id, .still_num = 1, .still_category = 2, .search_member_id = 3});
    }
    GameManager::Instance()->master->m_still = std::move(stills);
    GameManager::Instance()->user->user_still_story = std::move(found);
  }
  void Open() {
    Partner::StillListSceneArgs album;
    album.category = Partner::STILL_CATEGORY::STORY;
    GoTo("StillList", album);
  }
};

/// From the tap until the page stands.
void OpenAlbum(benchmark::State& state) {
  AtAlbum album;
  for (auto _ : state) {
    const double begin = ProcessorTime();
    album.Open();
    state.SetIterationTime(ProcessorTime() - begin);
    // Outside the measured span: the next round needs another page to come from.
    album.GoTo("Gallery");
  }
}
BENCHMARK(OpenAlbum)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(20);

/// Each frame while its pages turn, one after the other.
void TurnAlbum(benchmark::State& state) {
  AtAlbum album;
  album.Open();
  engine::Offscreen screen(album.app, 640, 1136);
  if (state.range(0)) album.DrawOn(screen);
  auto* pager = album.app.scenes.FindFirst<engine::Pager>();
  int frames = 0;
  for (auto _ : state) {
    // Turns at frames 0, 30, 60 and so on, which makes 30 turns in 900 frames; the remainder leads
    // from the last page back to the first.
    if (frames++ % 30 == 0) pager->GoToPage((pager->CurrentPage() + 1) % pager->PageCount());
    album.app.Frame(1.0 / 60);
  }
}
BENCHMARK(TurnAlbum)->ArgName("drawn")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond)->Iterations(900);

void AlbumAtRest(benchmark::State& state) {
  AtAlbum album;
  album.Open();
  for (int i = 0; i < 120; ++i) album.app.Frame(1.0 / 60);
  for (auto _ : state) album.app.Frame(1.0 / 60);
}
BENCHMARK(AlbumAtRest)->Unit(benchmark::kMicrosecond)->Iterations(3000);

}  // namespace
