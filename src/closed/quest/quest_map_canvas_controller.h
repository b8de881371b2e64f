#pragma once

#include <vector>

#include "closed/quest/map_data.h"
#include "engine/base/geometry.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Label;
}

namespace Zeph {
class RowPicture;
}

namespace Zeph::Quest::Map {

class MapInertiaDrag;

/// The main story that the player is in, on a chart: its episodes, and the way between them. From the next one the
/// story goes on.
class CanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "QuestMap";

  Ref<MapInertiaDrag> surface;
  Ref<Node> roads, places;
  /// Shows whose story it is.
  Ref<Node> charaInfo;
  Ref<RowPicture> charaImage;
  Ref<Label> charaName;
  Ref<Node> txtEmpty;

  /// Where the episodes of a map lie, measured from its middle. Episodes without a place in the tables wind their
  /// way up the chart.
  static std::vector<Vec2> PlacesOf(const std::vector<MapData>& stages);

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  void Draw(const std::vector<MapData>& stages, const std::vector<Vec2>& at);
  void AddStage(const MapData& stage, Vec2 place);
  void ShowNearby(Vec2 place);
  void DrawRoad(Vec2 from, Vec2 to, bool isClear);
};

}  // namespace Zeph::Quest::Map
