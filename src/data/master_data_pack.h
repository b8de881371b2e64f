#pragma once

#include <any>
#include <functional>
#include <string>

#include "core/engine.h"
#include "data/tables/master_tables.h"

namespace Zeph {

/// The master tables of the running game.
class MasterDataPack : public MasterTables, public engine::Object {
 public:
  /// Succeeds at once, with no answer.
  void GetMasterData(const std::function<void(std::any)>& success, const Action& failure) const;

  /// Every table that ships has been read.
  bool isMasterLoadComplete = false;

  /// Reads the tables that ship with the game, then sets `isMasterLoadComplete`. Tables that are there already
  /// stay. When one can't be read, a dialog says so, and then it is tried again.
  Routine LoadLocalMasterAndroid();

  /// Reads the file of one of them: as it ships, or a plain one in the folder "master". The callback runs on a
  /// later frame; the text is empty when there is none.
  static void LoadMasterTableAndroid(const std::string& table, bool isCrypt,
                                     std::function<void(std::string)> getCallback);

  /// Asks for every shipped table anew. One that doesn't come stays as it is.
  void CreateJsonMasterData();
  /// The same for one table; the callback runs after the answer, whatever that was.
  void Connect(const std::string& table, Action callback);

 private:
  /// What can't be read is logged and changes nothing.
  void ReadText(const Table& table, const std::string& text);
  /// Leaves out rows that aren't meant for the game.
  void Take(const Table& table, AnyRows rows) override;
};

}  // namespace Zeph
