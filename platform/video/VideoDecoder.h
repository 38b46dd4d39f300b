#pragma once

#include "platform/draw/pictures/Image.h"
#include "platform/video/VideoFile.h"

#include <memory>

namespace platform
{
// The pictures of a film, in any order. Going forward is cheapest; a leap costs no more than the
// frames since the last whole picture.
class VideoDecoder
{
public:
    explicit VideoDecoder(VideoFile file); // Throws if its headers are faulty.
    ~VideoDecoder();

    int FrameCount() const { return static_cast<int>(_frames.size()); }
    double FrameRate() const; // Frames a second.
    Image Frame(int number);  // Counts from 0. Empty if it can't be decoded.

private:
    struct Theora;

    int FirstNeededFor(int number) const;
    Image LastDecoded() const;

    std::unique_ptr<Theora> _theora;
    std::vector<std::string> _frames;
    int _decoded = -1;
    bool _hasPicture = false; // Before, the library gives out memory that nobody has filled.
};
}
