/*
 * Keeps the atlases and the sprites cut from them, and hands out the parts of a card by attribute,
 * over-limit count or story state. The constructor reads the three common atlases, so their
 * pointers are set before anyone asks. Each getter for a part reads its pictures again if its
 * collection is empty, which is how things recover after UnloadAtlasExistButton. The rows by
 * attribute must keep the order of Member::GetAttributeId.
 */
#include "data/partners/member_sprites.h"

#include "core/config/game_config.h"
#include "core/memory.h"
#include "core/sprite_atlas.h"
#include "core/util_string.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/partners/user_member_custom.h"
#include "data/user_data_pack.h"

namespace Zeph::Model {
namespace {

using GameConfig::Member::OVERLIMIT_MAX;
using GameConfig::Member::StarType;

// What a card says about its story.
enum Badge { plain = 1, awakened = 2, bothRoutes = 3 };

constexpr const char* clear = "Images/Common/Clear";

SpriteRef Part(const SpriteAtlas& atlas, int number) {
  return atlas.GetSprite(UtilString::Format("common_thumbnail_{0:D3}", number));
}

SpriteRef At(const std::vector<SpriteRef>& sprites, int attributeId) {
  // For the attribute 0 the index is -1, which becomes a huge number as size_t, so the one
  // comparison catches both ends.
  const auto index = static_cast<size_t>(attributeId - 1);
  return index < sprites.size() ? sprites[index] : nullptr;
}

}  // namespace

MemberSprites::MemberSprites() {
  LoadCommonButton();
  LoadCommonIcon();
  LoadCommonThumbnail();
}

// Stands here because the header only declares SpriteAtlas, and unique_ptr needs the whole type to
// delete it.
MemberSprites::~MemberSprites() = default;

// ---------------------------------------------------------------- reading

void MemberSprites::LoadSprite() {
  LoadCharaFace();
  LoadCommonButton();
  LoadCommonIcon();
  LoadCommonThumbnail();
  LoadCharaFrame();
  LoadCharaAttribute();
}

void MemberSprites::LoadCharaFace() {
  // Only makes the objects with their paths; no picture is read yet.
  for (const User_Member& owned : User().user_member) GetImageData(owned.member_id);
}

void MemberSprites::LoadCommonButton() {
  atlasCommonButton = std::make_unique<SpriteAtlas>(GameConfig::GameConfigAtlas::BUTTON_ATLAS_PATH);
}

void MemberSprites::LoadCommonIcon() {
  atlasCommonIcon = std::make_unique<SpriteAtlas>("Images/Atlas/CommonIconAtlas");
}

void MemberSprites::LoadCommonThumbnail() {
  atlasCommonThumbnail = std::make_unique<SpriteAtlas>(GameConfig::GameConfigAtlas::THUMBNAIL_ATLAS_PATH);
  const SpriteAtlas& atlas = *atlasCommonThumbnail;
  // Both maps are replaced along with the atlas, so that none of their sprites is left from the
  // former one.
  spriteRarityDict = {{int(StarType::Normal), Part(atlas, 13)},
                      {int(StarType::Silver), Part(atlas, 29)},
                      {int(StarType::Gold), Part(atlas, 30)},
                      {int(StarType::Rainbow), Part(atlas, 31)}};
  spriteAwakening = {{plain, SpriteAtlas::GetSpriteDirect(clear, "clear")},
                     {awakened, Part(atlas, 27)},
                     {bothRoutes, Part(atlas, 28)}};
}

void MemberSprites::LoadCharaFrame() {
  LoadCommonThumbnail();
  spriteCharBg.clear();
  // The order is that of the attributes R, B, G, Y, P: red takes part 2, blue 1, green 3, yellow 5
  // and purple 4.
  for (const int number : {2, 1, 3, 5, 4}) spriteCharBg.push_back(Part(*atlasCommonThumbnail, number));
  // All attributes share one frame. It is repeated so that At can look it up like the backgrounds,
  // and an unknown attribute still gives none.
  spriteCharFrame.assign(spriteCharBg.size(), Part(*atlasCommonThumbnail, 6));
}

void MemberSprites::LoadCharaAttribute() {
  const SpriteAtlas atlas("Images/Atlas/Puzzle/PieceUnitAtlas");
  // Without this a second call would add five more sprites to the row.
  spriteCharAttribute.clear();
  for (const char* name : {"piece_red", "piece_blue", "piece_green", "piece_yellow", "piece_purple"}) {
    spriteCharAttribute.push_back(atlas.GetSprite(name));
  }
}

void MemberSprites::UnloadMemberImageList() { Memory::UnloadUnusedAssets(); }

void MemberSprites::UnloadAtlasExistButton() {
  // The atlas objects stay, only their contents go, so GetIconSprite can still ask its atlas
  // whether it has to be read again.
  atlasCommonIcon->Dispose();
  atlasCommonThumbnail->Dispose();
  // Emptiness is what tells the getters to load. A collection that was left filled would go on
  // handing out sprites of the atlas that has been disposed of.
  spriteRarityDict.clear();
  spriteAwakening.clear();
  spriteCharBg.clear();
  spriteCharFrame.clear();
  spriteCharAttribute.clear();
}

// ---------------------------------------------------------------- asking

SpriteRef MemberSprites::GetButtonSprite(std::string_view name) {
  if (!atlasCommonButton->HasSpriteDict()) LoadCommonButton();
  return atlasCommonButton->GetSprite(name);
}

SpriteRef MemberSprites::GetIconSprite(std::string_view name) {
  if (!atlasCommonIcon->HasSpriteDict()) LoadCommonIcon();
  return atlasCommonIcon->GetSprite(name);
}

SpriteRef MemberSprites::GetCharBg(std::string_view attribute) {
  if (spriteCharBg.empty()) LoadCharaFrame();
  return At(spriteCharBg, Member::GetAttributeId(attribute));
}

SpriteRef MemberSprites::GetCharaFrame(std::string_view attribute) {
  if (spriteCharFrame.empty()) LoadCharaFrame();
  return At(spriteCharFrame, Member::GetAttributeId(attribute));
}

SpriteRef MemberSprites::GetCharaAttributeSprite(int, int attributeId) {
  if (spriteCharAttribute.empty()) LoadCharaAttribute();
  return At(spriteCharAttribute, attributeId);
}

SpriteRef MemberSprites::GetRaritySprite(int overlimitCount, bool isFullOverlimitAndAwakening) {
  if (spriteRarityDict.empty()) LoadCommonThumbnail();
  // The flag goes before the count. Without it, 0 gives Normal, and so does the -1 that
  // GetOverlimitCount has for cards that aren't partners.
  const StarType type = isFullOverlimitAndAwakening                            ? StarType::Rainbow
                        : overlimitCount == OVERLIMIT_MAX                      ? StarType::Gold
                        : overlimitCount > 0 && overlimitCount < OVERLIMIT_MAX ? StarType::Silver
                                                                               : StarType::Normal;
  // Loading fills in all four star types, so this look-up adds no empty entry.
  return spriteRarityDict[int(type)];
}

SpriteRef MemberSprites::GetAwakeningSprite(const UserMemberCustom& userMember) {
  if (spriteAwakening.empty()) LoadCommonThumbnail();
  // Both routes are asked about first, as that badge takes the place of the one for awakening.
  const SpriteRef badge = spriteAwakening[userMember.IsAnotherStoryReleased() ? bothRoutes
                                          : userMember.IsAwakening()          ? awakened
                                                                              : plain];
  // If the badge's picture is missing, the plain one is shown.
  return badge ? badge : spriteAwakening[plain];
}

// ---------------------------------------------------------------- the partners themselves

const MemberImage& MemberSprites::GetImageData(int memberId) {
  static std::map<int, MemberImage> MemberImageList;
  // try_emplace makes the object only for a new id. The entries of a std::map don't move when
  // others are added, so references given out earlier stay good.
  return MemberImageList.try_emplace(memberId, memberId).first->second;
}

}  // namespace Zeph::Model
