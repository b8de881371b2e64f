/*
 * Works out a record's columns from the text of its struct, and converts values between rows and
 * texts or numbers. TypeOf in the header calls MakeType once for a record, and ReadColumns repeats
 * the compiler's layout to get the offsets that Column::In adds to a row's address. A wrong offset
 * would reach into another member, which is why the computed size is compared with the real one at
 * the end.
 */
#include "data/records/record.h"

#include <algorithm>
#include <cmath>

#include "engine/base/number.h"

namespace Zeph {
namespace {

struct Type {
  std::string_view name;
  Column::Kind kind;
  size_t size;
  size_t alignment;
  int count;
};

// Without the space behind it, "int" would match "int64_t", too. The array's name has a comma in
// it, so ReadColumns cuts off the type before it splits the members at commas.
constexpr Type types[] = {
    {"int ", Column::Kind::Int, sizeof(int), alignof(int), 1},
    {"int64_t ", Column::Kind::Long, sizeof(int64_t), alignof(int64_t), 1},
    {"uint64_t ", Column::Kind::Id, sizeof(uint64_t), alignof(uint64_t), 1},
    {"std::string ", Column::Kind::Text, sizeof(std::string), alignof(std::string), 1},
    {"std::array<uint64_t, 5> ", Column::Kind::Id, sizeof(uint64_t), alignof(uint64_t), 5},
};

// 12 with an alignment of 8 gives 19 / 8 * 8 = 16, and 16 stays 16.
size_t RoundUp(size_t place, size_t alignment) { return (place + alignment - 1) / alignment * alignment; }

/// Cuts off what stands before a sign, and the sign.
std::string_view Take(std::string_view& text, char sign) {
  const size_t end = text.find(sign);
  const std::string_view taken = text.substr(0, end);
  // Without a sign the whole text is taken and nothing is left, which ends the loops in
  // ReadColumns.
  text.remove_prefix(end == text.npos ? text.size() : end + 1);
  return taken.substr(std::min(taken.find_first_not_of(' '), taken.size()));
}

const Type& TypeOf(std::string_view declaration) {
  for (const Type& type : types) {
    if (declaration.starts_with(type.name)) return type;
  }
  throw std::logic_error("A record can't hold \"" + std::string(declaration) + "\"");
}

template <class Number>
Number Parse(const std::string& column, const std::string& text) {
  if (const auto number = engine::ReadNumber<Number>(text)) return *number;
  throw std::runtime_error(column + " can't hold \"" + text + "\"");
}

/// The members of such a struct lie in their order, each at the next place that suits its type.
Columns ReadColumns(std::string_view recordText, size_t size) {
  Columns columns;
  // Looks for the last brace, as initializers like {} have braces, too.
  std::string_view text = recordText.substr(1, recordText.rfind('}') - 1);
  size_t end = 0, alignment = 1;
  while (!text.empty()) {
    std::string_view declaration = Take(text, ';');
    if (declaration.empty()) continue;
    const Type& type = TypeOf(declaration);
    declaration.remove_prefix(type.name.size());
    alignment = std::max(alignment, type.alignment);
    while (!declaration.empty()) {
      const std::string_view member = Take(declaration, ',');
      std::string name(member.substr(0, member.find_first_of(" ={")));
      if (name.ends_with('_')) name.pop_back();
      // For an int followed by an int64_t, the end is 4, is rounded up to 8 and then becomes 16.
      end = RoundUp(end, type.alignment);
      for (int i = 1; i <= type.count; ++i, end += type.size) {
        columns.push_back({type.count == 1 ? name : name + std::to_string(i), type.kind, end});
      }
    }
  }
  // A struct is padded to its largest alignment: an int64_t and an int end at 12, which makes 16.
  if (RoundUp(end, alignment) != size) throw std::logic_error("A record has more than its columns");
  return columns;
}

}  // namespace

const RecordType& MakeType(const char* recordText, size_t size, void* (*make)(), void (*free)(void*)) {
  return *new RecordType{ReadColumns(recordText, size), make, free};
}

void Column::Put(void* row, std::string text) const {
  switch (kind) {
    case Kind::Int:
      In<int>(row) = Parse<int>(name, text);
      break;
    case Kind::Long:
      In<int64_t>(row) = Parse<int64_t>(name, text);
      break;
    case Kind::Id:
      In<uint64_t>(row) = Parse<uint64_t>(name, text);
      break;
    case Kind::Text:
      In<std::string>(row) = std::move(text);
  }
}

void Column::Put(void* row, double number) const {
  // NaN differs from itself and infinity is over the limit, so both throw. The limit keeps the
  // cast within int64_t, beyond which it would be undefined; an Id of 2^63 or more can't come as a
  // double.
  if (number != std::floor(number) || std::abs(number) >= 0x1p63) {
    throw std::runtime_error(name + " can't hold " + std::to_string(number));
  }
  PutWhole(row, static_cast<int64_t>(number));
}

std::string Column::Show(const void* row) const {
  switch (kind) {
    case Kind::Int:
      return std::to_string(In<int>(row));
    case Kind::Long:
      return std::to_string(In<int64_t>(row));
    case Kind::Id:
      return std::to_string(In<uint64_t>(row));
    case Kind::Text:
      break;
  }
  return In<std::string>(row);
}

}  // namespace Zeph
