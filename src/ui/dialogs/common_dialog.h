#pragma once

#include <cstdint>
#include <string>

#include "core/engine.h"
#include "engine/pictures/sprite.h"

/// The standard dialogs that many screens share, each shown at once. A button closes its dialog and then runs the
/// caller's action, which may be missing.
namespace Zeph::CommonDialog {

void OkOnly(const std::string& title, const std::string& text, Action callBack = {});
/// The same with a lock, for something that is still closed.
void Closed(const std::string& title, const std::string& text);
/// This dialog and the next two don't bring back the dialog below them when they close.
void OkOnlyDialog(const std::string& title, const std::string& text, Action callBack = {});
void ConfirmDialog(const std::string& title, const std::string& text, Action positiveCallback,
                   Action negativeCallback = {});
void TitleConfirmDialog(const std::string& title, const std::string& text, Action retry);

// These leave the title, or the end of the game, as the only way on. They also work while a page is being left.
void TitleOnly(const std::string& title, const std::string& text, Action callBack = {});
void AppEndOnly(const std::string& title, const std::string& text, Action callBack = {});
void SystemError(Action callBack = {});

void GoTitleOnClickBackKey();
void AppEndOnClickBackKey();

/// When the caller gives an action, that has to close the dialog.
void OutOfTerm(Action callBack = {});
void NGWord(Action callBack = {});
void ItemMax(const std::string& itemName);

/// Tells what an item has brought, with its picture.
void CreateEffectModal(const std::string& title, const std::string& msg, SpriteRef itemImage, Action callback = {});
void WebPage(const char* url, const char* title);
/// The legal notice.
void SpecificCommercialTransaction();

/// A request waits for the player's answer, so these are never dropped.
void NetworkConnectError();
void NetworkConnectError(const std::string& msg, Action successCallBack, Action fieldCallBack);
void NetworkConnectError(const std::string& title, const std::string& msg, Action successCallBack,
                         Action fieldCallBack);

/// Leads to the store for a newer version.
void VersionUpModal();
/// Asks before a large download, and answers whether it did. Starting it is the callback's part, closing the dialog
/// too.
bool DownloadAlert(int count, uint64_t size, Action alertCallback, Action callback);

/// Tells that a story takes more stamina than the player can ever have.
void QuestMaxStaminaOverModal(Action callbackOk);

}  // namespace Zeph::CommonDialog
