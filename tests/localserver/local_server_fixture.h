#pragma once

#include <string>
#include <vector>

#include "engine/store/json.h"
#include "tests/net/request_fixture.h"

/// Databases as they ship to a new player, with nobody in them.
void MakeDatabases(const std::filesystem::path& folder);

/// The game with small stories of a test's own, and its server.
class LocalServerFixture : public RequestFixture {
 protected:
  using json = nlohmann::json;

  LocalServerFixture();

  /// The answer; "failed" when the request has failed, "silent" when nobody was called.
  json Ask(const std::string& path, const json& args = json::object()) {
    json heard = "silent";
    Zeph::ConnectContainer request(path);
    for (const auto& [name, value] : args.items()) request.argParams[name] = value;
    Game().AccessRequest(
        std::move(request), [&](const Zeph::Answer& answer) { heard = Zeph::AnswerAs<json>(answer); },
        [&](const Zeph::Answer&) { heard = "failed"; });
    return heard;
  }
  /// Reads a stage to its end.
  json End(int stageId, const std::vector<std::string>& selection = {}, int userMemberId = 0) {
    return Ask("quest/novel/end",
               {{"stage_id", stageId}, {"selection", selection}, {"user_member_id", userMemberId}});
  }

  static void Do(const std::string& sql);
  /// What a query finds: "1|2 1|3".
  static std::string See(const std::string& sql);
  /// All that the player has.
  static std::string SeeAll();
};
