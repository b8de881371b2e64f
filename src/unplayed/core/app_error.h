#pragma once

/// What a failure is called where a person can report it.
namespace Zeph::AppError {

inline constexpr const char* FE11100 = "FE11100";
inline constexpr const char* FE11110 = "FE11110";
inline constexpr const char* FE11111 = "FE11111";
inline constexpr const char* FE11112 = "FE11112";
inline constexpr const char* FE11113 = "FE11113";
inline constexpr const char* FE11114 = "FE11114";
/// A value that is no object was asked for a key.
inline constexpr const char* FE11120 = "FE11120";
/// A value that is no array was asked for a position.
inline constexpr const char* FE11121 = "FE11121";
inline constexpr const char* FE11122 = "FE11122";
inline constexpr const char* FE11130 = "FE11130";
inline constexpr const char* FE11131 = "FE11131";
inline constexpr const char* FE11140 = "FE11140";
inline constexpr const char* FE11141 = "FE11141";
inline constexpr const char* FE11200 = "FE11200";
inline constexpr const char* FE11201 = "FE11201";
inline constexpr const char* FE11202 = "FE11202";
inline constexpr const char* FE11203 = "FE11203";
inline constexpr const char* FE11204 = "FE11204";
inline constexpr const char* FE11205 = "FE11205";

}  // namespace Zeph::AppError
