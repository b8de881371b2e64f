#include "pack/figure.h"

#include <pugixml.hpp>
#include <string_view>
#include <vector>

#include "engine/store/json.h"
#include "pack/archive.h"
#include "pack/arrange.h"
#include "pack/layers.h"
#include "pack/refusal.h"
#include "pack/xml.h"

namespace pack {

using nlohmann::json;

namespace {

constexpr std::string_view FACE = "face-";  // "face-smile" is the group of a face
constexpr const char* CALM = "Base";

constexpr int WIDTH = 1000, HEIGHT = 1600;  // everybody's measure
constexpr int SHOWN = 1376;                 // what lies deeper is under the edge of every screen
constexpr int LONGEST_SIDE = 2048;
/// What lies on the middle of the screen's lower edge while he speaks.
constexpr int ORIGIN_X = 528, ORIGIN_Y = 1050;

/// Draws a person with his calm face, and beside him what other faces change: the window around all of them, and
/// the one around the eyes for each moment of a blink. A piece holds all that one sees there, hair too. So nothing
/// lies over anything when the game puts them together, and the person can fade as one.
class FigureMaker {
 public:
  FigureMaker(const std::filesystem::path& drawing, const std::string& svg)
      : file(drawing), layers(DrawLayers(drawing, svg, WIDTH, SHOWN)) {}

  std::string Make() {
    about["size"] = {WIDTH, HEIGHT};
    about["origin"] = {ORIGIN_X, ORIGIN_Y};
    const bool hasFaces = layers.size() > 1;
    if (hasFaces) {
      AddFaces();
    } else {
      Add("/picture", LayerOf("body").place, {&LayerOf("body")});
      about["body"] = Numbers(LayerOf("body").place);
    }
    const std::string picture = LayOut();
    if (hasFaces) FindCalmFace();
    return Archive({{"figure.json", about.dump()}, {"figure.png", picture}});
  }

 private:
  struct Piece {
    json::json_pointer entry;  // gets the piece's place in the picture
    Picture picture;
  };

  static json Numbers(const Box& box) { return {box.x, box.y, box.width, box.height}; }

  const Layer& LayerOf(const std::string& name) const {
    const auto found = layers.find(name);
    if (found != layers.end()) return found->second;
    throw Refusal(file.string() + ": a person needs a group \"" + name + "\"");
  }

  /// With a pixel more on each side: a scaled picture is mixed from neighbours.
  void Add(const std::string& entry, const Box& window, const std::vector<const Layer*>& shown) {
    pieces.push_back({json::json_pointer(entry), Compose(window.Wider(), shown)});
  }

  void AddFaces() {
    Box body = LayerOf("body").place.With(LayerOf("hair-front").place);
    for (const auto& [name, layer] : layers) {
      if (name.starts_with("eyes")) eyes = eyes.With(layer.place);
      if (name.starts_with("eyes") || name.starts_with(FACE)) face = face.With(layer.place);
    }
    about.update({{"body", Numbers(body)}, {"face", Numbers(face)}, {"eyes", Numbers(eyes)}});
    Add("/picture", body, Posed(CALM, "eyes1"));
    for (const auto& [name, layer] : layers) {
      if (name.starts_with(FACE)) AddFace(name.substr(FACE.size()));
    }
  }

  void AddFace(const std::string& feeling) {
    const std::string entry = "/faces/" + feeling;
    const std::string open = "eyes1-" + feeling;
    if (feeling != CALM) Add(entry + "/face", face, Posed(feeling, layers.contains(open) ? open : "eyes1"));
    for (const std::string lids : {"eyes2", "eyes3"}) Add(entry + "/" + lids, eyes, Posed(feeling, lids));
  }

  std::vector<const Layer*> Posed(const std::string& feeling, const std::string& lids) const {
    return {&LayerOf("body"), &LayerOf(lids), &LayerOf(std::string(FACE) + feeling), &LayerOf("hair-front")};
  }

  std::string LayOut() {
    std::vector<Size> sizes;
    for (const Piece& piece : pieces) {
      sizes.push_back({cairo_image_surface_get_width(piece.picture.get()),
                       cairo_image_surface_get_height(piece.picture.get())});
    }
    const auto arrangement = Arrange(sizes, LONGEST_SIDE);
    if (!arrangement) throw Refusal(file.string() + ": its faces are too large for one texture");
    about["texture"] = {arrangement->size.width, arrangement->size.height};
    const Picture whole = EmptyPicture(arrangement->size.width, arrangement->size.height);
    for (size_t i = 0; i < pieces.size(); ++i) {
      const auto [x, y] = arrangement->places[i];
      Cover(whole, pieces[i].picture, x, y);
      about[pieces[i].entry] = {x + 1, y + 1};
    }
    return Stored(whole);
  }

  /// It is a part of the whole person.
  void FindCalmFace() {
    const int x = about["picture"][0], y = about["picture"][1];
    const int left = about["body"][0], top = about["body"][1];
    about["faces"][CALM]["face"] = {x + face.x - left, y + face.y - top};
  }

  std::filesystem::path file;
  std::map<std::string, Layer> layers;
  Box face, eyes;
  json about;
  std::vector<Piece> pieces;
};

}  // namespace

std::string MakeFigure(const std::filesystem::path& drawing, const std::string& svg) {
  return FigureMaker(drawing, svg).Make();
}

std::set<std::string> FacesOf(const std::filesystem::path& drawing, const std::string& svg) {
  pugi::xml_document document;
  ReadXml(drawing, svg, document);
  std::set<std::string> faces{CALM};
  for (const auto group : document.document_element().children("g")) {
    const std::string name = group.attribute("id").value();
    if (name.starts_with(FACE)) faces.insert(name.substr(FACE.size()));
  }
  return faces;
}

}  // namespace pack
