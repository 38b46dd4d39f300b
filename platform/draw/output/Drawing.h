#pragma once

#include "platform/draw/DrawList.h"
#include "platform/draw/MaskShape.h"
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

    bool drawsFrames = true; // If false, only cameras' textures are drawn, and pictures that are asked for.

    void Run() override;
    // What the screen would show now.
    void DrawScreen(const Texture& target);

    // The renderer in front at that pixel of the screen (y up) that a touch there means, if any.
    Renderer* FindAt(Vec2 pixel);

    int Batches() const { return _painter.CountBatches(); } // How many batches the last drawing took.

private:
    void DrawAll(SDL_Texture* screen);
    // What a camera sees; without one, the canvases that lie over all of them.
    void DrawView(const Camera* camera);
    void BakeTexts(const Camera* camera);
    Affine LookThrough(const Camera* camera); // Gives the way from the world to the camera's pixels.
    Renderer* FindIn(const Camera* camera, Vec2 pixel);
    static bool IsSeen(const Camera* camera, const DrawList::Item& item);
    void PrepareMasks(const Affine& view);

    DrawList _list;
    Painter _painter;
    std::vector<MaskShape> _masks; // The list's masks, in the current picture's pixels.
};
}
