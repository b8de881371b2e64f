#include "scenario/script/novel_script_loader.h"

#include <exception>
#include <stdexcept>

namespace Zeph::Novel::NovelScriptLoader {
namespace {

/// Seventy times the longest script that ships, and fifty times the longest tag. To lay out a message without an
/// end takes minutes, and brackets that only close would fill the memory.
constexpr size_t LONGEST_SCRIPT = 1 << 20, LONGEST_TAG = 1 << 13;

/// Line ends within a text are written as these two signs.
std::string WithLineEnds(std::string_view line) {
  constexpr std::string_view mark = "¥n";
  std::string text;
  for (size_t end; (end = line.find(mark)) != line.npos; line.remove_prefix(end + mark.size())) {
    text.append(line.substr(0, end)) += '\n';
  }
  return text.append(line);
}

bool IsBlank(std::string_view line) { return line.find_first_not_of(" \t\r\v\f") == line.npos; }

/// Carries an open tag from line to line.
class Scanner {
 public:
  void Read(const std::string& line, int number) {
    for (const char sign : line) {
      if (sign == '[') {
        open.clear();
        begin = number;
      }
      open += sign;
      if (sign != ']') continue;
      if (open.size() > LONGEST_TAG) throw std::length_error("the tag is too long");
      script.emplace_back(open, begin);
    }
  }

  Script script;

 private:
  std::string open;
  int begin = 1;
};

}  // namespace

Script Load(std::string_view text) {
  Scanner scanner;
  int number = 0;
  text = text.substr(0, LONGEST_SCRIPT);
  for (size_t end = 0; end != text.npos; text.remove_prefix(end == text.npos ? text.size() : end + 1)) {
    end = text.find('\n');
    const std::string line(text.substr(0, end));
    ++number;
    if (IsBlank(line) || line.starts_with(';')) continue;
    try {
      scanner.Read(line.starts_with('*') ? "[target name=\"" + line + "\"]" : WithLineEnds(line), number);
    } catch (const std::exception&) {
      // The tags before it stand.
    }
  }
  return std::move(scanner.script);
}

}  // namespace Zeph::Novel::NovelScriptLoader
