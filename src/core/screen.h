#pragma once

#include <any>
#include <string>
#include <vector>

#include "core/engine.h"

namespace Zeph {

/// Something that the player has to be told, or asked.
struct Notice {
  /// What the player can do about it. Every way but ANSWERS closes the notice and then runs `action`.
  enum class Way {
    OK,       // he has read it
    TITLE,    // the title follows
    LEAVE,    // the title follows, and all dialogs close
    RETRY,    // the waiting request is sent again, or the title follows
    UPDATE,   // the store opens, for a newer version
    ANSWERS,  // he picks one of `answers`, whose action has to close the notice
  };
  struct Answer {
    std::string text;
    Action action;
  };

  Way way = Way::OK;
  std::string title{};
  std::string text{};
  Action action{};
  std::vector<Answer> answers{};
};

/// The screen, as managers, requests and data know it: they tell the player something without knowing src/ui.
/// System::SystemScene implements it.
class Screen {
 public:
  virtual ~Screen() = default;
  /// None before the system scene exists.
  static Screen* Instance() { return instance.Get(); }

  virtual void Tell(const Notice& notice) = 0;
  virtual void CloseNotice() = 0;
  virtual void CloseAllNotices() = 0;
  virtual bool IsTelling() const = 0;
  /// The number of dialogs asked for so far. Compare it to find out whether the player has been told something.
  virtual int ToldSoFar() const = 0;

  /// Replaces whatever is shown by one page.
  virtual void OnLoadContent(const std::string& pageName, std::any args) = 0;

 protected:
  static inline Ref<Screen> instance;
};

/// What frames the pages, as the rooms below know it. System::ChromeAdapter implements it.
class PageFrame {
 public:
  virtual ~PageFrame() = default;
  /// None before the system scene exists.
  static Ref<PageFrame> Instance() { return instance; }

  virtual bool ShowsTouches() const = 0;
  virtual void ReloadHeader() = 0;

  // ---- the waiting overlay

  virtual void LoadingWithoutTransition() = 0;
  virtual void EndLoading(Action action) = 0;
  virtual void HideLoadingForNow(Action action) = 0;
  virtual void ShowLoadingAgain() = 0;
  virtual void ForgetHiddenLoading() = 0;
  virtual void SetSelectLoadTips(bool select) = 0;

 protected:
  static inline Ref<PageFrame> instance;
};

/// Tells the player. Without a screen the notice only goes to the log.
void Tell(const Notice& notice);

}  // namespace Zeph
