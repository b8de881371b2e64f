#include "ui/system/plain_page.h"

#include <map>
#include <memory>
#include <pugixml.hpp>

#include "core/game_manager.h"
#include "core/sound/sound_manager.h"
#include "engine/app.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/store/package.h"

namespace Zeph {
namespace {

const Kind<PlainPage> kind("PlainPage");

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

void PlainPage::OnStart() {
  GameManager::Instance()->ReloadHeader();
  StartRoutine(SoundManager::Instance().Furnish());  // it may be the first page of all
}

}  // namespace Zeph
