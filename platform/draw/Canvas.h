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
//
// A canvas below another one only gives its part of the tree a sorting of its own.
class Canvas final : public Behaviour
{
public:
    enum class Mode
    {
        OVERLAY, // over all cameras
        CAMERA,  // drawn by one camera, whatever layers that shows
        WORLD,   // where its object stands, by all cameras that show its layer
    };

    Sorting sorting;
    float distance = 0;       // of two with the same sorting, the more distant one is drawn first
    bool leavesMasks = false; // shows also outside of the masks above it, as a list that opens does

    Mode GetMode() const { return _mode; }
    void SetMode(Mode mode);
    void Follow(Camera* camera); // in mode CAMERA; without one it lies over all
    Camera* GetCamera() const { return _camera.Get(); }
    bool IsOverAll() const;
    bool IsNested() const; // below another canvas

    // The screen's size in the canvas's units: the reference, and more on one side where the screen
    // is taller or wider.
    Vec2 Size() const;
    void SetReference(Vec2 size);
    // Brings the object into place. This happens by itself before each drawing.
    void Place();

    void OnCreated() override { Place(); }
    void OnLateFrame() override { Place(); }
    void OnDraw(DrawList& list) override;
    void CopyState(const Canvas& source);

private:
    void TellSize();

    Mode _mode = Mode::OVERLAY;
    Ref<Camera> _camera;
    Vec2 _reference{720, 1280};
    Vec2 _toldSize;
};
}
