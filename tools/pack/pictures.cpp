/*
 * Makes image resources from the rows of pictures.csv, each a drawing or a part of one at a chosen
 * width. AddPictures checks the row and reads the drawing at once, so that faults in the table
 * show early, but leaves the drawing itself to a function that calls Draw with the Cut from
 * ReadCut.
 */
#include "pack/pictures.h"

#include <cmath>
#include <sstream>
#include <string>

#include "pack/files.h"
#include "pack/picture.h"
#include "pack/resources.h"
#include "pack/table.h"
#include "pack/xml.h"

namespace pack {

namespace fs = std::filesystem;

namespace {

/// A part of a drawing, in its units, and how many pixels across it gets.
struct Cut {
  double x = 0, y = 0, width = 0, height = 0;
  int pixels = 0;
};

Cut ReadCut(const Row& row, const std::array<int, 2>& size) {
  // An empty part means the whole drawing.
  Cut cut{0, 0, double(size[0]), double(size[1]), 0};
  if (const std::string& part = row["part"]; !part.empty()) {
    std::istringstream numbers(part);
    // Reaching the end rules out anything after the fourth number, even a space.
    const bool isRead = numbers >> cut.x >> cut.y >> cut.width >> cut.height && numbers.eof();
    const bool isInside = cut.x >= 0 && cut.y >= 0 && cut.x + cut.width <= size[0] && cut.y + cut.height <= size[1];
    if (!isRead || !isInside || cut.width <= 0 || cut.height <= 0) {
      row.Refuse("a part is \"left top width height\" within the drawing, which is " + std::to_string(size[0]) +
                 " x " + std::to_string(size[1]));
    }
  }
  cut.pixels = row.Number("width", 2048);
  return cut;
}

std::string Draw(const Row& row, const fs::path& drawing, const std::string& svg, const std::array<int, 2>& size,
                 const Cut& cut) {
  // A part of 100 x 50 at 20, 10 in a drawing of 400 x 300, made 200 pixels wide, has scale 2. The
  // picture is 200 x 100, and the drawing lies at -40, -20 with a size of 800 x 600.
  const double scale = cut.pixels / cut.width;
  const Picture picture = DrawSvg(drawing, svg, cut.pixels, static_cast<int>(std::lround(cut.height * scale)),
                                  {-cut.x * scale, -cut.y * scale, size[0] * scale, size[1] * scale});
  // A .png name gets the game's ready pixels too, not a PNG file.
  if (!row["resource"].ends_with(".jpg")) return Stored(picture);
  if (!IsOpaque(picture))
    row.Refuse("something shines through this part of the drawing, and a .jpg can't show that");
  return StoredJpeg(picture);
}

}  // namespace

void AddPictures(const fs::path& content, Resources& resources) {
  for (const Row& row : ReadTable(content / "pictures.csv", {"resource", "drawing", "part", "width"})) {
    const std::string ending = fs::path(row["resource"]).extension();
    if (ending != ".jpg" && ending != ".png") row.Refuse("a picture's name ends in .jpg or .png");
    const fs::path drawing = content / "art" / row["drawing"];
    if (!fs::is_regular_file(drawing)) row.Refuse("there is no drawing " + drawing.string());
    const std::string svg = ReadFile(drawing);
    const auto size = SizeOfDrawing(drawing, svg);
    const Cut cut = ReadCut(row, size);
    // Holds what decides the pixels and their format; of the resource's name that is just the
    // ending.
    const std::string ingredients = DrawnBy() + '|' + row["part"] + '|' + row["width"] + '|' + ending + svg;
    resources.Add({row.Where(), row["resource"], Kind::IMAGE, [=] { return Draw(row, drawing, svg, size, cut); },
                   ingredients});
  }
}

}  // namespace pack
