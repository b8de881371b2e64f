#include "scenario/script/novel_script_loader.h"

#include <exception>

namespace Zeph::Novel::NovelScriptLoader {
namespace {

/// Line ends within a text are written as these two signs.
std::string WithLineEnds(std::string line) {
  constexpr std::string_view mark = "¥n";
  for (size_t at = 0; (at = line.find(mark, at)) != line.npos; ++at) line.replace(at, mark.size(), "\n");
  return line;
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
      if (sign == ']') script.emplace_back(open, begin);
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
