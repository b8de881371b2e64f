/*
 * Times the card list with 400 cards: opening it, scrolling it and leaving it alone. The fixture
 * replaces the player's cards after the game has started and before the list is opened, while the
 * master table stays untouched. Opening is measured in processor time over all threads, and the
 * way back to the home page isn't counted.
 */
#include <benchmark/benchmark.h>

#include "bench/at_home.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/widgets/recycling_list.h"
#include "engine/window/offscreen.h"
#include "game/game_manager.h"
#include "ui/system/base_content_page.h"

using namespace Zeph;

namespace {

constexpr size_t count = 400;

/// As many cards as a player can ever have, all of them mixed.
struct AtCards : AtHome {
  AtCards() {
    const auto& known = GameManager::Instance()->master->m_member;
    std::vector<User_Member> cards;
    while (cards.size() < count) {
      User_Member card;
      card.user_member_id = cards.size() + 1;
      // Steps through the known members by seven: with 100 of them, cards 0, 1 and 2 take places
      // 0, 7 and 14, and card 15 takes place 5. Unless their number is a multiple of seven, all
      // come up before one repeats. The table must not be empty, as its size is the divisor.
      card.member_id = known[cards.size() * 7 % known.size()].member_id;
      card.novel_status = card.member_id % 10 == 0 ? 1 : 2;
      cards.push_back(card);
    }
    GameManager::Instance()->user->user_member = std::move(cards);
  }
};

/// From the tap until the page stands.
void OpenCards(benchmark::State& state) {
  AtCards cards;
  for (auto _ : state) {
    const double begin = ProcessorTime();
    cards.GoTo("UnitList");
    state.SetIterationTime(ProcessorTime() - begin);
    cards.GoTo("Home");
  }
}
BENCHMARK(OpenCards)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(20);

/// Each frame while a finger scrolls, a row in four frames; drawn, as the player sees it.
void ScrollCards(benchmark::State& state) {
  AtCards cards;
  cards.GoTo("UnitList");
  engine::Offscreen screen(cards.app, 640, 1136);
  if (state.range(0)) cards.DrawOn(screen);
  auto& list = *cards.app.scenes.FindFirst<engine::RecyclingList>();
  for (auto _ : state) {
    const float next = list.Offset().y + 41;
    // Starts again at the top once the end is reached: with a reach of 1000, 984 is followed by 0,
    // not 1025.
    list.SetOffset({0, next < list.Reach().y ? next : 0});
    cards.app.Frame(1.0 / 60);
  }
}
BENCHMARK(ScrollCards)->ArgName("drawn")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->UseRealTime();

void CardsAtRest(benchmark::State& state) {
  AtCards cards;
  cards.GoTo("UnitList");
  for (int i = 0; i < 120; ++i) cards.app.Frame(1.0 / 60);
  for (auto _ : state) cards.app.Frame(1.0 / 60);
}
BENCHMARK(CardsAtRest)->Unit(benchmark::kMicrosecond)->Iterations(3000);

}  // namespace
