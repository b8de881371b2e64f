/*
 * Splits a line of a walk into words, and gives them out again singly, as numbers or joined. Read
 * goes through the text once, and each branch leaves its place behind the word it has taken.
 */
#include "stage/line.h"

#include <stdexcept>

#include "engine/base/number.h"

namespace {

/// Where an object ends that begins at a place; braces in its texts don't count.
size_t EndOfObject(const std::string& text, size_t at) {
  bool isText = false;
  for (int depth = 0; at < text.size(); ++at) {
    // Steps over the sign behind a backslash, so that \" doesn't end the text.
    if (isText && text[at] == '\\') {
      ++at;
    } else if (text[at] == '"') {
      isText = !isText;
    } else if (!isText && (text[at] == '{' || text[at] == '}')) {
      depth += text[at] == '{' ? 1 : -1;
      // In {"a":{}} the first closing brace brings the depth to 1, the second to 0.
      if (depth == 0) return at + 1;
    }
  }
  throw std::runtime_error("a brace isn't closed");
}

}  // namespace

Line Line::Read(const std::string& text) {
  Line line;
  for (size_t at = 0; at < text.size();) {
    const char sign = text[at];
    if (sign == '#') break;
    if (sign == ' ' || sign == '\t' || sign == '\r') {
      ++at;
      continue;
    }
    Word word{"", sign == '"'};
    if (word.isQuoted) {
      for (++at; at < text.size() && text[at] != '"'; ++at) {
        const bool isEscape = text[at] == '\\' && at + 1 < text.size();
        // \n becomes a line break; any other sign behind a backslash stands for itself.
        word.text += isEscape ? (text[++at] == 'n' ? '\n' : text[at]) : text[at];
      }
      // Being at the end here means that no closing quote came; otherwise this steps past it.
      if (at++ >= text.size()) throw std::runtime_error("a quote isn't closed");
    } else if (sign == '{') {
      const size_t end = EndOfObject(text, at);
      word.text = text.substr(at, end - at);
      at = end;
    } else {
      while (at < text.size() && text[at] != ' ' && text[at] != '\t' && text[at] != '\r') word.text += text[at++];
    }
    line.words.push_back(std::move(word));
  }
  return line;
}

const Line::Word& Line::At(size_t index) const {
  if (index >= words.size()) throw std::runtime_error("a word is missing after \"" + words.back().text + "\"");
  return words[index];
}

bool Line::IsNumber(size_t index) const {
  return index < words.size() && !words[index].isQuoted && engine::ReadNumber<float>(words[index].text);
}

float Line::Number(size_t index) const {
  // At throws by itself when the word is missing, so that is told apart from a word that is no
  // number.
  if (!IsNumber(index)) throw std::runtime_error("\"" + At(index).text + "\" should be a number");
  return *engine::ReadNumber<float>(words[index].text);
}

std::string Line::Rest(size_t from) const {
  std::string rest = At(from).text;
  for (size_t i = from + 1; i < words.size(); ++i) rest += " " + words[i].text;
  return rest;
}
