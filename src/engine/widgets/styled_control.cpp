/*
 * Dresses a control from the style sheet: a sheet on the node itself, and icons and words on a
 * content node above it. Dress reads a style as a whole, choosing pictures, then fonts and
 * colours, then places, and ends in Show, which picks the look of the present state. Texts, icons
 * and sprites may be set before there is a style; texts and icon names are kept until Dress can
 * use them. Setters called later renew just the steps they touch.
 */
#include "engine/widgets/styled_control.h"

#include <utility>

#include "engine/app.h"
#include "engine/scene/template.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/look.h"
#include "engine/widgets/touch_field.h"

namespace engine {
namespace {

constexpr float smallestText = 22;

/// Pictures of one part are named alike: button-quiet-normal, button-quiet-pressed.
SpriteRef ForState(const SpriteRef& normal, std::string_view state) {
  // From "button-quiet-normal" and "pressed" comes "button-quiet-pressed". A name with another
  // ending, or a picture that doesn't exist, gives null, and Show then tints the normal picture
  // instead.
  constexpr std::string_view ending = "normal";
  if (!normal || !normal->name.ends_with(ending)) return nullptr;
  const std::string name = normal->name.substr(0, normal->name.size() - ending.size()) + std::string(state);
  const Sprites& sprites = App::Get().sprites;
  return sprites.Has(name) ? sprites.Find(name) : nullptr;
}

void PlaceIcon(Image& icon, float x, float size, float up = 0) {
  // A positive x counts from the left end, a negative one from the right, and 0 means the middle.
  // The size is a width and the height follows: a body of 48 by 24 at size 32 becomes 32 by 16.
  // Size 0 keeps the picture's own size.
  const Vec2 body = icon.GetSprite() ? icon.GetSprite()->body : Vec2{};
  const float scale = size > 0 && body.x > 0 ? size / body.x : 1;
  const Vec2 anchor{x == 0 ? 0.5f : x > 0 ? 0.f : 1.f, 0.5f};
  icon.node->SetPlacement({anchor, anchor, {0.5f, 0.5f}, {x, up}, body * scale});
}

void PlaceWords(Label& words, float left, float right, float up, Vec2 align) {
  words.SetFit({.align = align, .wraps = false, .cutsOff = true, .smallest = smallestText});
  // The node spans its parent less both margins: 80 and 12 shift the middle by 34 and take 92 off
  // the width.
  words.node->SetPlacement({{0, 0}, {1, 1}, {0.5f, 0.5f}, {(left - right) / 2, up}, {-left - right, 0}});
}

}  // namespace

Node& StyledControl::Content() {
  if (!content) {
    content = node->AddChild("Content").FillParent();
    // Pressing moves the content and leaves the sheet on the node where it is.
    motion.moved = content;
  }
  return *content;
}

// ---------------------------------------------------------------- what it carries

void StyledControl::SetStyle(const std::string& name) {
  if (name == style) return;
  style = name;
  Dress();
}

void StyledControl::Write(Ref<Label>& part, const char* name, const std::string& text) {
  // A part that doesn't exist counts as empty, so writing an empty text doesn't make a label.
  if (part ? part->Text() == text : text.empty()) return;
  const bool isNew = !part;
  if (isNew) part = Content().AddChild(name).Add<Label>();
  part->SetText(text);
  // Without a style the text is just stored; Dress gives it font and place later.
  if (style.empty()) return;
  const Look look(Kind(), WornStyle());
  if (isNew) DressWords(look);
  // Needed even for an old label, since a text that appears, vanishes or changes its width can
  // move its neighbours.
  Arrange(look);
}

void StyledControl::SetIcon(const std::string& name) {
  iconName = name;
  if (style.empty()) return;
  const Look look(Kind(), WornStyle());
  DressIcons(look);
  Arrange(look);
}

void StyledControl::SetSprite(SpriteRef normal) {
  if (!image) {
    image = node->GetOrAdd<Image>();
    image->SetStaysClear(true);
  }
  // Both lookups read normal, so it may be moved from only after them.
  sprites[1] = ForState(normal, "pressed");
  sprites[2] = ForState(normal, "disabled");
  sprites[0] = std::move(normal);
  // Show leaves the image alone when there is no normal sprite, so the old picture has to be taken
  // off here.
  if (!sprites[0]) image->SetSprite(nullptr);
  Show(GetState());
}

void StyledControl::SetDimmed(bool sheet, bool words) {
  isSheetDimmed = sheet;
  areWordsDimmed = words;
  Show(GetState());
}

// ---------------------------------------------------------------- the style

void StyledControl::Dress() {
  if (style.empty()) return;
  const Look look(Kind(), WornStyle());
  tints[1] = look.Tint("pressed");
  tints[2] = look.Tint("disabled");
  node->GetOrAdd<TouchField>().catchesTouch = look.Text("touch") != "false";
  motion.sink = look.Number("sink");
  motion.scale = look.Number("scale", 1);
  // A picture of the page's own stays under a style that has none.
  if (look.Has("sheet") || wearsSheet) SetSprite(look.Picture("sheet"));
  // Remembers that the sheet came from a style, so that a following style without one takes it off
  // again.
  wearsSheet = look.Has("sheet");
  DressIcons(look);
  DressWords(look);
  DressParts(look);
  // Comes after the words are dressed, because it measures the note in its font.
  Arrange(look);
  Show(GetState());
}

void StyledControl::DressIcons(const Look& look) {
  const auto show = [this](Ref<Image>& part, const char* name, SpriteRef picture) {
    // No node is made for a missing picture, but a part that already exists is emptied.
    if (!part && !picture) return;
    if (!part) part = Content().AddChild(name).Add<Image>();
    part->SetStaysClear(true);
    part->SetSprite(std::move(picture));
  };
  SpriteRef picture = look.Picture("icon");
  if (!picture && !iconName.empty()) {
    const Sprites& all = App::Get().sprites;
    // The name "letter" with the default "ink" is looked up as "icon-letter-ink" first, and as
    // plain "letter" when there is no such picture.
    const std::string tinted = "icon-" + iconName + "-" + look.Text("icons", "ink");
    picture = all.Find(all.Has(tinted) ? tinted : iconName);
  }
  show(icon, "Icon", std::move(picture));
  show(end, "End", look.Picture("end"));
}

void StyledControl::DressWords(const Look& look) {
  ink = look.Tint("ink", Black);
  inkOff = look.Tint("ink-off", ink);
  const auto write = [&](const Ref<Label>& part, const char* type, Color color) {
    if (!part) return;
    part->SetStyle(look.Text(type, "button"));
    part->SetColor(color);
  };
  // Records the state these colours are for, so that the Show that follows doesn't take it for a
  // change.
  wereWordsOff = AreWordsOff();
  write(label, "text", wereWordsOff ? inkOff : ink);
  write(number, "number", look.Tint("number-ink", ink));
  write(note, "note", look.Tint("note-ink", ink));
}

void StyledControl::Arrange(const Look& look) {
  const auto hasText = [](const Ref<Label>& part) { return part && !part->Text().empty(); };
  const bool isAligned = look.Has("align");
  const bool hasIcon = (icon && icon->GetSprite()) || hasText(number);
  const float iconAt = look.Number("icon-at"), iconUp = look.Number("icon-up");
  // An icon without words beside it stands in the middle, unless the style sets an alignment.
  if (icon) PlaceIcon(*icon, isAligned || hasText(label) ? iconAt : 0, look.Number("icon-size"), iconUp);
  if (end) PlaceIcon(*end, -look.Number("end-at"), look.Number("end-size"));
  if (number) {
    number->SetFit({.align = {0.5f, 0.5f}, .wraps = false});
    // The number is centred on the icon's place: with icon-at 40 its box runs from 0 to 80.
    number->node->SetPlacement({{0, 0}, {0, 1}, {0.5f, 0.5f}, {iconAt, 0}, {2 * iconAt, 0}});
  }

  const float right = look.Number("text-end", 12);
  const float left = isAligned || hasIcon ? look.Number("text-at", right) : right;
  const float noteDown = look.Number("note-down");
  // A note-down of 0 puts the note on the label's line, at the right; a positive one puts it that
  // far below the middle.
  const bool isNoteBeside = hasText(note) && noteDown == 0, isNoteBelow = hasText(note) && noteDown > 0;
  Vec2 align{hasIcon ? 0 : 0.5f, 0.5f};
  ReadAlign(look.Text("align"), align);
  if (note) PlaceWords(*note, left, right, -noteDown, noteDown > 0 ? align : Vec2{1, 0.5f});
  if (!label) return;
  // The label gives up the note's width and a gap of 12, so a note 60 wide costs it 72.
  const float taken = isNoteBeside ? note->PreferredSize().x + 12 : 0;
  PlaceWords(*label, left, right + taken, isNoteBelow || iconUp != 0 ? look.Number("text-up") : 0, align);
}

bool StyledControl::AreWordsOff() const { return GetState() == State::Disabled || areWordsDimmed; }

void StyledControl::Show(State next) {
  const bool isOff = next == State::Disabled || isSheetDimmed;
  // The state serves as an index into sprites and tints: 1 is pressed, 2 is disabled. A dimmed
  // sheet borrows the disabled look, while the motion below still follows the real state.
  const auto look = static_cast<size_t>(isOff ? State::Disabled : next);
  if (image && sprites[0]) {
    // A state's own picture is shown untinted; the normal one standing in for it takes the state's
    // tint.
    image->SetSprite(sprites[look] ? sprites[look] : sprites[0]);
    image->SetColor(sprites[look] ? White : tints[look]);
  }
  // An icon without a sheet is all there is to press.
  const Color tint = isOff ? White.WithAlpha(pale) : image ? White : tints[look];
  for (const Ref<Image>& part : {icon, end}) {
    if (part) part->SetColor(tint);
  }
  // Only a change counts: a page may have given its words another colour, which they get back.
  if (label && !style.empty() && std::exchange(wereWordsOff, AreWordsOff()) != AreWordsOff()) {
    // By now wereWordsOff holds the new state. On switching off, the label's present colour is
    // kept as the one to return to.
    if (wereWordsOff) ink = label->GetColor();
    label->SetColor(wereWordsOff ? inkOff : ink);
  }
  motion.Show(*this, next == State::Pressed);
}

// ---------------------------------------------------------------- from a layout

void StyledControl::Build(ElementBuild& build) {
  // What the layout nests in the control goes into the content, and so moves with it under a
  // press.
  build.inside = &Content();
  // The sprite goes on before the style, so a style with a sheet replaces it and one without
  // leaves it.
  if (build.Has("sprite")) SetSprite(build.Picture("sprite"));
  // Set directly, as SetStyle below draws the icon while dressing.
  iconName = build.Text("icon");
  if (build.Has("style")) SetStyle(build.Text("style"));
  if (build.Has("text")) SetText(build.Text("text"));
  if (build.Has("note")) SetNote(build.Text("note"));
  if (build.Has("number")) SetNumber(build.Text("number"));
  if (build.Flag("off")) SetInteractable(false);
  // A control placed by "at" without a size takes the style's size, or else that of its sheet.
  if (build.Has("at") && !build.Has("size") && !style.empty()) {
    const Vec2 body = sprites[0] ? sprites[0]->body : Vec2{};
    node->SetSize(Look(Kind(), style).Pair("size", body));
  }
}

}  // namespace engine
