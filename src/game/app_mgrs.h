#pragma once

namespace Zeph {

class AppAudioManager;
class AppRootManager;
class AppSoundBankRegistry;
class FileManager;
class MovieManager;

/// Access to the managers that live as long as the game.
namespace AppMgrs {

/// None before the manager object exists; the same holds for the three below.
AppRootManager* App();
AppAudioManager* Audio();
AppSoundBankRegistry* SoundBanks();
MovieManager* Movie();

FileManager& FileMgr();

}  // namespace AppMgrs
}  // namespace Zeph
