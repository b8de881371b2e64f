/*
 * Fills a pager with partners to look at during loading, and turns its pages by itself until the
 * player takes over. Init must run before CheckCache, because BindVoice reads isPlayVoice.
 * CheckCache collects the pages, and CreatePages adds them frame by frame and notes their voices
 * by index. Update notices a new page, however it was reached, and calls PlayVoice, which also
 * starts NextScreen for the next turn. Clearing autoSlide breaks this circle.
 */
#include "closed/startup/loading_object_controller.h"

#include <algorithm>

#include "closed/startup/loading_scroll_content.h"
#include "core/message_config.h"
#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "core/util_string.h"
#include "core/util_system.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member_image.h"
#include "engine/app.h"
#include "engine/scene/part_of.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/pager.h"
#include "game/app_mgrs.h"
#include "game/game_manager.h"
#include "game/sound_manager.h"
#include "net/cache/util_file.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/input/ui_click_extension.h"
#include "ui/input/ui_click_snatcher.h"
#include "ui/lists/page_indicator.h"

namespace Zeph::System {
namespace {

const Kind<LoadingDefaultPage> defaultKind("LoadingDefaultPage");
const Kind<LoadingObjectController> kind("LoadingObjectController");

constexpr int voiceCategory = 1001;

}  // namespace

void LoadingDefaultPage::Wire(Wires& w) {
  w.Set(page.chara, "chara").Set(page.logo, "logo").Set(page.charaName, "charaName");
  w.Set(page.about, "about").Set(page.cvName, "cvName").Set(page.voice, "voice");
}

void LoadingObjectController::Wire(Wires& w) {
  w(pager, "pager")(scrollSnap, "scrollSnap")(btnLeft, "btnLeft")(btnRight, "btnRight")(defaultPages,
                                                                                        "defaultPage");
  w.Set(scrollContent, "scrollContent");
}

void LoadingObjectController::Init(Access::LoaderType loadType) {
  // Decided once: voices are bound only if the Download scene exists now.
  isPlayVoice = App::Get().scenes.Find("Download") != nullptr;
  UtilSystem::SetSleepTime(false);
  loaderType = loadType;
  // Taps go through Turn and not straight to the pager, so that they also end the automatic
  // turning.
  const auto bind = [this](Button& button, void (Pager::*way)()) {
    OnTap(button, *this, [this, way] { Turn(way); });
    // Who leafs quickly shall not wait for the next tap to count.
    PartOf<UIClickSnatcher>(*button.node).SetEnabled(false);
  };
  bind(*btnLeft, &Pager::GoToPreviousPage);
  bind(*btnRight, &Pager::GoToNextPage);
  btnLeft->node->SetActive(false);
  btnRight->node->SetActive(true);
  isInit = true;
}

// ---------------------------------------------------------------- whom it shows

void LoadingObjectController::CheckCache() {
  // Without ids a missing table doesn't matter, and an empty list of pages is made.
  if (!charaIds.empty() && !Master().m_member) {
    return CommonDialog::OkOnly(MessageConfig::COMMON_ERROR_TITLE,
                                "データの取得に失敗しました\nタイトルへもどります",
                                [] { GameManager::Instance()->GoTitle(); });
  }
  std::vector<LoadingPage> pages;
  for (const int id : charaIds) {
    if (auto page = Describe(id)) {
      pages.push_back(std::move(*page));
      continue;
    }
    // All or nothing: if the second of three partners can't be described, the first one's page is
    // dropped too and the default pages stand alone.
    pages.clear();
    for (const auto& each : defaultPages) pages.push_back(each->page);
    break;
  }
  StartRoutine(CreatePages(std::move(pages)));
}

/// None when a row or a picture is missing.
std::optional<LoadingPage> LoadingObjectController::Describe(int memberId) const {
  const MasterDataPack& master = Master();
  const auto member = master.m_member.Find(&m_Member::member_id, memberId);
  if (!member || !Model::MemberImage::IsFileExists(memberId)) return std::nullopt;
  const auto chara = master.m_asset_chara.Find(&m_Asset_Chara::chara_id, member->chara_id);
  const auto cv = master.m_asset_cv.Find(&m_Asset_Cv::cv_id, member->cv_id);
  if (!chara || !cv || !GameManager::Instance()->GetImageData(member->ip_id)->IsExistsFile()) return std::nullopt;
  LoadingPage page;
  page.logoPath = UtilString::Format("image/ip/{0}/ip_logo.png", member->ip_id);
  page.about = chara->about;
  page.cvName = cv->name;
  // Comes after the checks, so no sound is loaded for a partner who can't be described.
  page.voice = BindVoice(memberId);
  return page;
}

std::string LoadingObjectController::BindVoice(int memberId) const {
  if (!isPlayVoice) return {};
  for (const m_Asset_Message_Loading& line : Master().m_asset_message_loading) {
    // The first matching line wins; without one the voice is empty, and AddPage enters nothing for
    // the page.
    if (line.message_category != voiceCategory || line.member_id != memberId) continue;
    SoundManager::Instance().LoadCueSheetTemp(line.voice_file_name, SoundManager::SoundType::voice);
    SoundManager::Instance().LoadCueSheetBuiltIn(line.voice_file_name);
    return line.voice_name;
  }
  return {};
}

// ---------------------------------------------------------------- its pages

/// One a frame: whatever moves on the screen goes on meanwhile.
Routine LoadingObjectController::CreatePages(std::vector<LoadingPage> pages) {
  co_await NextFrame();
  // The full count is set before the pages exist, so the indicator and the arrows reckon with all
  // of them from the start.
  charaMemberSize = static_cast<int>(pages.size());
  pager->Initialize(charaMemberSize, 0);
  ShowPlace();
  for (int i = 0; i < charaMemberSize; ++i) {
    co_await NextFrame();
    AddPage(pages[i], i);
  }
}

void LoadingObjectController::AddPage(const LoadingPage& page, int index) {
  Node* made = App::Get().templates.Instantiate(scrollContent, scrollSnap->Content());
  auto* content = made ? made->Get<LoadingScrollContent>() : nullptr;
  if (!content) return;
  made->name = std::to_string(index);
  // Describe leaves these three unset and gives a logoPath instead; they serve the default pages.
  if (page.chara) content->SetCharaImage(page.chara);
  if (page.logo) content->SetLogo(page.logo);
  if (page.charaName) content->SetCharaName(page.charaName);
  content->SetDescriptionText(page.about);
  content->SetNameText("CV." + page.cvName);
  if (!page.logoPath.empty()) {
    UtilFile::Instance().LoadCacheSpriteAndroidStart(*content, page.logoPath, [content](SpriteRef logo) {
      // A logo that can't be loaded leaves the present one in place.
      if (logo) content->SetLogo(std::move(logo));
    });
  }
  if (page.voice.empty()) return;
  voiceDictionary[index] = page.voice;
  // The first page is shown without a turn, so Update wouldn't start its voice. This call also
  // sets off the automatic turning.
  if (index == 0) PlayVoice();
}

// ---------------------------------------------------------------- turning them

void LoadingObjectController::Turn(void (Pager::*way)()) {
  autoSlide = false;
  (*scrollSnap.*way)();
}

void LoadingObjectController::Update() {
  if (!isInit) return;
  if (scrollSnap->IsDragged()) autoSlide = false;
  if (scrollSnap->CurrentPage() == currentPage) return;
  currentPage = scrollSnap->CurrentPage();
  PlayVoice();
  ShowPlace();
}

void LoadingObjectController::ShowPlace() {
  pager->SetIndex(currentPage);
  btnLeft->node->SetActive(currentPage > 0);
  btnRight->node->SetActive(currentPage + 1 < charaMemberSize);
}

void LoadingObjectController::PlayVoice() {
  if (!voiceDictionary.empty()) {
    SoundManager::Instance().StopVoice();
    // Looked up after the old voice has stopped: a page without an entry is silent, not
    // accompanied by its neighbour.
    const auto voice = voiceDictionary.find(currentPage);
    if (voice != voiceDictionary.end()) SoundManager::Instance().PlayVoice(voice->second);
  }
  // With three pages no turn is planned on index 2, so the turning ends at the last page.
  if (autoSlide && currentPage + 1 != charaMemberSize) StartRoutine(slide, NextScreen());
}

Routine LoadingObjectController::NextScreen() {
  double countTime = 0;
  for (; AppMgrs::Audio() && AppMgrs::Audio()->sourceVoice->IsPlaying(); countTime += DeltaTime())
    co_await NextFrame();
  // The voice's time counts towards the page's: if the least were 10 seconds, a voice of 4 leaves
  // 6 to wait, and one of 12 leaves none.
  co_await Seconds(std::max(0.0, LEAST_PAGE_TIME - countTime));
  // Asked again, as the player may have tapped or dragged during the wait.
  if (autoSlide) scrollSnap->GoToNextPage();
}

void LoadingObjectController::OnDestroy() {
  UtilSystem::SetSleepTime(true);
  // The sleep setting is restored even when no manager is left to free memory.
  if (auto* game = GameManager::Instance()) {
    game->MemoryUnloadUnusedAssets();
    game->MemoryGCCollect();
  }
}

}  // namespace Zeph::System
