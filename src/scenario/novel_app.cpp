#include "scenario/novel_app.h"

#include <algorithm>
#include <cctype>
#include <utility>

#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "data/master_data_pack.h"
#include "data/user_info.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/input.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/store/json.h"
#include "engine/store/settings.h"
#include "game/app_mgrs.h"
#include "game/game_manager.h"
#include "net/connect_container.h"
#include "scenario/script/novel_script_loader.h"
#include "scenario/stage/resource_load.h"
#include "scenario/stage/shake.h"
#include "scenario/state/novel_save.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"

namespace Zeph::Novel {
namespace {

const Kind<NovelApp> kind("NovelApp");

constexpr int breath = 50;      // ms, after a fade or a shake
constexpr double patience = 1;  // s, with the disk

}  // namespace

// ---------------------------------------------------------------- its start

void NovelApp::Initialize() {
  GameManager& game = *GameManager::Instance();
  NovelShareDataArgs& args = *novelShareDataArgs;
  if (args.user_member) args.user_member_id = args.user_member->user_member_id;
  App::Get().input.isMultiTouch = false;
  initBgmVolume = AppMgrs::Audio()->sourceBgm->Volume();

  novelID = args.stage_id;
  const int stageId = FirstStage(args.stage_id);
  if (const auto stage = game.master->m_quest_stage.Find(&m_Quest_Stage::stage_id, stageId)) {
    novelID = std::to_string(stage->novel_id);
    const auto quest = game.master->m_quest.Find(&m_Quest::quest_id, stage->quest_id);
    if (quest && !args.isPrologue) questCategory = quest->quest_category;
  }
  // Only a developer opens the page without a stage.
  if (novelID.empty() && App::Get().templates.Instantiate("devtools/StoryWithoutStage", node)) return;
  if (!args.isPrologue && !game.userInfo->IsTutorial()) return LoadScript(novelID);

  ConnectContainer request("quest/novel/resource");
  request.argParams["stage_id"] = args.stage_id;
  request.argParams["user_member_id"] = args.user_member_id;
  game.AccessRequest(std::move(request), [self = Ref<NovelApp>(this)](const Answer& answer) {
    self->novelShareDataArgs->SetData(answer);
    self->LoadScript(self->novelID);
  });
}

void NovelApp::LoadScript(const std::string& name) {
  novelID = name;
  if (novelID.empty()) return SetText("");  // an empty script ends at once, and StoryEnd is told
  ConnectContainer request("scenarios/script/" + novelID + ".txt", Access::LoaderType::CLEAR);
  request.successCallBack =
      WhileThere(*this, [this](const Answer& answer) { SetText(AnswerAs<std::string>(answer)); });
  request.errorCallBack = WhileThere(*this, [this](const Answer&) { SetText(""); });
  GameManager::Instance()->DownloadRequest(std::move(request), Access::Download::TEXT);
}

void NovelApp::SetText(const std::string& text) {
  reading = std::make_unique<Reading>(NovelScriptLoader::Load(text));
  // The performers in the scene, in the order of its layout.
  bool isComplete = true;
  for (Performer* performer : node->GetScene()->Root().GetBelow<Performer>(true)) {
    isComplete &= Attempt("A performer", [&] { Add(*performer); });
  }
  if (!isComplete) return failed.Emit();  // a part of the page can't be read
  reading->failed.Subscribe(*this, [this](NovelState::Trouble) { failed.Emit(); });
  began.Emit();
  reading->Begin();
}

void NovelApp::Add(Performer& performer) {
  performer.Initialize(*this);
  reading->Add(performer);
}

// ---------------------------------------------------------------- tags

void NovelApp::Perform(const Delivery& tag) {
  const std::string& name = tag->Name;
  // The story waits for its pictures with either load type.
  if (name == "init" || name == "asset_loaded" || name == "skip_stop" || name == "loadtype_set") {
    return tag.ReadNext();
  }
  if (name == "wait") return tag.ReadNext(tag->Int("time"));
  if (name == "fade_in" || name == "fade_out" || name == "shake_on" || name == "shake_off") {
    return tag.ReadNextInTime(breath);
  }
  if (name != "ip_set") EmitReady();  // not every story has something to load
  if (name == "ip_set") {
    ipName = tag->Text("name");
    std::ranges::transform(ipName, ipName.begin(), [](unsigned char sign) { return std::tolower(sign); });
    tag.Claim();
    StartRoutine(Furnish(tag));
  }
}

/// Reads the story's pictures before the first one is shown.
Routine NovelApp::Furnish(Delivery tag) {
  co_await ResourceLoad::Load(*this);
  EmitReady();
  const bool goesOn = !std::exchange(hasBegun, true) && HasBookmark();
  goesOn ? Resume() : tag.ReadNext();
}

void NovelApp::EmitReady() {
  if (!std::exchange(isReady, true)) ready.Emit();
}

/// Where his story couldn't be read for once, he comes back to it from home, too.
bool NovelApp::HasBookmark() const {
  const NovelShareDataArgs& story = *novelShareDataArgs;
  NovelSave& bookmark = NovelSave::Instance();
  const bool isHere = IsMarked() && bookmark.GetStageId() == FirstStage(story.stage_id);
  return story.isResume || (isHere && bookmark.IsSaveData());
}

void NovelApp::Resume() {
  NovelSave& bookmark = NovelSave::Instance();
  reading->Resume(
      {bookmark.GetHistoryCount(), bookmark.IsAtQuestion(), answers.All(), novelShareDataArgs->jump_selection});
}

bool NovelApp::Save() {
  const NovelState& state = reading->Store.GetState();
  const std::string& stage = novelShareDataArgs->stage_id;
  if (!IsMarked() || questCategory != Q_CATEGORY_1_MAIN || stage.find(',') != stage.npos) return false;
  auto read = state.History->rbegin();
  const bool isAtQuestion = state.CurrentTag->Is("dialog_show");
  // A question begins with its first answer, however many there are.
  while (isAtQuestion && read != state.History->rend() && (*read)->Is("dialog_load")) ++read;
  NovelSave::Instance().SaveData(FirstStage(stage), static_cast<int>(state.History->rend() - read), isAtQuestion);
  return true;
}

Routine NovelApp::TellOfRefusal() {
  const double end = GameTime() + patience;
  const engine::Settings& kept = App::Get().settings;
  co_await Until([&] { return kept.IsSaved() || kept.HasFailed() || GameTime() > end; });
  if (!IsMarked() || !kept.HasFailed() || std::exchange(isToldOfRefusal, true)) co_return;
  CommonDialog::OkOnly("",
                       "ここまでの記録を\n端末に保存できません\n\n"
                       "空き容量と\nフォルダーの権限を\nご確認ください");
  co_await Until([] { return !DialogManager::Instance()->IsShow(); });
}

void NovelApp::ShakeOn(Node& shaken, const Delivery& tag, bool isPersona) {
  if (!tag.IsLive()) return;
  constexpr float unit = 100;
  shaken.GetOrAdd<Shake>().Begin(tag->Float("val", 1) * unit, tag.Seconds(),
                                 static_cast<Shake::Way>(tag->Int("type")), isPersona);
}

}  // namespace Zeph::Novel
