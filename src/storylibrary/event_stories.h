#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/date_time.h"
#include "data/records/record.h"
#include "data/records/rows.h"

namespace Zeph {
struct m_Event;
struct m_Event_Book_Room_Novel;
struct m_Event_Quest_Stage;
}  // namespace Zeph

/// The stories of events, to be read again once these have begun. No table of this edition holds any.
namespace Zeph::Quest {

/// A story that the player has read, as the server tells it.
RECORD(UserEventNovel, { int event_id = 0, quest_id = 0; });

/// One story of an event.
struct EventStoryData {
  enum class ALERT_MODE {
    NONE = 0,
    READ = 1,
    RELEASE_NOT_READ = 2,    // it is free for everybody
    EVENT_NOT_READ = 3,      // it is read in its event, which is still running
    NOT_EVENT_NOT_READ = 4,  // it opens on its date, or earlier for an item
  };

  EventStoryData(const m_Event_Book_Room_Novel& story, const m_Event& event, const m_Event_Quest_Stage& stage,
                 DateTime openForAll, bool isHave, bool isRelease, bool isEvent);
  /// Sets the story that follows, unless it can't be read yet.
  void SetNextStoryData(const EventStoryData& next);
  bool IsReadable() const { return alertMode == ALERT_MODE::READ || alertMode == ALERT_MODE::RELEASE_NOT_READ; }

  ALERT_MODE alertMode;
  std::shared_ptr<const EventStoryData> nextStoryData;
  std::string strStoryOpenDate, title;
  DateTime storyOpenDate;
  int displayOrder, stageId, eventId, questId, eventType;
  int consumeItemId, consumeItemCategory, consumeAmount;  // what opens it before its date
};

/// An event with its dates, its partners and its stories.
struct LibraryEventListData {
  /// None for an event with a missing row or an unreadable date.
  static std::optional<LibraryEventListData> Find(int eventId);
  /// The events that have begun, the latest first.
  static std::vector<LibraryEventListData> GetList();

  /// The event's stories in their order, each with the next one. Stories without a stage are left out.
  std::vector<EventStoryData> StoriesFor(const Rows<UserEventNovel>& read) const;
  std::vector<EventStoryData> Stories(const std::function<bool(int quest)>& isRead) const;
  /// Sets the state of an event's single story, which has been read when anything of the event has.
  void SetNovelCondition(const Rows<UserEventNovel>& read);
  std::string Period() const;

  int id = 0;
  std::string eventTitle, imgOnPath;
  DateTime openDate, closeDate, storyOpenDate;
  std::vector<int> memberIdList;
  Row<m_Event> mstEvent;
  /// The event has a single story, which is read directly from the list of events.
  bool hasOneStory = false;
  std::optional<EventStoryData> eventStoryData;  // that story, once the server has told whether it was read
};

}  // namespace Zeph::Quest
