/*
 * Binds cue sheets to the sound engine and lists them by bind type, so that they can be released
 * in groups. The Add functions end in Bind, which checks the files, refuses duplicates and lists a
 * name only after the engine has taken it. Removal goes by that list, so a sheet bound elsewhere
 * is left alone.
 */
#include "core/sound/app_sound_bank_registry.h"

#include <algorithm>
#include <utility>

#include "core/define_app.h"
#include "engine/app.h"
#include "engine/scene/template.h"
#include "engine/sound/sound.h"

namespace Zeph {
namespace {

namespace fs = std::filesystem;

const Kind<AppSoundBankRegistry> kind("AppSoundBankRegistry");

fs::path SheetOf(fs::path file) { return file.replace_extension(".acb"); }
fs::path BankOf(fs::path file) { return file.replace_extension(".awb"); }

/// In a folder that nobody may look into there is nothing.
bool IsThere(const fs::path& file) {
  // With an error code, exists answers false where it would otherwise throw.
  std::error_code closed;
  return fs::exists(file, closed);
}

}  // namespace

void AppSoundBankRegistry::Initialize(const std::string& acfFilePath) {
  App::Get().sound.Configure(acfFilePath, strDpBusSetting);
  hasSoundConfig = true;
}

/// Another registry's stays: a second manager object goes as soon as it comes.
void AppSoundBankRegistry::RemoveSoundConfigFile() {
  if (std::exchange(hasSoundConfig, false)) App::Get().sound.ForgetConfiguration();
}

bool AppSoundBankRegistry::Bind(const std::string& name, BIND_TYPE bindType, const fs::path& sheet,
                                const fs::path& bank) {
  if (bindType == BIND_TYPE::NONE || !IsThere(sheet)) return false;
  std::vector<std::string>& names = bindList[bindType];
  // Duplicates are refused within one bind type only; under another type the engine decides.
  if (std::ranges::find(names, name) != names.end()) return false;
  // A missing wave bank is no failure here: the engine gets an empty path instead.
  if (!App::Get().sound.Bind(name, sheet, IsThere(bank) ? bank : fs::path())) return false;
  names.push_back(name);
  return true;
}

bool AppSoundBankRegistry::AddCueSheetFile(const std::string& fileName, BIND_TYPE bindType) {
  return Bind(fileName, bindType, DEFINE_APP::FILE::GetTempPathCueSheet(fileName), {});
}

bool AppSoundBankRegistry::AddStreamingFile(const std::string& fileName, BIND_TYPE bindType) {
  const fs::path bank = DEFINE_APP::FILE::GetTempPathWaveBank(fileName);
  // The binding is listed under the wave bank's name, so RemoveCueSheetFile needs that name, not
  // the sheet's.
  return IsThere(bank) &&
         Bind(fileName, bindType, DEFINE_APP::FILE::GetTempPathCueSheet(SheetOf(fileName).string()), bank);
}

bool AppSoundBankRegistry::AddBuiltInFile(const std::string& fileName, BIND_TYPE bindType) {
  // AddCueSheet would accept a wave bank and swap its extension, so it is turned away here.
  return fs::path(fileName).extension() != ".awb" && AddCueSheet(fileName, bindType);
}

bool AppSoundBankRegistry::AddCueSheet(const std::string& fileName, BIND_TYPE bindType, const fs::path& bank) {
  // "/m/bgm.awb" is listed as "bgm.awb", while the sheet that gets bound is "/m/bgm.acb".
  return Bind(fs::path(fileName).filename().string(), bindType, SheetOf(fileName),
              bank.empty() ? BankOf(fileName) : bank);
}

void AppSoundBankRegistry::RemoveCueSheetFile(const std::string& name, BIND_TYPE bindType) {
  if (std::erase(bindList[bindType], name) > 0) App::Get().sound.Unbind(name);
}

void AppSoundBankRegistry::RemoveCueSheetFile(BIND_TYPE bindType) {
  // A copy, because each removal erases from the list itself.
  const std::vector<std::string> names = bindList[bindType];
  for (const std::string& name : names) RemoveCueSheetFile(name, bindType);
}

void AppSoundBankRegistry::ResetBind() {
  // A new bind type has to be added here, or its sheets stay bound after the registry has gone.
  for (const BIND_TYPE type : {BIND_TYPE::MAIN_SCENE, BIND_TYPE::TEMP}) RemoveCueSheetFile(type);
  RemoveSoundConfigFile();
}

}  // namespace Zeph
