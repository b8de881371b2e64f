/*
 * Reads and writes values by key in the same settings store that holds the player's options.
 * Numbers and strings are set through Keep, which sets and saves in one step. Dictionaries and
 * lists become JSON text under a single key, without that save, and Read turns the text back.
 */
#include "core/settings/util_player_prefs.h"

#include "engine/app.h"
#include "engine/store/json.h"
#include "engine/store/settings.h"

namespace Zeph::UtilPlayerPrefs {
namespace {

engine::Settings& Store() { return engine::App::Get().settings; }

// Value is deduced from the setter and from the argument, so both types have to match exactly, as
// int64_t does for SetLong.
template <class Value>
void Keep(void (engine::Settings::*set)(std::string_view, Value), std::string_view key, Value value) {
  (Store().*set)(key, value);
  Store().Save();
}

template <class Collection>
Collection Read(std::string_view key) {
  // The key is checked first because parse throws on empty text. A stored ["a","b"] gives a list
  // of two; read as a dictionary, it throws.
  return IsEnable(key) ? nlohmann::json::parse(GetString(key)).get<Collection>() : Collection();
}

}  // namespace

bool IsEnable(std::string_view key) { return Store().Has(key); }
void DeleteKey(std::string_view key) { Store().Delete(key); }
void DeleteAll() { Store().DeleteAll(); }

int GetInt(std::string_view key, int defaultValue) { return Store().GetInt(key, defaultValue); }
float GetFloat(std::string_view key, float defaultValue) { return Store().GetFloat(key, defaultValue); }
int64_t GetLong(std::string_view key, int64_t defaultValue) { return Store().GetLong(key, defaultValue); }
std::string GetString(std::string_view key, std::string_view defaultValue) {
  return Store().GetString(key, defaultValue);
}

void SetInt(std::string_view key, int value) { Keep(&engine::Settings::SetInt, key, value); }
void SetFloat(std::string_view key, float value) { Keep(&engine::Settings::SetFloat, key, value); }
void SetLong(std::string_view key, int64_t value) { Keep(&engine::Settings::SetLong, key, value); }
void SetString(std::string_view key, std::string_view value) { Keep(&engine::Settings::SetString, key, value); }

std::map<std::string, std::string> GetDict(std::string_view key) {
  return Read<std::map<std::string, std::string>>(key);
}
std::vector<std::string> GetList(std::string_view key) { return Read<std::vector<std::string>>(key); }
void SetDict(std::string_view key, const std::map<std::string, std::string>& dict) {
  // dump throws on invalid UTF-8, before the store is touched, so the old value stays.
  Store().SetString(key, nlohmann::json(dict).dump());
}
void SetList(std::string_view key, const std::vector<std::string>& list) {
  Store().SetString(key, nlohmann::json(list).dump());
}

}  // namespace Zeph::UtilPlayerPrefs
