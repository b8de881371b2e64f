#pragma once

#include <any>
#include <functional>

#include "scenario/novel_share_data_args.h"

namespace Zeph {
class BaseContentPage;
}
namespace Zeph::Quest {
struct EventStoryData;
}

/// The ways into a story. Each asks the server and gives what the page "Novel" wants, still without the way back.
/// When the story isn't there, or the server can't answer, nothing is given: the player is told and stays where he
/// is, unless somebody else hears of it.
namespace Zeph::Novel::StoryStart {

using Ready = std::function<void(NovelShareData)>;
/// Hears why there is no story: a text for the player, or a server's answer.
using Refused = std::function<void(const std::any& reason)>;

/// Opens "Novel" with the story. The reader comes back to this page, with these arguments.
Ready FromPage(BaseContentPage& page, std::any back = {});

/// Tells the player why. Afterwards the action may lead him on from a page where he can't stay.
Refused TellWhy(std::function<void()> then = {});

/// For the first time, or as the next step of a story. A partner's own story belongs to the player's card.
void Read(int stageId, const Row<User_Member>& card, const Ready& ready, const Refused& refused = {});
/// A replay: nothing that the player has changes.
void ReadAgain(int stageId, const Row<User_Member>& card, const Ready& ready, const Refused& refused = {});
/// One of an event. When there is none, the player hears why, and then the action runs.
void ReadOfEvent(const Quest::EventStoryData& asked, const Ready& ready, std::function<void()> missed = {});
/// For developers: a look at a story, whatever the player has read.
void Look(int stageId, const Row<User_Member>& card, const Ready& ready, const Refused& refused = {});
/// The next stage of the main story that the player follows; 0 without one, and when this package lacks it.
int NextStage();
/// What a stage is in a partner's own story. None for other stories.
Row<m_Quest_Member> PartnersQuest(int stageId);
/// The player's card whose own story a stage belongs to. None for other stories, and when he hasn't got the card.
Row<User_Member> CardOf(int stageId);

}  // namespace Zeph::Novel::StoryStart
