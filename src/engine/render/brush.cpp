/*
 * Turns what graphics draw into vertices, batches of indexes and pieces that can be compared with
 * the last picture. BeginPicture empties the lists and lays the ground; Begin then sets tint,
 * clip, matrix and material for one graphic, and the drawing calls that follow use them. Upright
 * rectangles are cut to the clip here, while turned ones and meshes leave that to the batch's
 * clip. A rectangle or mesh asks BatchFor for its batch, Show makes one of its own, and both end
 * in AddPiece, so pieces stand in the order of drawing.
 */
#include "engine/render/brush.h"

#include <functional>
#include <string_view>

#include "engine/pictures/material.h"
#include "engine/pictures/texture.h"
#include "engine/platform/view.h"
#include "engine/render/sheet.h"
#include "engine/scene/camera.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/stack.h"

namespace engine {
namespace {

constexpr Box wholeTexture{0, 0, 1, 1};

// Red lies in the lowest byte and alpha in the highest, so color >> 24 reads alpha elsewhere. Full
// red at half alpha becomes 128 in both: 0x80000080.
uint32_t Premultiplied(Color color) {
  const float alpha = std::clamp(color.a, 0.f, 1.f);
  const auto byte = [](float part) { return static_cast<uint32_t>(std::lround(std::clamp(part, 0.f, 1.f) * 255)); };
  return byte(color.r * alpha) | byte(color.g * alpha) << 8 | byte(color.b * alpha) << 16 | byte(alpha) << 24;
}

bool IsWithin(const Box& inner, const Box& outer) { return Box::Common(inner, outer) == inner; }

/// Cuts one direction of a picture down to a window; the texture follows.
void Cut(float& low, float& high, float& uvLow, float& uvHigh, float from, float to) {
  // Taken before low and high move. From 0 to 100 with uv 0 to 1, a window from 25 on gives uvLow
  // 0.25.
  const float uvPerUnit = (uvHigh - uvLow) / (high - low);
  if (low < from) uvLow += (from - low) * uvPerUnit;
  if (high > to) uvHigh -= (high - to) * uvPerUnit;
  low = std::max(low, from);
  high = std::min(high, to);
}

/// Of anything that has places.
template <class Points>
Box BoundsOf(const Points& points) {
  Box bounds{points[0].x, points[0].y, points[0].x, points[0].y};
  for (const auto& p : points) bounds = Box::Around(bounds, {p.x, p.y, p.x, p.y});
  return bounds;
}

}  // namespace

void Brush::BeginPicture(Color ground) {
  Clear();
  matrix = {};
  tint = ground;
  clip = view.Bounds();
  material = nullptr;
  Flat(clip);
}

bool Brush::Begin(const StackEntry& entry) {
  const Graphic& graphic = *entry.graphic;
  material = graphic.GetMaterial().get();
  // A mask's cover keeps the colour that its material was given.
  const bool isCover = material && material->kind == "mask";
  tint = isCover ? material->Get("_Color", graphic.Tint()) : graphic.Tint();
  tint.a *= entry.alpha * graphic.CrossFade();
  clip = entry.clip;
  // After false the matrix is still that of an earlier graphic, so nothing may be drawn for this
  // one.
  if (tint.a <= 0 || clip.IsEmpty()) return false;
  matrix = graphic.node->WorldMatrix();
  if (entry.camera) matrix = entry.camera->Sight() * matrix;
  return true;
}

void Brush::Picture(Texture& texture, const Box& place, const Box& uv, Color own) {
  Rectangle(&texture, place, uv, own);
}

void Brush::Flat(const Box& place, Color own) { Rectangle(nullptr, place, wholeTexture, own); }

void Brush::Rectangle(Texture* texture, const Box& place, const Box& uv, Color own) {
  const uint32_t color = Premultiplied(tint * own);
  if (color >> 24 == 0 || place.IsEmpty()) return;
  const Vec2 corners[] = {matrix.Apply(Vec2{place.left, place.bottom}),
                          matrix.Apply(Vec2{place.right, place.bottom}), matrix.Apply(Vec2{place.right, place.top}),
                          matrix.Apply(Vec2{place.left, place.top})};
  const Box bounds = BoundsOf(corners);
  // IsReadable is asked last because asking notes an unread file for loading, and a picture
  // outside the clip needn't be read.
  if (Box::Common(bounds, clip).IsEmpty() || (texture && !texture->IsReadable())) return;
  const bool isUpright = corners[0].y == corners[1].y && corners[1].x == corners[2].x;
  if (!isUpright) {
    // One that needs no cutting takes the view's bounds as its clip, the same as upright ones, so
    // that they can share a batch.
    Batch& batch = BatchFor(texture, IsWithin(bounds, clip) ? view.Bounds() : clip, false, bounds);
    return AddQuad(batch, corners, uv, color);
  }
  Box turned = uv;  // a mirrored picture shows its texture from the other side
  if (corners[0].x > corners[1].x) std::swap(turned.left, turned.right);
  if (corners[0].y > corners[3].y) std::swap(turned.bottom, turned.top);
  Upright(texture, bounds, turned, color);
}

/// Cutting here instead of in the renderer keeps everything of one texture in one batch, whatever windows there
/// are.
void Brush::Upright(Texture* texture, Box place, Box uv, uint32_t color) {
  Cut(place.left, place.right, uv.left, uv.right, clip.left, clip.right);
  // uv.top belongs to the lower edge, as in AddQuad, so it goes with place.bottom.
  Cut(place.bottom, place.top, uv.top, uv.bottom, clip.bottom, clip.top);
  if (place.IsEmpty()) return;
  const bool isSolid = !material && color >> 24 == 255 && (!texture || texture->IsOpaque());
  if (isSolid && IsWithin(view.Bounds(), place)) Clear();  // what lies below can't be seen
  AddQuad(
      BatchFor(texture, view.Bounds(), isSolid, place),
      {{place.left, place.bottom}, {place.right, place.bottom}, {place.right, place.top}, {place.left, place.top}},
      uv, color);
}

void Brush::Mesh(Texture& texture, std::span<const Vec2> points, std::span<const Vec2> uv,
                 std::span<const uint16_t> triangles, Color own) {
  const uint32_t color = Premultiplied(tint * own);
  if (color >> 24 == 0 || points.empty() || !texture.IsReadable()) return;
  const auto first = static_cast<uint32_t>(vertices.size());
  for (size_t i = 0; i < points.size(); ++i) {
    const Vec2 p = matrix.Apply(points[i]);
    vertices.push_back({p.x, p.y, uv[i].x, uv[i].y, color});
  }
  // The vertices go in first because the bounds are measured on them after the matrix; the clip is
  // left to the renderer, as triangles aren't cut here.
  Batch& batch = BatchFor(&texture, clip, false, BoundsOf(std::span(vertices).subspan(first)));
  // Indexes count from the mesh's own first point: index 2 in a mesh that starts at vertex 40
  // becomes 42.
  for (const uint16_t index : triangles) batch.indices.push_back(first + index);
  AddPiece(batch, first);
}

void Brush::Show(Sheet& sheet, float alpha, const CameraEffect* effect) {
  const bool isSpreading = effect && effect->reach != CameraEffect::Reach::Place;
  const Box all = view.Bounds();
  // An effect that spreads can colour pixels beside what the sheet holds, so it gets the whole
  // view.
  const Box place = isSpreading ? all : Box::Common(all, sheet.brush.Bounds());
  const uint32_t color = Premultiplied(White.WithAlpha(alpha));
  if (color >> 24 == 0 || place.IsEmpty() || sheet.brush.pieces.empty()) return;
  const bool isSolid = color >> 24 == 255 && sheet.brush.IsSolid();
  if (isSolid) Clear();
  // AddPiece reads this member too, so the piece's look includes the effect.
  material = effect ? &effect->GetMaterial() : nullptr;
  sheet.isBlurred = effect && effect->reach == CameraEffect::Reach::Glow;
  Batch& batch = batches.emplace_back(Batch{nullptr, material, all, isSolid, place, {}, &sheet, isSpreading});
  // A texture that was drawn into begins at its lower edge.
  const auto across = [&](float x) { return x / view.Seen().x + 0.5f; };
  const auto up = [&](float y) { return y / view.Seen().y + 0.5f; };
  AddQuad(
      batch,
      {{place.left, place.bottom}, {place.right, place.bottom}, {place.right, place.top}, {place.left, place.top}},
      {across(place.left), up(place.top), across(place.right), up(place.bottom)}, color);
}

Box Brush::Bounds() const {
  Box bounds;
  for (const Batch& batch : batches) Damage::Include(bounds, Box::Common(batch.bounds, batch.clip));
  return bounds;
}

bool Brush::IsSolid() const {
  // The first piece since Clear made the first batch, so the two belong together.
  return !batches.empty() && batches.front().isSolid && IsWithin(view.Bounds(), pieces.front().bounds);
}

void Brush::Clear() {
  vertices.clear();
  batches.clear();
  pieces.clear();
}

/// Each batch costs as much as some thousand pixels, so pictures and words that alternate become one of each: a
/// batch takes whatever would lie over nothing that came after it.
Brush::Batch& Brush::BatchFor(Texture* texture, const Box& within, bool isSolid, const Box& bounds) {
  // From the newest back: with a picture, a word and the same picture again, the last joins the
  // first unless it overlaps the word's bounds. The match is tested before the overlap, because
  // within one batch later triangles still come out on top.
  for (size_t i = batches.size(); i > 0; --i) {
    Batch& batch = batches[i - 1];
    if (batch.texture == texture && batch.material == material && batch.clip == within &&
        batch.isSolid == isSolid && !batch.sheet) {
      batch.bounds = Box::Around(batch.bounds, bounds);
      return batch;
    }
    if (!Box::Common(batch.bounds, bounds).IsEmpty()) break;
  }
  // The reference holds only until the next batch is added, as the list may move.
  return batches.emplace_back(Batch{texture, material, within, isSolid, bounds, {}, nullptr, false});
}

void Brush::AddQuad(Batch& batch, const Vec2 (&corners)[4], const Box& uv, uint32_t color) {
  const auto first = static_cast<uint32_t>(vertices.size());
  vertices.push_back({corners[0].x, corners[0].y, uv.left, uv.top, color});
  vertices.push_back({corners[1].x, corners[1].y, uv.right, uv.top, color});
  vertices.push_back({corners[2].x, corners[2].y, uv.right, uv.bottom, color});
  vertices.push_back({corners[3].x, corners[3].y, uv.left, uv.bottom, color});
  for (const uint32_t corner : {0, 1, 2, 0, 2, 3}) batch.indices.push_back(first + corner);
  AddPiece(batch, first);
}

// Everything from firstVertex to the end counts as the piece, so it has to be noted before further
// vertices follow.
void Brush::AddPiece(const Batch& batch, size_t firstVertex) {
  const std::span<const Vertex> own(vertices.begin() + static_cast<std::ptrdiff_t>(firstVertex), vertices.end());
  size_t look = std::hash<std::string_view>()({reinterpret_cast<const char*>(own.data()), own.size_bytes()});
  // A sheet counts by its address alone; changes inside it are found by the painter, which
  // compares the sheet's own pieces.
  const size_t picture = batch.texture ? batch.texture->Look() : std::hash<const Sheet*>()(batch.sheet);
  for (const size_t part : {picture, material ? material->Look() : 0}) {
    look = look * 1000003 ^ part;
  }
  pieces.push_back({Box::Common(BoundsOf(own), batch.clip), look});
}

}  // namespace engine
