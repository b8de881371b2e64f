/*
 * Builds the paths of the pictures of titles and cards, and asks the file cache for them. Making
 * an object only puts its path together; files are looked for when IsExistsFile, GetThumbnail or
 * IsFileExists is called.
 */
#include "data/partners/member_image.h"

#include "core/util_string.h"
#include "net/cache/util_file.h"

namespace Zeph::Model {
namespace {

constexpr const char* cardFolder = "asset_bundle/android/chara/{0:D8}_chara";

}  // namespace

IpImage::IpImage(int ipId) : ImageBase{ipId, UtilString::Format("image/ip/{0}/ip", ipId)} {}

bool IpImage::IsExistsFile() const { return UtilFile::IsCacheFile(LogoPath()); }

// The last digit becomes 0, so 1231 uses the folder of 1230, written with eight digits as
// 00001230_chara.
MemberImage::MemberImage(int id) : memberId(id), imgPath(UtilString::Format(cardFolder, id / 10 * 10)) {}

std::string MemberImage::GetFacePath(GameConfig::Member::NovelType road) const {
  return UtilString::Format("image/partner/{0}/{1}.png", memberId / 10 * 10, static_cast<int>(road));
}

engine::SpriteRef MemberImage::GetThumbnail() const {
  return UtilFile::Instance().LoadCacheSpriteFile(imgPath, GetThumbnailPath(), false);
}

bool MemberImage::IsFileExists(int memberId) {
  return UtilFile::IsCacheFile(UtilString::Format(cardFolder, memberId));
}

}  // namespace Zeph::Model
