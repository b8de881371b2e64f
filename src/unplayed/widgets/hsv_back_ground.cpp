/*
 * Adds to a hue angle in each frame and hands it to a material made in Awake. At 60 degrees a
 * second a full turn takes 6 seconds, whatever the frame rate.
 */
#include "unplayed/widgets/hsv_back_ground.h"

#include "engine/app.h"
#include "engine/pictures/material.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<HSVBackGround> kind("HSVBackGround");
constexpr float speed = 60;  // degrees a second

}  // namespace

void HSVBackGround::Awake() {
  material = std::make_shared<Material>("hue");
  if (auto* picture = node->Get<Graphic>()) picture->SetMaterial(material);
}

void HSVBackGround::Update() {
  angle += static_cast<float>(DeltaTime()) * speed;
  material->Set("_Hue", angle);
}

}  // namespace Zeph
