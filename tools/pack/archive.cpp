/*
 * Turns named files into a zip archive in memory and back again, using libzip. Writing collects
 * the files in an archive over a growing buffer, closes it, which is when the bytes are produced,
 * and then reads the buffer. Entries are stored uncompressed with a fixed date, so neither the
 * clock nor a compressor changes the result. Failures are thrown as runtime errors.
 */
#include "pack/archive.h"

#include <zip.h>

#include <memory>
#include <mutex>
#include <stdexcept>

namespace pack {

namespace {

using Source = std::unique_ptr<zip_source_t, decltype([](zip_source_t* each) { zip_source_free(each); })>;
using Zip = std::unique_ptr<zip_t, decltype([](zip_t* each) { zip_discard(each); })>;

void Expect(bool isDone, zip_error_t* error) {
  if (!isDone) throw std::runtime_error(std::string("an archive can't be written: ") + zip_error_strerror(error));
}

// The content isn't copied: libzip reads it when the archive is closed, so the string must live
// unchanged until then. A name that is already in the archive makes the call throw, because
// overwriting isn't asked for.
void Add(zip_t* archive, const std::string& name, const std::string& content) {
  // A DOS date has the day in the lowest five bits, the month in the next four and the years since
  // 1980 above: 1 << 5 | 1 is 33, the first of January 1980.
  constexpr zip_uint16_t MIDNIGHT = 0, NEW_YEAR_1980 = 1 << 5 | 1;
  Source source(zip_source_buffer(archive, content.data(), content.size(), 0));
  Expect(source != nullptr, zip_get_error(archive));
  const auto index = zip_file_add(archive, name.c_str(), source.get(), ZIP_FL_ENC_UTF_8);
  Expect(index >= 0, zip_get_error(archive));
  source.release();  // the archive has taken it
  const auto place = static_cast<zip_uint64_t>(index);
  Expect(zip_set_file_compression(archive, place, ZIP_CM_STORE, 0) == 0 &&
             zip_file_set_dostime(archive, place, MIDNIGHT, NEW_YEAR_1980, 0) == 0,
         zip_get_error(archive));
}

/// One at a time: the first call notes in two steps what a source must be able to do. Whoever comes between them is
/// told that his can't be written.
zip_t* Open(zip_source_t* source, int flags, zip_error_t* error) {
  static std::mutex sync;
  const std::lock_guard lock(sync);
  return zip_open_from_source(source, flags, error);
}

std::string ReadAll(zip_source_t* source) {
  zip_stat_t about;
  Expect(zip_source_stat(source, &about) == 0 && zip_source_open(source) == 0, zip_source_error(source));
  std::string bytes(about.size, '\0');
  const auto count = zip_source_read(source, bytes.data(), bytes.size());
  // A short read counts as a failure, too, so no caller gets a string with zeros at its end.
  Expect(count == static_cast<zip_int64_t>(bytes.size()), zip_source_error(source));
  zip_source_close(source);
  return bytes;
}

}  // namespace

std::string Archive(const NamedFiles& files) {
  zip_error_t error;
  zip_error_init(&error);
  const Source written(zip_source_buffer_create(nullptr, 0, 0, &error));
  Expect(written != nullptr, &error);
  // Closing the archive gives up its share; without the second one the buffer would be gone before
  // it is read below.
  zip_source_keep(written.get());  // the archive takes one of two shares
  Zip archive(Open(written.get(), ZIP_TRUNCATE, &error));
  Expect(archive != nullptr, &error);
  for (const auto& [name, content] : files) Add(archive.get(), name, content);
  // When closing fails the archive still exists, and its owner discards it while the exception
  // passes.
  Expect(zip_close(archive.get()) == 0, zip_get_error(archive.get()));
  archive.release();  // closing has freed it
  return ReadAll(written.get());
}

NamedFiles FilesOf(const std::string& archive) {
  zip_source_t* source = zip_source_buffer_create(archive.data(), archive.size(), 0, nullptr);
  const Zip opened(Open(source, ZIP_RDONLY, nullptr));
  if (!opened) throw std::runtime_error("an archive can't be read");
  NamedFiles files;
  for (zip_int64_t i = 0; i < zip_get_num_entries(opened.get(), 0); ++i) {
    zip_stat_t about;
    zip_stat_index(opened.get(), static_cast<zip_uint64_t>(i), 0, &about);
    // The string gets its full unpacked size first, as zip_fread fills existing memory. The names
    // refer to the new element itself and hold only until the next one is added.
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
