#include <benchmark/benchmark.h>

#include "bench/at_home.h"
#include "net/cache/resource_data_pack.h"
#include "net/cache/util_file.h"

namespace {

/// Twenty small pictures, as a full list shows them: read, deciphered and decoded until the last one has come.
void ReadPicturesOfPage(benchmark::State& state) {
  const AtHome home;
  std::vector<std::string> names;
  for (const auto& [name, record] : *Zeph::Cache::resource().md5DB()) {
    const bool isSmall = name.starts_with("image/") && name.find("background") == std::string::npos;
    if (isSmall && names.size() < 20) names.push_back(name);
  }
  if (names.size() < 20) return state.SkipWithError("there are too few pictures");
  Zeph::UtilFile& files = Zeph::UtilFile::Instance();
  for (auto _ : state) {
    Zeph::UtilFile::DeleteSpriteDictionary();  // as a page's end does
    size_t come = 0;
    for (const std::string& name : names) {
      const Zeph::UtilFile::GetTexture count = [&](const auto& texture) { come += texture != nullptr; };
      engine::App::Get().routines.Start(files, files.LoadCacheTextureFileAndroid(name, count, true));
    }
    for (int i = 0; i < 10000 && come < names.size(); ++i) engine::App::Get().Frame(0.001);
    if (come < names.size()) return state.SkipWithError("a picture can't be read");
  }
}
BENCHMARK(ReadPicturesOfPage)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
