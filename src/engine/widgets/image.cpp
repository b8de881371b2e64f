/*
 * Draws sprites and whole textures into a node's rectangle. The shared base decides between the
 * picture and a flat fill, and the two kinds supply the picture. A sprite is worked out in each
 * direction by itself: both are split into three pieces, and the pieces crossed give up to nine
 * rectangles, each with its part of the texture. Covering cuts the source pixels before that
 * split, a partial fill cuts the columns after it.
 */
#include "engine/widgets/image.h"

#include <array>

#include "engine/pictures/texture.h"
#include "engine/render/brush.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"

namespace engine {
namespace {

/// A stretch of one direction: where it begins and ends on the screen, and in the texture.
struct Piece {
  // Counted from the start of the rectangle, so a bleed before it makes this negative.
  float from = 0, to = 0;
  float firstPixel = 0, lastPixel = 0;
};
using Pieces = std::array<Piece, 3>;

struct Direction {
  // In units, while the two pixels below are places in the texture. The slices are measured from
  // the outer edge of the bleed, not from the body.
  float body, bleedBefore, bleedAfter, sliceBefore, sliceAfter;
  float firstPixel, lastPixel;
};

/// An edge, the middle, an edge. A sprite without slices is all middle.
Pieces Lay(const Direction& sprite, float length) {
  const float slices = sprite.sliceBefore + sprite.sliceAfter;
  if (slices == 0) {
    // The bleed grows with the body: a body of 100 with a bleed of 5 on both sides, laid over 200,
    // runs from -10 to 210.
    const float scale = sprite.body > 0 ? length / sprite.body : 0;
    return {
        Piece(),
        Piece{-sprite.bleedBefore * scale, length + sprite.bleedAfter * scale, sprite.firstPixel, sprite.lastPixel},
        Piece()};
  }
  const float from = -sprite.bleedBefore, to = length + sprite.bleedAfter;
  // Edges of 20 and 20 in a stretch of 30 get a factor of 0.75: each becomes 15 long and the
  // middle has no length.
  const float squeeze = std::min(1.f, (to - from) / slices);  // smaller than its edges: they share what there is
  const float left = from + sprite.sliceBefore * squeeze, right = to - sprite.sliceAfter * squeeze;
  const float size = sprite.body + sprite.bleedBefore + sprite.bleedAfter;
  const float pixelsPerUnit = (sprite.lastPixel - sprite.firstPixel) / size;
  const float leftPixel = sprite.firstPixel + sprite.sliceBefore * pixelsPerUnit;
  const float rightPixel = sprite.lastPixel - sprite.sliceAfter * pixelsPerUnit;
  // Stretched, the middle keeps half a pixel away from the edges, or they would smear into it.
  const float inset = right - left == size - slices ? 0 : std::min(0.5f, (rightPixel - leftPixel) / 2);
  return {Piece{from, left, sprite.firstPixel, leftPixel},
          Piece{left, right, leftPixel + inset, rightPixel - inset},
          Piece{right, to, rightPixel, sprite.lastPixel}};
}

/// Ends the whole at a place, inside whichever piece that is.
void EndAt(Pieces& pieces, float end) {
  // Length and pixels are cut by the same share, so what stays isn't squeezed: a piece from 0 to
  // 100 that ends at 25 keeps the first quarter of its pixels.
  for (Piece& piece : pieces) {
    if (piece.to <= end) continue;
    const float share = std::max(0.f, end - piece.from) / (piece.to - piece.from);
    piece.lastPixel = Lerp(piece.firstPixel, piece.lastPixel, share);
    piece.to = std::max(piece.from, end);
  }
}

/// The middle part of a picture that has the shape of a rectangle.
Box Cut(const Box& pixels, const Box& rect) {
  // The extent may run either way, hence the absolute sizes; the result keeps its direction.
  const float width = std::abs(pixels.Width()), height = std::abs(pixels.Height());
  if (rect.Width() <= 0 || rect.Height() <= 0) return pixels;
  // The largest part of that shape which still fits: 200 by 100 pixels for a square of 50 give a
  // scale of 2, so a quarter is cut off left and right and nothing above or below.
  const float scale = std::min(width / rect.Width(), height / rect.Height());
  const float shareX = (1 - rect.Width() * scale / width) / 2, shareY = (1 - rect.Height() * scale / height) / 2;
  return {Lerp(pixels.left, pixels.right, shareX), Lerp(pixels.bottom, pixels.top, shareY),
          Lerp(pixels.right, pixels.left, shareX), Lerp(pixels.top, pixels.bottom, shareY)};
}

// Call it once the picture is set: the native size can't be taken from a picture that isn't there.
template <class T>
void Place(ElementBuild& build, T& picture) {
  picture.SetColor(build.Tint("color"));
  picture.SetStaysClear(build.Flag("clear"));
  picture.catchesTouch = build.Flag("touch");
  if (build.Has("at") && !build.Has("size") && !build.Has("fill")) picture.SetNativeSize();
}

const ElementKind imageElement("image", [](ElementBuild& build) {
  auto& image = build.node.Add<Image>();
  image.SetSprite(build.Picture("sprite"));
  image.SetFillAmount(build.Number("amount", 1));
  image.SetCovering(build.OneOf("fit", {"cover"}) == "cover");
  Place(build, image);
});

const ElementKind rawElement("raw", [](ElementBuild& build) {
  auto& image = build.node.Add<RawImage>();
  // Takes the sprite's whole texture, not just the sprite's own pixels.
  if (const SpriteRef sprite = build.Picture("sprite")) image.SetTexture(sprite->texture);
  Place(build, image);
});

}  // namespace

// ---------------------------------------------------------------- both

void PictureGraphic::SetNativeSize() {
  if (HasPicture()) node->SetSize(NativeSize());
}

void PictureGraphic::Draw(Brush& brush) {
  if (HasPicture()) {
    DrawPicture(brush);
  } else if (!staysClear) {
    brush.Flat(node->GetRect());
  }
}

// ---------------------------------------------------------------- sprites

void Image::SetFillAmount(float share) { Change(fillAmount, std::clamp(share, 0.f, 1.f)); }

void Image::DrawPicture(Brush& brush) const {
  // The bleed on the left lies before 0, so a cut at 0 alone would leave it standing.
  if (fillAmount <= 0) return;
  const Box rect = node->GetRect();
  const auto& [left, top, right, bottom] = sprite->bleed;
  const Sprite::Edges& slices = sprite->slices;
  const Box pixels = isCovering ? Cut(sprite->pixels, rect) : sprite->pixels;
  const Direction across{sprite->body.x, left, right, slices.left, slices.right, pixels.left, pixels.right};
  const Direction down{sprite->body.y, top, bottom, slices.top, slices.bottom, pixels.bottom, pixels.top};

  // A bar keeps its rounded ends as long as both fit into what is filled.
  const float filled = rect.Width() * fillAmount;
  // The shortest length at which Lay doesn't squeeze the edges. The bleed lies outside the length
  // and comes off: slices of 24 and 24 with bleeds of 4 and 4 need 40.
  const float ends = std::min(rect.Width(), std::max(0.f, slices.left + slices.right - left - right));
  const bool isStretched = slices.left + slices.right > 0;
  // At a tenth of 200 such a bar is laid over 40 and then cut at 20, so its left end keeps its
  // shape. A sprite without slices across is laid over the full width and merely cut.
  Pieces columns = Lay(across, isStretched ? std::max(filled, ends) : rect.Width());
  if (fillAmount < 1) EndAt(columns, filled);
  const Pieces rows = Lay(down, rect.Height());

  Texture& texture = *sprite->texture;
  const Vec2 size{static_cast<float>(texture.Width()), static_cast<float>(texture.Height())};
  const auto plain = texture.ColorOf(sprite->Middle());
  for (const Piece& row : rows) {
    for (const Piece& column : columns) {
      // Rows count down from the top edge, so a row's end is the lower side of its place.
      const Box place{rect.left + column.from, rect.top - row.to, rect.left + column.to, rect.top - row.from};
      const bool isMiddle = &row == &rows[1] && &column == &columns[1];
      // With one colour known for the middle, that piece needs no texture.
      if (isMiddle && plain) {
        brush.Flat(place, *plain);
      } else {
        brush.Picture(texture, place,
                      {column.firstPixel / size.x, row.firstPixel / size.y, column.lastPixel / size.x,
                       row.lastPixel / size.y});
      }
    }
  }
}

// ---------------------------------------------------------------- textures

Vec2 RawImage::NativeSize() const {
  return {static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
}

void RawImage::DrawPicture(Brush& brush) const { brush.Picture(*texture, node->GetRect(), {0, 0, 1, 1}); }

}  // namespace engine
