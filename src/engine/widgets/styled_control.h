#pragma once

#include <string>

#include "engine/pictures/sprite.h"
#include "engine/widgets/control.h"
#include "engine/widgets/press_motion.h"

namespace engine {

class Image;
class Label;
class Look;
struct ElementBuild;

/// A control that a style of the style sheet dresses: a sheet, and on it an icon and words.
class StyledControl : public Control {
 public:
  // Its parts; any may be missing.
  Ref<Image> image;  // the sheet, stretched over the node
  Ref<Image> icon;
  Ref<Label> number;  // stands where the icon would
  Ref<Label> label;
  Ref<Label> note;  // the second, quieter text of a row
  Ref<Image> end;   // what closes a row: an arrow, a tick

  /// Holds all parts but the sheet, and what a layout puts onto the control. It gives way under the finger.
  Node& Content();

  /// Takes on a style of the style sheet (<button name="primary" .../>).
  void SetStyle(const std::string& name);
  const std::string& Style() const { return style; }
  void SetText(const std::string& text) { Write(label, "Label", text); }
  void SetNote(const std::string& text) { Write(note, "Note", text); }
  void SetNumber(const std::string& text) { Write(number, "Number", text); }
  /// Takes an icon's name, as "letter". A style with an icon of its own shows that one instead.
  void SetIcon(const std::string& name);
  /// Replaces the picture of the normal state and, when there are any, of the others.
  void SetSprite(SpriteRef normal);
  /// Looks switched off whether or not it reacts: the sheet with its icon, the words.
  void SetDimmed(bool sheet, bool words);

  /// Reads what a layout says: style, text, note, number, icon, sprite, off.
  void Build(ElementBuild& build);

 protected:
  /// The alpha of an icon or a knob that is switched off.
  static constexpr float pale = 0.45f;

  void Show(State next) override;
  /// The element under which the style sheet has its styles.
  virtual const char* Kind() const = 0;
  /// The style in its present state: a toggle has one for on and one for off.
  virtual std::string WornStyle() const { return style; }
  /// Applies the present style. Controls with further parts override this for them.
  void Dress();
  virtual void DressParts(const Look&) {}

 private:
  void DressIcons(const Look& look);
  void DressWords(const Look& look);
  void Arrange(const Look& look);
  bool AreWordsOff() const;
  void Write(Ref<Label>& part, const char* name, const std::string& text);

  std::string style;
  std::string iconName;
  Ref<Node> content;
  PressMotion motion;
  bool wearsSheet = false;
  SpriteRef sprites[3];  // by state; a missing one is the normal one with a tint
  Color tints[3];
  Color ink, inkOff;
  bool isSheetDimmed = false, areWordsDimmed = false;
  bool wereWordsOff = false;
};

}  // namespace engine
