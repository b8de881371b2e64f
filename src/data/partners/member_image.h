#pragma once

#include <string>

#include "core/config/member.h"
#include "engine/pictures/sprite.h"

namespace Zeph::Model {

/// Something that has a picture in the resources.
struct ImageBase {
  int id = 0;
  std::string imgPath;
};

/// A title: the work that partners come from.
struct IpImage : ImageBase {
  explicit IpImage(int ipId);
  std::string LogoPath() const { return imgPath + "_logo.png"; }
  /// Whether its logo is there.
  bool IsExistsFile() const;
};

/// The pictures of a card. An awakened card has those of the base card.
struct MemberImage {
  explicit MemberImage(int id);

  const int memberId;
  /// The bundle that holds the files.
  const std::string imgPath;

  static constexpr const char* GetThumbnailPath() { return "chara_s.png"; }
  static constexpr const char* GetWholeBodyPath() { return "chara_ll.png"; }
  static constexpr const char* GetLargePath() { return "chara_l2.png"; }

  /// A small face on a clear ground, as the partner looks on one of his routes. It is shown in front of a moon.
  std::string GetFacePath(GameConfig::Member::NovelType road) const;
  /// Reads the file at once, in this call.
  engine::SpriteRef GetThumbnail() const;
  static bool IsFileExists(int memberId);
};

}  // namespace Zeph::Model
