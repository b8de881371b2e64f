#include "scenario/script/tag.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/number.h"

namespace Zeph::Novel {
namespace {

constexpr std::string_view takesTime[] = {"_show", "_hide", "_in", "_out", "_on", "_off", "_move"};

std::vector<std::string> Split(std::string_view text, char sign) {
  std::vector<std::string> parts;
  for (size_t end; (end = text.find(sign)) != text.npos; text.remove_prefix(end + 1)) {
    parts.emplace_back(text.substr(0, end));
  }
  parts.emplace_back(text);
  return parts;
}

template <class T>
T NumberIn(std::string_view text, T missing) {
  return engine::ReadNumber<T>(text.substr(text.starts_with('+') ? 1 : 0)).value_or(missing);
}

int Digit(char sign) { return sign >= '1' && sign <= '9' ? sign - '0' : 0; }

}  // namespace

Tag::Tag(std::string text, int line) : tagLine(std::move(text)), lineNumber(line) {
  std::string bare = tagLine;
  std::erase_if(bare, [](char sign) { return sign == '[' || sign == ']'; });
  const auto words = Split(bare, ' ');
  Name = words.front();
  if (std::ranges::any_of(takesTime, [&](std::string_view ending) { return Name.ends_with(ending); })) {
    Attrs = {{"time", "500"}, {"next", "500"}};
  }
  for (size_t i = 1; i < words.size(); ++i) {
    const size_t sign = words[i].find('=');
    if (sign == std::string::npos)
      throw std::invalid_argument("\"" + words[i] + "\" in " + tagLine + " has no \"=\"");
    std::string value = words[i].substr(sign + 1);
    std::erase(value, '"');
    Attrs[words[i].substr(0, sign)] = std::move(value);
  }
}

const std::string& Tag::Text(std::string_view attribute) const {
  static const std::string none;
  const auto found = Attrs.find(attribute);
  return found == Attrs.end() ? none : found->second;
}

std::string Tag::Text(std::string_view attribute, std::string_view missing) const {
  return Has(attribute) ? Text(attribute) : std::string(missing);
}

int Tag::Int(std::string_view attribute, int missing) const { return NumberIn(Text(attribute), missing); }

float Tag::Float(std::string_view attribute, float missing) const { return NumberIn(Text(attribute), missing); }

std::vector<std::string> Tag::List(std::string_view attribute) const {
  return Has(attribute) ? Split(Text(attribute), ',') : std::vector<std::string>();
}

std::string AnswerLabel::Text() const { return "*q" + std::to_string(question) + "-a" + std::to_string(answer); }

std::optional<AnswerLabel> AnswerLabel::Read(std::string_view label) {
  if (label.size() != 6 || !label.starts_with("*q") || label.substr(3, 2) != "-a") return std::nullopt;
  const AnswerLabel read{Digit(label[2]), Digit(label[5])};
  return read.question && read.answer ? std::optional(read) : std::nullopt;
}

std::optional<BranchLabel> BranchLabel::Read(std::string_view label) {
  if (label.size() != 7 || !label.starts_with("*if") || label.substr(4, 2) != "-t") return std::nullopt;
  const BranchLabel read{Digit(label[3]), Digit(label[6])};
  return read.number && read.branch ? std::optional(read) : std::nullopt;
}

}  // namespace Zeph::Novel
