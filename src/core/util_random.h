#pragma once

/// The game's one random generator.
namespace Zeph::UtilRandom {

/// From 0 up to, but not including, 2147483647.
int Next();
/// From 0 up to, but not including, the limit; 0 when there is nothing to choose from.
int Next(int max);
/// From min up to, but not including, max; min when they are equal, and 0 for a max of 0.
int Range(int min, int max);
/// One of a list that isn't empty.
template <class List>
const auto& OneOf(const List& list) {
  return list[Next(static_cast<int>(list.size()))];
}

}  // namespace Zeph::UtilRandom
