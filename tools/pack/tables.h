#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "data/tables/master_tables.h"
#include "pack/people.h"
#include "pack/refusal.h"

namespace pack {

class Output;
class Resources;

/// The tables that ship, and for each row the line of a file that it comes from.
class ShippedTables : public Zeph::MasterTables {
 public:
  /// Reads what stands in a folder. A file that isn't there is a table without rows.
  void Read(const std::filesystem::path& folder);
  void Fill(const std::string& table, Zeph::AnyRows rows, const std::vector<std::string>& places);

  /// Refuses the content unless a row keeps a rule.
  template <class T>
  void Demand(const T& row, bool isKept, const std::string& rule) const {
    if (!isKept) throw Refusal(Where(row) + rule);
  }
  /// The line of a row: "content/tables/m_still.csv:3: ".
  template <class T>
  const std::string& Where(const T& row) const {
    return places.at(&row);
  }

 private:
  std::unordered_map<const void*, std::string> places;
};

/// Adds the game's tables and the databases with which a player begins, made from tables/ and stories/. Everything
/// that they name has to be among the resources by now.
void AddTables(const std::filesystem::path& content, const FacesByName& facesOf,
               const std::map<std::string, std::string>& sheetOf, Resources& resources, Output& output);

}  // namespace pack
