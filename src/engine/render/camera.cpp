/*
 * A constant made at program start ties Camera to its name.
 */
#include "engine/render/camera.h"

#include "engine/scene/template.h"

namespace engine {
namespace {

const Kind<Camera> kind("Camera");

}  // namespace
}  // namespace engine
