#pragma once

#include <cstdint>
#include <string>

/// Free space, in whole MiB.
namespace Zeph::Storage {

int ToMb(uint64_t bytes);
/// On the file system on which a path lies, or will lie. What nobody knows counts as the most there can be.
int CalcStorageAvailableMb(const std::string& path);
/// On the file system on which the game stores its data.
int InternalStorageAvailableMb();
/// 0 without a card that can be written.
int ExternalStorageAvailableMb();

}  // namespace Zeph::Storage
