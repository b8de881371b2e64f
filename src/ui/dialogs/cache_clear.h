#pragma once

#include <functional>

#include "core/engine.h"
#include "core/thread_manager.h"

namespace Zeph {

class BaseContentPage;

/// Deletes files that the game can fetch again: asks first, and tells how it went. A page has one as its member.
class CacheClear {
 public:
  struct Words {
    const char *title, *question;
    const char *doneTitle, *done;
    const char *failedTitle, *failed;
  };
  using Job = std::function<void(ThreadManager::Job&)>;

  CacheClear(BaseContentPage& owner, ThreadManager& worker) : page(owner), threadManager(worker) {}

  void Ask(const Words& words, const Job& remove);

 private:
  void Clear(const Words& words, const Job& remove);

  BaseContentPage& page;
  ThreadManager& threadManager;
  bool isPushCacheClear = false;  // a second tap deletes nothing more
};

}  // namespace Zeph
