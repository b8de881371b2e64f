#include "records/drafts.h"

#include <gtest/gtest.h>

#include "tests/records/expected/m_Lamp.h"
#include "tests/support/source_folder.h"
#include "tests/support/temporary_folder.h"

namespace fs = std::filesystem;

namespace {

std::string ReadText(const fs::path& file) {
  std::ifstream stream(file, std::ios::binary);
  return {std::istreambuf_iterator<char>(stream), {}};
}

std::map<std::string, std::string> Files(const fs::path& folder) {
  std::map<std::string, std::string> files;
  for (const auto& entry : fs::directory_iterator(folder)) files[entry.path().filename()] = ReadText(entry.path());
  return files;
}

const fs::path examples = SourceFolder() / "tests/records";

TEST(Drafts, TakeThePlaceOfOldOnesAndLeaveWhatIsSomebodysOwn) {
  const TemporaryFolder folder;
  std::ostringstream told;
  records::Draft("master", R"({"m_lamp": [], "m_old": []})", folder.path, told);
  fs::copy(examples / "expected/own.h", folder.path);
  records::Draft("master", ReadText(examples / "tables.json"), folder.path, told);
  EXPECT_EQ(Files(folder.path), Files(examples / "expected"));
}

/// A draft does what a record has to do.
TEST(Drafts, AreRecords) {
  std::string names;
  for (const Zeph::Column& column : Zeph::TypeOf<Zeph::m_Lamp>().columns) names += column.name + " ";
  EXPECT_EQ(names, "lamp_id keeper_id height friend name ");
  EXPECT_EQ(Zeph::m_Lamp().height, -1);
}

TEST(Drafts, SayWhatNoRecordCanHoldAndWriteNothing) {
  const std::pair<const char*, const char*> refused[] = {
      {R"({"../m_lamp": []})", R"("../m_lamp" is no name)"},
      {R"({"m_lamp": [{"name": "a = 0; int b", "type": "int"}]})", R"(m_lamp: "a = 0; int b" is no name)"},
      {R"({"m_lamp": [{"name": "light", "type": "float"}]})", R"(m_lamp.light: no record can hold "float")"},
      {R"({"m_lamp": [{"name": "depth", "type": "int", "data_type": "bigint signed"}]})",
       R"(m_lamp.depth: no record can hold "bigint signed")"},
      {R"({"m_item": [{"name": "weight", "type": "int"}]})", "m_item.weight: ItemBase has no such column"},
      {R"({"own": []})", "own.h is somebody's own"},
      {"[]", "no JSON object"},
  };
  const TemporaryFolder folder;
  std::ofstream(folder.path / "own.h") << "// Mine.\n";
  for (const auto& [tables, reason] : refused) {
    SCOPED_TRACE(tables);
    std::ostringstream told;
    try {
      records::Draft("master", tables, folder.path, told);
      ADD_FAILURE() << "it was taken";
    } catch (const std::exception& fault) {
      EXPECT_NE(std::string(fault.what()).find(reason), std::string::npos) << fault.what();
    }
    EXPECT_EQ(Files(folder.path), (std::map<std::string, std::string>{{"own.h", "// Mine.\n"}}));
  }
}

}  // namespace
