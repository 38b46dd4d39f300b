#pragma once

#include "platform/draw/Rect.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

struct SDL_Texture;

namespace platform
{
class BundleFiles;
struct Image;
template <class T>
class Task;

// A picture that can be drawn. Copies mean the same picture. Once it has been destroyed, all of
// them read as none, and what still shows it draws nothing.
class Texture
{
public:
    Texture() = default;
    explicit Texture(Image image); // None if the image is empty.
    // The resource at that path: a PNG or JPEG file, named with or without its ending. The same
    // path gives the same texture. None, with an error in the log, if there is no such picture.
    static Texture Load(std::string_view path);
    // Takes the name with its ending. Throws if there is no such file.
    static Texture Load(BundleFiles& bundle, std::string_view file);
    // An empty picture for a camera to draw into, or to be written to. It lies only on the graphics
    // device, and what it shows is lost with that.
    static Texture Target(int width, int height);

    explicit operator bool() const;
    bool operator==(const Texture& other) const { return _data == other._data; }
    Vec2 Size() const; // pixels
    Image Read() const;
    void Write(int x, int y, const Image& part);
    void Destroy();
    // A texture of that area, which has to lie within; `top` counts rows from the top.
    Texture Part(int left, int top, int width, int height) const;

    // Brings an atlas's page, or a part of one, to the graphics device ahead of its use: it is unpacked in
    // the background and handed over piece by piece. So is one that a frame has had to leave out; a
    // photograph fetches it on the spot.
    Task<void> Preload() const;
    // Unpacks some pages while others are handed over.
    static Task<void> Preload(std::vector<Texture> pages);
    bool IsToPreload() const; // If false, a preload is done at once.
    void Unload() const;      // The texture comes back when it is drawn.
    int64_t BytesOnDevice() const;

    // A large picture with an opaque inside lies on the device in tiles, for that inside takes less room.
    // Sprites are drawn from these; for all else the picture is whole.
    struct Tile;
    bool IsTiled() const { return !Tiles().empty(); }
    const std::vector<Tile>& Tiles() const;

private:
    // Whether this frame has to leave it out. Then it is on its way.
    bool IsLate() const;

    friend class Atlas;
    friend class Painter;
    friend class Drawing;
    struct Data;

    Texture(int width, int height); // Has no pixels yet.
    SDL_Texture* OnDevice() const;  // Brings it there if need be. Null if that fails.

    std::shared_ptr<Data> _data;
};

struct Texture::Tile
{
    Rect drawn;  // Its part of the picture in pixels, y down.
    Vec2 corner; // The texture's corner there: it reaches a little further.
    Texture texture;
};
}
