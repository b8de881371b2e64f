/*
 * Narrows the list of stories with three dropdowns: category, then title, person or event, then
 * character. A choice rebuilds the options of the dropdowns after it and ends in Refine, which
 * hands the filter to the list page and has it drawn again. Initialize has to run before
 * LoadValue, since the saved choices take effect through the handlers it subscribes.
 */
#include "devtools/refine_novel_list.h"

#include <algorithm>

#include "core/settings/util_player_prefs.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "devtools/novel_list_canvas_controller.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/dropdown.h"
#include "scenario/novel_app.h"

namespace Zeph::Novel {
namespace {

const Kind<RefineNovelList> kind("RefineNovelList");

// Where the dropdowns stood.
constexpr const char* NOVEL_LIST_CATEGORY_ID = "NovelListCategoryID";
constexpr const char* NOVEL_LIST_CATEGORY_SUB_ID = "NovelListCategorySubID";
constexpr const char* NOVEL_LIST_CATEGORY_CHARA_ID = "NovelListCategoryCharaID";

using Options = std::vector<RefineNovelList::Option>;

// A row's position here is its position in the dropdown, and IdAt turns it into the id. Id 0
// stands for no restriction, here and in the other lists.
const Options categories = {{"全て", 0},
                            {"メイン", NovelApp::Q_CATEGORY_1_MAIN},
                            {"パートナー", NovelApp::Q_CATEGORY_4_PARTNER},
                            {"イベント", NovelApp::Q_CATEGORY_9_EVENT},
                            {"チュートリアル", NovelApp::Q_CATEGORY_99_TUTORIAL},
                            {"交流", NovelApp::Q_CATEGORY_5_RELATION},
                            {"コミュニティ", NovelApp::Q_CATEGORY_6_COMMUNITY},
                            {"序章", NovelApp::Q_CATEGORY_10_PROLOGUE}};

// Cuts the quest's name at the first bracket: "Summer(2)" becomes "Summer". Without a bracket find
// gives npos and the whole name stays; without a quest the event's id has to do.
std::string NameOf(const m_Event& event) {
  const auto quest = Master().m_event_quest.Find(&m_Event_Quest::event_id, event.event_id);
  return quest ? quest->name.substr(0, quest->name.find('(')) : std::to_string(event.event_id);
}

// A category that isn't handled here gets an empty list, and Offer then hides the dropdown.
Options SubCategoriesOf(int category) {
  Options options;
  if (category == NovelApp::Q_CATEGORY_1_MAIN) {
    options = {{"全員", 0}};
    for (const auto& member : Master().m_main_member) options.push_back({member.name, member.main_member_id});
  }
  if (category == NovelApp::Q_CATEGORY_4_PARTNER || category == NovelApp::Q_CATEGORY_10_PROLOGUE) {
    options = {{"全て", 0}};
    for (const auto& title : Master().m_asset_ip) {
      // The first title's prologues are those of the game itself.
      const bool isOffered = category == NovelApp::Q_CATEGORY_4_PARTNER || title.ip_id != 1;
      if (isOffered) options.push_back({title.name, title.ip_id});
    }
  }
  if (category == NovelApp::Q_CATEGORY_9_EVENT) {
    options = {{"全て", 0}};
    for (const auto& event : Master().m_event) options.push_back({NameOf(event), event.event_id});
  }
  return options;
}

/// Those of a title who have stories of their own.
Options CharactersOf(int ipId) {
  Options options = {{"全員", 0}};
  // A card counts if one of its quests has a stage with a novel. This walks through two tables, so
  // the search below asks it last, after the cheap comparisons of title and character.
  const auto hasStory = [](const m_Member& card) {
    return std::ranges::any_of(Master().m_quest_member, [&](const m_Quest_Member& quest) {
      return quest.member_id == card.member_id && Master().m_quest_stage.Find([&](const m_Quest_Stage& stage) {
        return stage.quest_id == quest.quest_id && stage.novel_id > 0;
      });
    });
  };
  for (const m_Asset_Chara& character : Master().m_asset_chara) {
    const auto card = Master().m_member.Find([&](const m_Member& member) {
      return member.ip_id == ipId && member.chara_id == character.chara_id && hasStory(member);
    });
    if (card) options.push_back({character.name, character.chara_id});
  }
  return options;
}

// A position past the end, as with an empty list, counts as "all". Positions are taken to be zero
// or more.
int IdAt(const Options& options, int position) {
  return position < static_cast<int>(options.size()) ? options[position].id : 0;
}

/// From the first one on. Without any it is gone.
void Offer(Dropdown& dropdown, const Options& options) {
  std::vector<std::string> names;
  for (const auto& option : options) names.push_back(option.name);
  // Set back first, as the old position could lie beyond the end of a shorter new list.
  dropdown.SetValue(0);
  dropdown.SetOptions(names);
  dropdown.node->SetActive(!options.empty());
}

}  // namespace

void RefineNovelList::Wire(Wires& w) {
  w(categoryDropDown, "categoryDropDown")(categorySubDropDown, "categorySubDropDown");
  w(categoryCharacterDropDown, "categoryCharacterDropDown");
  novelListCanvasController = node->GetAbove<NovelListCanvasController>(true);
}

void RefineNovelList::Initialize() {
  Offer(*categoryDropDown, categories);
  // Fills the first state by hand, before anybody is subscribed. Category 0 has no subcategories,
  // so both other dropdowns start hidden.
  OnValueChanged(0);
  categoryDropDown->changed.Subscribe(*this, [this](int position) { OnValueChanged(position); });
  categorySubDropDown->changed.Subscribe(*this, [this](int position) { OnValueChangedSub(position); });
  categoryCharacterDropDown->changed.Subscribe(*this, [this](int position) { OnValueChangedSubChara(position); });
}

/// Each offers what the one before has left.
void RefineNovelList::LoadValue() {
  // The order matters: each value is a position in a list that the handler of the one before has
  // just built.
  categoryDropDown->SetValue(UtilPlayerPrefs::GetInt(NOVEL_LIST_CATEGORY_ID));
  categorySubDropDown->SetValue(UtilPlayerPrefs::GetInt(NOVEL_LIST_CATEGORY_SUB_ID));
  categoryCharacterDropDown->SetValue(UtilPlayerPrefs::GetInt(NOVEL_LIST_CATEGORY_CHARA_ID));
}

// Positions are saved, not ids. A row put in the middle of a list makes an older saved value point
// to its neighbour.
void RefineNovelList::SaveValue() const {
  UtilPlayerPrefs::SetInt(NOVEL_LIST_CATEGORY_ID, categoryDropDown->Value());
  UtilPlayerPrefs::SetInt(NOVEL_LIST_CATEGORY_SUB_ID, categorySubDropDown->Value());
  UtilPlayerPrefs::SetInt(NOVEL_LIST_CATEGORY_CHARA_ID, categoryCharacterDropDown->Value());
}

void RefineNovelList::OnValueChanged(int position) {
  const int category = IdAt(categories, position);
  subCategories = SubCategoriesOf(category);
  Offer(*categorySubDropDown, subCategories);
  Offer(*categoryCharacterDropDown, {});
  // Stands last, so that this filter remains even if setting back the other dropdowns calls their
  // handlers.
  Refine({category});
}

void RefineNovelList::OnValueChangedSub(int position) {
  // The category is read from the filter that OnValueChanged left, not from its dropdown.
  const int category = novelListCanvasController->filter.activeCategoryID, id = IdAt(subCategories, position);
  // Characters are offered only below a partner title. For all titles, or in another category, the
  // list is empty and the third dropdown goes.
  characters = id != 0 && category == NovelApp::Q_CATEGORY_4_PARTNER ? CharactersOf(id) : Options();
  Offer(*categoryCharacterDropDown, characters);
  Refine({category, id});
}

void RefineNovelList::OnValueChangedSubChara(int position) {
  // Starts from the present filter, so category and title stay and only the character changes.
  NovelListFilter filter = novelListCanvasController->filter;
  filter.activeCategorySubCharaID = IdAt(characters, position);
  Refine(filter);
}

void RefineNovelList::Refine(const NovelListFilter& filter) {
  novelListCanvasController->filter = filter;
  // Static, so it outlives a single page. A position in the former list means nothing in the new
  // one, and it has to be back at the start before the list is drawn.
  NovelListCanvasController::index = 0;
  novelListCanvasController->SetNovelList();
}

}  // namespace Zeph::Novel
