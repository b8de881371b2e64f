#pragma once

#include <any>
#include <map>
#include <string>

#include "ui/system/content_option.h"

namespace Zeph::System {

/// For a page whose arguments decide what frames it, as a constant beside its Kind: what the last page has in
/// common with it stays lit, and that page asks before this one is there.
class FrameByArgs {
 public:
  using Decide = void (*)(const std::any& args, ContentOption& frame);
  FrameByArgs(const char* page, Decide decide) { All()[page] = decide; }

  static void Apply(const std::string& page, const std::any& args, ContentOption& frame) {
    if (const auto found = All().find(page); found != All().end()) found->second(args, frame);
  }

 private:
  static std::map<std::string, Decide>& All() {
    static std::map<std::string, Decide> all;
    return all;
  }
};

}  // namespace Zeph::System
