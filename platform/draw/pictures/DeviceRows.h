#pragma once

#include "platform/draw/pictures/Image.h"

struct SDL_Texture;

namespace platform
{
// Rows of a picture in the form in which the graphics device keeps them. Any thread can make them.
//
// An opaque picture is kept as a film is, with brightness for every pixel and colour for every four: that
// takes 12 bits a pixel in place of 32.
class DeviceRows
{
public:
    DeviceRows(int top, Image rows, bool isOpaque);

    size_t Bytes() const { return _bytes.size(); }
    void Upload(SDL_Texture* texture, int left = 0) const;

private:
    int _top;
    int _width;
    int _height;
    bool _isOpaque;
    std::vector<uint8_t> _bytes;
};
}
