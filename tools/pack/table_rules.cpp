#include "pack/table_rules.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <set>
#include <string_view>
#include <utility>
#include <vector>

#include "core/config/member.h"
#include "core/config/message.h"
#include "core/config/quest.h"
#include "core/config/sd_chara.h"
#include "core/config/tutorial.h"
#include "pack/pages.h"
#include "pack/refusal.h"
#include "pack/resources.h"
#include "pack/tables.h"

namespace pack {

namespace fs = std::filesystem;
using namespace Zeph;

namespace {

using enum GameConfig::Quest::StageCategory;
using GameConfig::AssetMessage::NAVIGATOR;
using GameConfig::Member::CardId;
using GameConfig::Quest::LIMIT_LIKEABILITY;
constexpr int OF_TUTORIAL = GameConfig::Tutorial::STILLS;

/// The row of the kana table in which a reading begins, あ 1 to わ 10; 0 for no kana.
int KanaRow(std::string_view reading) {
  constexpr std::string_view rows[] = {"ぁあぃいぅうぇえぉおゔ",
                                       "かがきぎくぐけげこご",
                                       "さざしじすずせぜそぞ",
                                       "ただちぢっつづてでとど",
                                       "なにぬねの",
                                       "はばぱひびぴふぶぷへべぺほぼぽ",
                                       "まみむめも",
                                       "ゃやゅゆょよ",
                                       "らりるれろ",
                                       "わゐゑをん"};
  const std::string_view first = reading.substr(0, 3);
  for (size_t i = 0; i < std::size(rows) && first.size() == 3; ++i) {
    if (rows[i].find(first) != std::string_view::npos) return static_cast<int>(i) + 1;
  }
  return 0;
}

class Rules {
 public:
  Rules(const fs::path& folder, const ShippedTables& all, const FacesByName& ofFigures,
        const std::map<std::string, std::string>& sheets, const Resources& made)
      : content(folder), tables(all), facesOf(ofFigures), sheetOf(sheets), resources(made) {}

  /// Each step relies on those before it; what is wrong within one is named together.
  void Check() {
    for (const auto step :
         {&Rules::CheckCards, &Rules::CheckMainMembers, &Rules::CheckStages, &Rules::CheckMainStories,
          &Rules::CheckMemberStories, &Rules::CheckPartners, &Rules::CheckChoices, &Rules::CheckStills,
          &Rules::CheckTutorial, &Rules::CheckSpeakers, &Rules::CheckHelp}) {
      refused.Gather([&] { (this->*step)(); });
      refused.End();
    }
  }

 private:
  // ---------------------------------------------------------------- who there is

  void CheckCards() {
    CheckIds(tables.m_member, &m_Member::member_id);
    CheckIds(tables.m_asset_chara, &m_Asset_Chara::chara_id);
    CheckIds(tables.m_asset_cv, &m_Asset_Cv::cv_id);
    Each(tables.m_member, [&](const m_Member& card) {
      const CardId id(card.member_id);
      const bool isAwakened = id.form == 1;
      Demand(card, card.member_id >= 10'000'000 && card.member_id <= 99'999'999, "a card's id has eight digits");
      Demand(card, id.form <= 1 && id.season <= 3 && id.person > 0,
             "a card's id ends in DxGF: D 1 to 9 the partner, G 0 to 3 the season, F 0 or 1 for an awakened card");
      Demand(card, card.sub_attribute == (isAwakened ? "A" : "N"),
             "sub_attribute is A for an awakened card, whose id ends in 1, and else N");
      Demand(card, Has(tables.m_member, &m_Member::member_id, card.member_id + (isAwakened ? -1 : 1)),
             "a card has two forms, whose ids end in 0 and 1, and the other one is missing");
      Demand(card, Has(tables.m_asset_chara, &m_Asset_Chara::chara_id, card.chara_id),
             "m_asset_chara lacks its chara_id");
      Demand(card, Has(tables.m_asset_cv, &m_Asset_Cv::cv_id, card.cv_id), "m_asset_cv lacks its cv_id");
      const auto ip = tables.m_asset_ip.Find(&m_Asset_Ip::ip_id, card.ip_id);
      Demand(card, ip != nullptr, "m_asset_ip lacks its ip_id");
      DemandMade(card, "asset_bundle/android/personas/" + FigureOf(card));
      if (!isAwakened) DemandMade(card, "image/partner/" + std::to_string(card.member_id) + "/1.png");
      CheckFace(card, card, card.expression);
      Demand(card, !card.close_date.empty(), "a period without an end is closed: close_date is missing");
    });
    Each(tables.m_config, [&](const m_Config& row) {
      Demand(row, !row.closed_date.empty(), "a period without an end is closed: closed_date is missing");
    });
    Each(tables.m_asset_chara, [&](const m_Asset_Chara& row) { CheckReading(row); });
    Each(tables.m_asset_cv, [&](const m_Asset_Cv& row) { CheckReading(row); });
  }

  std::string FigureOf(const m_Member& card) const {
    return tables.m_asset_ip.Find(&m_Asset_Ip::ip_id, card.ip_id)->code_name + "/" + card.pose_name;
  }

  /// Where a row names none he keeps the one that he has.
  template <class T>
  void CheckFace(const T& row, const m_Member& who, const std::string& face) const {
    if (face.empty()) return;
    const std::string fault = FaceFault(who.pose_name, facesOf.at(FigureOf(who)), face);
    Demand(row, fault.empty(), fault);
  }

  template <class T>
  void CheckReading(const T& row) const {
    const int kana = KanaRow(row.kana);
    Demand(row, kana != 0, "kana is a reading in hiragana");
    Demand(row, row.search_id == kana,
           "search_id is the row of the kana table in which the reading begins: " + std::to_string(kana));
  }

  void CheckMainMembers() {
    int place = 0;
    Each(tables.m_main_member, [&](const m_Main_Member& partner) {
      ++place;
      Demand(partner, partner.main_member_id == place && partner.order_no == place,
             "main_member_id and order_no count the rows: here both are " + std::to_string(place));
      const CardId card(partner.member_id);
      Demand(partner, Has(tables.m_member, &m_Member::member_id, partner.member_id),
             "m_member lacks its member_id");
      Demand(partner, Has(tables.m_asset_cv, &m_Asset_Cv::cv_id, partner.cv_id), "m_asset_cv lacks its cv_id");
      Demand(partner, card.form == 0 && card.season == 0 && card.MainMember() == place,
             "member_id isn't the first card of partner " + std::to_string(place));
      const CardId gift(partner.ending_member_id);
      Demand(partner, Has(tables.m_member, &m_Member::member_id, partner.ending_member_id),
             "m_member lacks its ending_member_id");
      Demand(partner, gift.form == 0 && gift.season == 0,
             "every player has the seasonal cards from the start: as ending_member_id they would give nothing");
      Demand(partner, partner.happy_key > 0, "happy_key is missing: nobody would come to the normal ending");
    });
  }

  // ---------------------------------------------------------------- stories

  void CheckStages() {
    CheckIds(tables.m_quest_stage, &m_Quest_Stage::stage_id);
    CheckIds(tables.m_quest, &m_Quest::quest_id);
  }

  void CheckMainStories() {
    std::set<int> ended;
    std::map<int, std::pair<int, int>> last;  // chapter and episode, by partner
    for (const m_Quest_Main& quest : tables.m_quest_main) {
      Demand(quest, quest.chapter_id >= 0 && quest.chapter_id <= 9,
             "chapters are 0, the introduction, to 9, the last");
      Demand(quest, !ended.contains(quest.main_member_id), "nothing comes after the endings");
      const std::pair told(quest.chapter_id, quest.episode_id);
      Demand(quest, told > std::exchange(last[quest.main_member_id], told),
             "a partner's episodes are read as they stand here, and this one comes too late");
      CheckStagesOf(quest);
      if (quest.ending_flg == 1) {
        ended.insert(quest.main_member_id);
        Demand(quest, quest.chapter_id == 9, "a story ends in chapter 9");
        CheckEndings(quest);
      }
    }
  }

  void CheckStagesOf(const m_Quest_Main& quest) const {
    std::vector<int> categories;
    const auto stages = StagesOf(quest.quest_id);
    for (const m_Quest_Stage& stage : stages) {
      const m_Quest_Stage& first = *stages.Find(&m_Quest_Stage::stage_category, stage.stage_category);
      Demand(stage, &first == &stage,
             "this is told already, in " + tables.Where(first) + "an episode has one stage of each kind");
      categories.push_back(stage.stage_category);
      const bool isAsked = Has(tables.m_novel_select_main, &m_Novel_Select_Main::stage_id, stage.stage_id);
      Demand(stage, quest.ending_flg == 0 || !isAsked, "an ending asks nothing more");
    }
    std::sort(categories.begin(), categories.end());
    const auto wanted =
        quest.ending_flg == 1 ? std::vector<int>{BadEnd, NormalEnd, HappyEnd} : std::vector<int>{Novel};
    Demand(quest, categories == wanted,
           quest.ending_flg == 1 ? "the last episode has three endings: a bad, a normal and a happy one"
                                 : "an episode of a main story has one stage, of category 10");
  }

  /// Whether the answers can lead to likeability and to the keys of the happy ending at once.
  void CheckEndings(const m_Quest_Main& last) const {
    const auto partner = tables.m_main_member.Find(&m_Main_Member::main_member_id, last.main_member_id);
    std::set<std::pair<int, int>> reached{{0, 0}};  // likeability and keys
    for (const m_Quest_Main& quest : tables.m_quest_main) {
      if (quest.main_member_id != last.main_member_id) continue;
      for (const m_Quest_Stage& stage : StagesOf(quest.quest_id)) {
        for (const m_Novel_Select_Main& choice : tables.m_novel_select_main) {
          if (choice.stage_id == stage.stage_id) reached = After(reached, choice);
        }
      }
    }
    const bool isHappy = std::any_of(reached.begin(), reached.end(), [&](const auto& end) {
      return GameConfig::Quest::EndingFor(end.first, end.second, partner->happy_key) == HappyEnd;
    });
    Demand(last, isHappy,
           "no answers lead to the happy ending: it takes likeability " +
               std::to_string(GameConfig::Quest::BAD_LIKEABILITY) + " and " + std::to_string(partner->happy_key) +
               " keys");
    for (const char* ending : {"09053", "09054", "09055"}) {
      const auto card = tables.m_member.Find(&m_Member::member_id, partner->member_id);
      const int still = std::stoi(std::to_string(card->chara_id) + ending);
      Demand(last, Has(tables.m_still, &m_Still::still_id, still),
             "m_still lacks an ending's picture " + std::to_string(still));
    }
  }

  static std::set<std::pair<int, int>> After(const std::set<std::pair<int, int>>& before,
                                             const m_Novel_Select_Main& choice) {
    const std::pair<int, int> options[] = {{choice.likeability_num_1, choice.happy_key_1},
                                           {choice.likeability_num_2, choice.happy_key_2},
                                           {choice.likeability_num_3, choice.happy_key_3},
                                           {choice.likeability_num_4, choice.happy_key_4}};
    std::set<std::pair<int, int>> after;
    for (const auto& [likeability, keys] : before) {
      for (int i = 0; i < choice.novel_select_num; ++i) {
        after.emplace(std::clamp(likeability + options[i].first, 0, LIMIT_LIKEABILITY), keys + options[i].second);
      }
    }
    return after;
  }

  void CheckMemberStories() {
    const m_Quest_Member* before = nullptr;
    for (const m_Quest_Member& quest : tables.m_quest_member) {
      const int season = CardId(quest.member_id).season;
      const int prologue = season == 3 ? GameConfig::Quest::WINTER_PROLOGUE : GameConfig::Quest::SUMMER_PROLOGUE;
      DemandMade(quest, "image/partner/" + std::to_string(quest.member_id / 10 * 10) + "/" +
                            std::to_string(quest.novel_type) + ".png");
      Demand(quest, season == 0 || Has(tables.m_quest, &m_Quest::quest_id, prologue),
             season == 3 ? "a winter story needs a story of the kind prologue-winter"
                         : "a summer story needs a story of the kind prologue-summer");
      CheckOrder(quest, before);
      before = &quest;
    }
  }

  /// The game knows an episode's predecessor by its number alone.
  void CheckOrder(const m_Quest_Member& quest, const m_Quest_Member* before) const {
    Demand(quest, !before || before->quest_id < quest.quest_id, "the episodes' numbers rise from row to row");
    const bool isSameRoute =
        before && before->member_id == quest.member_id && before->novel_type == quest.novel_type;
    if (isSameRoute) {
      Demand(quest, quest.quest_id == before->quest_id + 1,
             "within a route the ids count on by one: here it is " + std::to_string(before->quest_id + 1));
      Demand(quest, quest.episode_id == before->episode_id + 1,
             "within a route the episodes count on by one: here it is " + std::to_string(before->episode_id + 1));
      return;
    }
    Demand(quest, quest.episode_id == 1, "a route begins with episode 1");
    Demand(quest, !before || before->quest_id + 1 < quest.quest_id,
           "a number has to stay free before the first episode of a route");
    const auto isSamePartner = [&](const m_Quest_Member& other) {
      return other.member_id / 10 == quest.member_id / 10 && other.quest_id < quest.quest_id;
    };
    for (const m_Quest_Member& earlier : tables.m_quest_member.Where(isSamePartner)) {
      Demand(quest, earlier.novel_type < quest.novel_type,
             "a partner's routes come in the order normal, law, chaos");
    }
  }

  // ---------------------------------------------------------------- what his pages need

  /// Whoever stands in m_main_member can be chosen. One build names all that he lacks then.
  void CheckPartners() {
    for (const m_Main_Member& partner : tables.m_main_member) {
      const bool hasEnd = tables.m_quest_main.Find([&](const m_Quest_Main& quest) {
        return quest.main_member_id == partner.main_member_id && quest.ending_flg == 1;
      }) != nullptr;
      Need(partner, hasEnd, "players can choose him, and stories/stories.csv has no main story that ends");
      CheckPicturesOf(partner);
      CheckLinesOf(partner);
    }
    std::set<std::string> small;
    for (const m_Member& card : tables.m_member) {
      if (CardId(card.member_id).form == 0) CheckStoriesOf(card);
      const std::string name = GameConfig::SDChara::FigureOf(card.pose_name);
      const fs::path layout = content / "layouts/partners/small" / (name + ".xml");
      if (!small.insert(name).second) continue;
      Need(card, fs::is_regular_file(layout),
           "on the pier he would be a lamp: there is no layout " + layout.string());
    }
    CheckLines();
  }

  /// A season's card has one road; a partner's own awakens and has two more.
  void CheckStoriesOf(const m_Member& card) {
    using Road = GameConfig::Member::NovelType;
    constexpr std::pair<Road, const char*> roads[] = {
        {Road::Normal, "normal"}, {Road::Law, "law"}, {Road::Chaos, "chaos"}};
    for (const auto& [road, kind] : roads) {
      const bool isFirst = road == Road::Normal;
      if (!isFirst && CardId(card.member_id).season != 0) continue;
      const auto story = tables.m_quest_member.Find([&](const m_Quest_Member& quest) {
        return quest.member_id == card.member_id + (isFirst ? 0 : 1) && quest.novel_type == static_cast<int>(road);
      });
      Need(card, story != nullptr,
           "his card leads to his own stories, and stories/stories.csv has none of the kind " + std::string(kind));
    }
  }

  void CheckPicturesOf(const m_Main_Member& partner) {
    const std::string choice = "image/quest/main_member/" + std::to_string(partner.main_member_id) + "/";
    const std::string offer = "image/tutorial/download/" + std::to_string(partner.member_id) + "/";
    for (const std::string& picture :
         {choice + "select_chara_bg.jpg", choice + "select_chara_circle.png", choice + "select_chara_name.png",
          choice + "select_chara_actor.png", choice + "select_chara_prof1.png", choice + "select_chara_prof2.png",
          choice + "quest_char_button.png", choice + "quest_char_bg.png", offer + "button.jpg", offer + "bg.jpg"}) {
      Need(partner, resources.Has(picture), Resources::Lack(picture));
    }
    const std::string digit = std::to_string(CardId(partner.member_id).person);
    const fs::path icon = content / "art/people/icons" / ("chara_icon_00" + digit + ".svg");
    Need(partner, fs::is_regular_file(icon), "there is no drawing " + icon.string());
  }

  void CheckLinesOf(const m_Main_Member& partner) {
    const auto count = [&](int category, int use) {
      return tables.m_asset_message_home
          .Where([&](const m_Asset_Message_Home& line) {
            return line.member_id == partner.member_id && line.message_category == category && line.use_type == use;
          })
          .size();
    };
    const std::string card = " for card " + std::to_string(partner.member_id);
    for (const int category : {1001, 1002, 1003, 2004}) {
      Need(partner, count(category, 1) > 0,
           "m_asset_message_home needs a line of category " + std::to_string(category) + " and use_type 1" + card);
    }
    Need(partner, count(2004, 4) == 4,
         "his first ending promises four lines: m_asset_message_home has " + std::to_string(count(2004, 4)) +
             " of category 2004 and use_type 4" + card);
  }

  // ---------------------------------------------------------------- choices

  void CheckChoices() {
    std::map<int, int> stageOf;  // by novel_select_id
    for (const m_Novel_Select_Main& choice : tables.m_novel_select_main) {
      CheckChoice(choice, stageOf);
      const int keys[] = {choice.happy_key_1, choice.happy_key_2, choice.happy_key_3, choice.happy_key_4};
      Demand(choice, *std::max_element(std::begin(keys), std::end(keys)) <= 1, "a choice gives one key at most");
    }
    for (const m_Novel_Select_Member& choice : tables.m_novel_select_member) CheckChoice(choice, stageOf);
    std::set<std::pair<int, int>> jumps;
    for (const m_Novel_Jump& jump : tables.m_novel_jump) {
      Demand(jump, stageOf.contains(jump.novel_select_id), "no choice has its novel_select_id");
      Demand(jump, Has(tables.m_quest_stage, &m_Quest_Stage::stage_id, jump.stage_id),
             "m_quest_stage lacks its stage_id");
      Demand(jump, IsAfter(jump.stage_id, stageOf.at(jump.novel_select_id)),
             "the question stands earlier on the same road: who hasn't been asked can't read on");
      Demand(jump, jumps.emplace(jump.novel_select_id, jump.stage_id).second,
             "a stage has one jump for a choice, whatever was chosen");
    }
  }

  static bool IsAfter(int stage, int earlier) {
    constexpr int ROAD = 10'000;  // what follows in an id counts the stages of one road
    return stage > earlier && stage / ROAD == earlier / ROAD;
  }

  template <class T>
  void CheckChoice(const T& choice, std::map<int, int>& stageOf) const {
    Demand(choice, stageOf.emplace(choice.novel_select_id, choice.stage_id).second,
           "another choice has this novel_select_id");
  }

  // ---------------------------------------------------------------- pictures

  void CheckStills() {
    CheckIds(tables.m_still, &m_Still::still_id);
    Each(tables.m_still, [&](const m_Still& still) {
      const int who = still.search_member_id;
      const bool isSomebody =
          still.still_category == 1 ? Has(tables.m_member, &m_Member::member_id, who)
          : still.still_category == 2
              ? who == OF_TUTORIAL || Has(tables.m_main_member, &m_Main_Member::main_member_id, who)
              : still.still_category == 3;
      Demand(still, isSomebody,
             "still_category is 1 with a card as search_member_id, 2 with a main_member_id (99 for the tutorial), "
             "or 3");
      const std::string folder = "image/still/" + std::to_string(still.still_id) + "/";
      DemandMade(still, folder + "thumbnail.jpg");
      Demand(still, still.still_num >= 1, "still_num says how many pictures it has");
      for (int i = 1; i <= still.still_num; ++i) DemandMade(still, folder + std::to_string(i) + ".jpg");
    });
    Each(tables.m_still_novel, [&](const m_Still_Novel& gift) {
      Demand(gift, Has(tables.m_still, &m_Still::still_id, gift.still_id),
             "m_still lacks the picture that this story shows");
    });
  }

  // ---------------------------------------------------------------- the tutorial

  /// 31 is a way round: whoever chose in 30 goes on to 41, unless he reads his first episode in between.
  void CheckTutorial() {
    constexpr std::pair<int, int> steps[] = {{1, 1},  {3, 2},  {4, 3},  {6, 4},  {10, 5},  {11, 6},
                                             {21, 7}, {22, 8}, {30, 9}, {31, 9}, {41, 10}, {100, 11}};
    const std::pair<int, int>* wanted = steps;
    for (const m_Tutorial& step : tables.m_tutorial) {
      const bool isRight = wanted != std::end(steps) && std::pair(step.tutorial_id, step.order_no) == *wanted &&
                           step.end_flg == (wanted + 1 == std::end(steps));
      Demand(step, isRight,
             "the steps are 1, 3, 4, 6, 10, 11, 21, 22, 30, 31, 41 and 100; order_no counts them, with one number "
             "for 30 and 31, and end_flg marks the last");
      ++wanted;
    }
    if (wanted != std::end(steps)) throw Refusal("tables/m_tutorial.csv: the last steps are missing");
    for (const auto& [step, stage] : GameConfig::Tutorial::scenarioStage.rows) {
      const bool isTold = Has(tables.m_quest_stage, &m_Quest_Stage::stage_id, std::stoi(stage));
      if (!isTold) throw Refusal("stories/stories.csv: the tutorial needs five stories");
    }
  }

  // ---------------------------------------------------------------- what is said

  void CheckLines() {
    Each(tables.m_asset_message_home, [&](const m_Asset_Message_Home& line) {
      Demand(line, Has(tables.m_member, &m_Member::member_id, line.member_id), "m_member lacks its member_id");
      Demand(line, !line.serif.empty(), "serif is what he says, and it is empty");
      CheckLine(line);
    });
    Each(tables.m_asset_message_system, [&](const m_Asset_Message_System& line) { CheckLine(line); });
    for (const int category : {1001, 2001}) {
      const auto line = tables.m_asset_message_system.Find([&](const m_Asset_Message_System& row) {
        return row.member_id == NAVIGATOR && row.message_category == category;
      });
      if (!line) {
        throw Refusal("tables/m_asset_message_system.csv: member " + std::to_string(NAVIGATOR) +
                      " needs a line of category " + std::to_string(category));
      }
    }
  }

  void CheckLine(const AssetMessageBase& line) const {
    const auto sheet = sheetOf.find(line.voice_name);
    Demand(line, sheet != sheetOf.end() && sheet->second == "voice/" + line.voice_file_name,
           "sound/sheets.csv has no cue \"" + line.voice_name + "\" in a sheet \"voice/" + line.voice_file_name +
               "\"");
    const auto speaker = tables.m_member.Find(&m_Member::member_id, line.member_id);
    if (speaker) CheckFace(line, *speaker, line.expression);
  }

  void CheckSpeakers() {
    Each(tables.m_asset_novel_chara, [&](const m_Asset_Novel_Chara& speaker) {
      const std::string& path = speaker.image_path;
      if (speaker.member_flg == 1) {
        DemandMade(speaker, "asset_bundle/android/chara/" + path.substr(0, 8) + "_chara");
      } else {
        DemandMade(speaker, "image/" + path + "/chara_s.png");
      }
    });
  }

  void CheckHelp() {
    CheckIds(tables.m_asset_help, &m_Asset_Help::help_id);
    Each(tables.m_asset_help, [&](const m_Asset_Help& page) {
      Demand(page, page.parent_id == 0 || Has(tables.m_asset_help, &m_Asset_Help::help_id, page.parent_id),
             "m_asset_help lacks the topic that is its parent_id");
      for (const auto& [place, name] : PicturesIn(page.about)) {
        Demand(page, !name.empty(), "a picture is written <img src=\"help/island.jpg\"/>");
        DemandMade(page, "image/" + name);
      }
    });
  }

  // ----------------------------------------------------------------

  template <class T, class Check>
  void Each(const Rows<T>& table, const Check& check) {
    for (const T& row : table) refused.Gather([&] { check(row); });
  }
  template <class T>
  void Demand(const T& row, bool isKept, const std::string& rule) const {
    tables.Demand(row, isKept, rule);
  }
  /// Goes on when it isn't there, to what else the row lacks.
  template <class T>
  void Need(const T& row, bool isThere, const std::string& rule) {
    refused.Gather([&] { Demand(row, isThere, rule); });
  }
  template <class T>
  void DemandMade(const T& row, const std::string& resource) const {
    Demand(row, resources.Has(resource), Resources::Lack(resource));
  }
  /// The game finds a row by its id, and would never come to a second one.
  template <class T>
  void CheckIds(const Rows<T>& table, int T::* id) {
    std::map<int, const T*> known;
    Each(table, [&](const T& row) {
      const auto [first, isNew] = known.emplace(row.*id, &row);
      Demand(row, isNew,
             "its id " + std::to_string(row.*id) + " is taken, by " + tables.Where(*first->second) +
                 "an id stands for one row");
    });
  }
  template <class T, class Field>
  static bool Has(const Rows<T>& table, Field column, int value) {
    return table.Find(column, value) != nullptr;
  }
  Rows<m_Quest_Stage> StagesOf(int questId) const {
    return tables.m_quest_stage.Where([&](const m_Quest_Stage& stage) { return stage.quest_id == questId; });
  }

  const fs::path& content;
  const ShippedTables& tables;
  const FacesByName& facesOf;
  const std::map<std::string, std::string>& sheetOf;
  const Resources& resources;
  Refusals refused;
};

}  // namespace

void CheckTables(const fs::path& content, const ShippedTables& tables, const FacesByName& facesOf,
                 const std::map<std::string, std::string>& sheetOf, const Resources& resources) {
  Rules(content, tables, facesOf, sheetOf, resources).Check();
}

}  // namespace pack
