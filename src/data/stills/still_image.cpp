/*
 * Downloads a still's pictures and hands them on as sprites. Both public setters go through
 * Request, which builds the path and turns the answer into a sprite.
 */
#include "data/stills/still_image.h"

#include <algorithm>
#include <memory>

#include "core/util_string.h"
#include "net/requests.h"

namespace Zeph::Model {

StillImage::StillImage(int id, int num)
    : stillId(id),
      stillNum(num),
      imgPath(UtilString::Format("image/still/{0}/", id)),
      stills(static_cast<size_t>(std::max(num, 0))) {}

void StillImage::SetThumbnail(GetSprite callback) {
  Request("thumbnail", [callback = std::move(callback)](SpriteRef sprite) {
    if (sprite) callback(std::move(sprite));
  });
}

void StillImage::SetStillDifferenceData(GetSprites callback) {
  // Shared by all the requests, so that the last answer, in whatever order they come, runs the
  // callback. An empty sprite counts, too, or the count would never reach 0.
  const auto missing = std::make_shared<size_t>(stills.size());
  for (size_t i = 0; i < stills.size(); ++i) {
    Request(std::to_string(i + 1), [this, i, missing, callback](SpriteRef sprite) {
      stills[i] = std::move(sprite);
      if (--*missing == 0) callback(stills);
    });
  }
}

void StillImage::Request(const std::string& name, GetSprite callback) {
  ConnectContainer request(imgPath + name + ".jpg");
  request.successCallBack = WhileThere(*this, [callback = std::move(callback)](const Answer& answer) {
    callback(WholeSprite(AnswerAs<std::shared_ptr<Texture>>(answer)));
  });
  Requests::Download(std::move(request), Access::Download::IMAGE);
}

}  // namespace Zeph::Model
