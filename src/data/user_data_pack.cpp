/*
 * Holds the player's data in memory and moves them in and out of JSON. GetUserData asks for
 * everything and hands the answer to FromJson, which replaces all tables; Merge takes later
 * answers and changes three tables. ToJson wraps the tables as an answer does, while FromJson
 * expects the inner object. The functions at the end find the active story and its quest in the
 * master data.
 */
#include "data/user_data_pack.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/records/json.h"
#include "engine/store/json.h"
#include "net/requests.h"

namespace Zeph {

using nlohmann::json;

namespace {

/// A row with a new key is added.
template <class T>
void MergeRows(Rows<T>& owned, const Rows<T>& told, int T::* key) {
  // Works on a copy and puts it in place of the table in one step at the end.
  std::vector<T> rows = owned.Copy();
  for (const T& row : told) {
    // Whole rows are replaced, not single fields. With keys 1 and 2 owned and 2 and 5 told, row 2
    // changes where it stands and 5 goes to the end. Rows that aren't told stay, and of two told
    // rows with one key the later wins.
    const auto old = std::ranges::find(rows, row.*key, key);
    old == rows.end() ? rows.push_back(row) : void(*old = row);
  }
  owned = std::move(rows);
}

}  // namespace

/// Nothing was read yet, but whoever begins has favourites.
UserDataPack::UserDataPack() {
  // With no keys to find, each table is read from an empty array. The favourites have to follow,
  // as FromJson would empty them again.
  FromJson("{}");
  user_member_favorite = {{.user_member_id_pos = {1, 2, 3}}};
}

UserDataPack::~UserDataPack() = default;

void UserDataPack::FromJson(std::string_view text) {
  const json read = json::parse(text);
  std::vector<AnyRows> rows;
  // Everything is read before anything is assigned, so an exception from a bad table leaves the
  // old data whole.
  for (const Table& table : Tables()) rows.push_back(ReadJson(read.value(table.name, json::array()), table.type));
  user_select_member = read.value("user_select_member", User_Select_Member());
  // Both lists follow the order of Tables(), so index i means the same table in each.
  for (size_t i = 0; i < rows.size(); ++i) Tables()[i].rows = rows[i];
}

// An answer that is no object, or has no table, counts as an empty one and changes nothing. All
// three lists are converted before the first merge, so a failing conversion changes nothing
// either.
void UserDataPack::Merge(const json& answer) {
  const json table = answer.is_object() ? answer.value("table", json::object()) : json::object();
  const auto items = table.value("user_item", Rows<User_Item>());
  const auto relations = table.value("user_quest_relation", Rows<User_Quest_Relation>());
  const auto status = table.value("user_status", Rows<User_Status>());
  MergeRows(user_item, items, &User_Item::item_id);
  MergeRows(user_quest_relation, relations, &User_Quest_Relation::story_relation_id);
  // The status is a single row without a key to match, so the first one told replaces it; an empty
  // list keeps the old.
  if (!status.empty()) user_status = {status.front()};
}

json UserDataPack::ToJson() const {
  json table = {{"user_select_member", user_select_member}};
  for (const auto& [name, type, rows] : Tables()) table[name] = WriteJson(rows, type);
  return {{"table", std::move(table)}};
}

void UserDataPack::GetUserData(Action success, Action missed, Access::LoaderType loaderType) {
  ConnectContainer request("user/data/list", loaderType);
  request.isUpdateCheck = false;
  request.argParams["key"] = "val";
  request.successCallBack = [success = std::move(success)](const Answer& answer) {
    // Goes through User() when the answer comes, not through the object that asked.
    User().FromJson(AnswerAs<json>(answer).at("table").dump());
    // Runs before isInitialized is set, so on the first load Member() still gives null in here.
    Run(success);
    // The game may have ended in there.
    if (HasPacks()) User().isInitialized = true;
  };
  if (missed) {
    request.errorCallBack2 = [missed = std::move(missed)](const Answer&, const std::any&) {
      return missed(), true;
    };
  }
  Requests::Send(std::move(request));
}

Model::Member* UserDataPack::Member() {
  // Made at the first call after the data came. The pack owns it, so a pointer kept from here
  // dangles after MemberReset.
  if (!member && isInitialized) member = std::make_unique<Model::Member>();
  return member.get();
}

void UserDataPack::MemberReset() { member = nullptr; }

Row<User_Quest_Main> GetActiveUserQuest(const UserDataPack& user) {
  return user.user_quest_main.Find([](const User_Quest_Main& row) { return row.active_flg > 0; });
}

Row<m_Quest_Main> GetNextQuest(const UserDataPack& user, const MasterDataPack& master) {
  const auto way = GetActiveUserQuest(user);
  if (!way) return nullptr;
  const int quest = way->active_quest_id;
  // With active_quest_id 0 and main_member_id 3, the search is for a quest of partner 3. A quest
  // id that isn't 0 but is missing from the master data gives none, without falling back to the
  // partner.
  return quest != 0 ? master.m_quest_main.Find(&m_Quest_Main::quest_id, quest)
                    : master.m_quest_main.Find(&m_Quest_Main::main_member_id, way->main_member_id);
}

}  // namespace Zeph
