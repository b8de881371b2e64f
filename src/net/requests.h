#pragma once

#include <string>

#include "net/connect_container.h"

namespace Zeph {

class GameLibData;
struct Common;

/// How tables, pictures and rules send requests and loads; pages have GameManager for it.
namespace Requests {

/// Loads a resource. The answer comes on a later frame, once: none when it can't be read.
void Download(ConnectContainer request, Access::Download kind, bool isCache = true);
/// The same for a table or a list of files.
void DownloadTable(ConnectContainer request, bool isCrypt);
void AskGameLibrary(ConnectContainer request);

// ---- what they ask of the game that they work for; it stands above them, and answers in game/game_manager.cpp

/// Sends an API request.
void Send(ConnectContainer request);
/// Whether the game itself answers this path.
bool IsAnswered(const std::string& path);
/// What the last server answer said about the service.
Common& LastWord();
/// Whether that leads the player away from his page: then he has been told.
bool IsServiceInTheWay(bool isUpdateCheck);
GameLibData& Library();
/// The token by which a server knows the player.
const std::string& AuthToken();
/// These abandon all pending work.
void GoTitle();
void GoMaintenance();

}  // namespace Requests
}  // namespace Zeph
