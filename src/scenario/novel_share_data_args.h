#pragma once

#include <any>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "data/records/rows.h"
#include "data/tables/stories.h"
#include "data/tables/user.h"

namespace Zeph::Quest {
struct EventStoryData;
}

namespace Zeph::Novel {

enum class ResourceCategory {
  AssetBundle = 1,
  BackGround = 2,
  ItemWindow = 3,
  Still = 4,
  Bgm = 5,
  Se = 6,
  Voice = 7
};

/// Something that a story loads.
struct StoryResource {
  ResourceCategory category{};
  std::string storage;
  /// The name that the script uses for it.
  std::string name;
};

/// What a page hands to the page "Novel": the story, how it is read, and where the reader returns.
///
///   auto story = std::make_shared<Novel::NovelShareDataArgs>(answer);  // of AppConnect::NovelStartRequest
///   story->prevScene = "Home";
///   StartNextScene("Novel", story);
struct NovelShareDataArgs {
  NovelShareDataArgs() = default;
  explicit NovelShareDataArgs(std::any answer) : api(std::move(answer)) {}

  /// Comes from the server, and is sent back at the story's end.
  std::string token;
  /// "100100001"; of a pair "a,b" the first is played, and in a replay then the second.
  std::string stage_id;
  /// The points that the questions of a partner's story give.
  std::vector<m_Novel_Select_Member> master_data;
  /// The answers of earlier readings, by question.
  std::vector<std::vector<int>> selection;
  /// The ways that the server has chosen, by branching.
  std::vector<int> jump_selection;
  std::vector<StoryResource> resources;

  /// The player's card whose own story this is; 0 in other stories.
  uint64_t user_member_id = 0;
  Row<User_Member> user_member;

  /// An event's story knows which one follows it. None for any other.
  std::shared_ptr<const Quest::EventStoryData> event;

  /// Goes on to the page after the story. The developers' list gives a std::map<std::string, bool>, with what it
  /// asks for: "is_history", "is_novel_list", "is_local".
  std::any args;
  /// The page at the end; without it one goes back to `prevScene`, and without that to the page before.
  std::string nextScene, prevScene;

  /// A replay changes nothing that the player has.
  bool isHistory = false;
  /// A developer only looks at it: this changes nothing, either.
  bool isNovelList = false;
  /// Out of the developers' list. However it is read, the player's bookmark stays.
  bool isFromList = false;
  /// Goes on from the bookmark: the player was asked when he came in.
  bool isResume = false;
  /// A story of the first evening, or a prologue. The server doesn't list its pictures and sounds: the page looks
  /// them up.
  bool isPrologue = false;
  int puzzle_stage_id = 0;

  /// The server's answer to the start of the story, until SetData has read it.
  std::any api;
  void SetData(const std::any& answer);
};

using NovelShareData = std::shared_ptr<NovelShareDataArgs>;

/// The stage that is played of a `stage_id`, which may name several.
int FirstStage(const std::string& stageId);

}  // namespace Zeph::Novel
