#pragma once

#include <string_view>

#ifndef ZEPH_VERSION
#define ZEPH_VERSION "1.0.0"
#endif

namespace Zeph::VersionCheck {

/// This build: three numbers with dots.
inline constexpr const char* ApplicationVersion = ZEPH_VERSION;

/// Whether the service asks for a newer version than this one.
bool IsVersionUp();
/// Whether a version comes before another, number by number. What isn't three numbers comes before nothing, and
/// nothing comes before it.
bool IsOlder(std::string_view version, std::string_view other);
/// The three numbers written one after another; 0 for a text that isn't a version. Says nothing about which is
/// newer.
int ConvertCompareInteger(std::string_view bundleVersion);

}  // namespace Zeph::VersionCheck
