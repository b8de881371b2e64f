#pragma once

#include <string>
#include <vector>

namespace Zeph {

class ConnectContainer;

namespace ServerConfig {
struct ServerInfo;
}

/// How a request looks to a server.
namespace ServerRequest {

std::string GetUrl(const ConnectContainer& request, const ServerConfig::ServerInfo& server);
/// The body: what the caller asks, and what the server wants to know about the game and its device.
std::string GetRequestFormat(const ConnectContainer& request);
/// The headers, each as "Name: value". Takes the body before it is enciphered.
std::vector<std::string> CreateHeaderInfo(const ConnectContainer& request, const std::string& body);

}  // namespace ServerRequest
}  // namespace Zeph
