#include "pack/script.h"

#include <algorithm>
#include <sstream>

#include "pack/files.h"

namespace pack {

std::vector<Tag> ReadScript(const std::filesystem::path& file) {
  std::vector<Tag> tags;
  std::istringstream lines(ReadFile(file));
  int number = 0;
  for (std::string line; std::getline(lines, line);) {
    const std::string place = file.string() + ":" + std::to_string(++number) + ": ";
    if (line.starts_with(';')) continue;
    for (size_t from = 0; (from = line.find('[', from)) != line.npos;) {
      const size_t end = std::min(line.find(']', from), line.size());
      std::istringstream words(line.substr(from + 1, end - from - 1));
      Tag& tag = tags.emplace_back(place);
      words >> tag.name;
      for (std::string word; words >> word;) {
        const size_t sign = word.find('=');
        if (sign != word.npos) tag.values[word.substr(0, sign)] = word.substr(sign + 1);
      }
      from = end;
    }
  }
  return tags;
}

}  // namespace pack
