#include "net/cache/file_manager.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "core/config/sound.h"
#include "core/memory.h"
#include "core/message_config.h"
#include "core/screen.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/store/damaged_files.h"
#include "engine/store/package.h"
#include "net/cache/load.h"
#include "net/cache/resource_data_pack.h"
#include "net/cache/util_file.h"

namespace Zeph {
namespace {

namespace fs = std::filesystem;

struct Medium {
  fs::path source;
  SysVersionResourceLocalDataNew wanted;
};

/// The built-in files, then the sounds of the version list. One that didn't ship is missed by whoever plays it.
std::vector<Medium> Media() {
  const fs::path package = App::Get().package.Folder();
  std::vector<Medium> files;
  const auto add = [&](const char* folder, const std::string& name) {
    const fs::path source = package / folder / name;
    std::error_code unknown;  // what the disk can't tell of is missed when it's copied
    if (!fs::exists(source, unknown) && !unknown) return;
    const auto listed = Cache::resource().IsNewer(name) ? std::nullopt : FileManager::CheckDb(name);
    const uint64_t size = fs::file_size(source, unknown);
    files.push_back({source, listed ? *listed : SysVersionResourceLocalDataNew{0, name, size}});
  };
  for (const char* name : GameConfig::Sound::builtinMediaFiles) add("buildin", name);
  const auto now = Cache::resource().md5DB();
  for (const auto& [name, record] : *now) {
    const bool isSound = record.file_type == static_cast<int>(ResourceDataPack::FileType::SOUND);
    if (isSound && record.front_remove_flg == 0) add("data", name);
  }
  return files;
}

/// Answers the folder if it has changed. A game that is closed meanwhile doesn't wait for the rest.
std::shared_ptr<MediaFolder> CopyPresetFile(const std::vector<Medium>& media, const fs::path& to,
                                            std::atomic<bool>& isIncomplete) {
  const auto folder = std::make_shared<MediaFolder>(to);
  std::set<std::string> names;
  for (const Medium& each : media) names.insert(each.wanted.file_name);
  bool hasChanged = folder->KeepOnly(names);
  for (const auto& [source, wanted] : media) {
    if (ThreadManager::IsProgramEnding()) return nullptr;
    Attempt(source.string(),
            [&, &source = source, &wanted = wanted] { hasChanged |= folder->Copy(source, wanted); });
  }
  isIncomplete = !std::ranges::all_of(media, [&](const Medium& each) { return folder->Holds(each.wanted); });
  return hasChanged ? folder : nullptr;
}

/// What is gone with the game anyway isn't copied.
void LinkAll(const std::vector<Medium>& media, const fs::path& to) {
  for (const auto& [source, wanted] : media) {
    const fs::path target = to / wanted.file_name;
    std::error_code isThere;
    fs::create_directories(target.parent_path(), isThere);
    fs::create_symlink(fs::absolute(source), target, isThere);
  }
}

void TellDamage() {
  LogError("The list of resource versions can't be read");
  const Action end = [] { App::Get().Quit(); };
  if (!Screen::Instance()) return end();
  Tell({Notice::Way::OK, MessageConfig::FILE_ERROR_TITLE,
        "ゲームのデータを\n読み込めませんでした\nアプリを終了します", end});
}

}  // namespace

FileManager& FileManager::Instance() {
  static FileManager manager;
  return manager;
}

Routine FileManager::InitIE(Action startSound) {
  isReady = isCopy = isIncomplete = false;
  mended.clear();
  if (!Cache::resource().sysResourceLoadComplete) {
    TellDamage();
    co_return;
  }
  const auto media = Media();
  const std::string folder = UtilFile::LocalMediaCachePath();
  std::shared_ptr<MediaFolder> changed;
  if (UtilFile::Instance().HasTemporaryHome()) {
    LinkAll(media, folder);
  } else if (!media.empty()) {
    const auto copyAll = [this, media, folder] { return CopyPresetFile(media, folder, isIncomplete); };
    const auto load = Load<MediaFolder>::Begin(folder, copyAll, worker);
    changed = co_await load;
  }
  // The title waits for the next line, with sound or without.
  if (!media.empty()) Attempt("The sound", startSound);
  isCopy = true;
  if (changed) {
    // Whoever plays them needn't wait for the disk.
    worker.RequestWork([changed](ThreadManager::Job&) { changed->Remember(); });
    Memory::UnloadUnusedAssets();
    Memory::Collect();
    co_await NextFrame();
  }
  isReady = true;
}

void FileManager::MendMedia() {
  for (const fs::path& file : engine::TakeDamaged()) {
    const std::string folder = UtilFile::LocalMediaCachePath();
    if (!file.string().starts_with(folder) || !mended.insert(file).second) continue;
    worker.RequestWork([folder, name = file.string().substr(folder.size()), package = App::Get().package](auto&) {
      const bool isBuiltIn = package.Has("buildin/" + name);
      MediaFolder(folder).Mend(package.Folder() / (isBuiltIn ? "buildin" : "data") / name, name);
    });
  }
}

// ---------------------------------------------------------------- files beside the media

bool FileManager::LocalFileIsIn(const std::string& dir, const std::string& fileName) {
  return Package(dir).Has(Cache::resource().GetResourcesFileName(fileName));
}

Routine FileManager::SetSingleLocalData(std::string, Action callback) {
  co_await NextFrame();
  Run(callback);
}

std::optional<SysVersionResourceLocalDataNew> FileManager::CheckDb(const std::string& fileName) {
  const auto record = Cache::resource().GetResourceFileOne(fileName);
  if (!record) return {};
  const bool isHidden = ResourceDataPack::IsObfuscated(*record) && ResourceDataPack::IsCrypt(*record);
  return SysVersionResourceLocalDataNew{record->version, fileName,
                                        isHidden ? record->file_size_encrypt : record->file_size};
}

std::string FileManager::HashFilename(const std::string& filePath, bool isHashed) {
  return isHashed ? filePath : UtilFile::GetMD5Value(filePath);
}

std::string FileManager::LocalFileRead(const std::string& dir, const std::string& fileName) {
  return Package(dir).Read(fileName).value_or("");
}

Routine FileManager::LocalFileWrite(std::string dir, std::string fileName, std::string bytes, bool isHashed,
                                    Action callback) {
  const std::string target = (fs::path(dir) / HashFilename(fileName, isHashed)).string();
  ++workCount;
  const auto job = worker.RequestWork([this, target, bytes = std::move(bytes)](ThreadManager::Job&) {
    UtilFile::WriteData(target, bytes);
    --workCount;
  });
  const auto isWritten = [job] { return job->IsEnd.load(); };
  co_await NextFrame();
  co_await Until(isWritten);
  Run(callback);
}

void FileManager::LocalFileDelete(const std::string& dir, const std::string& fileName, bool isHashed) {
  std::error_code ignored;
  const fs::path file = fs::path(dir) / HashFilename(fileName, isHashed);
  if (!UtilFile::IsShipped(file)) fs::remove(file, ignored);
}

}  // namespace Zeph
