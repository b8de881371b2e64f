/*
 * Takes in an answer piece by piece, either into memory or into a file. Both kinds of handler pass
 * each piece through Progress, which renews the deadline and counts the bytes, and both note
 * errors through Fail. The file handler writes to a ".part" file beside the target, and
 * CompleteContent renames it once its checksum is right.
 */
#include "unplayed/net/download_handler.h"

#include <exception>
#include <filesystem>
#include <stdexcept>
#include <system_error>

#include "core/message_config.h"
#include "engine/store/inside.h"
#include "net/access_container.h"
#include "net/cache/util_file.h"
#include "unplayed/net/kept_files.h"

namespace Zeph {

namespace fs = std::filesystem;

bool DownloadHandler::Progress(std::string_view data) {
  // The limit is on silence, not on the whole transfer: each piece starts it afresh.
  endTime = Clock::now() + patience;
  received += data.size();
  return received <= most;
}

bool DownloadHandler::ReceiveData(std::string_view data) {
  try {
    if (!Progress(data)) throw std::length_error("サーバの応答が長すぎます");
    responseData += data;
  } catch (const std::exception& error) {
    // Catches the length error thrown above as well as a failed allocation while appending.
    Fail(std::string("予期せぬエラーが発生しました:") + error.what());
  }
  return !isError;
}

void DownloadHandler::Fail(const std::string& message) {
  isError = true;
  errTitle = MessageConfig::FILE_ERROR_TITLE;
  errMsg = message;
}

FileDownloadHandler::FileDownloadHandler(const AccessContainer& worker, std::chrono::milliseconds limit)
    : DownloadHandler(limit, KeptFiles::MostBytes(worker.container.Url())),
      name(worker.container.Url()),
      path(worker.CachePath()),
      pathBeside(StaysInside(worker.container.UrlCrypt()) ? path + ".part" : "") {
  if (UtilFile::MakeDirectory(pathBeside)) beside.open(pathBeside, std::ios::binary | std::ios::trunc);
  // Failing here makes ReceiveData refuse the first piece and CompleteContent return at once.
  if (!beside.is_open()) Fail("ファイルの保存に失敗しました");
}

/// What never became whole goes.
FileDownloadHandler::~FileDownloadHandler() {
  std::error_code isKept;
  // After a successful rename there is nothing left to remove. The error code keeps the destructor
  // from throwing.
  fs::remove(pathBeside, isKept);
}

bool FileDownloadHandler::ReceiveData(std::string_view data) {
  if (isError) return false;
  if (!Progress(data)) {
    Fail("ファイルの保存に失敗しました(2)");
  } else if (!beside.write(data.data(), static_cast<std::streamsize>(data.size()))) {
    Fail(MessageConfig::FULL_DEVICE_MESSAGE);
  }
  return !isError;
}

Routine FileDownloadHandler::CompleteContent() {
  if (isError) co_return;
  beside.close();
  // Closing writes out what is still buffered, so a full device may show only now.
  if (!beside) co_return Fail(MessageConfig::FULL_DEVICE_MESSAGE);
  const auto check = KeptFiles::CheckSum(name, pathBeside);
  const bool isRight = co_await check != nullptr;
  std::error_code error;
  // Asked before the rename, which itself takes the file away from this path.
  const bool isLost = !fs::exists(pathBeside, error);  // somebody has cleared the folder meanwhile
  if (isRight) fs::rename(pathBeside, path, error);
  if (isLost || error) co_return Fail("ファイルの保存に失敗しました(1)");
  if (!isRight) Fail("ファイルの保存に失敗しました(2)");
}

}  // namespace Zeph
