#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"
#include "scenario/reading.h"

namespace engine {
class Group;
class Image;
class Label;
}  // namespace engine

namespace Zeph::Novel {

/// The card that opens a chapter, and closes an ending with its seal.
class TitleCover : public Component, public Performer {
 public:
  Ref<Group> bg, chapter, episode, story, title, fin;
  Ref<Image> bgImage, chapterText, storyImage;
  Ref<Label> episodeText, titleText;

  void Wire(Wires& w) override;
  void Perform(const Delivery& tag) override;

 protected:
  void Awake() override;

 private:
  void TitleSetting(const Delivery& tag);
  void Show(const Delivery& tag);
  void Hide(const Delivery& tag);
  /// The whole card. Only one that is there keeps touches from what lies below.
  void SetShown(float alpha);

  Ref<Group> card;
};

}  // namespace Zeph::Novel
