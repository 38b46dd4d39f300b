/*
 * Takes pictures of the running world at even times and lays them out as one PNG. Film steps the
 * world in sixtieths of a second and calls Take, which cuts the wanted part out of the screen. The
 * frames add up over several calls of Film until Save writes them.
 */
#include "tools/preview/Sheet.h"

#include "platform/data/Files.h"
#include "platform/draw/output/Screen.h"
#include "platform/scene/World.h"
#include "tools/preview/Request.h"

namespace preview
{
using platform::Image;

void Sheet::Film(float seconds, const platform::Rect& part)
{
    constexpr double FRAME = 1.0 / 60;
    double now = 0;
    for (int frame = 0; frame < _request.frames; ++frame)
    {
        // Eight frames over one second are due at 0, 1/7 and so on up to 1. A single frame is due
        // at `from`; the maximum keeps its divisor from being 0.
        const double due = _request.from + seconds * frame / std::max(1.0, _request.frames - 1.0);
        // Stops at the step nearest to the due time: 1/7 s is 8.57 steps, so 9 are made.
        for (; now < due - FRAME / 2; now += FRAME)
            platform::World::Current().Step(FRAME);
        Take(part);
    }
}

void Sheet::Take(const platform::Rect& part)
{
    const auto pixels = [this](float units) { return static_cast<int>(units * _request.zoom); };
    Image& frame = _frames.emplace_back(pixels(part.width), pixels(part.height));
    // The negative offset brings the part's upper left corner to pixel 0,0.
    frame.Put(-pixels(part.x), -pixels(part.y), platform::Screen::Capture());
}

void Sheet::Save() const
{
    constexpr int GAP = 2;
    if (_frames.empty())
        throw std::invalid_argument("there is nothing to show");
    const int count = static_cast<int>(_frames.size());
    const int columns = _request.columns > 0 ? _request.columns : _request.frames;
    const int width = _frames[0].width + GAP;
    const int height = _frames[0].height + GAP;
    // Rows are rounded up: 10 frames in 4 columns need (10 + 3) / 4 = 3. The first frame sets the
    // size of every place.
    Image sheet(columns * width, (count + columns - 1) / columns * height);
    for (int i = 0; i < count; ++i)
        sheet.Put(i % columns * width, i / columns * height, _frames[i]);
    const std::vector<uint8_t> png = sheet.EncodePng();
    platform::Files::Write(_request.picture, {reinterpret_cast<const char*>(png.data()), png.size()});
}
}
