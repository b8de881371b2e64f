/*
 * Turns the resources a story names into files and requests those that don't ship. The reader's
 * wish about voices is settled first, since it decides which files are requested. Figures and
 * backgrounds are requested before the rest, and the routine ends when they have come. Their
 * callbacks share a pointer whose count of owners shows how much is still on the way.
 */
#include "unplayed/net/story_download.h"

#include <memory>
#include <optional>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "core/config/game_config.h"
#include "core/screen.h"
#include "core/util_string.h"
#include "game/game_manager.h"
#include "net/cache/resource_data_pack.h"
#include "net/cache/util_file.h"
#include "net/connect_container.h"
#include "scenario/novel_app.h"
#include "scenario/stage/resource_load.h"

namespace Zeph::Novel::StoryDownload {
namespace {

using Files = std::vector<std::string>;

// "bgm" and "b01" give "sound/bgm/b01.acb" and "sound/bgm/b01.awb".
Files SheetAndBank(const char* kind, const std::string& name) {
  const std::string path = std::string("sound/") + kind + "/" + name;
  return {path + ".acb", path + ".awb"};
}

// The first file also serves RequestAll as the key against duplicates. The ipName matters for
// figures and backgrounds only, which is why the search for voices can pass an empty one.
Files FilesOf(const StoryResource& each, const std::string& ipName) {
  using UtilString::Format;
  switch (each.category) {
    case ResourceCategory::AssetBundle:
      return {GameConfig::GetAssetBundlePersonasOffset(ipName, each.storage),
              GameConfig::GetAssetBundlePersonas(ipName, each.storage)};
    case ResourceCategory::BackGround:
      return {Format(GameConfig::Novel::BACK_GROUND_PATH, ipName, each.storage)};
    case ResourceCategory::ItemWindow:
      return {Format(GameConfig::Novel::ITEM_WINDOW_PATH, each.storage)};
    case ResourceCategory::Still:
      return {Format(GameConfig::Novel::STILL_PATH, each.storage)};
    case ResourceCategory::Bgm:
      return SheetAndBank("bgm", each.storage);
    case ResourceCategory::Se:
      return SheetAndBank("se", each.storage);
    case ResourceCategory::Voice:
      return SheetAndBank("voice", each.storage);
  }
  return {};
}

bool IsAwaited(const StoryResource& each) {
  return each.category == ResourceCategory::AssetBundle || each.category == ResourceCategory::BackGround;
}

/// Where the list of versions doesn't know a voice nobody is asked.
bool LacksOptionalVoice(const std::vector<StoryResource>& resources) {
  for (const StoryResource& each : resources) {
    if (each.category != ResourceCategory::Voice) continue;
    for (const std::string& file : FilesOf(each, {})) {
      const auto listed = Cache::resource().GetResourceFileOne(file);
      // The first unlisted voice file ends the whole search, unless a missing optional one was
      // found before it.
      if (!listed) return false;
      const bool isOptional = listed->dl_point == static_cast<int>(GameConfig::DownloadData::Point::NOVEL_OPTION);
      if (isOptional && !Cache::resource().IsShipped(file) && !UtilFile::IsDownloaded(file)) return true;
    }
  }
  return false;
}

using Wish = std::shared_ptr<std::optional<bool>>;

void AskForVoices(const Wish& wish) {
  // Makes the callback for one answer. It shares the wish, so the value outlives whichever of
  // routine and notice goes first.
  const auto choose = [wish](bool isWanted) {
    return [wish, isWanted] {
      *wish = isWanted;
      Screen::Instance()->CloseNotice();
    };
  };
  Tell({.way = Notice::Way::ANSWERS,
        .text = "ストーリーのボイスを再生しますか？\nボイスを再生する場合は\nダウンロードが必要になります",
        .answers = {{"再生あり", choose(true)}, {"再生なし", choose(false)}}});
}

void Request(const std::string& file, AnswerAction end) {
  ConnectContainer request(file, Access::LoaderType::DOWN_LOAD);
  // The file is only to be kept on the device; the callback gets an empty answer.
  request.isCacheOnly = true;
  request.successCallBack = std::move(end);
  GameManager::Instance()->DownloadRequest(std::move(request), Access::Download::FILE);
}

/// Either what the story waits for, or the rest. Whatever is still coming holds `awaited`; sounds are bound then.
void RequestAll(NovelApp& app, bool areAwaited, const std::shared_ptr<int>& awaited) {
  std::set<std::string> seen;
  for (const StoryResource& each : app.novelShareDataArgs->resources) {
    const bool isWanted = each.category != ResourceCategory::Voice || app.isVoicePlay;
    Files files = FilesOf(each, app.ipName);
    // The tests before the insertion matter: a resource that is skipped by them isn't marked as
    // seen.
    if (!isWanted || IsAwaited(each) != areAwaited || files.empty() || !seen.insert(files.front()).second) continue;
    const auto end = [story = Ref<NovelApp>(&app), each, awaited](const Answer&) {
      // The story may be gone by now. The comparison relies on the sounds standing from Bgm on in
      // the enum, so a new category without sound belongs before it.
      if (story && each.category >= ResourceCategory::Bgm) ResourceLoad::Bind(each);
    };
    // If the sheet ships and the bank doesn't, just the bank is requested and carries the end. If
    // both ship, the end runs at once.
    std::erase_if(files, [](const std::string& file) { return Cache::resource().IsShipped(file); });
    if (files.empty()) end({});
    for (const std::string& file : files) Request(file, file == files.back() ? AnswerAction(end) : AnswerAction());
  }
}

}  // namespace

Routine Fetch(NovelApp& app) {
  const auto wish = std::make_shared<std::optional<bool>>();
  // Without a missing optional voice the wish is true from the start, and the loop is passed over.
  if (!LacksOptionalVoice(app.novelShareDataArgs->resources)) *wish = true;
  while (!wish->has_value()) {
    // Waits for another notice to go before asking, and asks again if the question vanished
    // without an answer.
    if (!Screen::Instance()->IsTelling()) AskForVoices(wish);
    co_await NextFrame();
  }
  // Set before the requests, because RequestAll reads it to skip voices.
  app.isVoicePlay = wish->value();

  const auto awaited = std::make_shared<int>();
  RequestAll(app, true, awaited);
  // Gets no pointer, so these downloads don't hold up the story.
  RequestAll(app, false, {});
  // One owner left means this routine alone: the callbacks are gone, whether they were run or
  // dropped. With nothing to request, that holds at once.
  const auto haveCome = [&awaited] { return awaited.use_count() == 1; };
  co_await Until(haveCome);
}

}  // namespace Zeph::Novel::StoryDownload
