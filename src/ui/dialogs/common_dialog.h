#pragma once

#include <cstdint>
#include <string>

#include "core/engine.h"
#include "engine/render/sprite.h"

/// The standard dialogs that many screens share, each shown at once. A button closes its dialog and then runs the
/// caller's action, which may be missing.
namespace Zeph::CommonDialog {

void OkOnly(const std::string& title, const std::string& text, Action callBack = {});
/// The same about something that is still closed.
void Closed(const std::string& title, const std::string& text);
/// What sleeps below stays asleep, here and in the next two.
void OkOnlyDialog(const std::string& title, const std::string& text, Action callBack = {});
void ConfirmDialog(const std::string& title, const std::string& text, Action positiveCallback,
                   Action negativeCallback = {});
void TitleConfirmDialog(const std::string& title, const std::string& text, Action retry);

// With the title screen as the only way on; also for who has just left his page.
void TitleOnly(const std::string& title, const std::string& text, Action callBack = {});
void AppEndOnly(const std::string& title, const std::string& text, Action callBack = {});
void SystemError(Action callBack = {});

void GoTitleOnClickBackKey();
void AppEndOnClickBackKey();

/// An action of the caller's decides itself what happens to the dialog.
void OutOfTerm(Action callBack = {});
void NGWord(Action callBack = {});
void ItemMax(const std::string& itemName);

/// What something has brought, with its picture.
void CreateEffectModal(const std::string& title, const std::string& msg, SpriteRef itemImage, Action callback = {});
void WebPage(const char* url, const char* title);
/// The legal notice.
void SpecificCommercialTransaction();

/// A request waits for the answer: these are never dropped.
void NetworkConnectError();
void NetworkConnectError(const std::string& msg, Action successCallBack, Action fieldCallBack);
void NetworkConnectError(const std::string& title, const std::string& msg, Action successCallBack,
                         Action fieldCallBack);

/// Leads to the store.
void VersionUpModal();
/// Asks before a large download, and answers whether it did. Starting it is the callback's part, closing the dialog
/// too.
bool DownloadAlert(int count, uint64_t size, Action alertCallback, Action callback);

/// A story asks for more than the player's strength can ever be.
void QuestMaxStaminaOverModal(Action callbackOk);

}  // namespace Zeph::CommonDialog
