/*
 * Makes three pictures for each partner card in its first form: a thumb, the whole person and a
 * narrow strip. The drawings are read while the table is walked, so that a missing one is reported
 * with its card. The drawing work itself waits in a function that goes to the resources, beside a
 * text made of everything the card puts into the pictures.
 */
#include "pack/cards.h"

#include <pugixml.hpp>
#include <sstream>
#include <string>

#include "core/config/member.h"
#include "pack/archive.h"
#include "pack/files.h"
#include "pack/picture.h"
#include "pack/resources.h"
#include "pack/tables.h"
#include "pack/xml.h"

namespace pack {

namespace fs = std::filesystem;

namespace {

struct Drawing {
  fs::path file;
  std::string svg;
};

constexpr int THUMB = 256;

/// A seasonal card has a sheet of its season before the face.
std::string Thumb(const Drawing& face, const Drawing& season) {
  const Picture picture = DrawSvg(face.file, face.svg, THUMB, THUMB);
  if (!season.svg.empty()) Cover(picture, DrawSvg(season.file, season.svg, THUMB, THUMB), 0, 0);
  return Stored(picture);
}

/// The same drawing with another of its faces.
Drawing WithFace(Drawing person, const std::string& face) {
  pugi::xml_document drawing;
  ReadXml(person.file, person.svg, drawing);
  // For "smile" this shows "eyes1-smile" instead of "eyes1" and "face-smile" instead of
  // "face-Base". A part without such a group stays calm. For "Base" both faces are the same group,
  // which would end up hidden if it weren't skipped.
  for (const std::string part : {"eyes1", "face"}) {
    const auto group = [&](const std::string& id) {
      return drawing.document_element().find_child_by_attribute("g", "id", id.c_str());
    };
    auto other = group(part + "-" + face), calm = group(part == "face" ? "face-Base" : part);
    if (!other || other == calm) continue;
    other.remove_attribute("display");
    calm.append_attribute("display") = "none";
  }
  std::ostringstream text;
  drawing.save(text, "", pugi::format_raw);
  return {person.file, text.str()};
}

/// A whole drawing, this many pixels across.
std::string Whole(const Drawing& drawing, int pixels) {
  const auto [width, height] = SizeOfDrawing(drawing.file, drawing.svg);
  // The height follows from the proportions: 1000 by 1600 at 750 pixels across gives 1600 * 750 /
  // 1000 = 1200.
  return Stored(DrawSvg(drawing.file, drawing.svg, pixels, height * pixels / width));
}

/// From near, with some air over the hat; hardly wider than a strip, since a page shows five at once.
std::string Strip(const Drawing& drawing) {
  constexpr int width = 320, height = 800, air = 10;
  constexpr double across = 800;  // of the whole drawing
  const auto [drawnWidth, drawnHeight] = SizeOfDrawing(drawing.file, drawing.svg);
  // The left edge lies at (320 - 800) / 2 = -240, so the middle 320 of 800 pixels remain. A
  // drawing of 1000 by 1600 becomes 1280 high, and what lies below 800 is cut off.
  return Stored(DrawSvg(drawing.file, drawing.svg, width, height,
                        {(width - across) / 2, air, across, across * drawnHeight / drawnWidth}));
}

}  // namespace

void AddCards(const ShippedTables& tables, const fs::path& content, Resources& resources) {
  for (const Zeph::m_Member& card : tables.m_member) {
    const Zeph::GameConfig::Member::CardId id(card.member_id);
    if (id.form != 0) continue;
    const auto read = [&](const std::string& name) {
      const fs::path file = content / "art/people" / (name + ".svg");
      tables.Demand(card, fs::is_regular_file(file), "there is no drawing " + file.string());
      return Drawing{file, ReadFile(file)};
    };
    const Drawing person = read(card.pose_name), thumb = read(card.pose_name + "-thumb");
    // Season 0 has no sheet, 3 has the winter one, and each other season the summer one.
    const Drawing season = id.season == 0 ? Drawing() : read(id.season == 3 ? "seasons/winter" : "seasons/summer");
    // Holds copies, so it doesn't depend on this round of the loop. Taking the expression alone
    // spares a copy of the entire card.
    const auto make = [=, face = card.expression] {
      const Drawing shown = WithFace(person, face);
      return Archive({{"chara_s.png", Thumb(thumb, season)},
                      {"chara_ll.png", Whole(shown, 750)},
                      {"chara_l2.png", Strip(shown)}});
    };
    // The last text has to name whatever the pictures depend on: the face and all drawings, the
    // season's too.
    resources.Add({tables.Where(card), "asset_bundle/android/chara/" + std::to_string(card.member_id) + "_chara",
                   Kind::ASSET_BUNDLE, make,
                   DrawnBy() + " card 4 " + card.expression + thumb.svg + season.svg + person.svg});
  }
}

}  // namespace pack
