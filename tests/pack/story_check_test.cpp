#include "pack/story_check.h"

#include <set>

#include "scenario/script/tag_kinds.h"
#include "tests/pack/packed_content.h"
#include "tests/support/source_folder.h"

namespace {

class StoryCheckTest : public PackedContent {
 protected:
  /// What is said against a script; empty when it is taken.
  std::string Fault(const std::string& script) const {
    Write("tale.txt", script);
    try {
      pack::ReadStory(Content() / "tale.txt");
      return {};
    } catch (const pack::Refusal& refusal) {
      const std::string reason = refusal.what();
      return reason.substr(reason.find("tale.txt:") + 9);
    }
  }
};

TEST_F(StoryCheckTest, TakesWhatTheGameReadsToItsEnd) {
  EXPECT_EQ(Fault("; a comment [with brackets\n"
                  "[ip_set name=isle]\n\n"
                  "[bg_load name=sea storage=sea][persona_load name=he storage=keeper]\n"
                  "[bg_load name=sea storage=night][bg_show name=sea next=0]\n"
                  "[messageframe_show][title_show name=sea][screen_show name=veil pos=back]\n"
                  "[message\n val={user},¥n{硝子:ガラス}][p]\n"
                  "[title_load name=card storage=isle chapter=1 story=0][title_show name=card]\n"
                  "[screen_show][title_hide name=card][messageframe_hide][screen_hide][p]\n"
                  "[fade_out target=he,messageframe][shake_on name=camera,sea]\n"
                  "[if target=*if1-t1,*if1-t2]\n"
                  "*if1-t1\n[messageframe_show][jump target=*if1-end]\n"
                  "*if1-t2\n[fade_in target=messageframe][jump target=*if1-end]\n"
                  "*if1-end\n"
                  "[message val=by][wait time=500][message val=itself][wait time=500][cm]\n"
                  "[message val={user}{四:し}五六七八九十一二¥n一二三四五六七八九十一二three][p]\n"
                  "[screen_show][message val=words][screen_hide][p][messageframe_hide]\n"
                  "[message val=wait][wait time=500][messageframe_show][p]\n"
                  "[screen_show][message val=ready][wait time=500][screen_hide][p]\n"
                  "[novel_mode_on][message val=one][message val=two][cm][p][novel_mode_off]\n"
                  "[dialog_load target=*q1-a1 val=yes][dialog_load target=*q1-a2 val=no][dialog_show]\n"
                  "*q1-a1\n[message val=good][p][jump target=*q1-end]\n"
                  "*q1-a2\n[jump target=*q1-end]\n"
                  "*q1-end\n[screen_show][scene]\n"),
            "");
}

TEST_F(StoryCheckTest, RefusesWithItsLineWhatWouldStopAReader) {
  const std::string question =
      "[dialog_load target=*q1-a1 val=yes]\n[dialog_load target=*q1-a2 val=no]\n[dialog_show]\n";
  const std::string fifteen = "一二三四五六七八九十一二三四五";
  const std::string card = "[title_load name=card storage=a chapter=1 story=1][title_show name=card]\n";
  const struct {
    std::string text;  // between "[ip_set name=isle][messageframe_show]" in line 1 and "[scene]"
    std::string reason;
  } cases[] = {
      // what the game would pass over
      {"[p]\r\n", "2: lines end"},
      {"[p] [message val=two words]\n", "2: there is a tag here that nobody can read"},
      {"[p ]\n", "2: there is a tag here"},
      {"[p\n[p]\n", "2: a tag that begins here has no ]"},
      {"[p]\np]\n", "3: what stands outside brackets"},
      {"[p]]\n", "2: what stands outside brackets"},
      {"She waits.\n", "2: what stands outside brackets"},
      {"[jump target=*end]\n*end \n", "3: there is a tag here"},
      // tags and their words
      {"[mesage val=typo]\n", "2: there is no tag \"mesage\""},
      {"[message size=30]\n", "2: [message] needs \"val\""},
      {"[message val=]\n", "2: [message] needs \"val\""},
      {"[message val=a colour=red]\n", "2: [message] knows no \"colour\""},
      {"[wait time=1s]\n", "2: \"time\" is a number"},
      {"[wait time=80000]\n", "2: \"time\" is in milliseconds"},
      {"[bg_load name=sea storage=a][bg_show name=sea z=0.5]\n", "2: \"z\" is a whole number"},
      {"[overlay val=hlaf]\n", "2: \"val\" is a number"},
      {"[overlay val=0.5 color=#d0683]\n", "2: \"color\" is a colour"},
      {"[persona_pos name=he pos=rihgt]\n", "2: \"pos\" is one of: left right front back; not \"rihgt\""},
      {"[persona_hide_move name=he pos=front]\n", "2: \"pos\" is one of: left right;"},
      {"[screen_show pos=left]\n", "2: \"pos\" is one of: front back;"},
      {"[persona_pos name=he active=ture]\n", "2: \"active\" is one of: true false;"},
      {"[camera_effect_on type=sepia,greyscale]\n", "2: \"type\" is one of: aberration"},
      {"[name_plate val=he type=partner]\n", "2: \"type\" is one of: 0 1 2 3;"},
      {"[name_plate val=標・usre]\n", "2: \"usre\" is nobody"},
      {"[se_play storage=rain type=loop]\n", "2: \"type\" is one of: 0 1;"},
      {"[message val={usr}][p]\n", "2: signs of this text would be seen: there are {user}"},
      {"[message val={証明:しょうめい][p]\n", "2: signs of this text"},
      {"[message val={証明:しょう¥nめい}][p]\n", "2: signs of this text"},
      {"[message val=one\\ntwo][p]\n", "2: signs of this text"},
      {"[message val=｛証明:しょうめい｝][p]\n", "2: signs of this text"},
      {"[message val=一￥ｎ二][p]\n", "2: signs of this text"},
      {"[dialog_load target=*q1-a1 val={yes]\n", "2: signs of this text"},
      {"[name_plate val={user}]\n", "2: signs of this text would be seen: a name or a title has none"},
      // one name where the game takes one
      {"[persona_active name=a,b on=a,b off=c]\n", "2: [persona_active] takes one name as \"on\", not \"a,b\""},
      {"[persona_mod name=a,b storage=c]\n", "2: [persona_mod] takes one name"},
      {"[persona_load name=a,b storage=c]\n", "2: [persona_load] takes one name"},
      {"[bg_hide name=a,b]\n", "2: [bg_hide] takes one name"},
      {"[item_window_show name=a,b]\n", "2: [item_window_show] takes one name"},
      // lines that are gone before anybody has read them
      {"[message val=a]\n[cm]\n", "2: nobody can read this: no [p] stands before [cm] in line 3"},
      {"[message val=a]\n[message val=b][p]\n", "2: nobody can read this"},
      {"[p][message val=a]\n", "2: nobody can read this: no [p] stands before [scene]"},
      {"[message val=a]\n[jump target=*b]\n*b\n[er]\n", "2: nobody can read this: no [p] stands before [er]"},
      {"[novel_mode_on][message val=a]\n[novel_mode_off]\n", "2: nobody can read this"},
      {"[message val=a][screen_show]\n[screen_hide][p]\n", "2: nobody can read this: no [p] stands before"},
      {"[message val=一¥n二¥n三][p]\n", "2: nobody can read this to its end: the window has two lines"},
      {"[message val=" + fifteen + "¥n" + fifteen + "六][p]\n", "2: nobody can read this to its end"},
      // what lies between the reader and the story
      {"[messageframe_hide]\n[message val=a][p]\n", "3: nobody can read this: the window is closed since"},
      {"[fade_out target=messageframe]\n[message val=a][p]\n", "3: nobody can read this: the window"},
      {"[novel_mode_on][novel_mode_off]\n[message val=a][p]\n", "3: nobody can read this: the window"},
      {card + "[p]\n[title_hide name=card]\n",
       "3: nobody sees this: [title_show] in line 2 lies over it, and only [title_hide name=card] takes"},
      {"[screen_show name=tide][screen_hide]\n[message val=a][p]\n", "3: nobody sees this: [screen_show]"},
      {"[screen_show]\n" + card + "[title_hide name=card]\n", "3: nobody sees this: [screen_show] in line 2"},
      {"[suck_on]\n[p]\n", "3: nobody sees this: [suck_on]"},
      {"[screen_show]\n" + question + "*q1-a1\n[jump target=*e]\n*q1-a2\n[jump target=*e]\n*e\n",
       "5: nobody sees this"},
      {question + "*q1-a1\n[screen_show]\n[jump target=*e]\n*q1-a2\n[jump target=*e]\n*e\n[p]\n",
       "11: nobody sees this: [screen_show] in line 6"},
      // its way
      {"[ip_set name=sea]\n", "2: a story has one [ip_set]"},
      {"[scene]\n", "3: a story has one [scene]"},
      {"[jump target=*there]\n", "2: there is no label *there further on"},
      {"[jump target=*a]\n*a\n[jump target=*a]\n", "4: there is no label *a further on"},
      {"[jump target=*a]\n[p]\n*a\n", "3: nobody comes here"},
      {"[jump target=*a]\n*a\n[jump target=*a]\n*a\n", "5: there are two labels *a"},
      {"[jump target=*a]\n*b\n[jump target=*a]\n*a\n", "3: no tag before it leads to *b"},
      {question + "*q1-a1\n[p]\n*q1-a2\n", "7: only jumps pass a label"},
      {"[title_load name=card storage=a chapter=9 story=2 fin=true]\n", "2: whoever skips would never know"},
      // questions and branches
      {"[dialog_load target=*q1-a1 val=yes]\n[dialog_show]\n*q1-a1\n", "3: a question has two answers"},
      {"[dialog_load target=*q1-a1 val=yes]\n[p]\n[jump target=*q1-a1]\n*q1-a1\n", "3: behind the answers"},
      {"[dialog_load target=*q2-a2 val=yes]\n[dialog_show]\n*q2-a2\n", "2: the next answer leads to *q2-a1"},
      {"[dialog_load target=*q1-a1 val=yes]\n[dialog_load target=*q2-a2 val=no]\n[dialog_show]\n*q1-a1\n[p]\n"
       "[jump target=*q2-a2]\n*q2-a2\n",
       "3: the next answer leads to *q1-a2"},
      {question +
           "*q1-a1\n[dialog_load target=*q3-a1 val=a][dialog_load target=*q3-a2 val=b][dialog_show]\n*q1-a2\n"
           "[dialog_load target=*q3-a1 val=a][dialog_load target=*q3-a2 val=b][dialog_show]\n*q3-a1\n"
           "[jump target=*e]\n*q3-a2\n[jump target=*e]\n*e\n",
       "8: there are two questions 3"},
      {"[if target=*if1-t2]\n*if1-t2\n", "2: way 1 is called *if1-t1"},
      {"[if target=*if1-t1]\n*if1-t1\n[if target=*if1-t2]\n*if1-t2\n", "4: a story has one [if]"},
      // names
      {"[bg_load name=sea storage=a][still_load name=seal storage=b]\n", "2: \"seal\" and \"sea\""},
      {"[persona_load name=sea storage=a][bg_load name=sea storage=b]\n", "2: \"sea\" and \"sea\""},
      {"[bg_load name=frame storage=a]\n", "2: \"frame\" and \"messageframe\""},
      {"[cutin_load name=camera_2 storage=a]\n", "2: \"camera_2\" and \"camera\""},
      {"[bg_show name=sea]\n", "2: [bg_show]: nothing before it has loaded \"sea\""},
      {"[bg_load name=sea storage=a]\n[persona_show name=sea]\n", "3: [persona_show]: nothing before it"},
      {"[fade_in target=camera,,messageframe]\n", "2: [fade_in]: nothing before it has loaded \"\""},
  };
  for (const auto& [text, reason] : cases) {
    const std::string fault = Fault("[ip_set name=isle][messageframe_show]\n" + text + "[scene]\n");
    EXPECT_TRUE(fault.starts_with(reason)) << text << "gave: " << fault;
  }
  EXPECT_EQ(Fault(""), "1: a story ends with [scene]");
  EXPECT_EQ(Fault("[scene]"), "1: a story begins with [ip_set]");
  EXPECT_EQ(Fault("[ip_set name=isle]\n[p]"), "2: a story ends with [scene]");
}

/// Whoever changes how a tag is performed finds it there.
TEST(Reel, ShowsEveryTag) {
  std::set<std::string_view> missing;
  for (const auto& kind : Zeph::Novel::AllTagKinds()) missing.insert(kind.name);
  const auto script = pack::ReadStory(SourceFolder() / "content/stories/scripts/reel.txt");
  for (const auto& tag : script) missing.erase(tag.Name);
  EXPECT_EQ(missing, std::set<std::string_view>());
}

}  // namespace
