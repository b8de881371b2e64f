#include <gtest/gtest.h>

#include "scenario/script/novel_script_loader.h"

using namespace Zeph::Novel;

namespace {

std::string Names(const Script& script) {
  std::string names;
  for (const Tag& tag : script) names += (names.empty() ? "" : " ") + tag.Name;
  return names;
}

TEST(ScriptTest, ReadsTagsAndDropsWhatIsBroken) {
  const struct {
    const char* what;
    const char* text;
    const char* names;
  } cases[] = {
      {"nothing", "", ""},
      {"comments and blanks", "; [p]\n\n   \n", ""},
      {"a comment begins the line", " ; [p]", "p"},
      {"text around tags", "she said [p] nothing [cm]", "p cm"},
      {"a label", "*q1-a1\n[p]", "target p"},
      {"a label with a blank", "*a b\n[p]", "p"},
      {"a blank before the bracket drops the rest of the line", "[cm][p ][er]\n[p]", "cm p"},
      {"two blanks", "[message  val=a]", ""},
      {"an open tag goes on", "[message val=A\nB]", "message"},
      {"a bracket too many", "[a]b]", "a ab"},
  };
  for (const auto& each : cases) EXPECT_EQ(Names(NovelScriptLoader::Load(each.text)), each.names) << each.what;
}

TEST(ScriptTest, ALongFileMakesNoEndlessScript) {
  std::string marks;
  while (marks.size() < 6'000'000) marks += "¥n";
  EXPECT_TRUE(NovelScriptLoader::Load("[message val=" + marks + "]").empty());
  EXPECT_LT(NovelScriptLoader::Load("[p]" + std::string(6'000'000, ']')).size(), 10'000u);
}

TEST(ScriptTest, ValuesAreTextAndWhatMovesTakesHalfASecond) {
  const Script script = NovelScriptLoader::Load(
      "[bg_show name=\"sea\" time=1000]\n[message val=波¥nの音]\n*q2-a1\n[message val=A\nB][wait time=soon]");
  EXPECT_EQ(script[0].Text("name"), "sea");
  EXPECT_EQ(script[0].Int("time"), 1000);
  EXPECT_EQ(script[0].Int("next"), 500);
  EXPECT_EQ(script[1].Text("val"), "波\nの音");
  EXPECT_FALSE(script[1].Has("time"));
  EXPECT_EQ(script[2].Text("name"), "*q2-a1");
  EXPECT_EQ(script[3].Text("val"), "AB");
  EXPECT_EQ(script[3].lineNumber, 4);
  EXPECT_EQ(script[4].Int("time", 7), 7);
}

TEST(ScriptTest, LabelsTellQuestionsAndBranches) {
  const auto answer = AnswerLabel::Read("*q3-a2");
  ASSERT_TRUE(answer);
  EXPECT_EQ(answer->question * 10 + answer->answer, 32);
  for (const char* other : {"*q3-end", "*if1-t2", "q3-a2", "*q0-a1", "*q1-a12", ""}) {
    EXPECT_FALSE(AnswerLabel::Read(other)) << other;
  }
  const auto branch = BranchLabel::Read("*if1-t4");
  ASSERT_TRUE(branch);
  EXPECT_EQ(branch->branch, 4);
  EXPECT_FALSE(BranchLabel::Read("*if1-end"));
}

}  // namespace
