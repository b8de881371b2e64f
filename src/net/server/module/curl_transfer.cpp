#include <curl/curl.h>

#include <utility>

#include "core/config/game_config.h"
#include "net/server/transfer.h"

namespace Zeph {
namespace {

class CurlTransfer : public Transfer {
 public:
  CurlTransfer(const std::string& address, const std::vector<std::string>& headers, Receiver receiver);
  ~CurlTransfer() override;
  CurlTransfer(const CurlTransfer&) = delete;
  CurlTransfer& operator=(const CurlTransfer&) = delete;

  void SetBody(std::string text) override;
  void SetForm(const std::vector<Field>& fields) override;
  bool IsDone() override;
  int Status() const override;
  std::string Header(const char* name) const override;

 private:
  static size_t Receive(char* data, size_t size, size_t count, void* self);

  CURLM* multi;
  CURL* easy;
  curl_slist* headerList = nullptr;
  curl_mime* form = nullptr;
  const Receiver receive;
  std::string body;
  bool isDone = false;
  bool isStarted = false;
};

CurlTransfer::CurlTransfer(const std::string& address, const std::vector<std::string>& headers, Receiver receiver)
    : multi(curl_multi_init()), easy(curl_easy_init()), receive(std::move(receiver)) {
  for (const std::string& header : headers) headerList = curl_slist_append(headerList, header.c_str());
  curl_easy_setopt(easy, CURLOPT_URL, address.c_str());
  curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headerList);
  curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(easy, CURLOPT_BUFFERSIZE, static_cast<long>(GameConfig::DOWNLOAD_BUFFER_SIZE));
  curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, Receive);
  curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);
}

CurlTransfer::~CurlTransfer() {
  if (isStarted) curl_multi_remove_handle(multi, easy);
  curl_easy_cleanup(easy);
  curl_mime_free(form);
  curl_multi_cleanup(multi);
  curl_slist_free_all(headerList);
}

void CurlTransfer::SetBody(std::string text) {
  body = std::move(text);
  curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
  curl_easy_setopt(easy, CURLOPT_POSTFIELDS, body.data());
}

void CurlTransfer::SetForm(const std::vector<Field>& fields) {
  curl_mime_free(form);
  form = curl_mime_init(easy);
  for (const Field& field : fields) {
    curl_mimepart* part = curl_mime_addpart(form);
    curl_mime_name(part, field.name.c_str());
    curl_mime_data(part, field.content.data(), field.content.size());
    if (!field.fileName.empty()) curl_mime_filename(part, field.fileName.c_str());
    if (!field.contentType.empty()) curl_mime_type(part, field.contentType.c_str());
  }
  curl_easy_setopt(easy, CURLOPT_MIMEPOST, form);
}

size_t CurlTransfer::Receive(char* data, size_t size, size_t count, void* self) {
  CurlTransfer& transfer = *static_cast<CurlTransfer*>(self);
  return transfer.receive({data, size * count}) ? size * count : 0;
}

bool CurlTransfer::IsDone() {
  if (isDone) return true;
  if (!isStarted) curl_multi_add_handle(multi, easy);
  isStarted = true;
  int running = 0, left = 0;
  curl_multi_perform(multi, &running);
  while (const CURLMsg* message = curl_multi_info_read(multi, &left)) {
    if (message->msg != CURLMSG_DONE) continue;
    isDone = true;
    if (message->data.result != CURLE_OK) failure = curl_easy_strerror(message->data.result);
  }
  return isDone;
}

int CurlTransfer::Status() const {
  long status = 0;
  curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
  return static_cast<int>(status);
}

std::string CurlTransfer::Header(const char* name) const {
  curl_header* header = nullptr;
  return curl_easy_header(easy, name, 0, CURLH_HEADER, -1, &header) == CURLHE_OK ? header->value : "";
}

std::unique_ptr<Transfer> Make(const std::string& address, const std::vector<std::string>& headers,
                               Transfer::Receiver receiver) {
  return std::make_unique<CurlTransfer>(address, headers, std::move(receiver));
}

}  // namespace
}  // namespace Zeph

extern "C" const Zeph::TransferMaker makeTransfer = Zeph::Make;
