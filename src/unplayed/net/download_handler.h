#pragma once

#include <chrono>
#include <fstream>
#include <string>
#include <string_view>

namespace Zeph {

class AccessContainer;

/// Receives the answer to a request, piece by piece.
class DownloadHandler {
 public:
  using Clock = std::chrono::steady_clock;

  DownloadHandler(const AccessContainer& worker, std::chrono::milliseconds patience);
  virtual ~DownloadHandler() = default;

  /// False ends the transfer.
  virtual bool ReceiveData(std::string_view data);
  /// All of it has come.
  virtual void Complete() {}
  /// Nothing has come for too long.
  bool CheckTimeOut() const { return Clock::now() > endTime; }

  /// Empty when only the file was wanted.
  const std::string& GetText() const { return responseData; }

  bool isError = false;
  std::string errTitle;
  std::string errMsg;

 protected:
  void Fail(const std::string& message);

 private:
  const std::chrono::milliseconds patience;
  Clock::time_point endTime;
  const bool keepsBody;
  std::string responseData;
};

/// Writes a resource where it is kept, too. The file is there when it is whole, and not before.
class FileDownloadHandler : public DownloadHandler {
 public:
  FileDownloadHandler(const AccessContainer& worker, std::chrono::milliseconds patience);
  ~FileDownloadHandler() override;

  bool ReceiveData(std::string_view data) override;
  void Complete() override;

 private:
  void Open(const AccessContainer& worker);

  std::string path;  // empty: not kept
  std::ofstream beside;
};

}  // namespace Zeph
