#pragma once

#include "platform/data/NamedEnum.h"
#include "platform/draw/Camera.h"
#include "platform/draw/SortingLayers.h"

namespace platform
{
// Holds flat screens: its renderers are drawn together, in tree order, where the canvas stands
// among all others. Its object lies in the middle of the visible area and is moved and scaled
// with it, so that it stays put on the screen.
//
// A canvas below another one only gives its part of the tree a sorting of its own.
class Canvas final : public Behaviour
{
public:
    // OVERLAY lies over all cameras; CAMERA is drawn by one of them, whatever layers that shows;
    // WORLD stands where its object does, for all cameras that show its layer.
    NAMED_MEMBER_ENUM(Mode, int, OVERLAY, CAMERA, WORLD);

    Mode mode = Mode::OVERLAY;
    OptionalRef<Camera> camera; // For mode CAMERA. Without a camera it lies over all.
    Sorting sorting;
    float distance = 0;       // Of two canvases with the same sorting, the more distant one is drawn first.
    bool leavesMasks = false; // Also shows outside of the masks above it, as a list that opens does.

    // These two also bring the canvas into place at once.
    void SetMode(Mode newMode);
    void Follow(Camera* newCamera);
    Camera* DrawnBy() const { return mode == Mode::CAMERA ? camera.Get() : nullptr; }
    bool IsOverAll() const;
    bool IsNested() const; // True below another canvas.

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

    Vec2 _reference{720, 1280};
    Vec2 _toldSize;
};
}
