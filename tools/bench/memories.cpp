/*
 * Times the page of partner stories when it is overfull: opening it, and keeping it drawn at rest.
 * The fixture copies four master tables, adds partners with their cards, quests and stages, and
 * puts the tables back together with an album that marks the added stories as read. This happens
 * before the page is opened, so the page finds ids that match across the tables.
 */
#include <benchmark/benchmark.h>

#include "bench/at_home.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/window/offscreen.h"
#include "game/game_manager.h"
#include "storylibrary/quest_partner_story_canvas_controller.h"

using namespace Zeph;

namespace {

constexpr size_t count = 400;

/// More partners than anybody could remember, with seven stories each, and all of them read.
struct AtMemories : AtHome {
  AtMemories() {
    MasterDataPack& master = *GameManager::Instance()->master;
    const auto known = master.m_member.Where([](const m_Member& card) { return card.sub_attribute == "N"; });
    auto cards = master.m_member.Copy();
    auto episodes = master.m_quest_member.Copy();
    auto quests = master.m_quest.Copy();
    auto stages = master.m_quest_stage.Copy();
    std::vector<User_Album> album;
    for (size_t i = known.size(); i < count; ++i) {
      // Cards whose ids differ in the last digit share their pictures: so the first shelves have some.
      const m_Member& like = known[i % known.size()];
      // With 40 known cards, i runs from 40 to 399: up to 319 the quotient is 1 to 7 and the card
      // is a lookalike, from 320 on it is a partner of its own.
      const bool isLike = i / known.size() < 8;
      // A lookalike of 10010 gets an id from 10012 to 10018. The others are ten apart, such as
      // 20003200 for 320, which leaves room for the awakened card at 20003201.
      const int id =
          isLike ? like.member_id + 1 + static_cast<int>(i / known.size()) : 20000000 + 10 * static_cast<int>(i);
      for (const bool isAwakened : {false, true}) {
        if (isAwakened && isLike) continue;
        cards.push_back(like);
        cards.back().member_id = id + isAwakened;
        cards.back().sub_attribute = isAwakened ? "A" : isLike ? "" : "N";
        cards.back().order_no = 100 + static_cast<int>(i);
      }
      for (const int route : {1, 1, 1, 2, 2, 3, 3}) {
        // The number grows with each episode that is added, so it is unique among the new ones and
        // can serve as quest, episode and stage id at once. Routes 2 and 3 belong to the awakened
        // card, which a lookalike doesn't have; its seven stories all stay with its one card.
        const int quest = 900000000 + static_cast<int>(episodes.size()), card = id + (route > 1 && !isLike);
        episodes.push_back(
            {.quest_id = quest, .member_id = card, .lv = 1, .episode_id = quest, .novel_type = route});
        quests.push_back({.quest_id = quest, .quest_category = 4, .name = "灯台の島には、手紙が届きます"});
        stages.push_back({.stage_id = quest, .quest_id = quest});
        album.push_back({.member_id = card, .quest_id = quest, .novel_type = route});
      }
    }
    // Put back only now, so that nothing above reads a table that is half replaced.
    master.m_member = std::move(cards);
    master.m_quest_member = std::move(episodes);
    master.m_quest = std::move(quests);
    master.m_quest_stage = std::move(stages);
    GameManager::Instance()->user->user_album = std::move(album);
  }
};

/// From the tap until the page stands.
void OpenMemories(benchmark::State& state) {
  AtMemories memories;
  for (auto _ : state) {
    const double begin = ProcessorTime();
    memories.GoTo("QuestPartnerStory");
    state.SetIterationTime(ProcessorTime() - begin);
    memories.GoTo("Menu");
  }
}
BENCHMARK(OpenMemories)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(20);

/// A thirtieth of a second of it is one core's whole.
void MemoriesAtRest(benchmark::State& state) {
  AtMemories memories;
  engine::Offscreen screen(memories.app, 640, 1136);
  memories.DrawOn(screen);
  memories.GoTo("QuestPartnerStory");
  for (int i = 0; i < 120; ++i) memories.app.Frame(frame);
  for (auto _ : state) memories.app.Frame(frame);
}
// Counts the processor time of all threads. A frame stands for 33333 microseconds, so a result of
// 3333 means a tenth of one core.
BENCHMARK(MemoriesAtRest)->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond)->Iterations(3000);

}  // namespace
