#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/base/geometry.h"

namespace engine {

class CameraEffect;
class Material;
class Texture;
class View;
struct Sheet;
struct StackEntry;

/// What a graphic draws with. It takes the node's own units and gives the renderer batches of triangles.
class Brush {
 public:
  struct Vertex {
    float x, y;  // in the view
    float u, v;
    uint32_t color;  // premultiplied
  };
  struct Batch {
    Texture* texture = nullptr;  // without a texture and a sheet the batch is plain colour
    const Material* material = nullptr;
    Box clip;
    bool isSolid = false;  // nothing shines through
    Box bounds;
    std::vector<uint32_t> indices;
    Sheet* sheet = nullptr;
    bool isSpreading = false;  // a change in the sheet also changes the picture beside it, as a blur does
    bool IsFlat() const { return !texture && !sheet; }
  };

  /// One rectangle or mesh: where it lies, and all that it looks like as one number.
  struct Piece {
    Box bounds;
    size_t look = 0;
    friend bool operator==(const Piece&, const Piece&) = default;
  };

  explicit Brush(const View& drawnIn) : view(drawnIn) {}

  /// Begins with a ground of this colour. A clear one is none.
  void BeginPicture(Color ground);

  /// Answers whether anything of this graphic can be seen.
  bool Begin(const StackEntry& entry);

  /// A rectangle of a texture; uv from the top left, 0 to 1: left, top, right, bottom in `left, bottom, right,
  /// top`.
  void Picture(Texture& texture, const Box& place, const Box& uv, Color own = White);
  void Flat(const Box& place, Color own = White);
  /// Free triangles, for figures: points, texture places, three indexes a triangle.
  void Mesh(Texture& texture, std::span<const Vec2> points, std::span<const Vec2> uv,
            std::span<const uint16_t> triangles, Color own = White);

  /// What has been drawn on a sheet of its own, as a whole; the effect may be missing.
  void Show(Sheet& sheet, float alpha, const CameraEffect* effect);

  /// The graphic's colour, its cross-fade and its groups' alpha, as the vertices will carry it.
  Color Tint() const { return tint; }

  const std::vector<Vertex>& Vertices() const { return vertices; }
  const std::vector<Batch>& Batches() const { return batches; }
  const std::vector<Piece>& Pieces() const { return pieces; }

 private:
  void Rectangle(Texture* texture, const Box& place, const Box& uv, Color own);
  void Upright(Texture* texture, Box place, Box uv, uint32_t color);
  void Clear();
  /// The bounds of all pieces.
  Box Bounds() const;
  /// Covers everything behind it.
  bool IsSolid() const;
  void AddQuad(Batch& batch, const Vec2 (&corners)[4], const Box& uv, uint32_t color);
  /// The batch to which a piece of this look can be added without changing what covers what.
  Batch& BatchFor(Texture* texture, const Box& within, bool isSolid, const Box& bounds);
  /// Notes the vertices from here on as one piece.
  void AddPiece(const Batch& batch, size_t firstVertex);

  const View& view;
  Affine matrix;
  Color tint;
  Box clip;
  const Material* material = nullptr;
  std::vector<Vertex> vertices;
  std::vector<Batch> batches;
  std::vector<Piece> pieces;
};

}  // namespace engine
