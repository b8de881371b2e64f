#pragma once

#include <functional>
#include <vector>

#include "storylibrary/event_stories.h"
#include "ui/system/base_content_page.h"

namespace Zeph::Quest {

/// What the pages of the events do with a story: say why it waits, offer to open it early, read it.
class LibraryEventManager : public BaseContentPage {
 protected:
  /// As the story stands. The reader comes back to this page, with these arguments.
  void SetModalByAlert(const EventStoryData& story, std::any back);
  /// What the player has read of these events; nothing when nobody answers.
  void GetUserEventNovel(const std::vector<int>& eventIds, std::function<void(const Rows<UserEventNovel>&)> told);
};

}  // namespace Zeph::Quest
