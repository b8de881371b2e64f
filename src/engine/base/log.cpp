#include "engine/base/log.h"

#include <cxxabi.h>

#include <cstdio>
#include <cstdlib>
#include <deque>
#include <memory>
#include <mutex>
#include <stdexcept>
#include <typeinfo>
#include <utility>

#include "engine/base/object.h"
#include "engine/base/recent_log.h"

namespace engine {
namespace {

void PrintLog(LogLevel level, std::string_view text) {
  static constexpr const char* names[] = {"info", "warning", "error"};
  std::fprintf(stderr, "%s: %.*s\n", names[static_cast<int>(level)], static_cast<int>(text.size()), text.data());
}

struct Logbook {
  std::mutex sync;  // workers log, too
  LogSink sink = PrintLog;
  std::deque<LogLine> recent;
};

/// Whoever ends after it may still log.
Logbook& Book() {
  static Logbook& book = *new Logbook;
  return book;
}

template <class Name>
bool AttemptNamed(const std::function<void()>& step, const Name& name) {
  try {
    step();
    return true;
  } catch (const std::exception& error) {
    LogError(name() + ": " + error.what());
  } catch (...) {
    LogError(name() + ": an unknown failure");
  }
  return false;
}

}  // namespace

void Log(LogLevel level, std::string_view text) {
  constexpr size_t most = 10;
  Logbook& book = Book();
  const std::lock_guard lock(book.sync);
  if (book.recent.size() == most) book.recent.pop_front();
  book.recent.push_back({level, std::string(text)});
  book.sink(level, text);
}

std::vector<LogLine> RecentLog() {
  const std::lock_guard lock(Book().sync);
  return {Book().recent.begin(), Book().recent.end()};
}

LogSink SetLogSink(LogSink sink) {
  const std::lock_guard lock(Book().sync);
  return std::exchange(Book().sink, sink ? std::move(sink) : LogSink(PrintLog));
}

std::string TypeName(const std::type_info& type) {
  int status = 0;
  const std::unique_ptr<char, void (*)(void*)> readable(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                        std::free);
  return status == 0 ? readable.get() : type.name();
}

std::string TypeName(const Object& object) { return TypeName(typeid(object)); }

void ThrowMissing(const std::type_info& pointer, bool wasThere) {
  std::string name = TypeName(pointer);
  name.erase(name.find('*'));
  throw std::logic_error("the " + name + (wasThere ? " is gone" : " isn't there"));
}

bool Attempt(std::string_view who, const std::function<void()>& step) {
  return AttemptNamed(step, [&] { return std::string(who); });
}

bool Attempt(const Object& who, std::string_view what, const std::function<void()>& step) {
  return AttemptNamed(step, [&] { return TypeName(who) + ", " + std::string(what); });
}

}  // namespace engine
