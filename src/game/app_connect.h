#pragma once

#include "core/engine.h"
#include "net/connect_container.h"

/// Requests that several screens share.
namespace Zeph::AppConnect {

/// Asks nothing: succeeds at once, with an empty answer.
void BlankRequest(bool reset, const AnswerAction& successCallBack, const AnswerAction& errorCallBack);
/// Loads the player's data.
void UserInit(AnswerAction successCallBack, AnswerAction errorCallBack);
/// Begins a stage. Where the active main story has come to its end, the player's way decides which ending that is.
void NovelStartRequest(int stageId, int memberId, bool isMstAccess, AnswerAction successCallBack,
                       AnswerAction errorCallBack);
/// The pictures of the partners in the player's favourite deck, or else in his active one.
void LoadUserStill(Action successCallBack, Access::LoaderType loaderType);
void GetLoginBonusData(AnswerAction successCallBack, Access::LoaderType loaderType);

}  // namespace Zeph::AppConnect
