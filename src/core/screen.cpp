/*
 * Hands a notice to the current screen, or logs "title: text".
 */
#include "core/screen.h"

#include "engine/base/log.h"

namespace Zeph {

void Tell(const Notice& notice) {
  Screen* screen = Screen::Instance();
  screen ? screen->Tell(notice) : LogError(notice.title + ": " + notice.text);
}

}  // namespace Zeph
