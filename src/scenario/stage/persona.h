#pragma once

#include <memory>

#include "scenario/stage/standee.h"

namespace engine {
class LayeredFigure;
}

namespace Zeph::Novel {

/// A person on the stage. His node's name is the name that the tags use, followed by his clothes.
class Persona : public Standee {
 public:
  static constexpr float SHOW_ON_POS_Z = 5;
  static constexpr float SHOW_OFF_POS_Z = 15;

  Persona() : Standee(true) {}
  /// How the tag that brings somebody calls his node.
  static std::string NameOf(const Tag& tag);
  /// Where the pictures lie that a tag wants him to wear.
  static std::string PathOf(const Tag& tag, const NovelApp& story);
  void Initialize(NovelApp& novelApp) override;
  bool IsMeant(const Tag& tag) const override;
  std::shared_ptr<Texture> GetTexture() const override;

 protected:
  void Awake() override;
  void Act(const Delivery& tag) override;
  float Depth() const override { return (light < 0.5f ? wasInFront : isInFront) ? SHOW_ON_POS_Z : SHOW_OFF_POS_Z; }
  /// Scaling keeps his head where it is, so that he seems to come nearer.
  float Growth() const override;
  void Stand() override;
  void Hide(float seconds) override;
  void FadeIn(const Delivery& tag) override;

 private:
  static std::string StorageOf(const Tag& tag);
  using Deed = void (Persona::*)(const Delivery&);
  static Deed DeedOf(const Tag& tag);

  /// With "frame" it happens some frames later, but always before the next thing that happens to him. The story
  /// goes on meanwhile.
  void Later(const Delivery& tag, Action action);
  void Wear(const Delivery& tag);
  /// Finds the place of the clothes that he wears now.
  void FindSpot(bool keepsSize);
  void Remove(const Delivery& tag);
  void ShowPersona(const Delivery& tag);
  void ShowMovePersona(const Delivery& tag);
  void HidePersona(const Delivery& tag);
  void HideMovePersona(const Delivery& tag);
  void MovePersona(const Delivery& tag);
  void ActiveMethod(const Delivery& tag);
  void LightUp(const Delivery& tag);
  void ChangeFace(const Delivery& tag);
  void PosMethod(const Delivery& tag);

  /// Applies what a tag says about his looks and his place.
  void Mod(const Tag& tag);
  void ChangeLooks(const Tag& tag);
  void ChangeScale(float next);
  void ChangePosition(const Tag& tag);
  void FadeHem();
  void ChangeOnOff(bool isActive, bool comesToFront);
  void ChangeBlink(bool blinks);
  void Forget();

  Ref<Node> spot;  // where people stand, and how large; the same for everybody
  Ref<LayeredFigure> figure;
  std::string path;  // the pictures that were asked for last
  bool isOn = true;
  bool isInFront = true;
  bool wasInFront = true;  // isInFront as it was, shown for the first half of a change
  float light = 1;         // how far that change is, from 0 to 1
  bool hasOpenEyes = true;
  Tween lighting;
  Tween late;  // a tag's effect that comes some frames later
};

}  // namespace Zeph::Novel
