#include "pack/story_tables.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <iostream>
#include <map>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/config/member.h"
#include "core/config/quest.h"
#include "core/config/shop.h"
#include "core/config/tutorial.h"
#include "data/records/csv.h"
#include "engine/base/number.h"
#include "pack/files.h"
#include "pack/refusal.h"
#include "pack/story_check.h"
#include "pack/table.h"
#include "pack/tables.h"

namespace pack {

namespace fs = std::filesystem;
using namespace Zeph;
using GameConfig::Member::CardId;
using Quest = GameConfig::Quest::Category;
using Stage = GameConfig::Quest::StageCategory;
using Route = GameConfig::Member::NovelType;

namespace {

/// Shows what scripts can do. No list has it, and it leaves nothing in the album.
constexpr std::string_view REEL = "reel";

/// What stories.csv calls a story, and what becomes of it.
struct StoryKind {
  std::string_view name;
  int quest;
  int stage = Stage::Novel;
  Route route = {};
  int questId = 0;  // where the game asks for this very one
};
constexpr StoryKind KINDS[] = {
    {"tutorial", int(Quest::Tutorial)},
    {"prologue", int(Quest::Prologue)},
    {"prologue-summer", int(Quest::Prologue), Stage::Novel, {}, GameConfig::Quest::SUMMER_PROLOGUE},
    {"prologue-winter", int(Quest::Prologue), Stage::Novel, {}, GameConfig::Quest::WINTER_PROLOGUE},
    {REEL, int(Quest::Prologue)},
    {"main", int(Quest::Main)},
    {"ending-bad", int(Quest::Main), Stage::BadEnd},
    {"ending-normal", int(Quest::Main), Stage::NormalEnd},
    {"ending-happy", int(Quest::Main), Stage::HappyEnd},
    {"normal", int(Quest::Partner), Stage::Novel, Route::Normal},
    {"law", int(Quest::Partner), Stage::Novel, Route::Law},
    {"chaos", int(Quest::Partner), Stage::Novel, Route::Chaos},
};

const StoryKind& KindOf(const Row& story) {
  const auto kind = std::find_if(std::begin(KINDS), std::end(KINDS),
                                 [&](const StoryKind& known) { return known.name == story["kind"]; });
  if (kind != std::end(KINDS)) return *kind;
  std::string all;
  for (const StoryKind& known : KINDS) all += " " + std::string(known.name);
  story.Refuse("\"" + story["kind"] + "\" is no kind of story; there are:" + all);
}

/// Rows in the making, each with the line that it follows from.
template <class T>
struct Made {
  std::vector<T> rows;
  std::vector<std::string> places;

  T& Add(const Row& from, T row) {
    places.push_back(from.Where());
    return rows.emplace_back(std::move(row));
  }
};

class Followed {
 public:
  Followed(const fs::path& contentFolder, ShippedTables& all) : content(contentFolder), tables(all) {}

  void Follow() {
    for (const Row& story : ReadTable(content / "stories/stories.csv", {"id", "file", "kind", "partner", "chapter",
                                                                        "episode", "title", "description"})) {
      refused.Gather([&] { Add(story); });
    }
    refused.End();
    Keep("m_quest", quests);
    Keep("m_quest_main", mainQuests);
    Keep("m_quest_member", memberQuests);
    Keep("m_quest_stage", stages);
    Keep("m_novel_select_main", mainChoices);
    Keep("m_novel_select_member", memberChoices);
    Keep("m_still_novel", stills);
    Keep("m_asset_novel_title", endings);
    Keep("m_asset_book_room", prologues);
  }

 private:
  void Add(const Row& story) {
    const StoryKind& kind = KindOf(story);
    if (story["title"].empty()) story.Refuse("a story has a title: the library lists it by that");
    m_Quest_Stage stage{
        .step = 1, .stage_category = kind.stage, .novel_id = story.Number("id"), .spend = 0, .ip_id = 1};
    stage.stage_id = kind.quest == int(Quest::Tutorial) ? TutorialStage(story) : stage.novel_id;
    stage.quest_id = kind.questId ? kind.questId : stage.stage_id;
    if (kind.quest == int(Quest::Main)) AddMain(story, stage);
    if (kind.quest == int(Quest::Partner)) AddMember(story, kind.route, stage);
    const bool isBeforeRoutes = kind.quest == int(Quest::Tutorial) || kind.quest == int(Quest::Prologue);
    if (isBeforeRoutes && kind.name != REEL) prologues.Add(story, {1, stage.stage_id});
    if (stage.stage_category == Stage::Novel) {
      quests.Add(story, {stage.quest_id, kind.quest, story["title"], story["description"]});
    }
    stages.Add(story, stage);
    AddChoices(story, kind, stage);
    if (kind.name == REEL) return;
    const fs::path file = content / "stories/scripts" / (story["file"] + ".txt");
    const Novel::Script script = ReadStory(file);
    CheckBranch(stage, file, script);
    CheckAnswers(story, file, script);
    AddStills(story, stage, script);
  }

  int TutorialStage(const Row& story) {
    const auto& known = GameConfig::Tutorial::scenarioStage;
    if (tutorialCount == known.rows.size()) story.Refuse("the tutorial has no place for one more story");
    return std::stoi(known.rows[tutorialCount++].second);
  }

  /// The three endings are one quest: which of them is read depends on the answers before.
  void AddMain(const Row& story, m_Quest_Stage& stage) {
    const auto partner = tables.m_main_member.Find(&m_Main_Member::name, story["partner"]);
    if (!partner) story.Refuse("tables/m_main_member.csv has no \"" + story["partner"] + "\"");
    const int member = partner->main_member_id, episode = story.Number("episode");
    stage.quest_id = stage.novel_id / 1000 * 1000 + episode * 10;
    stage.shop_id = GameConfig::Shop::STORIES_OF_PARTNER + member;
    const bool isEnding = stage.stage_category != Stage::Novel;
    if (isEnding) endings.Add(story, {stage.stage_category, member, story["title"]});
    if (!mainQuests.rows.empty() && mainQuests.rows.back().quest_id == stage.quest_id) return;
    const int chapter = story["chapter"] == "0" ? 0 : story.Number("chapter");
    mainQuests.Add(story, {.quest_id = stage.quest_id,
                           .main_member_id = member,
                           .chapter_id = chapter,
                           .episode_id = episode,
                           .ending_flg = isEnding});
    if (isEnding) {
      quests.Add(story, {stage.quest_id, int(Quest::Main), "結び", "どの結びになるかは、ここまでの答えで決まる。"});
    }
  }

  void AddMember(const Row& story, Route route, m_Quest_Stage& stage) {
    const auto card = tables.m_member.Find(&m_Member::name, story["partner"]);
    if (!card) story.Refuse("tables/m_member.csv has no \"" + story["partner"] + "\"");
    const CardId id(card->member_id);
    const auto partner = tables.m_main_member.Find(
        [&](const m_Main_Member& other) { return CardId(other.member_id).person == id.person; });
    if (!partner) story.Refuse("this card belongs to nobody in tables/m_main_member.csv");
    stage.shop_id = GameConfig::Shop::StoriesOf(id.season, partner->main_member_id);
    const int isAwakened = route != Route::Normal;
    memberQuests.Add(story, {.quest_id = stage.quest_id,
                             .member_id = card->member_id + isAwakened,
                             .lv = 1,
                             .episode_id = story.Number("episode"),
                             .novel_type = int(route)});
  }

  void AddChoices(const Row& story, const StoryKind& kind, const m_Quest_Stage& stage) {
    int before = 0, option = 0;
    for (const Row& answer : choices) {
      if (answer["file"] != story["file"]) continue;
      const int question = answer.Number("question"), id = GameConfig::Quest::ChoiceId(stage.novel_id, question);
      const bool isNew = id != std::exchange(before, id);
      option = isNew ? 1 : option + 1;
      if (question > 9 || answer.Number("option") != option || option > 4 || (isNew && answersTo.contains(id)))
        answer.Refuse("a story's questions are 1 to 9, each in one place, and their options 1 to 4, in order");
      answersTo[id] = option;
      if (kind.quest == int(Quest::Main)) {
        if (isNew) mainChoices.Add(answer, {.novel_select_id = id, .stage_id = stage.stage_id});
        AddMainOption(answer, option);
      } else {
        if (isNew) memberChoices.Add(answer, {.novel_select_id = id, .stage_id = stage.stage_id});
        AddMemberOption(answer, option);
      }
    }
  }

  void AddMainOption(const Row& answer, int option) {
    m_Novel_Select_Main& row = mainChoices.rows.back();
    int* const likeability[] = {&row.likeability_num_1, &row.likeability_num_2, &row.likeability_num_3,
                                &row.likeability_num_4};
    int* const keys[] = {&row.happy_key_1, &row.happy_key_2, &row.happy_key_3, &row.happy_key_4};
    row.novel_select_num = option;
    *likeability[option - 1] = Points(answer, answer["likeability"]);
    *keys[option - 1] = Points(answer, answer["key"]);
  }

  /// "L8": eight points of Law.
  void AddMemberOption(const Row& answer, int option) {
    m_Novel_Select_Member& row = memberChoices.rows.back();
    std::string* const categories[] = {&row.param_category_1, &row.param_category_2, &row.param_category_3,
                                       &row.param_category_4};
    int* const points[] = {&row.param_1, &row.param_2, &row.param_3, &row.param_4};
    std::string worth = answer["likeability"];
    row.novel_select_num = option;
    if (worth.starts_with('L') || worth.starts_with('C')) {
      *categories[option - 1] = worth.substr(0, 1);
      worth.erase(0, 1);
    }
    *points[option - 1] = Points(answer, worth);
    if (categories[option - 1]->empty() && *points[option - 1] != 0)
      answer.Refuse("points of a partner's own story are L" + worth + ", for law, or C" + worth + ", for chaos");
  }

  static int Points(const Row& answer, const std::string& text) {
    const auto points = engine::ReadNumber<int>(text);
    if (!points) answer.Refuse("\"" + text + "\" is no number of points");
    return *points;
  }

  /// What isn't listed is worth nothing, whatever the player answers, and what changed places is worth the other's.
  void CheckAnswers(const Row& story, const fs::path& file, const Novel::Script& script) const {
    std::set<int> asked;
    std::vector<const Novel::Tag*> answers;
    for (const Novel::Tag& tag : script) {
      if (tag.Is("dialog_load")) answers.push_back(&tag);
      if (!tag.Is("dialog_show")) continue;
      const int question = Novel::AnswerLabel::Read(answers[0]->Text("target"))->question;
      asked.insert(question);
      std::vector<const Row*> listed;
      for (const Row& row : choices) {
        if (row["file"] == story["file"] && row.Number("question") == question) listed.push_back(&row);
      }
      if (listed.size() != answers.size()) {
        throw Refusal(PlaceOf(file, tag) + "stories/choices.csv has " + std::to_string(listed.size()) +
                      " lines for question " + std::to_string(question) + ", which has " +
                      std::to_string(answers.size()) + " answers");
      }
      for (size_t i = 0; i < listed.size(); ++i) {
        const std::string& said = answers[i]->Text("val");
        if ((*listed[i])["text"] != said)
          listed[i]->Refuse("this answer is \"" + said + "\" in " + PlaceOf(file, *answers[i]) +
                            "both say the same, in the same order");
      }
      answers.clear();
    }
    for (const Row& row : choices) {
      if (row["file"] == story["file"] && !asked.contains(row.Number("question")))
        row.Refuse("nobody asks this: " + file.string() + " has no question " + row["question"]);
    }
  }

  /// An earlier answer chooses the way. Without a row it would always be the first.
  void CheckBranch(const m_Quest_Stage& stage, const fs::path& file, const Novel::Script& script) const {
    const auto branch = std::ranges::find(script, "if", &Novel::Tag::Name);
    if (branch == script.end()) return;
    const auto question = std::ranges::find(script, "dialog_show", &Novel::Tag::Name);
    if (question != script.end())
      throw Refusal(PlaceOf(file, *question) + "a story with an [if] has no questions: the server drops them");
    const auto jump = tables.m_novel_jump.Find(&m_Novel_Jump::stage_id, stage.stage_id);
    if (!jump) {
      throw Refusal(PlaceOf(file, *branch) + "tables/m_novel_jump.csv has no row for stage " +
                    std::to_string(stage.stage_id) + ": it names the question whose answer chooses the way");
    }
    const auto answers = answersTo.find(jump->novel_select_id);
    const int ways = int(branch->List("target").size());
    if (answers == answersTo.end() || answers->second == ways) return;
    throw Refusal(PlaceOf(file, *branch) + "there are " + std::to_string(ways) + " ways for a question with " +
                  std::to_string(answers->second) + " answers");
  }

  /// Whoever reads a story keeps its pictures, and finds the way back to it through them.
  void AddStills(const Row& story, const m_Quest_Stage& stage, const Novel::Script& script) {
    std::set<int> known;
    for (const Novel::Tag& tag : script) {
      if (!tag.Is("still_load")) continue;
      int still = 0;
      const std::string& name = tag.Text("storage");
      std::from_chars(name.data(), name.data() + name.size(), still);
      if (!known.insert(still).second) continue;  // it changes while it is seen
      stills.Add(story, {.still_novel_id = int(stills.rows.size()) + 1,
                         .stage_id = stage.stage_id,
                         .selection = 0,
                         .still_id = still});
    }
  }

  template <class T>
  void Keep(const std::string& table, const Made<T>& made) {
    const AnyRows rows = Rows<T>(made.rows);
    tables.Fill(table, rows, made.places);
    const fs::path file = content / "tables" / (table + ".csv");
    const std::string text = std::string(FOLLOWS) + " whenever the content is packed: change it there.\n" +
                             WriteCsv(rows, Used(rows, TypeOf<T>()));
    if (!fs::exists(file) || ReadFile(file) != text) WriteForReaders(file, text);
  }

  /// The package has the rows from here: it can do without the file, where the content may only be read.
  static void WriteForReaders(const fs::path& file, const std::string& text) {
    try {
      WriteWhole(file, text);
    } catch (const std::runtime_error&) {
      std::cerr << "pack: " << file.string() << " can't be written, and stays as it was\n";
    }
  }

  /// The same record without the columns in which nothing stands.
  static RecordType Used(const AnyRows& rows, RecordType type) {
    const auto empty = type.Make();
    const auto isUnused = [&](const Column& column) {
      return std::all_of(rows.All().begin(), rows.All().end(),
                         [&](const auto& row) { return column.Show(row.get()) == column.Show(empty.get()); });
    };
    type.columns.erase(std::remove_if(type.columns.begin() + 1, type.columns.end(), isUnused), type.columns.end());
    return type;
  }

  const fs::path content;
  ShippedTables& tables;
  Refusals refused;
  const std::vector<Row> choices =
      ReadTable(content / "stories/choices.csv", {"file", "question", "option", "text", "likeability", "key"});
  std::map<int, int> answersTo;  // how many, by novel_select_id
  size_t tutorialCount = 0;
  Made<m_Quest> quests;
  Made<m_Quest_Main> mainQuests;
  Made<m_Quest_Member> memberQuests;
  Made<m_Quest_Stage> stages;
  Made<m_Novel_Select_Main> mainChoices;
  Made<m_Novel_Select_Member> memberChoices;
  Made<m_Still_Novel> stills;
  Made<m_Asset_Novel_Title> endings;
  Made<m_Asset_Book_Room> prologues;
};

}  // namespace

void FollowStories(const fs::path& content, ShippedTables& tables) { Followed(content, tables).Follow(); }

}  // namespace pack
