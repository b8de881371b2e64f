#pragma once

#include <variant>
#include <vector>

#include "closed/quest/map_data.h"
#include "engine/base/signal.h"
#include "scenario/novel_share_data_args.h"

namespace Zeph::Quest::Map {

/// What a chart is about. Whoever draws it chooses the partner and the map, and hears what lies there and where a
/// tap leads.
class IMapRole {
 public:
  /// A fight's quest, or a story for the page "Novel".
  using SceneMove = std::variant<int, Novel::NovelShareData>;

  virtual ~IMapRole() = default;

  MainMemberId mainMemberID{};
  int mapID = 0;
  engine::Signal<const std::vector<MapData>&> observableInit;
  engine::Signal<const SceneMove&> observableSceneMove;

  virtual void SetUp() const {}
  virtual void OnClick(const MapData& stage) const = 0;
};

/// Free quests: those of a map where the player has been already. Any fight can be fought.
class FreeQuest : public IMapRole {
 public:
  void SetUp() const override;
  void OnClick(const MapData& stage) const override;
};

/// The main story, which goes on with its next episode. A fight that was won can be fought again.
class MainQuest : public IMapRole {
 public:
  void OnClick(const MapData& stage) const override;
};

}  // namespace Zeph::Quest::Map
