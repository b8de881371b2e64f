#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <typeinfo>

namespace engine {

class Object;

enum class LogLevel { Info, Warning, Error };

/// One line in the developer log, from any thread. The sink can be replaced, so that a test sees what was logged;
/// it hears one line after the other, and must not log itself.
void Log(LogLevel level, std::string_view text);
inline void LogInfo(std::string_view text) { Log(LogLevel::Info, text); }
inline void LogWarning(std::string_view text) { Log(LogLevel::Warning, text); }
inline void LogError(std::string_view text) { Log(LogLevel::Error, text); }

using LogSink = std::function<void(LogLevel, std::string_view)>;
/// Returns the sink that was used before.
LogSink SetLogSink(LogSink sink);

/// A type, or that of an object, as a person would write it.
std::string TypeName(const std::type_info& type);
std::string TypeName(const Object& object);

/// The one boundary between a step and the game: what is thrown inside is logged with who threw it,
/// and the game goes on. Answers whether the step came to its end.
bool Attempt(std::string_view who, const std::function<void()>& step);
bool Attempt(const Object& who, std::string_view what, const std::function<void()>& step);

}  // namespace engine
