#pragma once

#include "platform/draw/MaskShape.h"

#include <span>
#include <vector>

struct SDL_Renderer;
struct SDL_Texture;

namespace platform
{
// A part of the picture in whole pixels, y down.
struct PixelBox
{
    int left = 0;
    int top = 0;
    int right = 0;
    int bottom = 0;

    bool IsEmpty() const { return left >= right || top >= bottom; }
    int Pixels() const { return IsEmpty() ? 0 : (right - left) * (bottom - top); }
    bool operator==(const PixelBox&) const = default;
    PixelBox In(const PixelBox& other) const;
    // The least box around what the other one leaves of it, where that is less.
    PixelBox Without(const PixelBox& other) const;
};

// What is drawn, from the back to the front. What follows each other on one texture goes to the graphics
// device as one batch. They wait until the picture is complete: only then is it known what lies behind
// something opaque, and each pixel that is drawn but never seen costs a phone's battery.
class Batches
{
public:
    // How a texture's colours, which come multiplied by alpha, meet those behind them.
    enum class Mode : uint8_t
    {
        COVER, // Also adds, where the alpha of the corners is 0.
        MULTIPLY,
    };

    void Begin(SDL_Renderer* device);
    // What is added next has this texture; plain colour if it is null. An opaque one has no clear pixels.
    void Use(SDL_Texture* texture, Mode mode, bool isOpaque);
    void AddPolygon(std::span<const Corner> corners); // Convex.
    void AddTriangles(std::span<const Corner> corners, std::span<const int> indices);
    void Send();
    int Count() const { return _count; } // Counts those that the device got since Begin.

private:
    struct Batch
    {
        SDL_Texture* texture;
        Mode mode;
        bool isOpaque; // The texture has no clear pixels.
        size_t firstCorner;
        size_t firstIndex;
        bool isSolid = true; // No corner's colour is clear.
    };
    // An opaque rectangle hides what was added before it.
    struct Cover
    {
        PixelBox box;
        size_t batch;
    };

    std::span<const Corner> CornersOf(size_t batch) const;
    std::span<const int> IndicesOf(size_t batch) const;
    PixelBox BoundsOf(size_t batch) const;
    void NoteCover(std::span<const Corner> corners);
    PixelBox FindSeen(size_t batch, const PixelBox& bounds) const;
    void DrawSeen(size_t batch, const PixelBox& picture);
    void Draw(size_t batch) const;
    void Clear();

    SDL_Renderer* _device = nullptr;
    std::vector<Batch> _batches;
    std::vector<Corner> _corners;
    std::vector<int> _indices; // Count from the batch's first corner.
    std::vector<Cover> _covers;
    int _count = 0;
};
}
