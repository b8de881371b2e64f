#pragma once

#include <string>

#include "core/engine.h"
#include "core/screen.h"
#include "engine/base/routine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"

namespace Zeph::System {

class BackGround;
class PageFade;
class Footer;
class Header;
class Loading;
class LoadingTips;
class Title;
struct ContentOption;

/// The one place through which header, footer, title board, background and the covers are driven.
class ChromeAdapter : public Component, public PageFrame {
 public:
  Ref<Header> header;
  Ref<Footer> footer;
  Ref<Title> title;
  Ref<BackGround> bg;
  Ref<PageFade> fade;
  Ref<Loading> load;
  Ref<LoadingTips> loadTips;
  bool touchEffect = true;
  bool selectLoadTips = false;

  void SetHeaderVisible(bool visible);
  void SetFooterVisible(bool visible);
  void SetTitleVisible(bool visible);
  void SetPrevVisible(bool visible);
  void SetBackGroundVisible(bool visible);
  void SetTouchEffectVisible(bool visible) { touchEffect = visible; }
  /// Hides what a page with this frame doesn't have.
  void PutAwayBut(const ContentOption& next);
  void SetTitle(const std::string& name);
  Routine ShowTitle();
  Routine CloseTitle();

  // As with PageFade: the first covers the screen, the second uncovers it, the last covers it at once.
  void SceneFade(Action cb);
  void SceneFadeIn(Action cb);
  void SetFadeInTiming();
  /// Covers the screen for a page with this frame. Where both have tabs, what stays of the frame stays lit.
  void SceneFadeTo(const ContentOption& next, Action cb);
  void SetSelectLoadTips(bool select) override { selectLoadTips = select; }

  void LoadingWithoutTransition() override;
  void EndLoading(Action action) override;
  void HideLoadingForNow(Action action) override;
  void ShowLoadingAgain() override;
  void ForgetHiddenLoading() override;

  bool ShowsTouches() const override { return touchEffect; }
  void ReloadHeader() override;
  Ref<Header> GetHeader() const { return header; }
  Ref<Footer> GetFooter() const { return footer; }

  void Wire(Wires& w) override;

 protected:
  void Awake() override { instance = this; }
};

}  // namespace Zeph::System
