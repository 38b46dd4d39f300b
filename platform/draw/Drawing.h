#pragma once

#include "platform/draw/DrawList.h"
#include "platform/draw/Painter.h"
#include "platform/scene/FrameSystem.h"

namespace platform
{
class Texture;

// Draws the world once a frame: every camera in turn, then the canvases that lie over all. Without
// a graphics device it does nothing.
class Drawing final : public FrameSystem
{
public:
    static constexpr FramePhase PHASE = FramePhase::DRAWING;

    void Run() override;
    // The screen's picture as the world stands now.
    void DrawInto(const Texture& target);

    int Batches() const { return _painter.Batches(); } // of the last frame

private:
    // A part of the world and the picture that it fills.
    struct View
    {
        Affine toPixels;
        Vec2 pixels;
    };

    void Gather();
    void DrawAll(const Texture& screen);
    template <class Seen>
    void Draw(const Affine& view, Seen isSeen);

    DrawList _list;
    Painter _painter;
    std::vector<platform::Clip> _clips; // in pixels of the current camera
};
}
