/*
 * Sets up a scene camera for a single layer: Prepare adds the platform camera, and Apply then
 * gives it the depth and layer read from the fields.
 */
#include "puzzle/view/IGCamera.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/draw/Camera.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/model/EConfig.h"

namespace game
{
FIELDS(IGCamera, _depth, _sortingLayer)

void IGCamera::Prepare(platform::Object& object)
{
    object.Add<platform::Camera>();
}

platform::Camera* IGCamera::Camera() const
{
    return Get<platform::Camera>();
}

void IGCamera::Apply()
{
    const int layer = platform::Layers::Number(_sortingLayer);
    GetObject().SetLayer(layer);
    // Apply counts on Prepare having added the camera.
    platform::Camera& camera = *Camera();
    camera.depth = _depth;
    camera.ShowLayer(layer);
    ProjectExtensions::SetResolution(camera, EConfig::Screen::RESOLUTION_WIDTH,
                                     EConfig::Screen::RESOLUTION_HEIGHT);
}
}
