#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/graphic.h"

namespace engine {

class Package;
class Texture;

/// A person in pieces, all in one texture: the whole body with the calm face, the part that each other face
/// changes, and the closing lids. A piece replaces what lies below it instead of covering it. Boxes and places
/// count from the top left, as a sprite's pixels do; one pixel of the texture is one unit of his canvas.
struct FigureParts {
  std::shared_ptr<Texture> texture;
  Vec2 canvas;
  Vec2 origin;           // what lies on the node's place, when he hangs in it
  Box body, face, eyes;  // windows on the canvas; without faces the last two are empty
  Vec2 whole;            // where the body lies in the texture

  struct FaceData {
    Vec2 open;          // the window around the face, with open eyes
    Vec2 half, closed;  // the window around the eyes
  };
  using FaceDataTable = std::map<std::string, FaceData, std::less<>>;
  FaceDataTable faces;

  /// None, and a line in the log, when the description can't be read or there is no texture.
  static std::shared_ptr<const FigureParts> Read(std::string_view json, std::shared_ptr<Texture> texture);
  /// Reads "figure.json" and "figure.png" out of anything that holds named files.
  template <class Bundle>
  static std::shared_ptr<const FigureParts> Read(const Bundle& bundle) {
    return Read(bundle.LoadBytes("figure.json"), bundle.LoadTexture("figure.png"));
  }
  /// Reads a figure that ships unpacked, for layouts. Its texture is read when it is first drawn.
  static std::shared_ptr<const FigureParts> Read(const Package& package, const std::string& person);
};

/// Shows a person on his canvas, which fills the node. He changes his face and blinks.
class LayeredFigure : public Graphic {
 public:
  enum class Lids { Open, Half, Closed };

  const std::shared_ptr<const FigureParts>& Parts() const { return parts; }
  void Show(std::shared_ptr<const FigureParts> next) { Change(parts, std::move(next)); }

  /// Makes the node as large as his canvas, and hangs him in it: with the node on the middle of the screen's lower
  /// edge he stands as stories show him.
  void Hang();

  /// A face that he doesn't have is the calm one, "Base".
  const std::string& Face() const { return face; }
  void SetFace(std::string name) { Change(face, std::move(name)); }
  Lids GetLids() const { return lids; }
  void SetLids(Lids next) { Change(lids, next); }

  /// How far up, on his canvas, he fades out towards the lower edge of his drawing: for who is seen down to there.
  void SetHem(float height) { Change(hem, height); }

  /// Without it the lids stay as they are.
  bool blinksByItself = true;

  void Draw(Brush& brush) override;

 protected:
  void OnEnable() override;

 private:
  Routine Blink();
  /// Draws a window of the canvas, from this place of the texture on, but leaves out a hole in it.
  void DrawAround(Brush& brush, const Box& window, Vec2 pixels, const Box& hole) const;
  void DrawPiece(Brush& brush, const Box& piece, Vec2 pixels, float alpha = 1) const;
  void DrawHem(Brush& brush) const;

  std::shared_ptr<const FigureParts> parts;
  std::string face = "Base";
  Lids lids = Lids::Open;
  float hem = 0;
};

}  // namespace engine
