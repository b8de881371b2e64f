#include "engine/store/settings.h"

#include <algorithm>
#include <iterator>
#include <stdexcept>
#include <utility>

#include "engine/base/log.h"
#include "engine/store/aside.h"
#include "engine/store/json.h"
#include "engine/store/package.h"
#include "engine/store/whole_file.h"

namespace engine {
namespace {

constexpr double saveAfter = 1;
/// Stored until the player has been told.
constexpr const char* lossKey = "SettingsWereLost";
// The kind stands beside the value: 1 and 1.0 are different settings.
constexpr const char* kinds[] = {"int", "float", "long", "text"};

}  // namespace

Settings::Settings(std::filesystem::path storedIn) : file(std::move(storedIn)) {
  if (!file.empty()) ReadAll();
}

/// Whatever lies there, the game starts.
void Settings::ReadAll() {
  isUnread = false;
  if (!Attempt("The stored settings", [this] { Load(); })) isUnread = true;
  isChanged |= isUnread;
}

void Settings::Load() {
  isBlank = true;
  std::error_code error;
  if (!std::filesystem::exists(file, error) && !error) return;
  const auto text = Package(file.parent_path()).Read(file.filename().string());
  const auto stored = text ? nlohmann::json::parse(*text, nullptr, false) : nlohmann::json();
  if (!stored.is_object()) throw std::runtime_error("can't be read; the game starts with none");
  isBlank = false;
  for (const auto& [key, entry] : stored.items()) {
    isUnread |= !Attempt("Stored setting " + key, [&, key = key, entry = entry] {
      const std::string kind = entry.at(0);
      if (kind == kinds[0]) values.emplace(key, entry.at(1).get<int>());
      if (kind == kinds[1]) values.emplace(key, entry.at(1).get<float>());
      if (kind == kinds[2]) values.emplace(key, entry.at(1).get<int64_t>());
      if (kind == kinds[3]) values.emplace(key, entry.at(1).get<std::string>());
      if (std::ranges::find(kinds, kind) == std::end(kinds)) throw std::runtime_error("nobody knows " + kind);
    });
  }
}

template <class T>
T Settings::Read(std::string_view key, T missing) const {
  const auto found = values.find(key);
  const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
  return value ? *value : missing;
}

int Settings::GetInt(std::string_view key, int missing) const { return Read(key, missing); }
float Settings::GetFloat(std::string_view key, float missing) const { return Read(key, missing); }
int64_t Settings::GetLong(std::string_view key, int64_t missing) const { return Read(key, missing); }
std::string Settings::GetString(std::string_view key, std::string_view missing) const {
  return Read(key, std::string(missing));
}

void Settings::SetInt(std::string_view key, int value) { Write(key, value); }
void Settings::SetFloat(std::string_view key, float value) { Write(key, value); }
void Settings::SetLong(std::string_view key, int64_t value) { Write(key, value); }
void Settings::SetString(std::string_view key, std::string_view value) { Write(key, std::string(value)); }

void Settings::Write(std::string_view key, Value value) {
  const auto [found, isNew] = values.try_emplace(std::string(key));
  if (!isNew && found->second == value) return;
  found->second = std::move(value);
  isChanged = true;
}

void Settings::Delete(std::string_view key) {
  const auto found = values.find(key);
  if (found == values.end()) return;
  values.erase(found);
  isChanged = true;
}

void Settings::DeleteAll() {
  isChanged = isChanged || !values.empty();
  values.clear();
}

bool Settings::PutUnreadAside() {
  if (isUnread) ReadAll();  // somebody may have opened the folder meanwhile
  const auto putAside = [this] {
    if (!PutAside({file}).empty()) SetInt(lossKey, 1);
  };
  if (isUnread && !Attempt("Damaged settings", putAside)) return false;
  isUnread = false;
  return true;
}

std::string Settings::Text() const {
  nlohmann::json stored = nlohmann::json::object();
  for (const auto& entry : values) {
    const auto add = [&](const auto& plain) { stored[entry.first] = {kinds[entry.second.index()], plain}; };
    std::visit(add, entry.second);
  }
  return stored.dump(1, ' ', false, nlohmann::json::error_handler_t::replace);
}

void Settings::Save() {
  changedFor = 0;
  if (file.empty() && !companion) return;
  if (!isChanged && !HasFailed()) return;
  if (!PutUnreadAside()) return;
  isChanged = false;
  writer->Do([place = file, text = Text(), with = companion] {
    if (with && with->write && !with->write()) return false;
    if (!place.empty() && !WriteWhole(place, text)) return false;
    if (with && with->tidy) with->tidy();
    if (with) *with = {};
    return true;
  });
}

void Settings::SaveWith(Companion newest) {
  companion = std::make_shared<Companion>(std::move(newest));
  isChanged = true;
  Save();
}

bool Settings::Finish() {
  Save();
  writer->Finish();
  return IsSaved();
}

bool Settings::IsSaved() const {
  const bool isHanded = !isChanged || file.empty();
  return isHanded && writer->Now() == Writer::State::Done;
}

bool Settings::HasLoss() {
  Save();  // which puts aside what couldn't be read
  return Has(lossKey);
}

void Settings::ForgetLoss() { Delete(lossKey); }

void Settings::Step(double frameSeconds, bool waitsForWorker) {
  if (waitsForWorker) writer->Finish();
  if (!isChanged && !HasFailed()) return;
  changedFor += frameSeconds;
  if (changedFor >= saveAfter) Save();
}

}  // namespace engine
