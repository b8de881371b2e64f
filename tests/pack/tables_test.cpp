#include "pack/tables.h"

#include <unistd.h>

#include <sstream>

#include "data/records/sql.h"
#include "localserver/sqlite_database.h"
#include "pack/output.h"
#include "pack/resources.h"
#include "tests/pack/packed_content.h"
#include "tests/support/source_folder.h"

namespace {

namespace fs = std::filesystem;

/// A partner with a summer card and a short story that ends in three ways.
class TablesTest : public PackedContent {
 protected:
  TablesTest() { WriteContent(); }

  void WriteTables() const {
    Write("tables/schema.sql", pack::ReadFile(SourceFolder() / "content/tables/schema.sql"));
    Write("tables/m_member.csv",
          "member_id,name,ip_id,chara_id,cv_id,sub_attribute,pose_name,close_date\n"
          "10103000,keeper,1,1,1,N,keeper,2099\n"
          "10103001,keeper,1,1,1,A,keeper,2099\n"
          "10103010,bather,1,1,1,N,keeper,2099\n"
          "10103011,bather,1,1,1,A,keeper,2099\n");
    Write("tables/m_main_member.csv",
          "main_member_id,member_id,name,happy_key,ending_member_id,order_no,cv_id\n"
          "1,10103000,keeper,1,10103000,1,1\n");
    Write("tables/m_asset_chara.csv", "chara_id,kana,search_id\n1,しるべ,3\n");
    Write("tables/m_asset_cv.csv", "cv_id,kana,search_id\n1,むてき,7\n");
    Write("tables/m_asset_ip.csv", "ip_id,code_name\n1,isle\n");
    Write("tables/m_asset_message_home.csv",
          "message_category,member_id,use_type,voice_name,voice_file_name,expression,serif\n"
          "1001,10103000,1,hello,voices,smile,Good morning\n1002,10103000,1,hello,voices,,Hello\n"
          "1003,10103000,1,hello,voices,,Good night\n2004,10103000,1,hello,voices,,Oh\n"
          "2004,10103000,4,hello,voices,,One\n2004,10103000,4,hello,voices,,Two\n"
          "2004,10103000,4,hello,voices,,Three\n2004,10103000,4,hello,voices,,Four\n");
    Write("tables/m_asset_message_system.csv",
          "message_category,member_id,voice_name,voice_file_name\n"
          "1001,10109000,hello,voices\n2001,10109000,hello,voices\n");
    Write("tables/m_asset_novel_chara.csv", "novel_chara_id,image_path,member_flg\n1,10103000,1\n");
    Write("tables/m_asset_help.csv", "help_id,parent_id\n1,0\n2,1\n");
    Write("tables/m_novel_jump.csv",
          "novel_jump_id,novel_select_id,selection,stage_id\n1,1001000011,1,100109302\n");
    Write("tables/m_still.csv",
          "still_id,still_num,still_category,search_member_id\n109053,1,2,1\n109054,1,2,1\n109055,1,2,1\n");
    Write("tables/m_tutorial.csv",
          "tutorial_id,order_no,end_flg\n1,1,0\n3,2,0\n4,3,0\n6,4,0\n10,5,0\n11,6,0\n21,7,0\n22,8,0\n30,9,0\n"
          "31,9,0\n41,10,0\n100,11,1\n");
  }

  /// Five lines and one for each answer.
  static std::string Question(int number, const std::vector<std::string>& answers) {
    const std::string label = "*q" + std::to_string(number) + "-";
    std::string asked, ways;
    for (size_t i = 0; i < answers.size(); ++i) {
      const std::string way = label + "a" + std::to_string(i + 1);
      asked += "[dialog_load target=" + way + " val=" + answers[i] + "]";
      ways += way + "\n[jump target=" + label + "end]\n";
    }
    return asked + "[dialog_show]\n" + ways + label + "end\n";
  }

  void WriteContent() const {
    WriteTables();
    Write("art/people/keeper.svg", "");
    Write("art/people/keeper-thumb.svg", "");
    Write("art/people/seasons/summer.svg", "");
    Write("art/people/icons/chara_icon_003.svg", "");
    Write("layouts/partners/small/keeper.xml", "");
    Write("stories/stories.csv",
          "id,file,kind,partner,chapter,episode,title,description\n"
          "990000100,t,tutorial,,,1,A,\n990000200,t,tutorial,,,2,B,\n990000300,t,tutorial,,,3,C,\n"
          "990000400,t,tutorial,,,4,D,\n990000500,t,tutorial,,,5,E,\n"
          "100100001,letter,main,keeper,0,1,Letter,About a letter\n"
          "100109302,ash,ending-bad,keeper,9,2,Ash,\n"
          "100109402,t,ending-normal,keeper,9,2,Smoke,\n"
          "100109502,t,ending-happy,keeper,9,2,Light,\n"
          "400101001,tea,normal,keeper,,1,Tea,\n"
          "400101002,t,normal,keeper,,2,More tea,\n"
          "400102001,t,law,keeper,,1,Cup,\n"
          "400103001,t,chaos,keeper,,1,Spill,\n"
          "400111001,t,normal,bather,,1,Beach,\n"
          "910000200,flame,prologue-summer,,,2,Heat,\n");
    Write("stories/choices.csv",
          "file,question,option,text,likeability,key\n"
          "letter,1,1,open,30,1\nletter,1,2,burn,0,0\n"
          "tea,1,1,milk,L5,0\ntea,1,2,lemon,C3,0\n");
    Write("stories/scripts/t.txt", "[ip_set name=isle][scene]");
    Write("stories/scripts/letter.txt", "[ip_set name=isle]\n" + Question(1, {"open", "burn"}) + "[scene]");
    Write("stories/scripts/tea.txt", "[ip_set name=isle]\n" + Question(1, {"milk", "lemon"}) + "[scene]");
    const std::string flame = "[ip_set name=isle][still_load name=flame storage=109053]";
    Write("stories/scripts/flame.txt", flame + "[scene]");
    Write("stories/scripts/ash.txt", flame +
                                         "\n[if target=*if1-t1,*if1-t2]\n*if1-t1\n[jump target=*if1-end]\n"
                                         "*if1-t2\n[jump target=*if1-end]\n*if1-end\n[scene]");
  }

  /// What everything else would have made.
  static pack::Resources Made() {
    pack::Resources made;
    std::vector<std::string> names{"asset_bundle/android/personas/isle/keeper"};
    for (const char* face : {"10103000/1", "10103000/2", "10103000/3", "10103010/1", "10105000/1"})
      names.push_back("image/partner/" + std::string(face) + ".png");
    for (const char* picture :
         {"select_chara_bg.jpg", "select_chara_circle.png", "select_chara_name.png", "select_chara_actor.png",
          "select_chara_prof1.png", "select_chara_prof2.png", "quest_char_button.png", "quest_char_bg.png"})
      names.push_back("image/quest/main_member/1/" + std::string(picture));
    for (const char* picture : {"button.jpg", "bg.jpg"})
      names.push_back("image/tutorial/download/10103000/" + std::string(picture));
    for (const char* still : {"109053", "109054", "109055"}) {
      names.push_back("image/still/" + std::string(still) + "/1.jpg");
      names.push_back("image/still/" + std::string(still) + "/thumbnail.jpg");
    }
    for (const std::string& name : names) made.Add({"", name, pack::Kind::IMAGE, [] { return ""; }});
    return made;
  }

  std::string ReasonToRefuse() const {
    fs::remove_all(Package());
    try {
      pack::Resources made = Made();
      pack::Output output(Package());
      pack::AddTables(Content(), {{"isle/keeper", {"Base", "smile"}}}, {{"hello", "voice/voices"}}, made, output);
      output.Finish();
      return {};
    } catch (const pack::Refusal& refusal) {
      return refusal.what();
    }
  }

  std::string See(const std::string& profile, const std::string& query) const {
    std::string found;
    Zeph::SqliteDatabase(Zeph::SqliteDatabase::FilesIn(Package() / "databases" / profile))
        .ExecuteQuery(query, {}, [&](const Zeph::SqlRow& row) {
          for (int i = 0; i < row.ColumnCount(); ++i)
            found += row.Text(i) + (i + 1 < row.ColumnCount() ? "," : " ");
        });
    return found;
  }
};

TEST_F(TablesTest, FollowFromTheStoriesAndStayReadable) {
  ASSERT_EQ(ReasonToRefuse(), "");
  const std::string note = "# Follows from stories/ whenever the content is packed: change it there.\n";
  const std::map<std::string, std::string> expected{
      {"m_quest_main",
       "quest_id,main_member_id,chapter_id,episode_id,ending_flg\n100100010,1,0,1,0\n100109020,1,9,2,1\n"},
      {"m_quest_member",
       "quest_id,member_id,lv,episode_id,novel_type\n400101001,10103000,1,1,1\n400101002,10103000,1,2,1\n"
       "400102001,10103001,1,1,2\n400103001,10103001,1,1,3\n400111001,10103010,1,1,1\n"},
      {"m_novel_select_member",
       "novel_select_id,stage_id,novel_select_num,param_category_1,param_1,param_category_2,param_2\n"
       "1010011,400101001,2,L,5,C,3\n"},
      {"m_still_novel", "still_novel_id,stage_id,selection,still_id\n1,100109302,0,109053\n2,910000200,0,109053\n"},
      {"m_asset_novel_title", "category,main_member_id,title\n11,1,Ash\n12,1,Smoke\n13,1,Light\n"},
      {"m_asset_book_room",
       "ip_id,stage_id\n1,990000010\n1,990000020\n1,990000030\n1,990000050\n1,990000060\n1,910000200\n"}};
  for (const auto& [table, text] : expected) {
    EXPECT_EQ(pack::ReadFile(Content() / "tables" / (table + ".csv")), note + text);
  }

  // What somebody has changed in there by mistake is made good.
  Write("tables/m_asset_book_room.csv", note + "ip_id,nonsense\n");
  EXPECT_EQ(ReasonToRefuse(), "");
  EXPECT_EQ(pack::ReadFile(Content() / "tables/m_asset_book_room.csv"), note + expected.at("m_asset_book_room"));

  // Where it can't be written the package is made all the same.
  Write("tables/m_asset_book_room.csv", note + "ip_id,nonsense\n");
  fs::create_directory(Content() / ("tables/m_asset_book_room.csv." + std::to_string(getpid())));
  EXPECT_EQ(ReasonToRefuse(), "");
}

/// Players' files know the answers by it, and an update may take away the first question, or add one before it.
TEST_F(TablesTest, AQuestionKeepsItsNumberWhateverComesAndGoes) {
  const auto ask = [this](const std::vector<int>& questions) {
    std::string script = "[ip_set name=isle]\n", choices = "file,question,option,text,likeability,key\n";
    for (const int question : questions) {
      const std::string row = "letter," + std::to_string(question) + ",";
      script += Question(question, {"open", "burn"});
      choices += row + "1,open,30,1\n" + row + "2,burn,0,0\n";
    }
    Write("stories/scripts/letter.txt", script + "[scene]");
    Write("stories/scripts/tea.txt", "[ip_set name=isle][scene]");
    Write("stories/choices.csv", choices);
    Write("tables/m_novel_jump.csv",
          "novel_jump_id,novel_select_id,selection,stage_id\n1,1001000012,1,100109302\n");
    EXPECT_EQ(ReasonToRefuse(), "");
    std::string ids;
    std::istringstream rows(pack::ReadFile(Content() / "tables/m_novel_select_main.csv"));
    for (std::string row; std::getline(rows, row);) {
      if (row.starts_with("1001")) ids += row.substr(0, row.find(',')) + " ";
    }
    return ids;
  };
  EXPECT_EQ(ask({1, 2}), "1001000011 1001000012 ");
  EXPECT_EQ(ask({2}), "1001000012 ");
  EXPECT_EQ(ask({3, 2}), "1001000013 1001000012 ");
}

TEST_F(TablesTest, BecomeTheDatabasesOfTwoPlayers) {
  Write("tables/played/user_status.csv", "name\nMio\n");
  Write("tables/played/user_member.csv", "user_member_id,member_id,law_param\n7,10103001,12\n");
  Write("tables/played/history_novel.csv", "stage_id,selection_bit_flg\n400101001,2\n");
  ASSERT_EQ(ReasonToRefuse(), "");
  EXPECT_EQ(See("new", "SELECT member_id, novel_status, quest_id FROM user_member"), "10103010,1,0 ");
  EXPECT_EQ(See("new", "SELECT member_id, novel_type, quest_id FROM user_album"), "10103010,1,0 ");
  EXPECT_EQ(See("new", "SELECT count(*) FROM user_status"), "0 ");
  EXPECT_EQ(See("played", "SELECT * FROM user_member"), "7,10103001,12,0,0,0,0 ");
  EXPECT_EQ(See("played", "SELECT stage_id, selection_bit_flg FROM history_novel"), "400101001,2 ");

  Write("tables/played/user_member.csv", "user_member_id,age\n7,30\n");
  EXPECT_NE(ReasonToRefuse().find("user_member.csv:2: table user_member has no column named age"),
            std::string::npos);
  for (const char* number : {"old", "30x", "3.5", ""}) {
    Write("tables/played/user_member.csv", std::string("user_member_id,law_param\n6,1\n7,") + number + "\n");
    EXPECT_NE(ReasonToRefuse().find("user_member.csv:3: \"" + std::string(number) + "\" is no whole number"),
              std::string::npos)
        << number;
  }
  fs::remove(Content() / "tables/played/user_member.csv");
  fs::remove(Content() / "tables/played/user_status.csv");
  EXPECT_NE(ReasonToRefuse().find("user_status.csv: the player's row is missing"), std::string::npos);

  Write("tables/schema.sql", "CREATE TABEL user_member (member_id INTEGER)");
  EXPECT_NE(ReasonToRefuse().find("tables/schema.sql: near \"TABEL\""), std::string::npos);
  Write("tables/schema.sql", "CREATE TABLE user_item (item_id INTEGER)");
  EXPECT_NE(ReasonToRefuse().find("tables/schema.sql: no such table: user_member"), std::string::npos);
}

TEST_F(TablesTest, AreRefusedWithTheirRowWhenTheyBreakARule) {
  const struct {
    std::string file, text, instead, reason;
  } cases[] = {
      // the cards
      {"tables/m_member.csv", "10103010,bather", "10103040,bather", ":4: a card's id ends in DxGF"},
      {"tables/m_member.csv", "10103001,keeper,1,1,1,A", "10103001,keeper,1,1,1,N", ":3: sub_attribute is A"},
      {"tables/m_member.csv", "10103011,bather,1,1,1,A,keeper,2099\n", "", ":4: a card has two forms"},
      {"tables/m_member.csv", "10103000,keeper,1,1,1", "10103000,keeper,1,2,1", ":2: m_asset_chara lacks"},
      {"tables/m_member.csv", "10103000,keeper,1,1,1", "10103000,keeper,1,1,2", ":2: m_asset_cv lacks"},
      {"tables/m_member.csv", "10103000,keeper,1,1,1", "10103000,keeper,2,1,1", ":2: m_asset_ip lacks"},
      {"tables/m_member.csv", "10103000,keeper,1,1,1,N,keeper", "10103000,keeper,1,1,1,N,ghost",
       ":2: there is no drawing"},
      {"tables/m_member.csv", "keeper,2099\n10103010", "keeper,\n10103010", ":3: a period without an end"},
      {"tables/m_asset_chara.csv", "しるべ,3", "しるべ,4", ":2: search_id is the row of the kana table"},
      // the main partners
      {"tables/m_main_member.csv", "1,10103000,keeper,1,10103000,1", "2,10103000,keeper,1,10103000,2",
       ":2: main_member_id and order_no count the rows"},
      {"tables/m_main_member.csv", "keeper,1,10103000", "keeper,1,10103010", ":2: every player has the seasonal"},
      {"tables/m_main_member.csv", "1,10103000,keeper", "1,10103010,keeper", ":2: member_id isn't the first card"},
      {"tables/m_main_member.csv", "keeper,1,10103000", "keeper,,10103000", ":2: happy_key is missing"},
      {"tables/m_main_member.csv", "10103000,1,1\n", "10103000,1,8\n", ":2: m_asset_cv lacks its cv_id"},
      {"stories/stories.csv",
       "100109302,ash,ending-bad,keeper,9,2,Ash,\n100109402,t,ending-normal,keeper,9,2,Smoke,\n"
       "100109502,t,ending-happy,keeper,9,2,Light,\n",
       "", "m_main_member.csv:2: players can choose him, and stories/stories.csv has no main story that ends"},
      // their stories
      {"stories/stories.csv", "100100001,letter,main", "100100001,letter,comedy",
       ":7: \"comedy\" is no kind of story; there are: tutorial prologue"},
      {"stories/stories.csv", "100100001,letter,main,keeper", "100100001,letter,main,nobody",
       ":7: tables/m_main_member.csv has"},
      {"stories/stories.csv", "9,2,Smoke", "9,2,", ":9: a story has a title"},
      {"stories/stories.csv", "100109402,t,ending-normal,keeper,9,2,Smoke,\n", "",
       ":8: the last episode has three endings"},
      {"stories/stories.csv", "100109502,t,ending-happy", "100109502,t,ending-normal",
       "stories.csv:10: this is told already, in " + (Content() / "stories/stories.csv:9: ").string()},
      {"stories/stories.csv", "400101001,tea", "100110001,t,main,keeper,9,3,More,\n400101001,tea",
       ":11: nothing comes after the endings"},
      {"stories/stories.csv", "100100001,letter,main,keeper,0,1,Letter,About a letter\n",
       "100101002,letter,main,keeper,1,2,Ink,\n100101001,letter,main,keeper,1,1,Letter,\n",
       ":8: a partner's episodes are read as they stand here"},
      {"stories/stories.csv", "400102001,t", "100100002,t",
       ":11: a partner's routes come in the order normal, law, chaos"},
      {"stories/choices.csv", "open,30,1", "open,29,1", ":8: no answers lead to the happy ending"},
      {"stories/choices.csv", "open,30,1", "open,30,2", ":2: a choice gives one key at most"},
      {"tables/m_still.csv", "109055,1,2,1\n", "", ":8: m_still lacks an ending's picture 109055"},
      // the partners' own ones
      {"stories/stories.csv", "400101002,t", "400101003,t",
       ":12: within a route the ids count on by one: here it is 400101002"},
      {"stories/stories.csv", "400102001,t", "400101003,t", ":13: a number has to stay free"},
      {"stories/stories.csv", "400102001,t,law", "400102001,t,chaos", ":14: "},
      {"stories/stories.csv", "910000200,flame,prologue-summer", "910000200,flame,prologue",
       ":15: a summer story needs"},
      {"stories/stories.csv", "400111001,t,normal,bather,,1,Beach,\n", "",
       "m_member.csv:4: his card leads to his own stories, and stories/stories.csv has none of the kind normal"},
      // questions, pictures, the tutorial, voices
      {"stories/choices.csv", "tea,1,2", "tea,1,3", ":5: a story's questions are 1 to 9"},
      {"stories/choices.csv", "tea,1,2", "tea,2,1,salt,L1,0\ntea,1,1",
       ":6: a story's questions are 1 to 9, each in one"},
      {"stories/choices.csv", "tea,1,1", "tea,2,1,salt,L1,0\ntea,1,1", ":4: nobody asks this: "},
      {"stories/choices.csv", "\ntea,1,2,lemon,C3,0", "",
       "tea.txt:2: stories/choices.csv has 1 lines for question 1, which has 2 answers"},
      {"stories/choices.csv", "milk,L5", "milk,5", ":4: points of a partner's own story are L5, for law, or C5"},
      {"stories/scripts/tea.txt", "[dialog_show]",
       "[dialog_load target=*q1-a3 val=salt][dialog_show]\n*q1-a3\n[jump target=*q1-end]",
       "tea.txt:2: stories/choices.csv has 2 lines for question 1, which has 3 answers"},
      {"stories/scripts/tea.txt", "val=milk][dialog_load target=*q1-a2 val=lemon",
       "val=lemon][dialog_load target=*q1-a2 val=milk", "choices.csv:4: this answer is \"lemon\" in "},
      {"stories/scripts/ash.txt", "*if1-end\n[scene]",
       "*if1-end\n[dialog_load target=*q1-a1 val=a][dialog_load target=*q1-a2 val=b][dialog_show]\n"
       "*q1-a1\n[jump target=*end]\n*q1-a2\n[jump target=*end]\n*end\n[scene]",
       "ash.txt:8: a story with an [if] has no questions"},
      {"tables/m_novel_jump.csv", "1,1001000011,1,100109302\n", "",
       "ash.txt:2: tables/m_novel_jump.csv has no row for stage 100109302"},
      {"tables/m_novel_jump.csv", "1001000011", "1010011", ":2: the question stands earlier on the same road"},
      {"stories/choices.csv", "burn,0,0\n", "burn,0,0\nletter,1,3,keep,0,0\n",
       "ash.txt:2: there are 2 ways for a question with 3 answers"},
      {"tables/m_novel_jump.csv", "100109302\n", "100109302\n2,1001000011,2,100109302\n",
       ":3: a stage has one jump"},
      {"tables/m_still.csv", "109053,1,2,1", "109053,1,2,5", ":2: still_category is 1 with a card"},
      {"tables/m_still.csv", "109053,1", "109053,2", ":2: nothing makes \"image/still/109053/2.jpg\""},
      {"stories/scripts/ash.txt", "109053", "5", ":8: m_still lacks the picture"},
      {"tables/m_tutorial.csv", "\n6,4,0", "\n5,4,0", ":5: the steps are 1, 3, 4"},
      {"stories/stories.csv", "990000500,t,tutorial,,,5,E,\n", "", "the tutorial needs five stories"},
      {"tables/m_asset_message_home.csv", "1002,10103000", "1002,10103010",
       ":2: m_asset_message_home needs a line of"},
      {"tables/m_asset_message_home.csv", ",4,hello,voices,,Four", ",1,hello,voices,,Four",
       "m_main_member.csv:2: his first ending promises four lines: m_asset_message_home has 3"},
      {"tables/m_asset_message_home.csv", ",,Four\n", ",,Four\n2004,10103000,4,hello,voices,,Five\n",
       "four lines: m_asset_message_home has 5"},
      {"tables/m_asset_message_home.csv", "1002,10103000,1,hello", "1002,10103000,1,bye",
       ":3: sound/sheets.csv has"},
      {"tables/m_asset_message_home.csv", "voices,smile", "voices,simle", ":2: \"keeper\" has no face \"simle\""},
      {"tables/m_asset_message_home.csv", "2004,10103000", "2004,10103002", ":5: m_member lacks its member_id"},
      {"tables/m_asset_message_system.csv", "\n2001", "\n2002", "member 10109000 needs a line of category 2001"},
      {"tables/m_asset_novel_chara.csv", "10103000,1", "10103000,0",
       ":2: nothing makes \"image/10103000/chara_s.png\""},
      {"tables/m_asset_message_home.csv", "Hello", "", ":3: serif is what he says"},
      {"tables/m_asset_help.csv", "2,1", "2,3", ":3: m_asset_help lacks the topic"},
      {"tables/m_asset_help.csv", "2,1", "1,1", ":3: its id 1 is taken, by "},
      {"tables/m_asset_help.csv", "parent_id\n1,0\n2,1",
       "parent_id,about\n1,0,\"<img src=\"\"help/isle.jpg\"\"/>\"",
       ":2: nothing makes \"image/help/isle.jpg\": pictures.csv has no line"},
      {"tables/m_asset_help.csv", "parent_id\n1,0\n2,1", "parent_id,about\n1,0,<img src=help/isle.jpg>",
       ":2: a picture is written <img src="},
  };
  ASSERT_EQ(ReasonToRefuse(), "");
  for (const auto& [file, text, instead, reason] : cases) {
    const std::string before = pack::ReadFile(Content() / file);
    std::string broken = before;
    ASSERT_NE(broken.find(text), std::string::npos) << text;
    Write(file, broken.replace(broken.find(text), text.size(), instead));
    const std::string given = ReasonToRefuse();
    EXPECT_NE(given.find(reason), std::string::npos) << file << ": " << instead << "\ngave: " << given;
    Write(file, before);
  }

  Write("tables/m_asset_help.csv", "help_id,parent_id\n1,7\n2,8\n");
  const std::string given = ReasonToRefuse();
  for (const char* place : {"m_asset_help.csv:2: ", "m_asset_help.csv:3: "}) {
    EXPECT_NE(given.find(place), std::string::npos) << "one build names all that is wrong\ngave: " << given;
  }
}

TEST_F(TablesTest, OneBuildNamesAllThatAPartnerLacks) {
  const auto add = [this](const std::string& table, const std::string& rows) {
    Write("tables/" + table, pack::ReadFile(Content() / "tables" / table) + rows);
  };
  add("m_member.csv", "10105000,mender,1,1,1,N,keeper,2099\n10105001,mender,1,1,1,A,keeper,2099\n");
  add("m_main_member.csv", "2,10105000,mender,1,10105000,2,1\n");
  fs::remove(Content() / "layouts/partners/small/keeper.xml");
  const std::string given = ReasonToRefuse();
  for (const char* reason :
       {"m_member.csv:2: on the pier he would be a lamp: there is no layout ",
        "m_main_member.csv:3: players can choose him, and stories/stories.csv has no main story that ends",
        "m_member.csv:6: his card leads to his own stories, and stories/stories.csv has none of the kind normal",
        "has none of the kind law", "has none of the kind chaos",
        "nothing makes \"image/quest/main_member/2/select_chara_bg.jpg\": pictures.csv has no line",
        "nothing makes \"image/tutorial/download/10105000/bg.jpg\"", "people/icons/chara_icon_005.svg",
        "needs a line of category 1002 and use_type 1 for card 10105000",
        "m_asset_message_home has 0 of category 2004 and use_type 4 for card 10105000"}) {
    EXPECT_NE(given.find(reason), std::string::npos) << reason << "\ngave: " << given;
  }
  EXPECT_EQ(given.find("m_main_member.csv:2"), std::string::npos) << "the other one lacks nothing\ngave: " << given;
  EXPECT_EQ(given.find("m_member.csv:3"), std::string::npos) << "one small figure does for all that he wears";
}

}  // namespace
