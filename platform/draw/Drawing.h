#pragma once

#include "platform/draw/Clip.h"
#include "platform/draw/DrawList.h"
#include "platform/draw/Painter.h"
#include "platform/scene/FrameSystem.h"

namespace platform
{
// Draws the world once a frame: camera after camera, then the canvases that lie over all of them.
// Without a graphics device it does nothing.
class Drawing final : public FrameSystem
{
public:
    static constexpr FramePhase PHASE = FramePhase::DRAWING;

    void Run() override;
    // What the screen would show now.
    void DrawScreen(const Texture& target);

    int Batches() const { return _painter.Batches(); } // that the last drawing took

private:
    void DrawAll(SDL_Texture* screen);
    void DrawCamera(const Camera& camera);
    // The part of the world and the size in pixels of the picture that it fills.
    template <class IsSeen>
    void DrawView(const Rect& part, Vec2 pixels, IsSeen isSeen);
    void PrepareClips(const Affine& view);

    DrawList _list;
    Painter _painter;
    std::vector<Clip> _clips; // of the list, in the current picture's pixels
};
}
