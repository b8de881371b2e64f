#pragma once

#include <nlohmann/json_fwd.hpp>

/// What the game's own server does for each path, and the answer as an object. The arguments are the request's.
namespace Zeph {

nlohmann::json QuestMainMemberChange(const nlohmann::json& args);
nlohmann::json QuestNovelStart(const nlohmann::json& args);
nlohmann::json QuestNovelHistory(const nlohmann::json& args);
nlohmann::json QuestNovelResource(const nlohmann::json& args);
nlohmann::json QuestNovelEnd(const nlohmann::json& args);
nlohmann::json TutorialLoad(const nlohmann::json& args);
nlohmann::json TutorialSave(const nlohmann::json& args);
/// For developers: where stories part.
nlohmann::json ToolNovelList(const nlohmann::json& args);
nlohmann::json UserDataList(const nlohmann::json& args);
nlohmann::json UserInit(const nlohmann::json& args);
nlohmann::json UserProfile(const nlohmann::json& args);
nlohmann::json UserStillMemberList(const nlohmann::json& args);
nlohmann::json UserStillStoryList(const nlohmann::json& args);

}  // namespace Zeph
