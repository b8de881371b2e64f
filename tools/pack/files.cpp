/*
 * Reads and writes files as a whole and makes digests of bytes. Input that can't be used is a
 * Refusal, while a disk that fails on writing is a runtime_error. Replacing a file joins the other
 * steps: write beside it, sync, then rename.
 */
#include "pack/files.h"

#include <fcntl.h>
#include <openssl/evp.h>
#include <unistd.h>

#include <array>
#include <fstream>
#include <stdexcept>

#include "engine/store/json.h"
#include "pack/refusal.h"

namespace pack {

namespace fs = std::filesystem;

std::string ReadFile(const fs::path& file) {
  std::ifstream stream(file, std::ios::binary);
  std::error_code error;
  std::string bytes(stream ? fs::file_size(file, error) : 0, '\0');
  // A read that comes up short sets the stream's fail bit, so a file that shrank meanwhile is
  // refused. An empty file passes.
  if (!stream || error || !stream.read(bytes.data(), static_cast<std::streamsize>(bytes.size()))) {
    throw Refusal(file.string() + ": this file is needed and can't be read");
  }
  return bytes;
}

nlohmann::json ReadJson(const fs::path& file) {
  try {
    return nlohmann::json::parse(ReadFile(file));
  } catch (const nlohmann::json::exception& fault) {
    throw Refusal(file.string() + ": " + fault.what());
  }
}

void Write(const fs::path& file, std::string_view bytes) {
  fs::create_directories(file.parent_path());
  std::ofstream stream(file, std::ios::binary);
  stream.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
  // Bytes may wait in the stream's buffer until now, so a full disk may show only after closing.
  stream.close();
  if (!stream) throw std::runtime_error(file.string() + ": can't be written");
}

void Sync(const fs::path& file) {
  const int handle = open(file.c_str(), O_RDONLY | O_CLOEXEC);
  const bool isOnDisk = handle >= 0 && fsync(handle) == 0;
  if (handle >= 0) close(handle);
  if (!isOnDisk) throw std::runtime_error(file.string() + ": can't be brought to the disk");
}

void WriteWhole(const fs::path& file, std::string_view bytes) {
  // It lies in the same folder because a rename replaces a file in one step only within a file
  // system.
  const fs::path beside = file.string() + "." + std::to_string(getpid());
  Write(beside, bytes);
  Sync(beside);
  fs::rename(beside, file);
}

std::string Digest(std::string_view bytes) {
  std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
  if (!EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_sha256(), nullptr)) {
    throw std::runtime_error("SHA-256 isn't available");
  }
  std::string text;
  // Half of the 32 bytes of SHA-256, as 32 hex digits. The cache cuts off exactly that many as its
  // seal, so both lengths must change together.
  for (size_t i = 0; i < 16; ++i) {
    text += "0123456789abcdef"[digest[i] >> 4];
    text += "0123456789abcdef"[digest[i] & 15];
  }
  return text;
}

}  // namespace pack
