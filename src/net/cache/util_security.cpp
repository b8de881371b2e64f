/*
 * Enciphers, deciphers and hashes bytes held in strings, with OpenSSL. EncryptionBytes() and
 * DecryptionBytes() prepare the content for the mode in SecurityData and leave the work to
 * RunCipher(); the String functions add Base64 around them, and the File functions tell raw bytes
 * from text by a first zero byte. Failures are thrown as std::runtime_error through Refuse(), and
 * ExchangeFiles() relies on that type to pass over a file.
 */
#include "net/cache/util_security.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>

#include <algorithm>
#include <array>
#include <cctype>
#include <fstream>
#include <iterator>
#include <memory>
#include <stdexcept>

#include "core/application_data.h"

namespace Zeph::UtilSecurity {
namespace {

// The block of AES in bytes, which is also the length of the IV in CBC.
constexpr size_t blockSize = 16;

[[noreturn]] void Refuse(const char* what) { throw std::runtime_error(what); }

// Both overloads give a view without copying; the pointer is good until the string changes its
// size or ends.
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

std::string Hex(const unsigned char* bytes, size_t count) {
  constexpr const char* digits = "0123456789abcdef";
  std::string text;
  text.reserve(count * 2);
  // The upper four bits come first: 0xAF gives 10 and 15, so "af".
  for (size_t i = 0; i < count; ++i) {
    text += digits[bytes[i] >> 4];
    text += digits[bytes[i] & 15];
  }
  return text;
}

std::string RandomBytes(size_t count) {
  std::string bytes(count, '\0');
  if (RAND_bytes(Bytes(bytes), static_cast<int>(count)) != 1) Refuse("There are no random numbers");
  return bytes;
}

// The order matters: the value goes to OpenSSL as a number, where 0 deciphers and 1 enciphers.
enum class Way { Decipher, Encipher };

/// Runs AES over the content; the IV is read by CBC alone.
std::string RunCipher(std::string_view content, const SecurityData& cipher, std::string_view iv, Way way) {
  const bool isChained = cipher.CIPHER_MODE == CipherMode::CBC;
  // 128 bits in ECB give "AES-128-ECB". For a name that OpenSSL doesn't know, `kind` is null and
  // the call ends in Refuse().
  const std::string name = "AES-" + std::to_string(cipher.SIZE) + (isChained ? "-CBC" : "-ECB");
  const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> run(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  const std::unique_ptr<EVP_CIPHER, void (*)(EVP_CIPHER*)> kind(EVP_CIPHER_fetch(nullptr, name.c_str(), nullptr),
                                                                EVP_CIPHER_free);
  // Padding can add up to a whole block: 16 bytes become 32 in CBC.
  std::string result(content.size() + blockSize, '\0');
  int written = 0, rest = 0;
  // The chain stops at the first failure. OpenSSL gets the key as a bare pointer, so it must hold
  // SIZE / 8 bytes, 16 for 128 bits. Padding is on for CBC and off for ECB, where content that
  // isn't a multiple of 16 bytes fails in the last step.
  const bool isDone =
      run && kind &&
      EVP_CipherInit_ex(run.get(), kind.get(), nullptr, Bytes(std::string_view(cipher.KEY_DECRYPT_STR)),
                        iv.empty() ? nullptr : Bytes(iv), static_cast<int>(way)) &&
      EVP_CIPHER_CTX_set_padding(run.get(), isChained) &&
      EVP_CipherUpdate(run.get(), Bytes(result), &written, Bytes(content), static_cast<int>(content.size())) &&
      EVP_CipherFinal_ex(run.get(), Bytes(result) + written, &rest);
  if (!isDone) Refuse("The content can't be deciphered or enciphered");
  result.resize(static_cast<size_t>(written + rest));
  return result;
}

std::string FromBase64(std::string_view text) {
  while (!text.empty() && std::isspace(static_cast<unsigned char>(text.back()))) text.remove_suffix(1);
  std::string bytes(text.size() / 4 * 3, '\0');
  // The decoder counts the filling as zero bytes: "QUI=" gives 3, and taking off one for the "="
  // leaves the two bytes "AB".
  const int count = EVP_DecodeBlock(Bytes(bytes), Bytes(text), static_cast<int>(text.size()));
  if (text.size() % 4 != 0 || count < 0) Refuse("The text isn't Base64");
  const size_t filling = text.ends_with("==") ? 2 : text.ends_with("=") ? 1 : 0;
  bytes.resize(static_cast<size_t>(count) - filling);
  return bytes;
}

}  // namespace

SecurityData::SecurityData(std::string_view storedKey, CipherMode mode, int bits)
    : CIPHER_MODE(mode), SIZE(bits), KEY_DECRYPT_STR(Decode(storedKey)) {}

// A worker may still decipher while the program ends: neither the ciphers nor what the library keeps go before it.

[[maybe_unused]] const int isKept = OPENSSL_init_crypto(OPENSSL_INIT_NO_ATEXIT, nullptr);

const SecurityData& RIJINDAEL_MANAGED() {
  static const SecurityData& cipher =
      *new SecurityData(ApplicationData::RELEASE_ENCRYPT_KEY_SALT, CipherMode::ECB, 128);
  return cipher;
}

const SecurityData& RIJINDAEL_MANAGED_API() {
  static const SecurityData& cipher =
      *new SecurityData(ApplicationData::API_ENCRYPT_KEY_SALT, CipherMode::CBC, 256);
  return cipher;
}

std::string EncryptionBytes(std::string_view bytes, const SecurityData& cipher) {
  if (cipher.CIPHER_MODE == CipherMode::CBC) {
    // A new IV is drawn for each call and put in front of the result, where DecryptionBytes()
    // looks for it. Five bytes become 16 of IV and 16 of content.
    const std::string iv = RandomBytes(blockSize);
    return iv + RunCipher(bytes, cipher, iv, Way::Encipher);
  }
  std::string filled(bytes);
  // Rounds up to whole blocks with zeros, as there is no padding in ECB: 20 bytes become 32, while
  // 16 stay 16. The old length isn't stored, so the zeros are still there after deciphering.
  filled.resize((bytes.size() + blockSize - 1) / blockSize * blockSize);
  return RunCipher(filled, cipher, {}, Way::Encipher);
}

std::string DecryptionBytes(std::string_view bytes, const SecurityData& cipher) {
  if (cipher.CIPHER_MODE == CipherMode::ECB) return RunCipher(bytes, cipher, {}, Way::Decipher);
  if (bytes.size() < blockSize) Refuse("The content is too short to be enciphered");
  const std::string_view iv = bytes.substr(0, blockSize);
  bytes.remove_prefix(blockSize);
  std::string content = RunCipher(bytes, cipher, iv, Way::Decipher);
  // Five bytes of content come out of a block of 16, and 11 zeros follow them. Both modes thus
  // return whole blocks, and the caller has to cut the zeros off.
  content.resize(bytes.size());  // zeros take the place of the padding
  return content;
}

std::string ToBase64String(std::string_view bytes) {
  // Five bytes need (5 + 2) / 3 * 4 = 8 signs and one more for that zero. The returned count
  // leaves it out, so the resize drops it.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // the encoder adds a zero
  text.resize(static_cast<size_t>(EVP_EncodeBlock(Bytes(text), Bytes(bytes), static_cast<int>(bytes.size()))));
  return text;
}

std::string EncryptionString(std::string_view content, const SecurityData& cipher) {
  return ToBase64String(EncryptionBytes(content, cipher));
}

std::string DecryptionString(std::string_view text, const SecurityData& cipher) {
  return DecryptionBytes(FromBase64(text), cipher);
}

// The zero in front marks raw bytes, since Base64 text can't begin with one. DecryptionFile()
// takes it off again.
std::string EncryptionFile(std::string_view content) { return '\0' + EncryptionBytes(content); }

std::string DecryptionFile(std::string_view stored) {
  const bool isText = !stored.starts_with('\0');
  return isText ? DecryptionString(stored) : DecryptionBytes(stored.substr(1));
}

std::string Decode(std::string_view source) {
  std::string text(source);
  for (char& sign : text) {
    // Setting bit 0x20 makes a capital small for the comparison, while the shift is applied to the
    // sign itself: 'A' becomes 'N' and 'z' becomes 'm'. Other signs stay, and a second pass
    // restores the text.
    const char small = static_cast<char>(sign | 0x20);
    if (small >= 'a' && small <= 'z') sign = static_cast<char>(small <= 'm' ? sign + 13 : sign - 13);
  }
  return text;
}

std::string GetMD5Value(std::string_view bytes) {
  // Empty input gives an empty text and not the digest of nothing; otherwise the result has 32
  // digits.
  if (bytes.empty()) return {};
  std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
  unsigned size = 0;
  if (!EVP_Digest(bytes.data(), bytes.size(), digest.data(), &size, EVP_md5(), nullptr)) Refuse("There is no MD5");
  return Hex(digest.data(), size);
}

// Gives 64 digits for an empty text as well, unlike GetMD5Value().
std::string GetComputeHash(std::string_view src) {
  const std::string key = Decode(ApplicationData::KEY_HMAC_STR);
  std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
  unsigned size = 0;
  if (!HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()), Bytes(src), src.size(), digest.data(), &size)) {
    Refuse("There is no SHA-256");
  }
  return Hex(digest.data(), size);
}

std::string CreateToken(int tokenLength) {
  // The length counts bytes, so 16 gives a token of 32 signs.
  const std::string bytes = RandomBytes(static_cast<size_t>(tokenLength));
  return Hex(Bytes(std::string_view(bytes)), bytes.size());
}

std::string toString(std::string_view bytes) {
  std::string text;
  for (const char byte : bytes) {
    // The bytes 0x0A and 0xFF give "0A FF ", with a space after the last one, too.
    for (const char digit : Hex(Bytes(std::string_view(&byte, 1)), 1))
      text += static_cast<char>(std::toupper(digit));
    text += ' ';
  }
  return text;
}

void ExchangeFiles(const std::filesystem::path& targetDir, const std::filesystem::path& resultDir,
                   const ConvertBytes& exchangeBytes, const SecurityData& cipher) {
  for (const auto& entry : std::filesystem::recursive_directory_iterator(targetDir)) {
    const auto ending = entry.path().extension();
    if (!entry.is_regular_file() || ending == ".meta" || entry.path().filename() == ".DS_Store") continue;
    try {
      std::ifstream stream(entry.path(), std::ios::binary);
      const std::string bytes(std::istreambuf_iterator<char>(stream), {});
      // Converting comes before anything is created, so a file that is refused leaves neither a
      // folder nor an empty result.
      const std::string converted = exchangeBytes(bytes, cipher);
      // Keeps the tree: "in/a/b.bin" with "in" and "out" goes to "out/a/b.bin".
      const auto result = resultDir / entry.path().lexically_relative(targetDir);
      std::filesystem::create_directories(result.parent_path());
      std::ofstream(result, std::ios::binary) << converted;
    } catch (const std::runtime_error&) {
      continue;
    }
  }
}

}  // namespace Zeph::UtilSecurity
