/*
 * Turns the rows of people.csv into two resources each: the drawn figure and its offsets. All
 * figures share one offsets text, made from offsets.csv before the loop. The map of faces that is
 * returned lets others check a wanted face with FaceFault.
 */
#include "pack/people.h"

#include <string>

#include "engine/base/number.h"
#include "engine/store/json.h"
#include "pack/figure.h"
#include "pack/files.h"
#include "pack/picture.h"
#include "pack/resources.h"
#include "pack/table.h"

namespace pack {

namespace fs = std::filesystem;
using nlohmann::json;

namespace {

/// Stays a text, as the game reads it.
const std::string& Real(const Row& row, std::string_view column) {
  const std::string& text = row[column];
  if (!engine::ReadNumber<double>(text)) row.Refuse("\"" + std::string(column) + "\" is a number such as -0.28");
  return text;
}

std::string Offsets(const fs::path& content) {
  json offsets;
  for (const Row& row : ReadTable(content / "offsets.csv", {"place", "x", "y", "scale"})) {
    // A row a, -0.28, 0, 1 becomes "a":{"offsetX":"-0.28","offsetY":"0","scale":"1"}. A later row
    // with the same place would replace it.
    offsets[row["place"]] = {
        {"offsetX", Real(row, "x")}, {"offsetY", Real(row, "y")}, {"scale", Real(row, "scale")}};
  }
  return offsets.dump();
}

}  // namespace

std::string FaceFault(const std::string& name, const std::set<std::string>& faces, const std::string& face) {
  if (faces.contains(face)) return "";
  std::string all;
  // For the faces x and y the message ends in "there are: x y".
  for (const std::string& other : faces) all += " " + other;
  return "\"" + name + "\" has no face \"" + face + "\"; there are:" + all;
}

FacesByName AddPeople(const fs::path& content, Resources& resources) {
  FacesByName facesOf;
  const std::string offsets = Offsets(content);
  for (const Row& row : ReadTable(content / "people.csv", {"name", "figure", "layouts"})) {
    const fs::path file = content / "art/people" / (row["name"] + ".svg");
    if (!fs::is_regular_file(file)) row.Refuse("there is no drawing " + file.string());
    const std::string drawing = ReadFile(file);
    const std::string& figure = row["figure"];
    // The key is the figure, whereas the drawing's file is found by the person's name.
    facesOf[figure] = FacesOf(file, drawing);
    // The function holds copies of the path and the drawing, since it may run after this loop has
    // ended. The text after it changes with the drawing and with the drawing library.
    resources.Add({row.Where(), "asset_bundle/android/personas/" + figure, Kind::ASSET_BUNDLE,
                   [=] { return MakeFigure(file, drawing); }, DrawnBy() + " figure 3 " + drawing,
                   row.IsYes("layouts") ? "figures/" + row["name"] + "/" : ""});
    resources.Add({row.Where(), "data/personas/" + figure, Kind::DATA, [offsets] { return offsets; }});
  }
  return facesOf;
}

}  // namespace pack
