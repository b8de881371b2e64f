#include "pack/archive.h"

#include <zip.h>

#include <memory>
#include <stdexcept>

namespace pack {

namespace {

void Expect(bool isDone) {
  if (!isDone) throw std::runtime_error("an archive can't be written");
}

void Add(zip_t* archive, const std::string& name, const std::string& content) {
  constexpr zip_uint16_t MIDNIGHT = 0, NEW_YEAR_1980 = 1 << 5 | 1;
  zip_source_t* source = zip_source_buffer(archive, content.data(), content.size(), 0);
  const auto index = zip_file_add(archive, name.c_str(), source, ZIP_FL_ENC_UTF_8);
  Expect(source && index >= 0);
  Expect(zip_set_file_compression(archive, static_cast<zip_uint64_t>(index), ZIP_CM_STORE, 0) == 0 &&
         zip_file_set_dostime(archive, static_cast<zip_uint64_t>(index), MIDNIGHT, NEW_YEAR_1980, 0) == 0);
}

std::string ReadAll(zip_source_t* source) {
  zip_stat_t about;
  Expect(zip_source_stat(source, &about) == 0 && zip_source_open(source) == 0);
  std::string bytes(about.size, '\0');
  const auto count = zip_source_read(source, bytes.data(), bytes.size());
  zip_source_close(source);
  Expect(count == static_cast<zip_int64_t>(bytes.size()));
  return bytes;
}

}  // namespace

std::string Archive(const NamedFiles& files) {
  const std::unique_ptr<zip_source_t, decltype(&zip_source_free)> written(
      zip_source_buffer_create(nullptr, 0, 0, nullptr), zip_source_free);
  Expect(written != nullptr);
  zip_source_keep(written.get());  // the archive takes one of two shares
  zip_t* archive = zip_open_from_source(written.get(), ZIP_TRUNCATE, nullptr);
  Expect(archive != nullptr);
  for (const auto& [name, content] : files) Add(archive, name, content);
  Expect(zip_close(archive) == 0);
  return ReadAll(written.get());
}

NamedFiles FilesOf(const std::string& archive) {
  zip_source_t* source = zip_source_buffer_create(archive.data(), archive.size(), 0, nullptr);
  const std::unique_ptr<zip_t, decltype(&zip_discard)> opened(zip_open_from_source(source, ZIP_RDONLY, nullptr),
                                                              zip_discard);
  if (!opened) throw std::runtime_error("an archive can't be read");
  NamedFiles files;
  for (zip_int64_t i = 0; i < zip_get_num_entries(opened.get(), 0); ++i) {
    zip_stat_t about;
    zip_stat_index(opened.get(), static_cast<zip_uint64_t>(i), 0, &about);
    auto& [name, content] = files.emplace_back(about.name, std::string(about.size, '\0'));
    zip_file_t* file = zip_fopen_index(opened.get(), static_cast<zip_uint64_t>(i), 0);
    if (!file || zip_fread(file, content.data(), content.size()) != static_cast<zip_int64_t>(content.size())) {
      throw std::runtime_error(name + " can't be read out of its archive");
    }
    zip_fclose(file);
  }
  return files;
}

}  // namespace pack
