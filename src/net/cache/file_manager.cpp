#include "net/cache/file_manager.h"

namespace Zeph {

FileManager& FileManager::Instance() {
  static FileManager manager;
  return manager;
}

Routine FileManager::InitIE() {
  isReady = true;
  co_return;
}

}  // namespace Zeph
