/*
 * Builds the library's event stories from the master tables and works out whether the player can
 * read each one. Find gathers one event, GetList the events that have a room and have begun, and
 * Stories turns an event's rows into sorted entries. Both StoriesFor and SetNovelCondition go
 * through Stories and differ in what counts as read: the former asks for each quest, the latter
 * for the event as a whole.
 */
#include "storylibrary/event_stories.h"

#include <algorithm>

#include "core/util_string.h"
#include "core/utility_date_time.h"
#include "data/master_data_pack.h"
#include "data/packs.h"

namespace Zeph::Quest {
namespace {

using namespace UtilityDateTime;

constexpr const char* EVENT_STORY_BANNER = "banner_{0}";
constexpr const char* EVENT_PERIOD = "開催期間：{0}〜{1}";

/// Writes a date as the pattern says: "2027/01/15 20:00".
std::string Shown(DateTime date, std::string_view pattern) {
  // Of the pattern only the length counts. "yyyy/MM/dd" has 10 characters, so a date text that
  // begins with 2027-01-15 is cut after the 15 and becomes 2027/01/15.
  std::string text = GetBaseChangeDateFormat(date).substr(0, pattern.size());
  std::ranges::replace(text, '-', '/');
  return text;
}

}  // namespace

// ---------------------------------------------------------------- a story

EventStoryData::EventStoryData(const m_Event_Book_Room_Novel& story, const m_Event& event,
                               const m_Event_Quest_Stage& stage, DateTime openForAll, bool isHave, bool isRelease,
                               bool isEvent)
    : alertMode(isHave      ? ALERT_MODE::READ
                : isRelease ? ALERT_MODE::RELEASE_NOT_READ
                : isEvent   ? ALERT_MODE::EVENT_NOT_READ
                            : ALERT_MODE::NOT_EVENT_NOT_READ),
      strStoryOpenDate(Shown(openForAll, "yyyy/MM/dd HH:mm")),
      title(story.title),
      storyOpenDate(openForAll),
      displayOrder(story.order_no),
      stageId(story.stage_id),
      eventId(story.event_id),
      questId(stage.quest_id),
      eventType(event.event_type),
      consumeItemId(story.item_id),
      consumeItemCategory(story.item_category),
      consumeAmount(story.amount) {}

void EventStoryData::SetNextStoryData(const EventStoryData& next) {
  // Stores a copy, so later changes to the next story don't reach this one. A story that can't be
  // read yet leaves the pointer empty.
  nextStoryData = next.IsReadable() ? std::make_shared<const EventStoryData>(next) : nullptr;
}

// ---------------------------------------------------------------- an event

std::optional<LibraryEventListData> LibraryEventListData::Find(int eventId) {
  const auto event = Master().m_event.Find(&m_Event::event_id, eventId);
  const auto words = Master().m_event_param.Find(&m_Event_Param::event_id, eventId);
  if (!event || !words) return {};
  const auto open = ReadDate(event->play_open_date), close = ReadDate(event->play_close_date),
             openForAll = ReadDate(event->story_open_date);
  if (!open || !close || !openForAll) return {};
  LibraryEventListData found{.id = eventId,
                             .eventTitle = words->title,
                             .imgOnPath = UtilString::Format(EVENT_STORY_BANNER, eventId),
                             .openDate = *open,
                             .closeDate = *close,
                             .storyOpenDate = *openForAll,
                             .memberIdList = {},
                             .mstEvent = event,
                             .eventStoryData = {}};
  for (const m_Event_Book_Room& partner : Master().m_event_book_room) {
    if (partner.event_id == eventId) found.memberIdList.push_back(partner.member_id);
  }
  // Only the number matters here, so no read stories are passed. The count leaves out stories
  // without a stage, just as the list itself does.
  found.hasOneStory = found.StoriesFor({}).size() == 1;
  return found;
}

std::vector<LibraryEventListData> LibraryEventListData::GetList() {
  std::vector<LibraryEventListData> events;
  for (const m_Event_Book_Room& room : Master().m_event_book_room) {
    // An event has a row for each of its partners; without this test it would be listed once for
    // each of them.
    if (std::ranges::find(events, room.event_id, &LibraryEventListData::id) != events.end()) continue;
    const auto event = Find(room.event_id);
    if (event && IsPeriodAfter(event->openDate)) events.push_back(*event);
  }
  // Events that open at the same time keep the order of the table.
  std::ranges::stable_sort(events, std::greater(), &LibraryEventListData::openDate);
  return events;
}

std::vector<EventStoryData> LibraryEventListData::StoriesFor(const Rows<UserEventNovel>& read) const {
  return Stories([&read](int quest) { return read.Find(&UserEventNovel::quest_id, quest) != nullptr; });
}

std::vector<EventStoryData> LibraryEventListData::Stories(const std::function<bool(int quest)>& isRead) const {
  // Worked out once for the whole list, so that a date passing meanwhile can't give two stories
  // different states.
  const bool isRelease = IsPeriodAfter(storyOpenDate), isEvent = IsPeriodDuring(openDate, closeDate);
  std::vector<EventStoryData> stories;
  for (const m_Event_Book_Room_Novel& story : Master().m_event_book_room_novel) {
    const auto stage = Master().m_event_quest_stage.Find(&m_Event_Quest_Stage::stage_id, story.stage_id);
    // The stage is needed for its quest, by which reading is judged.
    if (story.event_id != id || !stage) continue;
    stories.emplace_back(story, *mstEvent, *stage, storyOpenDate, isRead(stage->quest_id), isRelease, isEvent);
  }
  // Must come before the linking, which joins neighbours. With three stories the loop first gives
  // the second a copy of the third, then the first a copy of the second, which already holds its
  // link. The other way round, that copy would lack it.
  std::ranges::stable_sort(stories, {}, &EventStoryData::displayOrder);
  // Begins at the end, because each story holds a copy of the next one.
  for (size_t i = stories.size(); i > 1; --i) stories[i - 2].SetNextStoryData(stories[i - 1]);
  return stories;
}

void LibraryEventListData::SetNovelCondition(const Rows<UserEventNovel>& read) {
  const bool isRead = read.Find(&UserEventNovel::event_id, id) != nullptr;
  // Needs an event with at least one story, as hasOneStory promises: front() of an empty list is
  // undefined. The quest is ignored, since one answer holds for the whole event.
  eventStoryData = Stories([isRead](int) { return isRead; }).front();
}

std::string LibraryEventListData::Period() const {
  return UtilString::Format(EVENT_PERIOD, Shown(openDate, "yyyy/MM/dd"), Shown(closeDate, "yyyy/MM/dd"));
}

}  // namespace Zeph::Quest
