#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

/// Small facts that survive a restart. What is set here goes to the disk at once, beside the game; the collections
/// follow within a second.
namespace Zeph::UtilPlayerPrefs {

bool IsEnable(std::string_view key);
void DeleteKey(std::string_view key);
/// Deletes the player's options, too.
void DeleteAll();

int GetInt(std::string_view key, int defaultValue = 0);
float GetFloat(std::string_view key, float defaultValue = 0);
int64_t GetLong(std::string_view key, int64_t defaultValue = 0);
std::string GetString(std::string_view key, std::string_view defaultValue = {});

void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);
void SetLong(std::string_view key, int64_t value);
void SetString(std::string_view key, std::string_view value);

/// Empty for a missing key; throws for a text that is no such collection.
std::map<std::string, std::string> GetDict(std::string_view key);
std::vector<std::string> GetList(std::string_view key);
void SetDict(std::string_view key, const std::map<std::string, std::string>& dict);
void SetList(std::string_view key, const std::vector<std::string>& list);

}  // namespace Zeph::UtilPlayerPrefs
