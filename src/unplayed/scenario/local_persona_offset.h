#pragma once

#include <string>

#include "net/cache/util_file.h"

namespace Zeph {

/// One file that places all figures, so that an artist can try out positions.
inline constexpr const char* localPersonaOffset = "personaOfset.json";

inline bool IsLocalPersonaOffset() { return UtilFile::IsCacheFile(localPersonaOffset); }

/// Always true; without the file the text is empty.
inline bool LoadLocalPersonaOffset(std::string& text) {
  text = UtilFile::LoadCacheStringFile(localPersonaOffset, false);
  return true;
}

}  // namespace Zeph
