/*
 * Paints its node's rectangle through the "mask" material, which gets the range, the mask and the
 * colour from the methods here.
 */
#include "scenario/stage/fade_image.h"

#include "engine/pictures/material.h"
#include "engine/pictures/texture.h"
#include "engine/render/brush.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<FadeImage> kind("FadeImage");

}  // namespace

FadeImage::FadeImage() { SetMaterial(std::make_shared<Material>("mask")); }

void FadeImage::Start() { UpdateMaskTexture(maskTexture); }

void FadeImage::SetRange(float range) {
  cutoutRange = range;
  UpdateMaskCutout(range);
}

void FadeImage::UpdateMaskCutout(float range) {
  // The material counts the other way round: a cover closed to 0.25 sets 0.75. Once fully open,
  // the image is switched off altogether.
  GetMaterial()->Set("_Range", 1 - range);
  SetEnabled(range > 0);
}

void FadeImage::UpdateMaskTexture(std::shared_ptr<Texture> texture) {
  maskTexture = std::move(texture);
  GetMaterial()->Set("_MaskTex", maskTexture);
  GetMaterial()->Set("_Color", GetColor());
}

void FadeImage::Draw(Brush& brush) { brush.Flat(node->GetRect()); }

}  // namespace Zeph
