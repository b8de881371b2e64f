#pragma once

#include <chrono>
#include <fstream>
#include <string>
#include <string_view>

#include "core/engine.h"
#include "engine/base/routine.h"

namespace Zeph {

class AccessContainer;

/// Receives the answer to a request, piece by piece.
class DownloadHandler {
 public:
  using Clock = std::chrono::steady_clock;

  explicit DownloadHandler(std::chrono::milliseconds limit) : patience(limit), endTime(Clock::now() + limit) {}
  virtual ~DownloadHandler() = default;

  /// False ends the transfer.
  virtual bool ReceiveData(std::string_view data);
  /// All of it has come.
  virtual Routine Complete() { co_return; }
  /// Nothing has come for too long.
  bool CheckTimeOut() const { return Clock::now() > endTime; }

  /// Empty when it went into a file.
  const std::string& GetText() const { return responseData; }

  bool isError = false;
  std::string errTitle;
  std::string errMsg;

 protected:
  void Fail(const std::string& message);
  /// Something has come.
  void Progress() { endTime = Clock::now() + patience; }

 private:
  const std::chrono::milliseconds patience;
  Clock::time_point endTime;
  std::string responseData;
};

/// Writes a resource where it is kept. The file is there when it is whole and right, and not before.
class FileDownloadHandler : public DownloadHandler {
 public:
  FileDownloadHandler(const AccessContainer& worker, std::chrono::milliseconds limit);
  ~FileDownloadHandler() override;

  bool ReceiveData(std::string_view data) override;
  Routine Complete() override;

 private:
  const std::string name;
  const std::string path;
  const std::string pathBeside;
  std::ofstream beside;
};

}  // namespace Zeph
