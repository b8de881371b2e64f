#include "unplayed/net/download_handler.h"

#include <filesystem>
#include <system_error>

#include "core/message_config.h"
#include "engine/store/inside.h"
#include "net/access_container.h"
#include "net/cache/util_file.h"

namespace Zeph {

namespace fs = std::filesystem;

DownloadHandler::DownloadHandler(const AccessContainer& worker, std::chrono::milliseconds limit)
    : patience(limit), endTime(Clock::now() + limit), keepsBody(!worker.container.isCacheOnly) {}

bool DownloadHandler::ReceiveData(std::string_view data) {
  endTime = Clock::now() + patience;
  if (keepsBody) responseData += data;
  return !isError;
}

void DownloadHandler::Fail(const std::string& message) {
  isError = true;
  errTitle = MessageConfig::FILE_ERROR_TITLE;
  errMsg = message;
}

FileDownloadHandler::FileDownloadHandler(const AccessContainer& worker, std::chrono::milliseconds limit)
    : DownloadHandler(worker, limit) {
  if (worker.container.isCache) Open(worker);
}

void FileDownloadHandler::Open(const AccessContainer& worker) {
  const bool isInside = StaysInside(worker.container.UrlCrypt());
  path = isInside ? worker.CachePath() : "";
  if (isInside && UtilFile::MakeDirectory(path)) beside.open(path + ".part", std::ios::binary | std::ios::trunc);
  if (!beside.is_open()) Fail("ファイルの保存に失敗しました");
}

FileDownloadHandler::~FileDownloadHandler() {
  if (path.empty()) return;
  beside.close();
  std::error_code error;
  fs::remove(path + ".part", error);
}

bool FileDownloadHandler::ReceiveData(std::string_view data) {
  if (isError) return false;
  if (!path.empty() && !beside.write(data.data(), static_cast<std::streamsize>(data.size()))) {
    Fail("端末の容量が足りません");
  }
  return DownloadHandler::ReceiveData(data);
}

void FileDownloadHandler::Complete() {
  if (path.empty() || isError) return;
  beside.close();
  if (!beside) return Fail("端末の容量が足りません");
  std::error_code error;
  fs::rename(path + ".part", path, error);
  if (error) Fail("ファイルの保存に失敗しました");
}

}  // namespace Zeph
