#pragma once

#include <vector>

/// What the game's own server could also say and do about the stories.
namespace Zeph::StoryProgress {

// ---- main stories

/// So many of them have come to an ending.
int GetClearNum();
/// So many endings a partner's has come to.
int GetClearCount(int mainMemberId);
/// The current one begins again. Before its first ending it goes on as it is.
void Reset();

// ---- what was chosen in a stage, in the order of its questions; a 0 says that it asked nothing

std::vector<int> GetHistoryOfRound(int stageId, int round);
std::vector<int> GetHistoryOfPartner(int stageId, int userMemberId);

// ---- secret voices, set free route by route. In this edition a partner tells his secret when he awakens

/// Whether that of the route which the partner is on is still to be set free.
bool isSetSecretVoice(int userMemberId);
void SetVoice(int memberId, int novelType);

// ---- the tutorial

/// Throws for a step that lies before the one that was saved.
void CheckReturn(int requestTutorialId);

}  // namespace Zeph::StoryProgress
