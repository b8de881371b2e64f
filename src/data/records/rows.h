#pragma once

#include <cstddef>
#include <functional>
#include <initializer_list>
#include <iterator>
#include <memory>
#include <utility>
#include <vector>

namespace Zeph {

/// A row that stays as it is, for as long as somebody holds it.
template <class T>
using Row = std::shared_ptr<const T>;

/// Rows of whatever record; see Rows.
class AnyRows {
 public:
  using List = std::vector<Row<void>>;

  AnyRows();
  AnyRows(List rows);
  AnyRows(const AnyRows&);
  AnyRows& operator=(const AnyRows&);
  ~AnyRows();

  /// False for a table that was never read.
  explicit operator bool() const { return list != nullptr; }
  const List& All() const;
  bool empty() const { return All().empty(); }
  size_t size() const { return All().size(); }

 protected:
  /// Takes over a row, which `free` will delete.
  static void Append(List& rows, const void* row, void (*free)(const void*));

  std::shared_ptr<const List> list;
};

/// The rows of a table. They are shared and never change: a table gets a new list instead, and whoever still uses
/// the old one keeps it.
///
///   for (const User_Item& item : game.user->user_item) ...
///   if (const Row<m_Quest> quest = game.master->m_quest.Find(&m_Quest::quest_id, id)) ...
///   std::vector<User_Item> items = game.user->user_item.Copy();  // to change them
///   game.user->user_item = std::move(items);
///
/// A table that was never read has none, which isn't the same as an empty list. Both have nothing to walk through.
template <class T>
class Rows : public AnyRows {
 public:
  class Iterator;
  using value_type = T;

  Rows() = default;
  explicit Rows(AnyRows rows) : AnyRows(std::move(rows)) {}
  Rows(std::vector<T> rows) : AnyRows(Share(rows)) {}
  Rows(std::initializer_list<T> rows) : AnyRows(Share(rows)) {}
  /// = {} is an empty list.
  Rows& operator=(std::initializer_list<T> rows) { return *this = Rows(rows); }

  const T& operator[](size_t index) const { return *static_cast<const T*>(All()[index].get()); }
  const T& front() const { return (*this)[0]; }
  Iterator begin() const { return {list, 0}; }
  Iterator end() const { return {list, size()}; }
  std::vector<T> Copy() const { return {begin(), end()}; }
  /// For who walks through them to keep some.
  std::vector<Row<T>> Held() const {
    std::vector<Row<T>> rows;
    for (const Row<void>& row : All()) rows.push_back(std::static_pointer_cast<const T>(row));
    return rows;
  }

  /// None when there is no such row.
  Row<T> At(size_t index) const {
    return index < size() ? std::static_pointer_cast<const T>(All()[index]) : nullptr;
  }
  /// The first that passes, or none.
  template <class Test>
  Row<T> Find(Test passes) const {
    size_t index = 0;
    while (index < size() && !passes((*this)[index])) ++index;
    return At(index);
  }
  /// The first with this value in a column, or none.
  template <class Field, class Value>
  Row<T> Find(Field column, const Value& value) const {
    return Find([&](const T& row) { return std::invoke(column, row) == value; });
  }
  template <class Test>
  Rows Where(Test passes) const {
    List found;
    for (const Row<void>& row : All()) {
      if (passes(*static_cast<const T*>(row.get()))) found.push_back(row);
    }
    return Rows(AnyRows(std::move(found)));
  }

 private:
  template <class Some>
  static List Share(Some& rows) {
    List shared;
    for (auto& row : rows)
      Append(shared, new T(std::move(row)), [](const void* old) { delete static_cast<const T*>(old); });
    return shared;
  }
};

/// Holds on to its list, so that a loop may replace the rows of the table that it walks through.
template <class T>
class Rows<T>::Iterator {
 public:
  using iterator_category = std::forward_iterator_tag;
  using value_type = T;
  using difference_type = std::ptrdiff_t;
  using pointer = const T*;
  using reference = const T&;

  Iterator() = default;
  Iterator(std::shared_ptr<const List> held, size_t first) : list(std::move(held)), index(first) {}

  const T& operator*() const { return *static_cast<const T*>((*list)[index].get()); }
  const T* operator->() const { return &**this; }
  Iterator& operator++() {
    ++index;
    return *this;
  }
  Iterator operator++(int) { return {list, index++}; }
  bool operator==(const Iterator& other) const { return index == other.index; }

 private:
  std::shared_ptr<const List> list;
  size_t index = 0;
};

}  // namespace Zeph
