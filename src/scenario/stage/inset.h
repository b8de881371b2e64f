#pragma once

#include <string>
#include <string_view>

#include "core/engine.h"
#include "engine/scene/component.h"
#include "scenario/reading.h"

namespace engine {
class Group;
class Image;
}  // namespace engine

namespace Zeph::Novel {

class NovelApp;

/// A picture before the reader's eyes, in a room that darkens behind it. It hears the tags of its own kind that
/// call it by its node's name, and those that speak of several.
class Inset : public Component, public Performer {
 public:
  Ref<Image> picture;
  /// The darkened room: its own, or that of the parent node, which all insets of one kind share.
  Ref<Image> backdrop;

  void Wire(Wires& w) override;
  void Initialize(NovelApp& novelApp) override;
  void Perform(const Delivery& tag) override;

 protected:
  /// `tagKind` is how its tags begin, `slideWidth` how far it slides in and out.
  Inset(std::string_view tagKind, std::string_view pictureFolder, float slideWidth)
      : kind(tagKind), folder(pictureFolder), slide(slideWidth) {}
  void Awake() override;

 private:
  void Load(const Delivery& tag);
  void Show(const Delivery& tag);
  void Hide(const Delivery& tag);
  void Remove();
  void FadeTo(float alpha, const Delivery& tag);

  const std::string_view kind, folder;
  const float slide;
  Ref<NovelApp> app;
  Ref<Group> whole;  // the picture, with what frames it
  bool isShown = false, darkens = false;
};

class ItemWindow : public Inset {
 public:
  ItemWindow() : Inset("item_window", "itemwindow", 0) {}
};

class CutIn : public Inset {
 public:
  static constexpr float CUTIN_POS_X = 300;

  CutIn() : Inset("cutin", "cutin", CUTIN_POS_X) {}
};

}  // namespace Zeph::Novel
