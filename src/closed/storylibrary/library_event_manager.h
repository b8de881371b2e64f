#pragma once

#include <functional>
#include <vector>

#include "storylibrary/event_stories.h"
#include "ui/system/base_content_page.h"

namespace Zeph::Quest {

/// What the pages of the events do with a story: say why it waits, offer to open it early, read it.
class LibraryEventManager : public BaseContentPage {
 protected:
  /// Does what the story's state asks for. After reading, the player comes back to this page with the arguments
  /// `back`.
  void SetModalByAlert(const EventStoryData& story, std::any back);
  /// Asks what the player has read of these events; gives no rows when nobody answers.
  void GetUserEventNovel(const std::vector<int>& eventIds, std::function<void(const Rows<UserEventNovel>&)> told);

 private:
  /// Reads the story, whenever it runs.
  Action EventStoryStart(const EventStoryData& story, std::any back);
};

}  // namespace Zeph::Quest
