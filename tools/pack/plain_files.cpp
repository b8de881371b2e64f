#include "pack/plain_files.h"

#include <pugixml.hpp>
#include <string>
#include <vector>

#include "pack/files.h"
#include "pack/output.h"
#include "pack/picture.h"
#include "pack/xml.h"

namespace pack {

namespace fs = std::filesystem;

namespace {

/// A folder stands for everything below it.
constexpr const char* PLAIN_FILES[] = {"style.xml", "layouts", "pages", "shaders"};

std::vector<fs::path> FilesAt(const fs::path& place) {
  if (!fs::is_directory(place)) return fs::exists(place) ? std::vector{place} : std::vector<fs::path>{};
  std::vector<fs::path> files;
  for (const auto& entry : fs::recursive_directory_iterator(place)) {
    const bool isForPeople = entry.path().filename() == "README.md";
    if (entry.is_regular_file() && !isForPeople) files.push_back(entry.path());
  }
  return files;
}

}  // namespace

void CopyPlainFiles(const fs::path& content, Output& output) {
  constexpr int iconSize = 128;
  const fs::path icon = content / "art/icon.svg";
  if (fs::exists(icon)) output.Put("icon", Stored(DrawSvg(icon, ReadFile(icon), iconSize, iconSize)));
  for (const char* place : PLAIN_FILES) {
    for (const auto& file : FilesAt(content / place)) {
      const std::string bytes = ReadFile(file);
      pugi::xml_document document;
      if (file.extension() == ".xml") ReadXml(file, bytes, document);
      output.Put(file.lexically_relative(content).generic_string(), bytes);
    }
  }
}

}  // namespace pack
