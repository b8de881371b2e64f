/*
 * Fills the master tables, first from the files that ship with the game and later from a server.
 * Both ways shape the text into JSON, hand it to ReadText and end in Take, which stores the rows
 * and filters two of the tables. Loading the shipped files is a routine that waits over frames and
 * doesn't finish before every table has rows. Downloads are separate requests, each with its own
 * callback, and a failed one leaves the rows that were there.
 */
#include "data/master_data_pack.h"

#include <algorithm>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "core/config/quest.h"
#include "core/memory.h"
#include "core/message_config.h"
#include "core/screen.h"
#include "data/packs.h"
#include "data/records/json.h"
#include "net/cache/util_file.h"
#include "net/requests.h"

namespace Zeph {
namespace {

/// A server gives out each of these before the other one.
constexpr std::pair<const char*, const char*> REQUESTED_BEFORE[] = {{"m_asset_chara", "m_asset_book_room"},
                                                                    {"m_asset_message_system", "m_config"},
                                                                    {"m_novel_jump", "m_novel_select_main"}};

/// Until the player has read it, or something else has closed it.
Routine TellFileError() {
  // The button only closes the notice; the loop that waits for this routine does the new try.
  Tell({.way = Notice::Way::ANSWERS,
        .title = MessageConfig::FILE_ERROR_TITLE,
        .text = "ゲームのデータを\n読み込めませんでした",
        .answers = {{MessageConfig::BUTTON_RETRY, [] { Screen::Instance()->CloseNotice(); }}}});
  co_await Until([] { return !Screen::Instance()->IsTelling(); });
}

}  // namespace

void MasterDataPack::GetMasterData(const std::function<void(std::any)>& success, const Action&) const {
  success({});
}

Routine MasterDataPack::LoadLocalMasterAndroid() {
  // All files are asked for at once: one after the other, each would cost a frame.
  const auto texts = std::make_shared<std::vector<std::optional<std::string>>>(startCount);
  // The callback shares ownership of the texts, so a late one still has a place to write to.
  // Emptying the slot first keeps the wait from taking the last try's text for the new one.
  const auto ask = [texts](size_t i, const std::string& name) {
    (*texts)[i].reset();
    LoadMasterTableAndroid(name, true, [texts, i](std::string read) { (*texts)[i] = std::move(read); });
  };
  for (size_t i = 0; i < startCount; ++i) {
    // Tables that have rows are skipped here and in the loop below, so no one waits for a text
    // that wasn't asked for.
    if (!Tables()[i].rows) ask(i, Tables()[i].name);
  }
  for (size_t i = 0; i < startCount; ++i) {
    const Table& table = Tables()[i];
    while (!table.rows) {
      co_await Until([&] { return (*texts)[i].has_value(); });
      const std::string text = std::move(*(*texts)[i]);
      // Asked again because a download may have filled the table during the wait, and its rows
      // mustn't be replaced by the shipped ones.
      if (!text.empty() && !table.rows) ReadText(table, text);
      if (table.rows) break;
      co_await TellFileError();
      // Only this table is read again; the others keep their texts.
      ask(i, table.name);
    }
  }
  isMasterLoadComplete = true;
}

void MasterDataPack::LoadMasterTableAndroid(const std::string& table, bool isCrypt,
                                            std::function<void(std::string)> getCallback) {
  UtilFile& files = UtilFile::Instance();
  const std::string file = isCrypt ? FileName(table) : "master/" + table + ".json";
  // Wraps the caller's callback, so that it gets shaped JSON from both kinds of file.
  const UtilFile::GetBytes shape = [getCallback = std::move(getCallback)](std::string text) {
    getCallback(UtilFile::JsonShaping(std::move(text)));
  };
  files.LoadCacheStringFileAndroid(files, file, shape, isCrypt);
}

void MasterDataPack::CreateJsonMasterData() {
  std::vector<std::string> names;
  for (size_t i = 0; i < startCount; ++i) names.push_back(Tables()[i].name);
  for (const auto& [first, second] : REQUESTED_BEFORE) {
    // Taken out before it is put back in front of its partner, so that it is asked for once. If
    // the partner isn't in the list, it goes to the end.
    std::erase(names, first);
    names.insert(std::ranges::find(names, second), first);
  }
  for (const std::string& name : names) Connect(name, Memory::Collect);
}

void MasterDataPack::Connect(const std::string& table, Action callback) {
  ConnectContainer request(FileName(table), Access::LoaderType::DOWN_LOAD);
  request.category = ConnectContainer::Category::MASTER;
  request.successCallBack = [table, callback = std::move(callback)](const Answer& answer) {
    // Looks the pack up when the answer comes and holds no pointer to the one that asked.
    MasterDataPack& master = Master();
    const auto& text = AnswerAs<std::string>(answer);
    // An empty text means no new rows, but the callback runs all the same.
    if (!text.empty()) master.ReadText(master.Find(table), UtilFile::JsonShaping(text));
    Run(callback);
  };
  Requests::DownloadTable(std::move(request), true);
}

void MasterDataPack::ReadText(const Table& table, const std::string& text) {
  // The text is parsed in full before Take is called, so a parse that throws leaves the old rows
  // in place.
  Attempt(table.name, [&] { Take(table, ReadJsonTable(text, table.name, table.type)); });
}

void MasterDataPack::Take(const Table& table, AnyRows rows) {
  // Has to come first: the filters below work on the members that this fills.
  MasterTables::Take(table, std::move(rows));
  if (table.name == "m_quest_main") {
    // Keeps quest 120, for example, and leaves out 123.
    m_quest_main = m_quest_main.Where([](const m_Quest_Main& row) { return row.quest_id % 10 == 0; });
  }
  if (table.name == "m_quest_stage") {
    m_quest_stage = m_quest_stage.Where(
        [](const m_Quest_Stage& row) { return row.stage_category != GameConfig::Quest::Battle; });
  }
}

}  // namespace Zeph
