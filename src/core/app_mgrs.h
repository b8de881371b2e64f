#pragma once

namespace Zeph {

class AppAudioManager;
class AppRootManager;
class AppSoundBankRegistry;
class FileManager;
class MovieManager;

/// The roads to the managers that live for the whole run.
namespace AppMgrs {

/// None before the manager object exists; then the three below are none, too.
AppRootManager* App();
AppAudioManager* Audio();
AppSoundBankRegistry* SoundBanks();
MovieManager* Movie();

FileManager& FileMgr();

}  // namespace AppMgrs
}  // namespace Zeph
