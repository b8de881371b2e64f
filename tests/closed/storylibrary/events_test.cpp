/*
 * Checks the library's list of events and the list of an event's stories, first through
 * LibraryEventListData and then on the pages with their dialogs. Add puts an event with its dates
 * into the tables, and ItIs sets the clock they are held against. The date decides whether an
 * event is listed and whether a story is open, has a price or must wait. It is looked at again
 * during a dialog, so a test can move the clock between two answers.
 */
#include "closed/storylibrary/library_event_list_canvas_controller.h"
#include "closed/storylibrary/library_event_story_list_canvas_controller.h"
#include "data/records/rows.h"
#include "engine/widgets/recycling_list.h"
#include "scenario/novel_app.h"
#include "storylibrary/event_stories.h"
#include "tests/storylibrary/dialog_reader.h"
#include "ui/lists/scroll_list_controller.h"

using namespace Zeph;
using namespace Zeph::Quest;

namespace {

class Events : public DialogReader {
 protected:
  Events() {
    user.user_status = {{.finish_flg = 1}};
    // No shift between the clock and the tables, so dates compare as they are written.
    app.calendar.offset = [](auto) { return std::chrono::seconds(0); };
    ItIs("2027-01-15 12:00:00");
    // Reading is recorded by quest and stories are listed by stage: having read quest 102 means
    // stage 12.
    master.m_event_quest_stage = {
        {.stage_id = 11, .quest_id = 101}, {.stage_id = 12, .quest_id = 102}, {.stage_id = 13, .quest_id = 103}};
  }
  // The clock stands still at this moment until the next call. The date must be readable, as the
  // result isn't checked.
  void ItIs(const char* date) {
    const auto moment = ReadDate(date)->time_since_epoch();
    app.calendar.now = [moment] { return std::chrono::system_clock::time_point(moment); };
  }
  /// From the tenth to the twentieth; everybody may read its stories from February on.
  void Add(int id, const std::string& open = "2027/01/10 00:00:00", const char* words = "祭り") {
    // A table is replaced as a whole: its rows are copied, the new one is added and the result
    // assigned back.
    const auto with = [](auto& rows, auto row) {
      auto all = rows.Copy();
      all.push_back(std::move(row));
      rows = std::move(all);
    };
    with(master.m_event, m_Event{.event_id = id,
                                 .event_type = 7,
                                 .play_open_date = open,
                                 .play_close_date = "2027/01/20 00:00:00",
                                 .story_open_date = "2027/02/01 12:00:00"});
    // With null words the event gets no row here and so has no title.
    if (words) with(master.m_event_param, m_Event_Param{id, words + std::to_string(id)});
    // Two rows for one event, which must still be listed once.
    with(master.m_event_book_room, m_Event_Book_Room{id, 10103000});
    with(master.m_event_book_room, m_Event_Book_Room{id, 10105000});
  }
  // The ids in the list's order, each with a blank after it, as in "2 3 1 ".
  static std::string Listed() {
    std::string ids;
    for (const auto& event : LibraryEventListData::GetList()) ids += std::to_string(event.id) + " ";
    return ids;
  }
  ListRow& FirstRow() { return *Page(Loaded())->node->GetBelow<ListRow>().front(); }
};

TEST_F(Events, AStoryWaitsForItsDatesUnlessItWasRead) {
  Add(1);
  master.m_event_book_room_novel = {{.event_id = 1, .stage_id = 11}};
  using MODE = EventStoryData::ALERT_MODE;
  ItIs("2027-01-09 23:59:59");
  // Find returns the event although the list is still empty at this hour. The copy is what
  // SetNovelCondition changes.
  auto only = *LibraryEventListData::Find(1);
  // Quest 7 belongs to no stage here, yet the story counts as read, because the event's id alone
  // decides.
  for (const auto& [event, mode] : {std::pair(1, MODE::READ), {2, MODE::NOT_EVENT_NOT_READ}}) {
    only.SetNovelCondition({{.event_id = event, .quest_id = 7}});
    EXPECT_EQ(only.eventStoryData->alertMode, mode) << "its one story goes by the event";
  }
  struct Case {
    const char *now, *listed;
    MODE unread;
  };
  // Each change is tried at its very second. Play begins with 10 January 00:00:00 and is over at
  // 20 January 00:00:00; the event stays listed, and its story opens to everybody at 12:00:00 on 1
  // February, not a second before.
  for (const Case& c : {Case{"2027-01-09 23:59:59", "", MODE::NOT_EVENT_NOT_READ},
                        {"2027-01-10 00:00:00", "1 ", MODE::EVENT_NOT_READ},
                        {"2027-01-19 23:59:59", "1 ", MODE::EVENT_NOT_READ},
                        {"2027-01-20 00:00:00", "1 ", MODE::NOT_EVENT_NOT_READ},
                        {"2027-02-01 11:59:59", "1 ", MODE::NOT_EVENT_NOT_READ},
                        {"2027-02-01 12:00:00", "1 ", MODE::RELEASE_NOT_READ}}) {
    SCOPED_TRACE(c.now);
    ItIs(c.now);
    EXPECT_EQ(Listed(), c.listed);
    const auto event = LibraryEventListData::Find(1);
    EXPECT_EQ(event->StoriesFor({}).front().alertMode, c.unread);
    // A story once read stays READ at all these times, even before the event begins.
    EXPECT_EQ(event->StoriesFor({{.event_id = 1, .quest_id = 101}}).front().alertMode, MODE::READ);
    EXPECT_EQ(event->StoriesFor({}).front().strStoryOpenDate, "2027/02/01 12:00");
  }
}

TEST_F(Events, TheLatestStandsFirstAndWhatCantBeReadIsLeftOut) {
  // Sorted by opening date, latest first: 2 and 3 share the 12th and keep their order, then comes
  // 1 from the 10th.
  Add(1, "2027/01/10 00:00:00");
  Add(2, "2027/01/12 00:00:00");
  Add(3, "2027/01/12 00:00:00");
  // This date can't be read and event 5 has no title, so both are missing from the list.
  Add(4, "いつか");
  Add(5, "2027/01/11 00:00:00", nullptr);
  EXPECT_EQ(Listed(), "2 3 1 ");
}

TEST_F(Events, AStoryKnowsWhichOneFollowsIfThatCanBeRead) {
  Add(1);
  // The rows are out of order on purpose: order_no sorts them to 11, 12, 13. Stage 99 has no quest
  // in m_event_quest_stage and drops out.
  master.m_event_book_room_novel = {{.event_id = 1, .stage_id = 13, .order_no = 3},
                                    {.event_id = 1, .stage_id = 11, .order_no = 1},
                                    {.event_id = 1, .stage_id = 99, .order_no = 2},
                                    {.event_id = 1, .stage_id = 12, .order_no = 2}};
  // Writes each story with the chain that follows it: "11>12 12 13 " means that 11 leads to 12 and
  // the others lead nowhere.
  const auto told = [](const Rows<UserEventNovel>& read) {
    std::string stages;
    for (const EventStoryData& story : LibraryEventListData::Find(1)->StoriesFor(read)) {
      stages += std::to_string(story.stageId);
      for (auto next = story.nextStoryData; next; next = next->nextStoryData) {
        stages += ">" + std::to_string(next->stageId);
      }
      stages += " ";
    }
    return stages;
  };
  // On 15 January nothing unread may follow. Once 12 has been read, 11 leads to it, but 12 doesn't
  // lead to the unread 13; from February on the chain is whole.
  EXPECT_EQ(told({}), "11 12 13 ");
  EXPECT_EQ(told({{.event_id = 1, .quest_id = 102}}), "11>12 12 13 ");
  ItIs("2027-02-01 12:00:00");
  EXPECT_EQ(told({}), "11>12>13 12>13 13 ");
}

TEST_F(Events, TwentyFillAPageAndOneComesBackToIt) {
  for (int id = 1; id <= 21; ++id) Add(id);
  // Pages count from 0, so 9 asks for the tenth. 21 events fill one page of twenty and leave one
  // for the second, where the request ends up.
  Come<LibraryEventListCanvasController>({.pageNum = 9});
  EXPECT_EQ(Part("txtPager").Get<Label>()->Text(), "2 / 2") << "there is no tenth page";
  EXPECT_FALSE(Part("btnPageNext").IsActive());
  EXPECT_EQ(FirstRow().Part<Label>("eventTitle").Text(), "祭り21");
  FirstRow().Part<Button>("btnBanner").clicked.Emit();
  Run(2);
  ASSERT_EQ(Loaded(), "LibraryEventStoryList");
  EXPECT_TRUE(Part("txtEmpty").IsActive());
  Page(Loaded())->onPrevClick();
  Run(2);
  EXPECT_EQ(Part("txtPager").Get<Label>()->Text(), "2 / 2");
  Part("btnPageBack").Get<Button>()->clicked.Emit();
  Run(1);
  EXPECT_EQ(FirstRow().Part<Label>("eventTitle").Text(), "祭り1");
  // Looked up on every call, so that after coming back it means the list of the page now loaded.
  const auto place = [this]() -> RecyclingList& {
    return *Part("eventList").Get<ScrollListController>()->scroller;
  };
  place().SetFactor(0.5f);
  Run(0.5);
  FirstRow().Part<Button>("btnBanner").clicked.Emit();
  Run(2);
  Page(Loaded())->onPrevClick();
  Run(2);
  EXPECT_EQ(Part("txtPager").Get<Label>()->Text(), "1 / 2");
  // Coming back restores the place in the list as well as the page, give or take a hundredth.
  EXPECT_NEAR(place().Factor(), 0.5f, 0.01f);
  Page(Loaded())->onPrevClick();
  Run(2);
  EXPECT_EQ(Loaded(), "Library");
  TakeLog();  // no event has a banner
}

TEST_F(Events, WithoutAnyThePagesSaySo) {
  for (const auto& [page, notice] :
       {std::pair("LibraryEventList", "alertMessageObj"), {"LibraryEventStoryList", "txtEmpty"}}) {
    // The fixture adds no event by itself, so both pages open with nothing to show and must have
    // no button either.
    Open(page);
    EXPECT_TRUE(Part(notice).IsActive()) << page;
    EXPECT_TRUE(Page(page)->node->GetBelow<Button>().empty()) << page;
  }
}

TEST_F(Events, WhoPaysOrReadsHearsThatItIsntReadyYet) {
  Add(1);
  master.m_event_book_room_novel = {
      {.event_id = 1, .stage_id = 11, .item_category = 100, .item_id = 5, .amount = 1200}};
  master.m_event_item = {{.item_id = 5, .name = "貝がら"}};
  user.user_item = {{5, 1200}};
  const auto tap = [this] {
    FirstRow().Part<Button>("btnBanner").clicked.Emit();
    Run(1);
  };
  // Between the end of play on the 20th and the opening to everybody on 1 February, an unread
  // story costs its item.
  ItIs("2027-01-25 00:00:00");
  Come("LibraryEventList");
  EXPECT_TRUE(FirstRow().Part<Node>("rockObj").IsActive());
  tap();
  // The first yes answers the question the banner brings up; only then comes the one with the
  // price, where 1,200 of 1,200 leaves 0.
  Press("はい");
  EXPECT_EQ(Told(),
            "貝がら1,200個を消費して\nイベントストーリーを再生します\nよろしいですか？\n\n所持貝がら：\n1,200 → 0");
  Press("はい");
  EXPECT_EQ(Told(), "準備中です");
  Press("OK");

  tap();
  Press("はい");
  // The price was asked before the opening date and is accepted after it, so the story must come
  // free of charge, with a message that says why.
  ItIs("2027-02-01 12:00:00");  // while he thinks about it
  Press("はい");
  EXPECT_EQ(Told(), "公開日時を過ぎたため\n貝がら消費なしで再生します");
  Press("OK");
  EXPECT_EQ(Told(), "準備中です");
  Press("OK");
  EXPECT_EQ(Loaded(), "LibraryEventList");
  // Neither way has taken anything from the stock.
  EXPECT_EQ(user.user_item.front().amount, 1200);
  TakeLog();  // no event has a banner
}

/// Nobody hands these stories out yet: the test does.
TEST_F(Events, TheEndOfAStoryOffersTheNextOneOrLeadsBackToItsPlace) {
  Add(1);
  master.m_event_book_room_novel = {{.event_id = 1, .stage_id = 11, .order_no = 1},
                                    {.event_id = 1, .stage_id = 12, .order_no = 2}};
  // Set before StoriesFor is called: earlier, the unread second story couldn't follow the first,
  // and there would be nothing to offer.
  ItIs("2027-02-01 12:00:00");
  const auto stories = LibraryEventListData::Find(1)->StoriesFor({});
  // The 3 is there to be recognised: it travels with the story and must come back in the list's
  // arguments.
  const LibraryEventStoryListCanvasController::Args place{.eventId = 1, .eventListArgs = {.pageNum = 3}};
  const auto read = [&](const EventStoryData& event) {
    auto story = std::make_shared<Novel::NovelShareDataArgs>();
    story->stage_id = "990000020";
    story->prevScene = "LibraryEventStoryList";
    story->event = std::make_shared<const EventStoryData>(event);
    story->args = place;
    Come("Novel", Novel::NovelShareData(story));
    // This short text takes the place of a real scenario and brings the story to its end within
    // the seconds that follow.
    Page("Novel")->node->GetFirstBelow<Novel::NovelApp>()->SetText("[scene]");
    Run(3);
  };
  const auto expectPlace = [&] {
    // A failure here leaves only this lambda, not the whole test.
    ASSERT_EQ(Loaded(), "LibraryEventStoryList");
    EXPECT_EQ(Page(Loaded())->GetArgs<LibraryEventStoryListCanvasController::Args>().eventListArgs.pageNum, 3);
    Come("A");
  };
  // The last story has none after it, so its end leads back without a question.
  read(stories[1]);
  expectPlace();
  for (const char* answer : {"いいえ", "はい"}) {
    read(stories[0]);
    EXPECT_EQ(Told(), "次のストーリーがあります\n続けてストーリーを再生しますか？");
    Press(answer);
    // Made a string so that the texts are compared and not two pointers.
    if (answer == std::string("はい")) {
      EXPECT_EQ(Told(), "準備中です");
      Press("OK");
    }
    Run(2);
    expectPlace();
  }
}

}  // namespace
