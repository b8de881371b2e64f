#include "engine/figure/layered_figure.h"

#include <random>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/pictures/texture.h"
#include "engine/render/brush.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/store/json.h"
#include "engine/store/package.h"

namespace engine {
namespace {

using Json = nlohmann::json;

constexpr const char* calm = "Base";

Vec2 ReadPlace(const Json& json) { return {json.at(0), json.at(1)}; }

/// Left, top, width, height.
Box ReadBox(const Json& json) {
  const float left = json.at(0), top = json.at(1), width = json.at(2), height = json.at(3);
  return {left, top, left + width, top + height};
}

FigureParts ReadParts(const Json& json) {
  FigureParts parts;
  parts.canvas = ReadPlace(json.at("size"));
  parts.origin = ReadPlace(json.at("origin"));
  parts.body = ReadBox(json.at("body"));
  parts.whole = ReadPlace(json.at("picture"));
  if (!json.contains("faces")) return parts;
  parts.face = ReadBox(json.at("face"));
  parts.eyes = ReadBox(json.at("eyes"));
  for (const auto& [name, face] : json["faces"].items()) {
    parts.faces[name] = {ReadPlace(face.at("face")), ReadPlace(face.at("eyes2")), ReadPlace(face.at("eyes3"))};
  }
  if (!parts.faces.contains(calm)) throw std::runtime_error("has no calm face");
  return parts;
}

const ElementKind element("figure", [](ElementBuild& build) {
  auto& figure = build.node.Add<LayeredFigure>();
  const std::string person = build.Text("person");
  if (!person.empty()) figure.Show(FigureParts::Read(App::Get().package, person));
  const std::string face = build.Text("face", calm);
  if (figure.Parts() && face != calm && !figure.Parts()->faces.contains(face))
    build.Complain(person + " has no face \"" + face + "\"");
  figure.SetFace(face);
  figure.SetColor(build.Tint("color"));
});

const bool isReadAhead = Templates::AddReadAhead("person", [](const std::string& person) {
  if (const auto parts = FigureParts::Read(App::Get().package, person)) Texture::ReadAhead(parts->texture);
});

}  // namespace

std::shared_ptr<const FigureParts> FigureParts::Read(std::string_view json, std::shared_ptr<Texture> texture) {
  auto parts = std::make_shared<FigureParts>();
  const bool isRead = texture && Attempt("Figure", [&] { *parts = ReadParts(Json::parse(json)); });
  if (!isRead) return nullptr;
  parts->texture = std::move(texture);
  return parts;
}

std::shared_ptr<const FigureParts> FigureParts::Read(const Package& package, const std::string& person) {
  const std::string folder = "figures/" + person + "/";
  std::shared_ptr<const FigureParts> parts;
  Attempt("Figure " + person, [&] {
    const std::string json = package.Read(folder + "figure.json").value();
    const Vec2 size = ReadPlace(Json::parse(json).at("texture"));
    parts =
        Read(json, Texture::FromFile(folder + "figure.png", static_cast<int>(size.x), static_cast<int>(size.y)));
  });
  return parts;
}

void LayeredFigure::OnEnable() {
  Graphic::OnEnable();
  StopRoutines();
  if (blinksByItself) SetLids(Lids::Open);
  StartRoutine(Blink());
}

void LayeredFigure::Hang() {
  if (!parts) return;
  Node::Placement placement = node->GetPlacement();
  placement.pivot = {parts->origin.x / parts->canvas.x, 1 - parts->origin.y / parts->canvas.y};
  node->SetPlacement(placement);
  node->SetSize(parts->canvas);
}

Routine LayeredFigure::Blink() {
  while (true) {
    co_await Seconds(std::uniform_int_distribution(5, 11)(App::Get().random));
    for (const Lids next : {Lids::Half, Lids::Closed, Lids::Half, Lids::Open}) {
      if (!blinksByItself) break;
      SetLids(next);
      co_await Seconds(0.06);
    }
  }
}

void LayeredFigure::Draw(Brush& brush) {
  if (!parts) return;
  Box body = parts->body;
  body.top -= hem;
  DrawAround(brush, body, parts->whole, parts->face);
  if (hem > 0) DrawHem(brush);
  if (parts->faces.empty()) return;
  const auto found = parts->faces.find(face);
  const FigureParts::FaceData& shown =
      found == parts->faces.end() ? parts->faces.find(calm)->second : found->second;
  DrawAround(brush, parts->face, shown.open, parts->eyes);
  const Vec2 open = shown.open + Vec2{parts->eyes.left - parts->face.left, parts->eyes.bottom - parts->face.bottom};
  DrawPiece(brush, parts->eyes, lids == Lids::Open ? open : lids == Lids::Half ? shown.half : shown.closed);
}

void LayeredFigure::DrawAround(Brush& brush, const Box& window, Vec2 pixels, const Box& hole) const {
  if (hole.IsEmpty()) return DrawPiece(brush, window, pixels);
  const Box pieces[] = {{window.left, window.bottom, window.right, hole.bottom},
                        {window.left, hole.bottom, hole.left, hole.top},
                        {hole.right, hole.bottom, window.right, hole.top},
                        {window.left, hole.top, window.right, window.top}};
  for (const Box& piece : pieces) {
    DrawPiece(brush, piece, pixels + Vec2{piece.left - window.left, piece.bottom - window.bottom});
  }
}

/// In strips, each paler than the one above it.
void LayeredFigure::DrawHem(Brush& brush) const {
  constexpr int strips = 32;
  const float height = hem / strips;
  Box strip = parts->body;
  for (int i = 0; i < strips; ++i) {
    strip.bottom = parts->body.top - hem + static_cast<float>(i) * height;
    strip.top = strip.bottom + height;
    const float left = 1 - (static_cast<float>(i) + 0.5f) / strips;
    DrawPiece(brush, strip, parts->whole + Vec2{0, strip.bottom - parts->body.bottom},
              left * left * (3 - 2 * left));
  }
}

void LayeredFigure::DrawPiece(Brush& brush, const Box& piece, Vec2 pixels, float alpha) const {
  const Box rect = node->GetRect();
  const Vec2 scale{rect.Width() / parts->canvas.x, rect.Height() / parts->canvas.y};
  const Vec2 size{static_cast<float>(parts->texture->Width()), static_cast<float>(parts->texture->Height())};
  brush.Picture(*parts->texture,
                {rect.left + piece.left * scale.x, rect.top - piece.top * scale.y,
                 rect.left + piece.right * scale.x, rect.top - piece.bottom * scale.y},
                {pixels.x / size.x, pixels.y / size.y, (pixels.x + piece.Width()) / size.x,
                 (pixels.y + piece.Height()) / size.y},
                White.WithAlpha(alpha));
}

}  // namespace engine
