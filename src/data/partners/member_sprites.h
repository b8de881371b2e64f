#pragma once

#include <map>
#include <memory>
#include <string_view>
#include <vector>

#include "data/partners/member_image.h"

namespace Zeph {

class SpriteAtlas;
class UserMemberCustom;

namespace Model {

/// The pictures from which partner cards are put together. Each page frees them when it ends; they are read again
/// when they are next asked for.
class MemberSprites {
 public:
  using SpriteRef = engine::SpriteRef;

  MemberSprites();
  ~MemberSprites();

  // ---- by name; none when there is no such picture

  SpriteRef GetButtonSprite(std::string_view name);
  SpriteRef GetIconSprite(std::string_view name);

  // ---- the parts of a card; none for an attribute that there isn't

  SpriteRef GetCharBg(std::string_view attribute);
  SpriteRef GetCharaFrame(std::string_view attribute);
  /// All titles have the same signs.
  SpriteRef GetCharaAttributeSprite(int ipId, int attributeId);
  /// One star: plain, silver after the first over-limit step, gold after the last, and rainbow for a card that has
  /// awakened, too.
  SpriteRef GetRaritySprite(int overlimitCount, bool isFullOverlimitAndAwakening);
  /// The badge that tells whether the card has awakened, and whether both of its routes are open.
  SpriteRef GetAwakeningSprite(const UserMemberCustom& userMember);

  // ---- pictures of the partners themselves

  /// Each card has one object, which lives as long as the game.
  static const MemberImage& GetImageData(int memberId);

  // ---- reading them beforehand, and freeing them

  void LoadSprite();
  void LoadCharaFace();
  void LoadCommonButton();
  void LoadCommonIcon();
  void LoadCommonThumbnail();
  void LoadCharaFrame();
  void LoadCharaAttribute();
  static void UnloadMemberImageList();
  /// Frees all atlases but that of the buttons.
  void UnloadAtlasExistButton();

 private:
  std::unique_ptr<SpriteAtlas> atlasCommonButton, atlasCommonIcon, atlasCommonThumbnail;
  std::vector<SpriteRef> spriteCharBg, spriteCharFrame, spriteCharAttribute;  // from the attribute 1 on
  std::map<int, SpriteRef> spriteRarityDict;                                  // by GameConfig::Member::StarType
  std::map<int, SpriteRef> spriteAwakening;
};

}  // namespace Model
}  // namespace Zeph
