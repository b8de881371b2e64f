/*
 * Turns text into textured rectangles in stages, each kept until something it depends on changes.
 * Shape reads the markup and builds the layout, Place fits that into the node's rectangle,
 * MakeQuads looks up the glyph pictures, and Draw hands them to the brush. Setters throw away just
 * the stages they touch: text, style and spacing go back to shaping, the fit to placing, colour,
 * outline and the number of shown signs to the quads. The stages are linked by isShaped, isPlaced
 * and quadScale, where 0 means that the quads must be made again.
 */
#include "engine/widgets/label.h"

#include <algorithm>
#include <cstdlib>
#include <tuple>

#include "engine/app.h"
#include "engine/pictures/texture.h"
#include "engine/platform/view.h"
#include "engine/render/brush.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/text/glyphs.h"
#include "engine/text/utf.h"

namespace engine {
namespace {

/// Larger letters are drawn at this size and stretched.
constexpr float largestPixels = 400;
constexpr float fixedPoint = 64;

// Leaves out the colour, which changes no letter's place.
bool IsSame(const TextStyle& a, const TextStyle& b) {
  const auto all = [](const TextStyle& s) { return std::tie(s.face, s.size, s.weight, s.lineHeight); };
  return all(a) == all(b);
}

/// What moves the node's origin onto a whole pixel, in its own units. Something turned or scaled has no such place.
Vec2 ToWholePixel(const Affine& matrix, const View& view) {
  const bool isUpright = matrix.m[0][0] == 1 && matrix.m[1][1] == 1 && matrix.m[0][1] == 0 && matrix.m[1][0] == 0;
  if (!isUpright) return {};
  const Vec2 pixel = view.ToPixel({matrix.place.x, matrix.place.y});
  // At 2 pixels a unit, an origin at pixel 10.3 is moved by -0.3 pixels, which is -0.15 units.
  return (Vec2{std::round(pixel.x), std::round(pixel.y)} - pixel) * (1 / view.PixelsPerUnit());
}

}  // namespace

Label::Label() : glyphs(Glyphs::Shared()) {}

// ---------------------------------------------------------------- what it shows

void Label::SetText(std::string next) {
  // A marked text may have the same plain string and still look different, so it is always
  // replaced.
  if (!marked && text == next) return;
  text = std::move(next);
  marked.reset();
  isShaped = false;
  MarkChanged();
}

void Label::SetText(MarkedText next) {
  if (marked == next) return;
  // Text() gives the plain part; Shape uses the marked one as long as it is there.
  text = ToUtf8(next.plain);
  marked = std::move(next);
  isShaped = false;
  MarkChanged();
}

MarkedText Label::Read(std::string_view text) {
  return ReadMarkup(text,
                    [](std::string_view name, Color& read) { return App::Get().styles.ReadColor(name, read); });
}

void Label::SetStyle(std::string_view name) { SetStyle(App::Get().styles.Text(name)); }

void Label::SetStyle(const TextStyle& next) {
  // Comes before the comparison, which ignores colour: a style that differs in nothing else still
  // takes effect, without shaping again.
  SetColor(next.color);
  if (IsSame(style, next)) return;
  style = next;
  isShaped = false;
  MarkChanged();
}

void Label::SetFontSize(float size) {
  TextStyle next = style;
  next.size = std::max(size, 1.f);
  // From size 20 with a line of 30 to size 30, the line becomes 45.
  next.lineHeight *= next.size / style.size;  // belongs to the size
  next.color = GetColor();
  SetStyle(next);
}

void Label::SetFit(const TextFit& next) {
  if (fit == next) return;
  // Wrapping and alignment matter only to placing and measuring, so the shaped text stays.
  fit = next;
  isPlaced = false;
  MarkChanged();
}

void Label::SetColor(Color next) {
  style.color = next;
  // Quads carry the opaque ink, while the alpha goes into the graphic's tint below. Fading a label
  // therefore doesn't make its quads anew; another hue does.
  if (ink != next.WithAlpha(1)) quadScale = 0;
  Change(ink, next.WithAlpha(1));
  Graphic::SetColor(White.WithAlpha(next.a));
}

void Label::ShowOnly(int signs) {
  if (shown == signs) return;
  shown = signs;
  quadScale = 0;
  MarkChanged();
}

void Label::SetOutline(float width, Color edge) {
  if (outlineWidth == width && outlineColor == edge) return;
  outlineWidth = width;
  outlineColor = edge;
  quadScale = 0;
  MarkChanged();
}

// ---------------------------------------------------------------- where it stands

void Label::Shape() const {
  if (isShaped) return;
  // Text that came marked wins over the plain flag, which decides only whether a string is read as
  // markup.
  layout = TextLayout(marked ? *marked : isPlain ? PlainText(text) : Read(text), style, spacing);
  isShaped = true;
  isPlaced = false;
}

void Label::Place() const {
  // Must come first, since shaping anew clears isPlaced.
  Shape();
  const Box rectangle = node->GetRect();
  if (isPlaced && room == rectangle) return;
  room = rectangle;
  layout.Place(room, fit);
  isPlaced = true;
  quadScale = 0;
}

Vec2 Label::PreferredSize(float width) const {
  // Needs no rectangle, so a layout group can ask for the size before it has settled one.
  Shape();
  return layout.Measure(fit.wraps ? width : 0, fit.keepsPhrases);
}

int Label::SignCount() const {
  Shape();
  return layout.SignCount();
}

int Label::LineCount() const {
  // Lines depend on the rectangle, so shaping alone isn't enough here.
  Place();
  return layout.LineCount();
}

Box Label::CharacterBox(int index) const {
  Place();
  return layout.CharacterBox(index);
}

// ---------------------------------------------------------------- drawing

void Label::Draw(Brush& brush) {
  Place();
  const View& view = App::Get().view;
  const double moment = App::Get().GameTime();
  glyphs->CheckPages();
  // The generation is compared after CheckPages, so that a change made there already counts for
  // this frame.
  if (quadScale != view.PixelsPerUnit() || quadGeneration != glyphs->Generation()) MakeQuads(moment);
  // Added while drawing instead of being stored, so a label that moves keeps its quads.
  const Vec2 step = ToWholePixel(node->WorldMatrix(), view);
  for (const Quad& quad : quads) {
    // Quads kept from an earlier frame don't pass through Find again, so their pages are reported
    // here with the present moment.
    glyphs->KeepPage(quad.page, moment);
    const Box place{quad.place.left + step.x, quad.place.bottom + step.y, quad.place.right + step.x,
                    quad.place.top + step.y};
    brush.Picture(glyphs->PageTexture(quad.page), place, quad.uv, quad.color);
  }
}

/// Outlines lie below all letters: one letter's edge never covers another.
void Label::MakeQuads(double moment) {
  quads.clear();
  quadScale = App::Get().view.PixelsPerUnit();
  if (outlineWidth > 0) AddQuads(outlineWidth, moment);
  AddQuads(0, moment);
  quadGeneration = glyphs->Generation();
}

void Label::AddQuads(float outline, double moment) {
  // Sorting starts here, at this pass's own quads. Sorting all of them would mix the outlines in
  // among the letters.
  const size_t first = quads.size();
  for (const TextLayout::Glyph& glyph : layout.Glyphs()) {
    if (glyph.sign >= shown) continue;  // nor is it drawn before: a long message would take too much of one frame
    const TextLayout::Run& run = layout.Runs()[glyph.run];
    const float size = run.size * layout.Scale();
    const float pixels = std::min(size * quadScale, largestPixels);
    // Units for one pixel of the glyph's picture. A size of 300 at 2 pixels a unit would need 600
    // pixels; it gets 400, each 0.75 units wide.
    const float unit = size / pixels;
    // Square signs go to the nearest pixel, as their strokes do; narrow ones would stand unevenly, so they may
    // begin at a quarter of one.
    const float x = glyph.place.x * quadScale;
    // A narrow sign at 10.6 starts at pixel 10 with a quarter of 0.5; a wide one goes to 11. Four
    // steps keep down the number of pictures for one letter.
    const float left = glyph.isWide ? std::round(x) : std::floor(x);
    const float quarter = glyph.isWide ? 0 : std::floor((x - left) * 4) / 4;
    const Glyphs::Picture& picture =
        glyphs->Find({run.font, glyph.id, static_cast<int>(pixels * fixedPoint),
                      static_cast<int>(quarter * fixedPoint), static_cast<int>(outline / unit * fixedPoint)},
                     moment);
    if (picture.page < 0) continue;
    // The height is rounded for both kinds, so letters placed at the same height stay on one line.
    const Vec2 origin{left / quadScale, std::round(glyph.place.y * quadScale) / quadScale};
    const Box& around = picture.pixels;
    const Box place{origin.x + around.left * unit, origin.y + around.bottom * unit, origin.x + around.right * unit,
                    origin.y + around.top * unit};
    // The outline pass uses one colour throughout; in the letter pass a run's own colour goes
    // before the ink.
    quads.push_back({picture.page, place, picture.uv, outline > 0 ? outlineColor : run.color.value_or(ink)});
  }
  // One page after the other: each change of texture costs the renderer a call.
  std::stable_sort(quads.begin() + static_cast<std::ptrdiff_t>(first), quads.end(),
                   [](const Quad& a, const Quad& b) { return a.page < b.page; });
}

// ---------------------------------------------------------------- in layouts

namespace {

TextStyle ReadStyle(const ElementBuild& build) {
  // The named style comes first and single attributes override it. Unlike SetFontSize, a font size
  // given here leaves the line height as it is.
  TextStyle style = build.Has("style") ? build.templates.styles.Text(build.Text("style")) : TextStyle();
  const std::string face = build.OneOf("face", {"serif", "sans"});
  if (!face.empty()) style.face = face == "serif" ? TextStyle::Face::Serif : TextStyle::Face::Sans;
  style.size = build.Number("font-size", style.size);
  style.weight = static_cast<int>(build.Number("weight", static_cast<float>(style.weight)));
  style.lineHeight = build.Number("line", style.lineHeight);
  style.color = build.Tint("color", style.color);
  return style;
}

/// Attributes have no line ends of their own: "\n" stands for one.
std::string ReadLines(std::string text) {
  for (size_t at = text.find("\\n"); at != std::string::npos; at = text.find("\\n", at)) {
    text.replace(at, 2, 1, '\n');
  }
  return text;
}

/// outline="2 shiro"
void ReadOutline(Label& label, const ElementBuild& build) {
  const std::string outline = build.Text("outline");
  const size_t space = outline.find(' ');
  Color edge = Black;
  if (space != std::string::npos && !build.templates.styles.ReadColor(outline.substr(space + 1), edge)) {
    build.Complain("there is no colour for the outline \"" + outline + "\"");
  }
  // The number ends at the space: "2 shiro" gives a width of 2, and the name after the space was
  // looked up above. Without a space the edge is black.
  label.SetOutline(std::strtof(outline.c_str(), nullptr), edge);
}

const ElementKind element("label", [](ElementBuild& build) {
  Label& label = build.node.Add<Label>();
  label.SetStyle(ReadStyle(build));
  label.SetText(ReadLines(build.Text("text")));
  label.SetSpacing(build.Number("spacing"));
  label.SetFit({build.Align(TextFit().align), build.Flag("wrap"), build.Flag("cut"), build.Number("smallest")});
  if (build.Has("outline")) ReadOutline(label, build);
});

}  // namespace
}  // namespace engine
