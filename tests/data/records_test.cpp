#include <gtest/gtest.h>

#include <map>
#include <variant>

#include "data/records/csv.h"
#include "data/records/json.h"
#include "data/records/record.h"
#include "data/records/rows.h"
#include "data/records/sql.h"

namespace Zeph {

/// A letter of the archive: something of everything that a record can have.
RECORD(Letter, {
  uint64_t letter_id = 0;
  int shelf = -1, friend_ = 0;
  std::string text{};
  std::array<uint64_t, 5> reader{};
  int64_t depth = 0;
});

namespace {

using nlohmann::json;

const Rows<Letter> letters = {
    {18'446'744'073'709'551'615u,
     -2'147'483'648,
     1,
     "「灯」, \"光\"\r\nそして、\n海",
     {9'007'199'254'740'993u, 2},
     -9'007'199'254'740'993},
    {1, 2, 0, "#1,"},
    {},
};

/// A row of a query's answer.
struct Answer : SqlRow {
  using Value = std::variant<std::monostate, int64_t, double, std::string>;
  explicit Answer(std::vector<std::pair<std::string, Value>> answered) : values(std::move(answered)) {}

  int ColumnCount() const override { return static_cast<int>(values.size()); }
  std::string_view ColumnName(int index) const override { return At(index).first; }
  Type ColumnType(int index) const override { return static_cast<Type>(At(index).second.index()); }
  int64_t Int64(int index) const override { return std::get<int64_t>(At(index).second); }
  double Double(int index) const override { return std::get<double>(At(index).second); }
  std::string Text(int index) const override { return std::get<std::string>(At(index).second); }

  const std::pair<std::string, Value>& At(int index) const { return values[static_cast<size_t>(index)]; }
  std::vector<std::pair<std::string, Value>> values;
};

std::string Failure(const std::function<void()>& step) {
  try {
    step();
    return "";
  } catch (const std::exception& error) {
    return error.what();
  }
}

TEST(Records, KeepEveryValueThroughJsonCsvAndSql) {
  const std::string expected = WriteCsv(letters);
  EXPECT_EQ(expected,
            "letter_id,shelf,friend,text,reader1,reader2,reader3,reader4,reader5,depth\n"
            "18446744073709551615,-2147483648,1,\"「灯」, "
            "\"\"光\"\"\r\nそして、\n海\",9007199254740993,2,0,0,0,-9007199254740993\n"
            "1,2,0,\"#1,\",0,0,0,0,0,0\n"
            "0,-1,0,,0,0,0,0,0,0\n");
  EXPECT_EQ(WriteCsv(ReadCsv<Letter>(expected, "letters.csv")), expected);

  const std::string text = json{{"letters", letters}}.dump();
  EXPECT_EQ(WriteCsv(json::parse(text)["letters"].get<Rows<Letter>>()), expected);
  EXPECT_EQ(WriteCsv(Rows<Letter>(ReadJsonTable(text, "letters", TypeOf<Letter>()))), expected);

  std::vector<Letter> stored;
  for (const Letter& letter : letters) {
    stored.push_back(ReadSql<Letter>(Answer({{"text", letter.text},
                                             {"letter_id", static_cast<int64_t>(letter.letter_id)},
                                             {"shelf", static_cast<double>(letter.shelf)},
                                             {"friend", letter.friend_},
                                             {"reader1", static_cast<int64_t>(letter.reader[0])},
                                             {"reader2", std::to_string(letter.reader[1])},
                                             {"reader3", std::monostate()},
                                             {"depth", letter.depth},
                                             {"stamp", 5}})));
  }
  EXPECT_EQ(WriteCsv(Rows<Letter>(stored)), expected);
}

TEST(Records, ReadWhatIsThereAndPassOverWhatTheyDontKnow) {
  const std::string text = R"({"letter": [{"shelf": 9}], "note": {"letters": [{"shelf": 8}]},
      "letters": [{"text": "the letters", "stamp": {"shelf": 7, "all": [1, {"shelf": 6}]}, "letter_id": "12"},
                  {"shelf": null, "friend": 3.0}]})";
  const std::string expected =
      "letter_id,shelf,friend,text,reader1,reader2,reader3,reader4,reader5,depth\n"
      "12,-1,0,the letters,0,0,0,0,0,0\n"
      "0,-1,3,,0,0,0,0,0,0\n";
  EXPECT_EQ(WriteCsv(Rows<Letter>(ReadJsonTable(text, "letters", TypeOf<Letter>()))), expected);
  EXPECT_EQ(WriteCsv(json::parse(text)["letters"].get<Rows<Letter>>()), expected);

  EXPECT_EQ(
      WriteCsv(ReadCsv<Letter>("\xef\xbb\xbf# from the harbour\r\ntext,shelf\r\n\r\n灯,\r\n,4", "letters.csv")),
      "letter_id,shelf,friend,text,reader1,reader2,reader3,reader4,reader5,depth\n"
      "0,-1,0,灯,0,0,0,0,0,0\n"
      "0,4,0,,0,0,0,0,0,0\n");
}

TEST(Records, SayWhatIsWrongAndWhere) {
  const struct {
    const char* text;
    const char* failure;
  } tables[] = {
      {"# nothing\n", "letters.csv: the first line has to name the columns"},
      {"text,letter\n", "letters.csv:1: there is no column \"letter\""},
      {"text,shelf,text\n", "letters.csv:1: text is there twice"},
      {"text,shelf\n\"a\nb\",1\n海\n", "letters.csv:4: 1 cells for 2 columns"},
      {"text,shelf\na,1\n\nb,two\n", "letters.csv:4: shelf can't hold \"two\""},
      {"shelf\n2147483648\n", "letters.csv:2: shelf can't hold \"2147483648\""},
      {"letter_id\n-1\n", "letters.csv:2: letter_id can't hold \"-1\""},
      {"text,shelf\n\x8a\x43,1\n", "letters.csv:2: text isn't written in UTF-8"},
      {"text\n\"a\"b\n", "letters.csv:2: something follows a cell in quotation marks"},
      {"text\n\"a\n", "letters.csv:2: a quotation mark isn't closed"},
  };
  for (const auto& [text, failure] : tables) {
    EXPECT_EQ(Failure([text = text] { ReadCsv<Letter>(text, "letters.csv"); }), failure) << text;
  }
  const auto read = [](const std::string& text) {
    return Failure([&] { ReadJsonTable(text, "letters", TypeOf<Letter>()); });
  };
  EXPECT_EQ(read(R"({"letters": [{"shelf": 3000000000}]})"), "shelf can't hold 3000000000");
  EXPECT_EQ(read(R"({"letters": [{"shelf": 1.5}]})"), "shelf can't hold 1.500000");
  EXPECT_EQ(read(R"({"letter": []})"), "there are no rows of letters");
  EXPECT_NE(read(R"({"letters": [{"shelf": 3}, )"), "");
}

TEST(Records, WhoeverUsesOldRowsKeepsThem) {
  Rows<Letter> table;
  EXPECT_FALSE(table);
  EXPECT_FALSE(table.Find(&Letter::shelf, 0));
  for (const Letter& letter : table) ADD_FAILURE() << letter.shelf;
  table = {};
  EXPECT_TRUE(table);
  EXPECT_TRUE(table.empty());

  table = {{.shelf = 1, .text = "一"}, {.shelf = 2, .text = "二"}};
  const Row<Letter> second = table.Find(&Letter::shelf, 2);
  std::string read;
  for (const Letter& letter : table) {
    auto changed = table.Copy();
    changed.push_back({.text = "三"});
    changed[1].text = "弐";
    table = std::move(changed);
    read += letter.text;
  }
  EXPECT_EQ(read, "一二");
  EXPECT_EQ(second->text, "二");
  EXPECT_EQ(table.size(), 4u);
  EXPECT_EQ(table.Where([](const Letter& letter) { return letter.shelf < 2; }).size(), 3u);
}

}  // namespace
}  // namespace Zeph
