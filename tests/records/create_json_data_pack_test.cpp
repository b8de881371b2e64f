#include "records/create_json_data_pack.h"

#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "data/records/record.h"
#include "data/records/table_set.h"
#include "tests/support/source_folder.h"
#include "tests/support/temporary_folder.h"

/// The drafts compile, beside the game's own tables of the same names.
namespace drafted {
namespace Zeph {
using namespace ::Zeph;
}
#include "tests/records/expected/MasterDataPackMain.h"
}  // namespace drafted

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
  CreateJsonDataPack::CreateMasterDataPack(R"({"m_lamp": [], "m_old": []})", folder.path, told);
  fs::copy(examples / "expected/own.h", folder.path);
  CreateJsonDataPack::CreateMasterDataPack(ReadText(examples / "tables.json"), folder.path, told);
  EXPECT_EQ(Files(folder.path), Files(examples / "expected"));
}

template <class T>
std::string ColumnsOf() {
  std::string names;
  for (const Zeph::Column& column : Zeph::TypeOf<T>().columns) names += column.name + " ";
  return names;
}

/// A draft does what a record has to do. One with a base has all of its columns, or its own.
TEST(Drafts, AreRecords) {
  EXPECT_EQ(ColumnsOf<drafted::Zeph::m_Lamp>(), "lamp_id keeper_id height depth friend name ");
  EXPECT_EQ(drafted::Zeph::m_Lamp().height, -1);
  EXPECT_EQ(ColumnsOf<drafted::Zeph::m_Item>(),
            "item_id item_category name about limit_amount param1 param2 param3 open_date close_date ");
  EXPECT_EQ(ColumnsOf<drafted::Zeph::m_Event_Item>(), "item_id event_id ");
}

TEST(Drafts, OfEachKindHaveTheirOwnNamesAndSet) {
  using Create = decltype(&CreateJsonDataPack::CreateMasterDataPack);
  const std::pair<Create, std::vector<std::string>> kinds[] = {
      {CreateJsonDataPack::CreateMasterDataPack, {"MasterDataPackMain.h", "user_Album_Count.h"}},
      {CreateJsonDataPack::CreateUserDataPack, {"UserDataPackMain.h", "User_Album_Count.h"}},
      {CreateJsonDataPack::CreateResourcesDataPack, {"User_Album_Count.h"}}};
  for (const auto& [create, expected] : kinds) {
    const TemporaryFolder folder;
    std::ostringstream told;
    create(R"({"user_album_count": []})", folder.path, told);
    std::vector<std::string> names;
    for (const auto& [name, text] : Files(folder.path)) names.push_back(name);
    EXPECT_EQ(names, expected);
  }
}

TEST(Drafts, SayWhatNoRecordCanHoldAndWriteNothing) {
  const std::pair<const char*, const char*> refused[] = {
      {R"({"../m_lamp": []})", R"("../m_lamp" is no name)"},
      {R"({"m_lamp": [{"name": "a = 0; int b", "type": "int"}]})", R"(m_lamp: "a = 0; int b" is no name)"},
      {R"({"m_lamp": [{"name": "light", "type": "float"}]})", R"(m_lamp.light: no record can hold "float")"},
      {R"({"own": []})", "own.h is somebody's own"},
      {"[]", "no JSON object"},
  };
  const TemporaryFolder folder;
  std::ofstream(folder.path / "own.h") << "// Mine.\n";
  for (const auto& [tables, reason] : refused) {
    SCOPED_TRACE(tables);
    std::ostringstream told;
    try {
      CreateJsonDataPack::CreateMasterDataPack(tables, folder.path, told);
      ADD_FAILURE() << "it was taken";
    } catch (const std::exception& fault) {
      EXPECT_NE(std::string(fault.what()).find(reason), std::string::npos) << fault.what();
    }
    EXPECT_EQ(Files(folder.path), (std::map<std::string, std::string>{{"own.h", "// Mine.\n"}}));
  }
}

}  // namespace
