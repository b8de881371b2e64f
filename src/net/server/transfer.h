#pragma once

#include <memory>
#include <string>
#include <vector>

typedef void CURL;
typedef void CURLM;
struct curl_slist;

namespace Zeph {

class DownloadHandler;

/// One HTTP request under way. It goes on only while somebody asks how it goes, on the caller's thread; letting it
/// go aborts it.
class Transfer {
 public:
  Transfer(const std::string& address, const std::vector<std::string>& headers, DownloadHandler& receiver);
  ~Transfer();
  Transfer(const Transfer&) = delete;
  Transfer& operator=(const Transfer&) = delete;

  /// Makes it a POST.
  void SetBody(std::string text);

  /// Moves it on and tells whether it has ended.
  bool IsDone();
  /// No answer came, or not all of it.
  bool HasFailed() const { return !failure.empty(); }
  const std::string& Failure() const { return failure; }
  int Status() const;
  /// Empty when the answer has none.
  std::string Header(const char* name) const;

 private:
  static size_t Receive(char* data, size_t size, size_t count, void* self);

  CURLM* multi;
  CURL* easy;
  curl_slist* headerList = nullptr;
  DownloadHandler& handler;
  std::string body;
  std::string failure;
  bool isDone = false;
  bool isStarted = false;
};

}  // namespace Zeph
