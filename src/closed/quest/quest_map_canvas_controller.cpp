#include "closed/quest/quest_map_canvas_controller.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "closed/quest/map_inertia_drag.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member_image.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "scenario/story_start.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"

namespace Zeph::Quest::Map {
namespace {

const Kind<CanvasController> kind("MapCanvasController");

constexpr float blockSize = 128;  // the size of one field of the chart
constexpr float basePos = -704;   // the first one: there are twelve, across and up
constexpr int abreast = 3;
constexpr Vec2 apart{206, 236};
constexpr float highest = 640;    // how far from the middle a row may lie, so that it can be pulled into sight
constexpr Vec2 nearby{220, 300};  // how far from the middle of the screen the next episode may lie
constexpr float bend = 52;        // how far the middle of a row lies above its ends

std::string GetNovelMapText(const MapData& stage) {
  return DataAccess::GetChapterName(stage.chapter) + std::to_string(stage.episode) + "話";
}

/// The places wind up from the lower left, row by row.
Vec2 WindingPlace(int index, int count) {
  const int row = index / abreast, rows = (count + abreast - 1) / abreast;
  const int column = row % 2 == 0 ? index % abreast : abreast - 1 - index % abreast;
  const float across = static_cast<float>(column - 1), middle = static_cast<float>(rows - 1) / 2;
  const float rowApart = middle > 0 ? std::min(apart.y, highest / middle) : 0;
  return {across * apart.x, (static_cast<float>(row) - middle) * rowApart + (across == 0 ? bend : 0)};
}

}  // namespace

std::vector<Vec2> CanvasController::PlacesOf(const std::vector<MapData>& stages) {
  std::vector<Vec2> places;
  const int count = static_cast<int>(stages.size());
  for (const MapData& stage : stages) {
    const auto point = Master().m_asset_quest_point.Find(
        [&](const m_Asset_Quest_Point& one) { return one.map_id == stage.mapID && one.point_id == stage.pointID; });
    places.push_back(point ? Vec2{basePos + blockSize * static_cast<float>(point->x),
                                  basePos + blockSize * static_cast<float>(point->y)}
                           : WindingPlace(static_cast<int>(places.size()), count));
  }
  return places;
}

void CanvasController::Wire(Wires& w) {
  w(surface, "surface")(roads, "roads")(places, "places");
  w(charaInfo, "charaInfo")(charaImage, "charaImage")(charaName, "charaName")(txtEmpty, "txtEmpty");
}

void CanvasController::OnStart() {
  const auto partner = DataAccess::GetActiveMainChara();
  const std::vector<MapData> stages = DataAccess::GetActiveMapList();
  if (partner) {
    charaName->SetText(partner->name);
    charaImage->Show(Model::MemberImage(partner->member_id).imgPath, Model::MemberImage::GetThumbnailPath());
  }
  charaInfo->SetActive(!stages.empty());
  txtEmpty->SetActive(stages.empty());
  Draw(stages, PlacesOf(stages));
}

void CanvasController::Draw(const std::vector<MapData>& stages, const std::vector<Vec2>& at) {
  for (size_t i = 0; i < stages.size(); ++i) {
    AddStage(stages[i], at[i]);
    if (i + 1 < stages.size()) DrawRoad(at[i], at[i + 1], stages[i].isClear && !stages[i].isPlay);
  }
}

void CanvasController::AddStage(const MapData& stage, Vec2 place) {
  const Ref made(App::Get().templates.Instantiate("quest/MapView", places.Get()));
  made->SetAnchoredPosition(place);
  PartOf<Label>(*made, "novelNoText").SetText(GetNovelMapText(stage));
  PartOf<Node>(*made, "novelNo").SetActive(stage.IsNovel());
  PartOf<Node>(*made, "battleIcon").SetActive(!stage.IsNovel());
  PartOf<Node>(*made, "nextStageMark").SetActive(stage.isPlay);
  // Before a fight the story stands still.
  const bool isNext = stage.isPlay && stage.IsNovel();
  const Ref circle(made->Get<Button>());
  circle->SetStyle(isNext ? "place-next" : stage.isClear ? "place-read" : "place-closed");
  if (stage.isPlay) ShowNearby(place);
  if (!isNext) return;
  OnTap(*circle, *this,
        [this, stage] { Novel::StoryStart::Read(stage.stageID, nullptr, Novel::StoryStart::FromPage(*this)); });
}

/// Moves the chart only as far as needed to bring the place near the middle.
void CanvasController::ShowNearby(Vec2 place) {
  surface->SetPlace({std::clamp(0.f, -place.x - nearby.x, -place.x + nearby.x),
                     std::clamp(0.f, -place.y - nearby.y, -place.y + nearby.y)});
}

void CanvasController::DrawRoad(Vec2 from, Vec2 to, bool isClear) {
  const Vec2 way = to - from;
  const Ref made(App::Get().templates.Instantiate(isClear ? "quest/RoadGone" : "quest/Road", roads.Get()));
  made->SetAnchoredPosition((from + to) * 0.5f);
  made->SetSize({std::hypot(way.x, way.y), made->Size().y});
  made->SetRotation({0, 0, std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>});
}

}  // namespace Zeph::Quest::Map
