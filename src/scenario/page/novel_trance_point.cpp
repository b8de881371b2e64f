#include "scenario/page/novel_trance_point.h"

#include <algorithm>
#include <array>
#include <utility>

#include "core/config/quest.h"
#include "engine/app.h"
#include "engine/base/timers.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"
#include "scenario/novel_share_data_args.h"

namespace Zeph::Novel {
namespace {

const Kind<NovelTrancePoint> kind("NovelTrancePoint");

}  // namespace

std::optional<NovelTrancePointData> CreateParameter(const NovelShareDataArgs& story, AnswerLabel answer) {
  // In the developers' list there is no card: it shows sample points.
  if (story.isNovelList) return NovelTrancePointData{answer.answer % 2 ? "C" : "L", 10 * answer.answer};
  const auto found = std::ranges::find(story.master_data, answer.question, [](const m_Novel_Select_Member& row) {
    return GameConfig::Quest::QuestionOf(row.novel_select_id);
  });
  if (found == story.master_data.end()) return std::nullopt;
  const m_Novel_Select_Member& row = *found;
  const size_t option = static_cast<size_t>(answer.answer) - 1;
  const std::array<NovelTrancePointData, 4> all{{{row.param_category_1, row.param_1},
                                                 {row.param_category_2, row.param_2},
                                                 {row.param_category_3, row.param_3},
                                                 {row.param_category_4, row.param_4}}};
  return option < all.size() ? std::optional(all[option]) : std::nullopt;
}

void NovelTrancePoint::Wire(Wires& w) { w(imgPure, "imgPure")(imgGlossy, "imgGlossy")(txt, "txt"); }

void NovelTrancePoint::Show(const NovelTrancePointData& data) {
  imgPure->SetActive(data.category == "L");
  imgGlossy->SetActive(data.category == "C");
  txt->SetText("+" + std::to_string(data.points));
}

void NovelTrancePoint::Create(Node& dialog, const NovelTrancePointData& data, Action callback) {
  const Ref<Node> made = App::Get().templates.Instantiate("novel/TrancePoint", &dialog);
  auto& point = PartOf<NovelTrancePoint>(*made);
  point.Show(data);
  point.Rise(callback);
}

void NovelTrancePoint::Rise(const Action& callback) {
  Tweens& tweens = App::Get().tweens;
  tweens.MoveY(*node, 0, 1).With(Ease::OutQuad);
  tweens.Alpha(PartOf<Group>(*node), 0, 0.5).After(0.5);
  App::Get().timers.After(*this, 1.4, callback);
}

}  // namespace Zeph::Novel
