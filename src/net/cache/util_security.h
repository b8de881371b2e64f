#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <string_view>

/// Ciphers and digests, for the game and for the tool that packs its resources. Bytes are strings, too. What can't
/// be deciphered throws a std::runtime_error. Every thread may call everything here.
namespace Zeph::UtilSecurity {

enum class CipherMode { CBC, ECB };

/// One way to encipher.
struct SecurityData {
  /// The key comes as the build stores it, with its letters rotated.
  SecurityData(std::string_view storedKey, CipherMode mode, int bits);

  CipherMode CIPHER_MODE;
  int SIZE;  // of the key, in bits
  std::string KEY_DECRYPT_STR;
};

/// "resources": the shipped files and the resume point. Content is filled up with zeros to whole blocks of 16
/// bytes, and they are still there after deciphering.
const SecurityData& RIJINDAEL_MANAGED();
/// "api": requests and answers. No two encryptions of a text are alike.
const SecurityData& RIJINDAEL_MANAGED_API();

std::string EncryptionBytes(std::string_view bytes, const SecurityData& cipher = RIJINDAEL_MANAGED());
std::string DecryptionBytes(std::string_view bytes, const SecurityData& cipher = RIJINDAEL_MANAGED());

std::string ToBase64String(std::string_view bytes);

// The enciphered bytes as Base64 text: the form in which a server sends resources.

std::string EncryptionString(std::string_view content, const SecurityData& cipher = RIJINDAEL_MANAGED());
std::string DecryptionString(std::string_view text, const SecurityData& cipher = RIJINDAEL_MANAGED());

/// The form in which the package keeps them: the bytes themselves, behind a zero. As text they would take a third
/// more room.
std::string EncryptionFile(std::string_view content);
/// Reads both forms.
std::string DecryptionFile(std::string_view stored);

/// Rotates the letters by 13 places; twice gives the text back.
std::string Decode(std::string_view source);

/// 32 lower-case hexadecimal digits; empty for nothing.
std::string GetMD5Value(std::string_view bytes);
/// The signature of a server answer: 64 lower-case hexadecimal digits.
std::string GetComputeHash(std::string_view src);
/// Random bytes as lower-case hexadecimal digits, two a byte.
std::string CreateToken(int tokenLength);
/// For a developer to read: "0A FF ".
std::string toString(std::string_view bytes);

using ConvertBytes = std::function<std::string(std::string_view bytes, const SecurityData& cipher)>;
/// Converts every file below a folder into another folder. One that fails is left out.
void ExchangeFiles(const std::filesystem::path& targetDir, const std::filesystem::path& resultDir,
                   const ConvertBytes& exchangeBytes, const SecurityData& cipher);

}  // namespace Zeph::UtilSecurity
