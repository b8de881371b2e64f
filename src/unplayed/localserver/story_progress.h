#pragma once

#include <vector>

/// What the game's own server could also say and do about the stories.
namespace Zeph::StoryProgress {

// ---- main stories

/// How many main stories the player has finished.
int GetClearNum();
/// How often a partner's main story has been finished.
int GetClearCount(int mainMemberId);
/// Begins the current story again. Does nothing before its first ending.
void Reset();

// ---- what was chosen in a stage, in the order of its questions; a 0 says that it asked nothing

std::vector<int> GetHistoryOfRound(int stageId, int round);
std::vector<int> GetHistoryOfPartner(int stageId, int userMemberId);

// ---- secret voices, set free route by route. In this edition a partner tells his secret when he awakens

/// Whether the secret voice of the partner's present route is still locked.
bool isSetSecretVoice(int userMemberId);
void SetVoice(int memberId, int novelType);

// ---- the tutorial

/// Throws for a step that lies before the one that was saved.
void CheckReturn(int requestTutorialId);

}  // namespace Zeph::StoryProgress
