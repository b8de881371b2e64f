#include "net/cache/util_security.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>
#include <stdexcept>
#include <thread>

#include "core/thread_manager.h"
#include "tests/support/temporary_folder.h"

using namespace Zeph::UtilSecurity;

namespace {

std::string FromHex(std::string_view digits) {
  std::string bytes;
  for (size_t i = 0; i < digits.size(); i += 2) {
    bytes += static_cast<char>(std::stoi(std::string(digits.substr(i, 2)), nullptr, 16));
  }
  return bytes;
}

TEST(UtilSecurityTest, TheStandardsOwnExamplesComeOut) {
  const SecurityData cipher(FromHex("000102030405060708090a0b0c0d0e0f"), CipherMode::ECB, 128);
  const std::string plain = FromHex("00112233445566778899aabbccddeeff");
  const std::string enciphered = FromHex("69c4e0d86a7b0430d8cdb78070b4c55a");
  EXPECT_EQ(EncryptionBytes(plain, cipher), enciphered);
  EXPECT_EQ(DecryptionBytes(enciphered, cipher), plain);
  EXPECT_EQ(ToBase64String("foobar") + ToBase64String("fooba") + ToBase64String("foob"),
            "Zm9vYmFyZm9vYmE=Zm9vYg==");
  EXPECT_EQ(GetMD5Value("abc"), "900150983cd24fb0d6963f7d28e17f72");
  EXPECT_EQ(GetMD5Value(""), "");
  EXPECT_EQ(Decode("abcNOP-12 灯"), "nopABC-12 灯");
}

TEST(UtilSecurityTest, BothCiphersGiveTheTextBackWithZerosBehindIt) {
  for (const size_t size : {0, 1, 5, 15, 16, 17, 3000}) {
    const std::string text(size, 'x');
    for (const SecurityData* cipher : {&RIJINDAEL_MANAGED(), &RIJINDAEL_MANAGED_API()}) {
      const std::string back = DecryptionString(EncryptionString(text, *cipher), *cipher);
      EXPECT_EQ(back.substr(0, size), text);
      EXPECT_EQ(back.substr(size), std::string(back.size() - size, '\0'));
      EXPECT_LE(back.size(), size + 16);
    }
  }
  EXPECT_EQ(EncryptionString("a"), EncryptionString("a"));
  EXPECT_NE(EncryptionString("a", RIJINDAEL_MANAGED_API()), EncryptionString("a", RIJINDAEL_MANAGED_API()));
}

TEST(UtilSecurityTest, WhatIsNoCipherTextIsRefused) {
  const std::pair<std::string, const SecurityData*> cases[] = {
      {"灯台", &RIJINDAEL_MANAGED()},                     // no Base64
      {"abc", &RIJINDAEL_MANAGED()},                      // cut off
      {"YWJj", &RIJINDAEL_MANAGED()},                     // no whole block
      {"YWJj", &RIJINDAEL_MANAGED_API()},                 // shorter than what stands in front
      {EncryptionString("a"), &RIJINDAEL_MANAGED_API()},  // nothing behind it
  };
  for (const auto& [text, cipher] : cases)
    EXPECT_THROW(DecryptionString(text, *cipher), std::runtime_error) << text;
}

TEST(UtilSecurityTest, TokensAreRandom) {
  EXPECT_EQ(CreateToken(32).find_first_not_of("0123456789abcdef"), std::string::npos);
  EXPECT_EQ(CreateToken(32).size(), 64u);
  EXPECT_NE(CreateToken(32), CreateToken(32));
  EXPECT_EQ(CreateToken(0), "");
}

TEST(UtilSecurityTest, AWholeFolderIsConverted) {
  const TemporaryFolder from, to;
  std::filesystem::create_directory(from.path / "a");
  for (const char* name : {"good.txt", "a/good.txt", "a/bad.txt", "a/good.txt.meta"}) {
    std::ofstream(from.path / name) << (std::string_view(name) == "a/bad.txt"
                                            ? "?"
                                            : EncryptionString("0123456789abcdef"));
  }
  ExchangeFiles(from.path, to.path, DecryptionString, RIJINDAEL_MANAGED());
  EXPECT_EQ(std::filesystem::file_size(to.path / "good.txt"), 16u);
  EXPECT_EQ(std::filesystem::file_size(to.path / "a/good.txt"), 16u);
  EXPECT_FALSE(std::filesystem::exists(to.path / "a/bad.txt"));
  EXPECT_FALSE(std::filesystem::exists(to.path / "a/good.txt.meta"));
}

/// The player closes the game while a page still reads its pictures.
TEST(UtilSecurityDeathTest, AWorkerDeciphersWhileTheProgramEnds) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");  // a new process, in which nobody has enciphered yet
  const auto end = [] {
    Zeph::ThreadManager worker;
    worker.RequestWork([](Zeph::ThreadManager::Job&) {
      while (!Zeph::ThreadManager::IsProgramEnding()) std::this_thread::yield();
      EncryptionString("text");
    });
    EncryptionString("text");
    std::exit(0);
  };
  EXPECT_EXIT(end(), testing::ExitedWithCode(0), "");
}

}  // namespace
