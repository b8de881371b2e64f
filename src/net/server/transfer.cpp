#include "net/server/transfer.h"

#include <curl/curl.h>

#include "core/config/game_config.h"
#include "net/server/download_handler.h"

namespace Zeph {

Transfer::Transfer(const std::string& address, const std::vector<std::string>& headers, DownloadHandler& receiver)
    : multi(curl_multi_init()), easy(curl_easy_init()), handler(receiver) {
  for (const std::string& header : headers) headerList = curl_slist_append(headerList, header.c_str());
  curl_easy_setopt(easy, CURLOPT_URL, address.c_str());
  curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headerList);
  curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(easy, CURLOPT_BUFFERSIZE, static_cast<long>(GameConfig::DOWNLOAD_BUFFER_SIZE));
  curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, Receive);
  curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);
}

Transfer::~Transfer() {
  if (isStarted) curl_multi_remove_handle(multi, easy);
  curl_easy_cleanup(easy);
  curl_multi_cleanup(multi);
  curl_slist_free_all(headerList);
}

void Transfer::SetBody(std::string text) {
  body = std::move(text);
  curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
  curl_easy_setopt(easy, CURLOPT_POSTFIELDS, body.data());
}

size_t Transfer::Receive(char* data, size_t size, size_t count, void* self) {
  Transfer& transfer = *static_cast<Transfer*>(self);
  return transfer.handler.ReceiveData({data, size * count}) ? size * count : 0;
}

bool Transfer::IsDone() {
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
  if (isDone && !HasFailed() && Status() == 200) handler.Complete();
  return isDone;
}

int Transfer::Status() const {
  long status = 0;
  curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
  return static_cast<int>(status);
}

std::string Transfer::Header(const char* name) const {
  curl_header* header = nullptr;
  return curl_easy_header(easy, name, 0, CURLH_HEADER, -1, &header) == CURLHE_OK ? header->value : "";
}

}  // namespace Zeph
