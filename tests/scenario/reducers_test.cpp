#include <gtest/gtest.h>

#include "engine/base/recent_log.h"
#include "scenario/script/novel_script_loader.h"
#include "scenario/state/answers.h"
#include "scenario/state/novel_reducers.h"

using namespace Zeph::Novel;
using Trouble = NovelState::Trouble;

namespace {

/// Two questions, the first with three answers; one branching between them.
constexpr const char* story = R"(
[ip_set name=lighthouse]
[bg_load name=sea storage=sea]
[bg_show name=sea]
[message val=一][p][cm]
[cutin_load name=gull storage=gull]
[message val=二][p]
[dialog_load target=*q1-a1 val=a][dialog_load target=*q1-a2 val=b][dialog_load target=*q1-a3 val=c]
[dialog_show]
*q1-a1
[message val=A1][p][jump target=*q1-end]
*q1-a2
[message val=A2][p][jump target=*q1-end]
*q1-a3
[message val=A3][p][jump target=*q1-end]
*q1-end
[if target=*if1-t1,*if1-t2]
*if1-t1
[message val=T1][p][jump target=*if1-end]
*if1-t2
[message val=T2][p][jump target=*if1-end]
*if1-end
[skip_stop]
[message val=三][p]
[dialog_load target=*q2-a1 val=a][dialog_load target=*q2-a2 val=b]
[dialog_show]
*q2-a1
[jump target=*q2-end]
*q2-a2
[message val=B2][p]
[jump target=*q2-end]
*q2-end
[message val=四][p][cm]
[scene]
)";

/// Reads as the page does, with these answers and ways.
class Reader {
 public:
  explicit Reader(const char* text = story, std::vector<int> ways = {})
      : state(NovelState::Begin(NovelScriptLoader::Load(text))), branches(std::move(ways)) {}

  bool Do(const ScenarioAction& action) {
    auto next = NovelReducers::Scripts(state, action);
    if (next) state = *next;
    return next.has_value();
  }
  void Step() {
    const Tag& tag = *state.CurrentTag;
    if (tag.Is("jump")) {
      Do(JumpScenarioAction{tag.Text("target"), state.turn});
    } else if (tag.Is("if")) {
      Do(JumpScenarioAction{NovelReducers::BranchTarget(tag, branches), state.turn});
    } else {
      Do(ReadScenarioAction{state.turn});
    }
  }
  /// On to the tag that says this, or to the next one of this name.
  void ReadTo(std::string_view wanted) {
    do {
      Step();
    } while (!Is(wanted) && !IsOver());
  }
  void Answer(const std::string& label) { Do(JumpScenarioAction{label, state.turn}); }
  bool Is(std::string_view wanted) const {
    return state.CurrentTag->Is(wanted) || state.CurrentTag->Text("val") == wanted;
  }
  bool IsOver() const { return state.trouble != Trouble::None || state.CurrentTag->Is("scene"); }
  std::string Now() const {
    return state.CurrentTag->Has("val") ? state.CurrentTag->Text("val") : state.CurrentTag->Name;
  }
  std::string Passed() const {
    std::string names;
    for (const auto& tag : *state.SkipHistory) names += tag->Name + " ";
    return names;
  }

  NovelState state;
  std::vector<int> branches;
};

TEST(ReducersTest, AnAdvanceBelongsToTheTagThatAskedForIt) {
  Reader reader;
  const int first = reader.state.turn;
  EXPECT_TRUE(reader.Do(ReadScenarioAction{first}));
  EXPECT_EQ(reader.Now(), "asset_loaded");
  EXPECT_FALSE(reader.Do(ReadScenarioAction{first}));
  EXPECT_FALSE(reader.Do(JumpScenarioAction{"*q1-end", first}));
  EXPECT_EQ(reader.Now(), "asset_loaded");
}

TEST(ReducersTest, AScriptThatLeadsNowhereSaysHow) {
  const struct {
    const char* text;
    Trouble trouble;
  } cases[] = {{"[p]", Trouble::EndWithoutScene},
               {"[p]\n*q1-a1\n[scene]", Trouble::LabelReached},
               {"[jump target=*q9-end]\n*q1-end\n[scene]", Trouble::MissingLabel},
               {"*back\n[jump target=*back]", Trouble::LabelReached},
               {"[if target=]\n[scene]", Trouble::MissingLabel},
               {"[p][scene]", Trouble::None}};
  for (const auto& each : cases) {
    Reader reader(each.text);
    while (!reader.IsOver()) reader.Step();
    EXPECT_EQ(reader.state.trouble, each.trouble) << each.text;
    Reader skipper(each.text);
    while (!skipper.IsOver() && skipper.Do(SkipScenarioAction{})) {
    }
    EXPECT_EQ(skipper.state.trouble, each.trouble) << "skipped: " << each.text;
  }
}

TEST(ReducersTest, AJumpReportsALabelWithoutAName) {
  Reader reader("[jump target=*q1-end]\n[target]\n*q1-end\n[p][scene]");
  reader.ReadTo("p");
  EXPECT_TRUE(reader.Is("p"));
  EXPECT_EQ(engine::RecentLog().back().text, "MessageConfig.Novel.COMMON_STRING_NAMEがありません");
}

TEST(ReducersTest, ASkipStopsWhereThePlayerIsAskedAndTellsWhatItPassed) {
  Reader reader;
  reader.ReadTo("一");
  EXPECT_TRUE(reader.Do(SkipScenarioAction{}));
  EXPECT_TRUE(reader.Is("dialog_load"));
  EXPECT_EQ(reader.Passed(), "cm cutin_load message ")
      << "the tag that was shown already isn't brought about again";
  reader.ReadTo("dialog_show");
  EXPECT_FALSE(reader.Do(SkipScenarioAction{})) << "a question stays open";
  EXPECT_FALSE(reader.Do(SkipScenarioAction{true}));
  reader.Answer("*q1-a2");

  Reader special = reader;
  special.state.History = std::make_shared<std::vector<TagRef>>(*reader.state.History);
  special.branches = {2};
  EXPECT_TRUE(reader.Do(SkipScenarioAction{}));
  EXPECT_EQ(reader.Now(), "skip_stop");
  EXPECT_EQ((*reader.state.History)[reader.state.History->size() - 1]->Text("val"), "T1")
      << "without a way: the first";
  EXPECT_TRUE(special.Do(SkipScenarioAction{true, {2}}));
  EXPECT_TRUE(special.Is("dialog_load"));
  reader.ReadTo("dialog_show");
  reader.Answer("*q2-a1");
  EXPECT_TRUE(reader.Do(SkipScenarioAction{}));
  EXPECT_EQ(reader.Now(), "scene");
}

/// What was read up to a place is found again from its count alone.
TEST(ReducersTest, ABookmarkLeadsBackToTheSameTag) {
  const struct {
    std::vector<std::string> answers;
    int way;
    const char* until;
    bool isAtQuestion;
  } cases[] = {{{}, 0, "一", false},
               {{}, 0, "二", false},
               {{}, 0, "dialog_load", true},
               {{"*q1-a1"}, 1, "A1", false},
               {{"*q1-a3"}, 1, "A3", false},
               {{"*q1-a3"}, 1, "T1", false},
               {{"*q1-a2"}, 2, "T2", false},
               {{"*q1-a2"}, 2, "三", false},
               {{"*q1-a2"}, 2, "dialog_load", true},
               {{"*q1-a2", "*q2-a2"}, 2, "B2", false},
               {{"*q1-a2", "*q2-a1"}, 9, "四", false}};
  for (const auto& each : cases) {
    Reader reader(story, {each.way});
    Answers answers;
    for (const std::string& answer : each.answers) {
      reader.ReadTo("dialog_show");
      reader.Answer(answer);
      const auto label = AnswerLabel::Read(answer);
      answers.Set(label->question, label->answer);
    }
    if (!reader.Is(each.until)) reader.ReadTo(each.until);
    if (!each.isAtQuestion) reader.ReadTo("p");
    const int count = static_cast<int>(reader.state.History->size());

    Reader later(story, {each.way});
    later.ReadTo("ip_set");
    later.Do(LoadScenarioAction{count, each.isAtQuestion, answers.All(), {each.way}});
    EXPECT_EQ(later.state.next, reader.state.next) << each.until << " with " << answers.Text();
    EXPECT_EQ(static_cast<int>(later.state.History->size()), count) << each.until;
  }
}

/// The bookmark was made in a story that went on for longer.
TEST(ReducersTest, ABookmarkBeyondTheStoryLeadsToWhatIsStillThere) {
  const struct {
    std::vector<int> answers;
    const char* said;  // last of all
    const char* tag;
    int options;
  } cases[] = {{{1, 2}, "四", "p", 5},
               {{0}, "二", "dialog_load", 0},
               {{4, 2}, "二", "dialog_load", 0},
               {{3, 3}, "三", "dialog_load", 3}};
  for (const auto& each : cases) {
    Reader later;
    later.ReadTo("ip_set");
    later.Do(LoadScenarioAction{999, false, each.answers, {}});
    const std::string answers = "with " + std::to_string(each.answers.front());
    EXPECT_TRUE(later.Is(each.tag)) << answers << ": " << later.Now();
    std::string said;
    int options = 0;
    for (const auto& tag : *later.state.History) {
      if (tag->Is("message")) said = tag->Text("val");
      options += tag->Is("dialog_load");
    }
    EXPECT_EQ(said, each.said) << answers;
    EXPECT_EQ(options, each.options) << answers;
    EXPECT_TRUE(later.Passed().ends_with("message ")) << later.Passed();
  }
  Reader empty("[ip_set name=isle][scene]");
  empty.Do(LoadScenarioAction{999});
  EXPECT_TRUE(empty.IsOver());
}

/// The story has another length before the question at which he had stopped, or the question has gone.
TEST(ReducersTest, WhoStoodAtAQuestionFindsAllItsAnswers) {
  const struct {
    std::vector<int> answers;
    int count, options;
  } cases[] = {{{}, 5, 3}, {{2}, 13, 2}};
  for (const auto& each : cases) {
    for (int shorter = -4; shorter < 9; ++shorter) {
      Reader later;
      later.ReadTo("ip_set");
      later.Do(LoadScenarioAction{each.count + shorter, true, each.answers, {}});
      EXPECT_TRUE(shorter < 0 || later.Is("dialog_load")) << shorter << ": " << later.Now();
      int options = 0;
      for (; !later.Is("dialog_show") && !later.IsOver(); later.Step()) options += later.Is("dialog_load");
      EXPECT_EQ(options, each.options) << shorter;
    }
  }
  Reader gone("[ip_set name=isle][message val=一][p][message val=二][p][scene]");
  gone.ReadTo("ip_set");
  gone.Do(LoadScenarioAction{1, true});
  EXPECT_EQ(gone.Now(), "二");
}

TEST(AnswersTest, StandInTheirQuestionsPlace) {
  Answers answers("2");
  answers.Set(3, 1);
  EXPECT_EQ(answers.Text(), "2,0,1");
  answers.Set(2, 4);
  EXPECT_EQ(Answers(answers.Text()).All(), (std::vector<int>{2, 4, 1}));
  EXPECT_EQ(answers.At(9), 0);
  EXPECT_EQ(Answers("x,,3").Text(), "0,0,3");
}

}  // namespace
