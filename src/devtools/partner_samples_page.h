/*
 * Declares a page whose views are bound by name in Wire and filled by the routine that OnStart
 * begins. Besides those views, its methods share one flag and two counters, which change as
 * buttons are tapped.
 */
#pragma once

#include "data/records/rows.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Pager;
}

namespace Zeph {

class CharacterRoller;
class DeckSelectMultiView;
class DeckSelectView;
class MemberDataView;
class PageIndicator;
class PenLight;
class UnitIconList;
struct User_Member;
struct User_Member_Deck;

namespace Battle {
class BattleStage;
}

/// For developers: all marks that a card can have, and views of partners that no other page shows.
class PartnerSamplesPage : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "PartnerSamples";

  Ref<Pager> pager;
  Ref<PageIndicator> dots;
  Ref<UnitIconList> cards;
  Ref<Node> levels, enemies;
  Ref<CharacterRoller> roller;
  Ref<DeckSelectView> deck;
  Ref<MemberDataView> status;
  Ref<DeckSelectMultiView> multiDeck;
  Ref<PenLight> penLight;
  Ref<Battle::BattleStage> battle;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  Routine ShowPartners();
  void ShowMarks();
  void ShowOnDuty(const Row<User_Member_Deck>& onDuty);
  void ShowValues(const Row<User_Member_Deck>& onDuty);
  // Both rows come by value, so they live on even if Setup drops the handler that called. A null
  // edited means that nobody has been sent away.
  void Compare(Row<User_Member_Deck> onDuty, Row<User_Member_Deck> edited);
  void ShowStatus(const Row<User_Member>& card);
  void OpenCard(const Row<User_Member>& card);
  void ShowWords();
  void BindEvents();
  void ShowSigns();
  void OnTapOf(const char* button, Action action);

  bool areWholeBodiesShown = false;
  // These only count up; the remainder by three picks the light and the edge's colour.
  int word = 0, edge = 0;
};

}  // namespace Zeph
