#pragma once

#include <string>
#include <utility>
#include <vector>

#include "data/tables/user.h"
#include "localserver/dao_base.h"

namespace Zeph {

/// A table of the player's whose rows are looked up, changed and taken away one by one:
///
///   TableById<User_Quest>("user_quest", "quest_id").DeleteRow(110);
template <Record T>
class TableById : public DAOTable<T> {
 public:
  TableById(std::string table, std::string id) : DAOTable<T>(std::move(table)), idColumn(std::move(id)) {}

  /// The rows with any of these ids.
  Rows<T> GetAssoc(const std::vector<int>& ids) const {
    std::string marks;
    for (size_t i = 0; i < ids.size(); ++i) marks += i == 0 ? "?" : ", ?";
    return this->Read("WHERE " + idColumn + " IN (" + marks + ")", SqlValues(ids.begin(), ids.end()));
  }
  void UpdateRow(int id, const std::string& column, int value) const {
    this->Write("UPDATE " + this->tableName + " SET " + column + " = ? WHERE " + idColumn + " = ?", {value, id});
  }
  void DeleteRow(int id) const {
    this->Write("DELETE FROM " + this->tableName + " WHERE " + idColumn + " = ?", {id});
  }

 private:
  const std::string idColumn;
};

// Tables that nothing in this edition fills. An id may have several rows.

/// How many the player has of each item.
class ModelUserItem : public TableById<User_Item> {
 public:
  ModelUserItem() : TableById("user_item", "item_id") {}
  void Insert(int itemId, int amount) const {
    Write("INSERT INTO user_item (user_id, item_id, amount) VALUES (9999, ?, ?)", {itemId, amount});
  }
};

/// What has been released: 1 is available.
class ModelUserContentRelease : public TableById<User_Content_Release> {
 public:
  ModelUserContentRelease() : TableById("user_content_release", "content_release_id") {}
  void Insert(int contentId, int available) const {
    Write("INSERT INTO user_content_release (content_release_id, available) VALUES (?, ?)", {contentId, available});
  }
};

/// Pictures that events have given.
class ModelUserStillEvent : public TableById<User_Still_Event> {
 public:
  ModelUserStillEvent() : TableById("user_still_event", "still_id") {}
  void Insert(int stillId) const {
    Write("INSERT INTO user_still_event (user_id, still_id) VALUES (9999, ?)", {stillId});
  }
};

/// Explanations that were read.
class ModelUserSubTutorial : public TableById<User_Subtutorial> {
 public:
  ModelUserSubTutorial() : TableById("user_subtutorial", "sub_tutorial_group_id") {}
  void Insert(int groupId) const {
    Write("INSERT INTO user_subtutorial (user_id, sub_tutorial_group_id) VALUES (9999, ?)", {groupId});
  }
};

}  // namespace Zeph
