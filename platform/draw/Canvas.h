#pragma once

#include "platform/draw/Rect.h"
#include "platform/draw/SortingLayers.h"
#include "platform/scene/Behaviour.h"

namespace platform
{
class Camera;

// Holds flat screens: its renderers are drawn together, in tree order, where the canvas stands
// among all others. Its object lies in the middle of the visible area and is moved and scaled
// with it, so that it stays put on the screen.
class Canvas final : public Behaviour
{
public:
    enum class Mode
    {
        CAMERA,  // drawn by one camera
        OVERLAY, // over all cameras
        WORLD,   // where its object stands, by all cameras that see its layer
    };

    Sorting sorting;
    float distance = 0; // z in front of the camera: of two with the same sorting the farther is drawn first

    Mode GetMode() const { return _mode; }
    void SetMode(Mode mode) { _mode = mode; }
    void Follow(Camera* camera); // and mode CAMERA
    Camera* GetCamera() const { return _camera.Get(); }

    // The screen's size in the canvas's units: at least the reference, more on one side when the
    // screen is taller or wider.
    Vec2 Size() const;
    void SetReference(Vec2 size) { _reference = size; }
    // Brings the object into place. Done before each drawing.
    void Place();

    // The canvas whose sorting counts for the object, if any.
    static Canvas* Of(const Object& object) { return object.GetInParents<Canvas>(); }

    void OnCreated() override { Place(); }
    void OnDraw(DrawList& list) override;

private:
    Mode _mode = Mode::OVERLAY;
    Ref<Camera> _camera;
    Vec2 _reference{720, 1280};
};
}
