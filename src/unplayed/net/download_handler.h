#pragma once

#include <chrono>
#include <cstdint>
#include <fstream>
#include <string>
#include <string_view>

#include "core/engine.h"
#include "engine/base/routine.h"

namespace Zeph {

class AccessContainer;

/// Receives the answer to a request, piece by piece. One that doesn't end is broken off.
class DownloadHandler {
 public:
  using Clock = std::chrono::steady_clock;
  /// Thirty-five times the list of all files, the longest answer of all. Read as JSON it may take sixteen times as
  /// much.
  static constexpr uint64_t LONGEST_ANSWER = 8 << 20;
  /// Fifteen times the largest file that ships.
  static constexpr uint64_t LARGEST_FILE = 64 << 20;

  DownloadHandler(std::chrono::milliseconds limit, uint64_t mostBytes)
      : patience(limit), endTime(Clock::now() + limit), most(mostBytes) {}
  virtual ~DownloadHandler() = default;

  /// False ends the transfer.
  virtual bool ReceiveData(std::string_view data);
  /// All of it has come.
  virtual Routine CompleteContent() { co_return; }
  /// Nothing has come for too long.
  bool CheckTimeOut() const { return Clock::now() > endTime; }

  /// Empty when it went into a file.
  const std::string& GetText() const { return responseData; }

  bool isError = false;
  std::string errTitle;
  std::string errMsg;

 protected:
  void Fail(const std::string& message);
  /// Something has come; false when it is too much.
  bool Progress(std::string_view data);

 private:
  const std::chrono::milliseconds patience;
  Clock::time_point endTime;
  const uint64_t most;
  uint64_t received = 0;
  std::string responseData;
};

/// Writes a resource where it is kept. The file is there when it is whole and right, and not before.
class FileDownloadHandler : public DownloadHandler {
 public:
  FileDownloadHandler(const AccessContainer& worker, std::chrono::milliseconds limit);
  ~FileDownloadHandler() override;

  bool ReceiveData(std::string_view data) override;
  Routine CompleteContent() override;

 private:
  const std::string name;
  const std::string path;
  const std::string pathBeside;
  std::ofstream beside;
};

}  // namespace Zeph
