#pragma once

#include <any>
#include <string>
#include <vector>

#include "core/engine.h"

namespace Zeph {

/// Something that the player has to be told, or asked.
struct Notice {
  /// The ways on that it leaves him. But for his own answers, each closes the notice and then runs `action`.
  enum class Way {
    OK,       // he has read it
    TITLE,    // the title follows
    LEAVE,    // so it does, and every dialog goes
    RETRY,    // the request that waits is sent once more; or the title follows
    UPDATE,   // to the store, for a newer version
    ANSWERS,  // one of his own, which decides itself what becomes of the notice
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

/// What the managers, the requests and the data know of the rooms above them: that there is a screen. `ui` is it.
class Screen {
 public:
  virtual ~Screen() = default;
  /// None before the system scene exists.
  static Screen* Instance() { return instance.Get(); }

  virtual void Tell(const Notice& notice) = 0;
  virtual void CloseNotice() = 0;
  virtual void CloseAllNotices() = 0;
  virtual bool IsTelling() const = 0;
  /// Grows with each dialog, whoever asks for it: so one sees whether the player has been told something.
  virtual int ToldSoFar() const = 0;

  /// Replaces whatever is shown by one page.
  virtual void OnLoadContent(const std::string& pageName, std::any args) = 0;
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
  static inline Ref<Screen> instance;
};

/// Tells the player; without a screen it is only in the log.
void Tell(const Notice& notice);

}  // namespace Zeph
