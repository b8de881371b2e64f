/*
 * Prepares a story before the app starts: the page's arguments are unpacked, the bookmark supplies
 * earlier answers, and the page fades in when the app reports that it is ready. Leaving the page
 * stops the voice and lets the screen sleep again.
 */
#include "scenario/page/novel_canvas_controller.h"

#include "core/util_system.h"
#include "engine/app.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "game/sound_manager.h"
#include "scenario/state/novel_save.h"

namespace Zeph::Novel {
namespace {

const Kind<NovelCanvasController> kind("NovelCanvasController");

}  // namespace

void NovelCanvasController::Wire(Wires& w) { w(app, "App"); }

void NovelCanvasController::OnLoadComplete() {
  app->novelShareDataArgs = GetArgs<Args>();
  if (!app->novelShareDataArgs) app->novelShareDataArgs = std::make_shared<NovelShareDataArgs>();
  ReadHandOver();
  if (app->novelShareDataArgs->isFromList) App::Get().templates.Instantiate("devtools/NovelDebugInfo", node);
  // Subscribed first, so that a ready signal sent during Initialize isn't missed.
  app->ready.Subscribe(*this, [this] { StartFadeInEffect(); });
  app->Initialize();
}

void NovelCanvasController::ReadHandOver() {
  NovelShareDataArgs& story = *app->novelShareDataArgs;
  if (story.api.has_value()) story.SetData(story.api);
  // A map of flags marks the story as from the list; it then leaves the bookmark's token alone and
  // gets no earlier answers.
  if (const auto* flags = std::any_cast<std::map<std::string, bool>>(&story.args)) {
    const auto isSet = [&](const char* name) { return flags->contains(name) && flags->at(name); };
    story.isHistory = isSet("is_history");
    story.isNovelList = isSet("is_novel_list");
    story.isFromList = true;
  }
  if (story.stage_id.empty()) return;
  NovelSave& bookmark = NovelSave::Instance();
  bookmark.nowReadNovelStageId = story.stage_id;
  if (story.isFromList) return;
  if (!story.isHistory && !story.token.empty()) bookmark.SaveToken(story.token);
  app->answers = Answers(bookmark.GetSelection());
}

void NovelCanvasController::DestroyPage() {
  SoundManager::Instance().StopVoice();
  SoundManager::Instance().RemoveTempSoundPack();
  UtilSystem::SetSleepTime(true);
}

}  // namespace Zeph::Novel
