#include "ui/system/plain_page.h"

#include <map>
#include <memory>
#include <pugixml.hpp>

#include "core/app_mgrs.h"
#include "core/game_manager.h"
#include "core/sound/sound_manager.h"
#include "engine/app.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/store/package.h"
#include "net/cache/file_manager.h"
#include "scenario/page/novel_save.h"
#include "ui/dialogs/common_dialog.h"

namespace Zeph {
namespace {

const Kind<PlainPage> kind("PlainPage");
constexpr const char* home = "Home";

}  // namespace

void PlainPage::Announce(App& app) {
  auto pages = std::make_shared<std::map<std::string, Templates::Words>>();
  pugi::xml_document document;
  const auto text = app.package.Read("pages.xml").value_or("");
  document.load_buffer(text.data(), text.size());
  for (const auto& xml : document.document_element().children("page")) {
    Templates::Words& words = (*pages)[xml.attribute("page").value()];
    for (const auto& attribute : xml.attributes()) words[attribute.name()] = attribute.value();
  }
  app.scenes.AddMaker(
      {[pages](const std::string& name) { return pages->contains(name); },
       [pages, &app](const std::string& name) { return app.templates.Make("System/PlainPage", pages->at(name)); }});
}

PlainPage& PlainPage::AddTo(Node& root) {
  auto& page = root.Add<PlainPage>();
  page.option.visibleTitle = page.option.visiblePrevBtn = true;
  return page;
}

void PlainPage::Wire(Wires& w) { w.Set(next, "next"); }

void PlainPage::OnStart() {
  if (!next.empty()) return NovelSave::Instance().IsSaveData() ? void() : StartNextScene(next);
  GameManager::Instance()->ReloadHeader();
  StartRoutine(StartSound());
}

/// Whoever was in the middle of a story may go on with it.
void PlainPage::OnFadeComplete() {
  if (next.empty() || !NovelSave::Instance().IsSaveData()) return;
  const auto goOn = [page = Ref<PlainPage>(this)](const Novel::NovelShareData& story) {
    story->nextScene = page->pageName;
    page->StartNextScene("Novel", story);
  };
  NovelSave::Instance().ShowDialog(goOn, [page = Ref<PlainPage>(this)] { page->StartNextScene(page->next); });
}

/// What the start-up pages and the home page will do.
Routine PlainPage::StartSound() {
  co_await Until([] { return AppMgrs::FileMgr().isReady; });
  SoundManager& sound = SoundManager::Instance();
  sound.InitAudioVolume();
  for (const auto& [name, type] : GameConfig::Sound::defaultSoundList) sound.LoadCueSheetDefault(name, type);
  if (pageName == home) sound.PlayBgm(GameConfig::Sound::Bgm::COMMON_001, true);
}

void PlainPage::OnClickBackKey() {
  pageName == home ? CommonDialog::AppEndOnClickBackKey() : BaseContentPage::OnClickBackKey();
}

}  // namespace Zeph
