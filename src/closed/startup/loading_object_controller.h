#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/pictures/sprite.h"
#include "engine/scene/component.h"
#include "net/access.h"

namespace engine {
class Button;
class Pager;
}  // namespace engine

namespace Zeph {

class PageIndicator;
struct m_Member;

namespace System {

class LoadingScrollContent;

/// What a page of the carousel shows.
struct LoadingPage {
  SpriteRef chara, logo, charaName;
  /// The resource name of a logo that has yet to be loaded.
  std::string logoPath;
  std::string about;
  std::string cvName;
  /// The cue that he speaks; empty: none.
  std::string voice;
};

/// A page that needs no table. It is a hidden part of the carousel's layout.
class LoadingDefaultPage : public Component {
 public:
  LoadingPage page;

  void Wire(Wires& w) override;
};

/// A carousel to watch during a long download: one page for each partner, who says a line when his page comes up.
/// The pages turn by themselves until the player does it.
class LoadingObjectController : public Component {
 public:
  static constexpr double LEAST_PAGE_TIME = 5;

  Ref<PageIndicator> pager;
  Ref<Pager> scrollSnap;
  Ref<Button> btnLeft, btnRight;
  /// The layout of a page.
  std::string scrollContent = "devtools/LoadingScrollContent";
  std::vector<Ref<LoadingDefaultPage>> defaultPages;

  /// The partners to show, by their member_id.
  std::vector<int> charaIds;
  Access::LoaderType loaderType = Access::LoaderType::NONE;

  void Init(Access::LoaderType loadType);
  /// Makes a page for each partner, or only the default pages when something of a partner is missing.
  void CheckCache();

  void Wire(Wires& w) override;

 protected:
  void Update() override;
  void OnDestroy() override;

 private:
  std::optional<LoadingPage> Describe(int memberId) const;
  std::string BindVoice(int memberId) const;
  void Turn(void (Pager::*way)());
  Routine CreatePages(std::vector<LoadingPage> pages);
  void AddPage(const LoadingPage& page, int index);
  void PlayVoice();
  Routine NextScreen();
  void ShowPlace();

  std::map<int, std::string> voiceDictionary;
  int charaMemberSize = 0;
  int currentPage = 0;
  bool isInit = false;
  bool isPlayVoice = true;
  bool autoSlide = true;
  Routine slide;
};

}  // namespace System
}  // namespace Zeph
