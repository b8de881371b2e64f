#include "scenario/page/history_view_controller.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <utility>

#include "core/config/sound.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member_image.h"
#include "engine/app.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/scene.h"
#include "engine/scene/style.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/layout_group.h"
#include "game/sound_manager.h"
#include "scenario/novel_app.h"
#include "scenario/page/page_turner.h"
#include "scenario/stage/audio_controller.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"

namespace Zeph::Novel {
namespace {

const Kind<HistoryViewController> kind("HistoryViewController");
const Kind<HistoryCell> cellKind("HistoryCell");

constexpr float appears = 0.15f;  // seconds
/// A touch that stops the gliding list is no tap.
constexpr double stillness = 0.25;
constexpr float slow = 3;  // units a frame

const char* LayoutOf(const HistoryRow& row) {
  return row.isQuestion ? "novel/NovelHistoryDialogCell" : "novel/NovelHistoryCell";
}

}  // namespace

// ---------------------------------------------------------------- a row

void HistoryCell::Wire(Wires& w) {
  w.Set(edge, "edge");
  w(content, "content")(words, "words");
  w.Optional(face, "face").Optional(icon, "icon").Optional(speaker, "speaker").Optional(voice, "voice");
  usualSize = words->Style().size;
}

void HistoryCell::Awake() {
  if (!voice) return;
  OnTap(*voice, *this,
        [this] { Ref(node->GetScene()->Root().GetFirstBelow<AudioController>())->PlayVoice(row.voice); });
}

void HistoryCell::Show(const HistoryRow& next) {
  Write(next);
  if (!row.isQuestion) ShowFace();
}

void HistoryCell::Write(const HistoryRow& next) {
  row = next;
  words->SetText(row.words);
  if (row.isQuestion) return;
  const Styles& styles = App::Get().styles;
  words->SetFontSize(row.size > 0 ? row.size : usualSize);
  words->SetColor(styles.ColorNamed(row.isNarration ? "usuzumi" : "sumi"));
  speaker->node->SetActive(!row.speaker.empty());
  speaker->SetText(PlainText(row.speaker));
  if (!row.color.empty()) speaker->SetColor(styles.ColorNamed(row.color));
  voice->node->SetActive(!row.voice.empty());
}

void HistoryCell::ShowFace() {
  const auto who = Master().m_asset_novel_chara.Find(&m_Asset_Novel_Chara::novel_chara_name, row.icon);
  if (!who) {
    icon->Show(SpriteRef());
  } else if (who->member_flg == 1) {
    const int memberId = std::atoi(who->image_path.substr(0, 8).c_str());
    icon->Show(Model::MemberImage(memberId).imgPath, Model::MemberImage::GetThumbnailPath());
  } else {
    icon->Show("image/" + who->image_path + "/" + Model::MemberImage::GetThumbnailPath());
  }
  LateUpdate();
}

/// The ring comes with the face: around a missing one it would be empty.
void HistoryCell::LateUpdate() {
  if (face) face->SetActive(icon->node->Get<Image>()->GetSprite() != nullptr);
}

float HistoryCell::Measure(const HistoryRow& next) {
  Write(next);
  const float text = content->PreferredSize().y + 2 * edge;
  return row.voice.empty() ? text : std::max(text, voice->node->Size().y);
}

// ---------------------------------------------------------------- all of them

void HistoryViewController::Wire(Wires& w) { w(history, "history"); }

void HistoryViewController::Initialize(NovelApp& novelApp) {
  app = novelApp;
  pages = node->GetScene()->Root().GetFirstBelow<PageTurner>(true);
  pages->historyWanted.Subscribe(*this, [this] { Open(); });
}

void HistoryViewController::Update() {
  const float before = std::exchange(stoodAt, history->Offset().y);
  if (std::abs(stoodAt - before) > slow) movedAt = App::Get().GameTime();
}

void HistoryViewController::Perform(const Delivery& tag) {
  if (isOpen && tag.IsLive()) Refresh();
}

void HistoryViewController::Refresh() {
  const size_t before = rows.size();
  rows = RowsOf(*app->GetReading()->Store.GetState().History, app->answers, app->isVoicePlay);
  if (rows.size() != before) history->ReloadInPlace();
}

float HistoryViewController::GetCellViewSize(RecyclingList&, int index) {
  const auto place = static_cast<size_t>(index);
  while (heights.size() <= place) {
    const HistoryRow& row = rows[heights.size()];
    Ref<HistoryCell>& gauge = gauges[LayoutOf(row)];
    if (!gauge) {
      const Ref<Node> made = App::Get().templates.Instantiate(LayoutOf(row), node);
      made->SetActive(false);
      gauge = made->Get<HistoryCell>();
    }
    heights.push_back(gauge->Measure(row));
  }
  return heights[place];
}

CellView* HistoryViewController::GetCellView(RecyclingList& list, int index) {
  const HistoryRow& row = rows[index];
  auto& cell = list.GetCellView<HistoryCell>(LayoutOf(row), index);
  cell.Show(row);
  return &cell;
}

// ---------------------------------------------------------------- coming and going

void HistoryViewController::Open() {
  isOpen = true;
  node->SetActive(true);
  history->SetDelegate(*this);
  Refresh();
  history->ReloadData(1);
  stoodAt = history->Offset().y;
  movedAt = 0;
  FadeTo(1);
}

void HistoryViewController::Close() {
  isOpen = false;
  SoundManager::Instance().PlaySe(GameConfig::Sound::COMMON_DISPLAY_TAP, false);
  FadeTo(0, [this] { node->SetActive(false); });
}

void HistoryViewController::FadeTo(float alpha, Action end) {
  Group& group = node->GetOrAdd<Group>();
  group.blocksTouch = isOpen;
  fade.Cancel();
  fade = App::Get().tweens.Value(*this, group.Alpha(), alpha, appears, [this, &group](float now) {
    group.SetAlpha(now);
    // One sheet of paper at a time.
    pages->words->SetAlpha(1 - now);
  });
  fade.OnEnd(std::move(end));
}

void HistoryViewController::OnPointerClick(const PointerEvent&) {
  if (isOpen && App::Get().GameTime() > movedAt + stillness) Close();
}

}  // namespace Zeph::Novel
