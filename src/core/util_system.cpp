/*
 * Tells which platform the program was built for and passes the wish for a lit screen on to the
 * engine. The platform is settled by the preprocessor, so its number and its name can't change
 * while the game runs.
 */
#include "core/util_system.h"

#include "engine/platform/device.h"

namespace Zeph::UtilSystem {
namespace {

#if defined(__ANDROID__)
constexpr Platform running = Platform::Android;
#elif defined(__ENVIRONMENT_IPHONE_OS_VERSION_MIN_REQUIRED__)
// Has to be asked before __APPLE__, which is defined for iPhones too.
constexpr Platform running = Platform::IOS;
#elif defined(__APPLE__)
constexpr Platform running = Platform::OSX;
#elif defined(__EMSCRIPTEN__)
constexpr Platform running = Platform::WebGL;
#elif defined(_WIN32)
constexpr Platform running = Platform::Windows;
#else
constexpr Platform running = Platform::Other;
#endif

}  // namespace

int GetPlatformIndex() { return static_cast<int>(running); }

const char* GetPlatformName() { return GetPlatformForAssetBundles(running); }

const char* GetPlatformForAssetBundles(Platform platform) {
  switch (platform) {
    case Platform::IOS:
      return "iOS";
    case Platform::Android:
      return "Android";
    case Platform::WebGL:
      return "WebGL";
    case Platform::Windows:
      return "Windows";
    case Platform::OSX:
      return "OSX";
    // There is no default, so that a compiler can warn when a new platform has no name here.
    case Platform::Other:
      break;
  }
  return "";
}

void SetSleepTime(bool flag) { engine::KeepScreenOn(!flag); }

}  // namespace Zeph::UtilSystem
