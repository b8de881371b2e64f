#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// A record: a plain struct that knows its columns. JSON, CSV and SQL find them by the names that stand here.
///
///   RECORD(m_Quest, {
///     int quest_id = 0, quest_category = 0;
///     std::string name{}, about{};
///   });
///
/// A column is an int, an int64_t, a uint64_t or a std::string; a std::array<uint64_t, 5> pos is the columns pos1
/// to pos5. A name that C++ keeps for itself has an underscore behind it, which isn't part of the column's name. A
/// struct derived from a record has its columns and can't add any.
#define RECORD(Name, ...)  \
  struct Name __VA_ARGS__; \
  constexpr const char* RecordText(const Name*) { return #__VA_ARGS__; }

namespace Zeph {

struct Column {
  enum class Kind { Int, Long, Id, Text };
  std::string name;
  Kind kind;
  size_t offset;

  /// The value itself, in a row of the record that has this column.
  template <class T>
  T& In(void* row) const {
    return *reinterpret_cast<T*>(static_cast<char*>(row) + offset);
  }
  template <class T>
  const T& In(const void* row) const {
    return *reinterpret_cast<const T*>(static_cast<const char*>(row) + offset);
  }

  /// Sets the column from a text, which may stand for a number. Throws, with the reason, when the value doesn't
  /// fit.
  void Put(void* row, std::string text) const;
  void Put(void* row, double number) const;
  template <class Whole>
  void PutWhole(void* row, Whole number) const {
    if (kind == Kind::Text) {
      In<std::string>(row) = std::to_string(number);
    } else if (kind == Kind::Int && std::in_range<int>(number)) {
      In<int>(row) = static_cast<int>(number);
    } else if (kind == Kind::Long && std::in_range<int64_t>(number)) {
      In<int64_t>(row) = static_cast<int64_t>(number);
    } else if (kind == Kind::Id && std::in_range<uint64_t>(number)) {
      In<uint64_t>(row) = static_cast<uint64_t>(number);
    } else {
      throw std::runtime_error(name + " can't hold " + std::to_string(number));
    }
  }
  /// The value as text.
  std::string Show(const void* row) const;
};

using Columns = std::vector<Column>;

/// What readers and writers know of a record. Its rows are void to them: so their code is there once for all
/// records, and the hundred tables compile in a moment.
struct RecordType {
  Columns columns;
  /// A new row with the record's defaults.
  std::shared_ptr<void> Make() const { return {make(), free}; }

  void* (*make)();
  void (*free)(void*);
};

/// Reads a record's text; what it returns lives as long as the game. Throws when it isn't the text of a struct of
/// this size.
const RecordType& MakeType(const char* recordText, size_t size, void* (*make)(), void (*free)(void*));

template <class T>
concept Record = requires(const T* record) { RecordText(record); };

template <Record T>
const RecordType& TypeOf() {
  static const RecordType& type = MakeType(
      RecordText(static_cast<const T*>(nullptr)), sizeof(T), []() -> void* { return new T; },
      [](void* row) { delete static_cast<T*>(row); });
  return type;
}

}  // namespace Zeph
