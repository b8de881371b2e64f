#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <map>
#include <string>

#include "pack/files.h"
#include "pack/pack.h"
#include "pack/refusal.h"
#include "tests/support/temporary_folder.h"

/// Content of a test's own, and the package that is made of it.
class PackedContent : public testing::Test {
 protected:
  static std::string Svg(int width, int height, const std::string& shapes) {
    return "<svg xmlns='http://www.w3.org/2000/svg' width='" + std::to_string(width) + "' height='" +
           std::to_string(height) + "'>" + shapes + "</svg>";
  }

  void Write(const std::string& name, const std::string& text) const { pack::WriteWhole(Content() / name, text); }
  std::filesystem::path Content() const { return folder.path / "content"; }
  std::filesystem::path Package() const { return folder.path / "package"; }
  std::filesystem::path CacheFolder() const { return folder.path / "cache"; }
  void Pack() const { pack::Pack(Content(), Package(), CacheFolder()); }
  std::string ReadPacked(const std::string& name) const { return pack::ReadFile(Package() / name); }

  /// What the tool says against the content; empty when it takes it.
  std::string ReasonToRefuse() const {
    try {
      Pack();
      return {};
    } catch (const pack::Refusal& refusal) {
      return refusal.what();
    }
  }

  /// Everything in the package; true: written since MakeOld.
  std::map<std::string, bool> Files() const {
    std::map<std::string, bool> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Package())) {
      if (!entry.is_regular_file()) continue;
      files[entry.path().lexically_relative(Package())] = entry.last_write_time() > LongAgo();
    }
    return files;
  }
  void MakeOld() const {
    for (const auto& [name, isNew] : Files()) std::filesystem::last_write_time(Package() / name, LongAgo());
  }
  static std::filesystem::file_time_type LongAgo() {
    return std::filesystem::file_time_type::clock::now() - std::chrono::hours(1);
  }

  TemporaryFolder folder;
};
