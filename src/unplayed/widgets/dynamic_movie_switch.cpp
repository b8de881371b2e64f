/*
 * Switches between two looping movies whenever the skip button is pushed. Start makes both players
 * on its own node, plays the first and prepares the second; from then on isSkip tells which one
 * runs.
 */
#include "unplayed/widgets/dynamic_movie_switch.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/video/movie_player.h"
#include "game/movie_manager.h"

namespace Zeph {
namespace {

const Kind<DynamicMovieSwitch> kind("DynamicMovieSwitch");

}  // namespace

void DynamicMovieSwitch::Wire(Wires& w) { w(AnimObj, "AnimObj")(movieObj, "movieObj"); }

void DynamicMovieSwitch::Start() {
  for (size_t i = 0; i < moviePlayers.size(); ++i) {
    auto& player = node->Add<MoviePlayer>();
    player.SetFile(MovieManager::UsmFilePath(moviePaths[i]));
    player.SetMaterial(movieMaterial);
    player.isLoop = true;
    moviePlayers[i] = &player;
  }
  moviePlayers[0]->Play();
  moviePlayers[1]->Prepare();
}

// The player that a push has stopped is prepared again here, so that it is ready for the next
// push.
void DynamicMovieSwitch::Update() {
  for (const auto& player : moviePlayers) {
    if (player->GetStatus() == MoviePlayer::Status::Stopped) player->Prepare();
  }
}

// isSkip is turned first, and everything below goes by the new value: when it becomes true, player
// 0 stops and player 1 plays.
void DynamicMovieSwitch::OnPushSkipButton() {
  isSkip = !isSkip;
  for (const auto& object : AnimObj) object->SetActive(isSkip);
  if (isSkip) {
    for (const auto& movie : movieObj) movie->Play();
  }
  moviePlayers[isSkip ? 0 : 1]->Stop();
  moviePlayers[isSkip ? 1 : 0]->Play();
}

}  // namespace Zeph
