#include "net/server_config.h"

namespace Zeph::ServerConfig {
namespace {

const std::map<std::string_view, std::string_view> apiErrorCode{
    {"home/top", "48"},
    {"init/blank", "49"},
    {"item/use", "50"},
    {"master/data/list", "56"},
    {"quest/mainmember/change", "71"},
    {"quest/mainmember/reset", "72"},
    {"quest/novel/end", "73"},
    {"quest/novel/history", "74"},
    {"quest/novel/resource", "75"},
    {"quest/novel/start", "76"},
    {"resource/data/list", "78"},
    {"shop/book", "79"},
    {"shop/buy/item", "80"},
    {"shop/novel/open", "83"},
    {"subtutorial/save", "85"},
    {"tutorial/load", "86"},
    {"tutorial/save", "87"},
    {"user/album/list", "88"},
    {"user/data/list", "89"},
    {"user/init", "93"},
    {"user/name", "94"},
};

}  // namespace

std::map<ServerType, ServerInfo> serverList{
    {ServerType::DEV_FRONT3,
     ServerInfo("http://127.0.0.1:8080/", "", "http://127.0.0.1:8080/{0}{1}{2}", "", "DEV_FRONT3")},
};
ServerType ActiveServer = ServerType::RELEASE;

std::string ApiErrorCode(std::string_view path) {
  const auto found = apiErrorCode.find(path);
  return found == apiErrorCode.end() ? "" : "AP" + std::string(found->second);
}

}  // namespace Zeph::ServerConfig
