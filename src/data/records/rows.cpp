/*
 * Keeps the list behind a table's rows, which copies share.
 */
#include "data/records/rows.h"

namespace Zeph {

AnyRows::AnyRows() = default;
AnyRows::AnyRows(List rows) : list(std::make_shared<const List>(std::move(rows))) {}
AnyRows::AnyRows(const AnyRows&) = default;
AnyRows& AnyRows::operator=(const AnyRows&) = default;
AnyRows::~AnyRows() = default;

const AnyRows::List& AnyRows::All() const {
  // Static, because All returns a reference that must outlive the call even without a list.
  static const List none;
  return list ? *list : none;
}

void AnyRows::Append(List& rows, const void* row, void (*free)(const void*)) {
  rows.push_back(Row<void>(row, free));
}

}  // namespace Zeph
