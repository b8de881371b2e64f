/*
 * A tap counts only after EnableScreenTap, and once for each such call; isTap then stays set.
 */
#include "unplayed/partner/chara_get_movie_viewer.h"

#include "engine/scene/template.h"

namespace Zeph::CharaGet {
namespace {

const Kind<CharaGetMovieViewer> kind("CharaGetMovieViewer");

}  // namespace

void CharaGetMovieViewer::OnScreenButton() {
  if (!isWaitTap) return;
  isTap = true;
  isWaitTap = false;
}

}  // namespace Zeph::CharaGet
