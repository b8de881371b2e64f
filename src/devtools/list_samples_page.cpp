/*
 * Fills a developers' page with samples: a pager that its dots follow, a slider, a list of faces
 * and a long list of letters. The parts are wired by name, and the start of the page then hands
 * each list its data along with the functions that draw a row and, for the letters, measure it.
 * Slider and faces report into the same text, so the later message replaces the earlier one.
 */
#include "devtools/list_samples_page.h"

#include <cmath>

#include "core/util_string.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/widgets/pager.h"
#include "ui/input/custom_slider.h"
#include "ui/input/input_field_controller.h"
#include "ui/lists/page_indicator.h"
#include "ui/lists/row_picture.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph {
namespace {

const Kind<ListSamplesPage> kind("ListSamplesPage");

struct Person {
  int id;
  const char* name;
};
const std::vector<Person> persons = {{10103000, "標"}, {10105000, "刻"}, {10101000, "蕗"}};

struct Letter {
  int number;
  std::string title;
};
constexpr int length = 500;

void ShowPortrait(ListRow& row, const Person& person) {
  row.Part<RowPicture>("thumb").Show(UtilString::Format("asset_bundle/android/chara/{0:D8}_chara", person.id),
                                     "chara_s.png");
}

// The remainder by 7 picks the look: letters 3 and 10 are read, 5 and 12 locked. Style, texts and
// thumb are set on each call, so nothing depends on what the row showed before.
void DrawLetter(ListRow& row, const Letter& letter) {
  const int look = letter.number % 7;
  auto& button = row.Part<Button>();
  button.SetStyle(look == 3 ? "row-read" : look == 5 ? "row-locked" : "row");
  button.SetText(letter.title);
  button.SetNote(std::to_string(letter.number));
  row.Part<Node>("thumb").SetActive(look != 5);  // there hangs the lock
  ShowPortrait(row, persons[static_cast<size_t>(letter.number) % persons.size()]);
}

// Letter 10 gives remainder 0 and is 112 high; letter 11 is 84.
float HeightOf(const Letter& letter) { return letter.number % 10 ? 84 : 112; }

}  // namespace

void ListSamplesPage::Wire(Wires& w) {
  w(pager, "pager")(dots, "dots")(lamp, "lamp")(people, "people")(told, "told")(letters, "letters");
}

void ListSamplesPage::OnStart() {
  FillPages();
  FillList();
}

void ListSamplesPage::FillPages() {
  dots->Follow(*pager);
  // Tells the value on release only: 0.54 becomes 5.
  lamp->SetOnPointerUpCallback(
      [this] { told->SetText(UtilString::Format("灯りは、{0}になりました。", std::lround(lamp->Value() * 10))); });

  // Ten rounds of three faces end at exactly 30.
  std::vector<Person> faces;
  while (faces.size() < 30) faces.insert(faces.end(), persons.begin(), persons.end());
  people->SetDataList(faces, ShowPortrait);
  people->scroller->snapped.Subscribe(*this, [this](int) {
    told->SetText(people->AtRest<Person>()->name + std::string("が、こちらを見ています。"));
  });
}

void ListSamplesPage::FillList() {
  std::vector<Letter> all;
  for (int number = 1; number <= length; ++number)
    all.push_back({number, "第" + std::to_string(number) + "通の手紙"});
  letters->SetDataList(all, DrawLetter, HeightOf);
}

}  // namespace Zeph
