#include "platform/draw/text/GlyphPages.h"

#include "platform/device/Heap.h"
#include "platform/draw/output/Device.h"
#include "platform/draw/text/Fonts.h"
#include "platform/time/Background.h"
#include "platform/time/Task.h"

namespace platform
{
namespace
{
constexpr int SIDE = 1024;
// One more page comes in the middle of some motion, so the next is made ahead.
constexpr int USUAL_HEIGHT = 256;
constexpr float MANY_ROWS = 12 * SIDE; // Rows of pixels on all pages together.
constexpr size_t LASTING_PAGES = 5;    // Enough for a scene and most of its popups.
constexpr int LETTERS_A_FRAME = 60;
constexpr int RIM = 1;

// Pages are never cleared: each letter brings the empty pixels that keep its neighbours out of it.
Image WithRim(const Image& letter)
{
    Image rimmed(letter.width + 2 * RIM, letter.height + 2 * RIM);
    rimmed.Put(RIM, RIM, letter);
    return rimmed;
}
}

GlyphPages& GlyphPages::Current()
{
    static GlyphPages pages;
    return pages;
}

const GlyphPages::Glyph& GlyphPages::Get(char32_t character, bool bold, float size, float outline)
{
    static const Glyph BLANK;
    static const Glyph LATE{Glyph::LATE, {}, {}};
    if (!(size + 2 * outline <= SIDE)) // Drawing it would take long, and no page could hold it.
        return BLANK;

    constexpr float STEP = 8; // Sizes are told apart by eighths of a pixel.
    const auto steps = [](float pixels)
    { return static_cast<uint64_t>(std::lround(pixels * STEP)) & 0xFFFF; };
    const uint64_t key = character | uint64_t(bold) << 21 | steps(size) << 22 | steps(outline) << 38;
    const bool hasTime = Device::AwaitsPictures() || Heap::IsLoading() || _newLetters < LETTERS_A_FRAME;
    if (!hasTime && !_glyphs.contains(key))
        return LATE;
    const auto [entry, isNew] = _glyphs.try_emplace(key);
    Glyph& glyph = entry->second;
    if (!isNew)
        return glyph;

    ++_newLetters;
    const Fonts::Picture picture = Fonts::Draw(character, bold, size, outline);
    const Image& image = picture.image;
    if (image.IsEmpty() || std::max(image.width, image.height) + 2 * RIM > SIDE)
        return glyph;
    const Image rimmed = WithRim(image);
    const Rect room = FindRoom(rimmed.width, rimmed.height);
    _pages[_filled - 1].Write(static_cast<int>(room.x), static_cast<int>(room.y), rimmed);
    glyph.area = {room.x + RIM, room.y + RIM, room.width - 2 * RIM, room.height - 2 * RIM};
    glyph.page = static_cast<int>(_filled) - 1;
    glyph.offset = picture.offset;
    return glyph;
}

Rect GlyphPages::FindRoom(int width, int height)
{
    if (_x + width > SIDE)
    {
        _x = 0;
        _y += std::exchange(_rowHeight, 0);
    }
    if (_filled == 0 || static_cast<float>(_y + height) > _pages[_filled - 1].Size().y)
        TurnPage(height);
    const Rect room{static_cast<float>(_x), static_cast<float>(_y), static_cast<float>(width),
                    static_cast<float>(height)};
    _x += width;
    _rowHeight = std::max(_rowHeight, height);
    return room;
}

void GlyphPages::TurnPage(int height)
{
    const auto next = _pages.begin() + static_cast<std::ptrdiff_t>(_filled++);
    if (next == _pages.end() || next->Size().y < static_cast<float>(height))
        _pages.insert(next, Texture::Target(SIDE, std::max(height, USUAL_HEIGHT)));
    _x = _y = _rowHeight = 0;
    if (_filled == _pages.size())
        MakePageAhead();
}

Task<> GlyphPages::MakePageAhead()
{
    if (std::exchange(_isMakingPage, true))
        co_return;
    UsedMemory room = co_await Background::Run([] { return UsedMemory(size_t{SIDE} * USUAL_HEIGHT * 4); });
    _isMakingPage = false;
    Texture page = Texture::Target(SIDE, USUAL_HEIGHT);
    room.HandOver([&] { page.Write(0, 0, Image(1, 1)); });
    _pages.push_back(page);
}

void GlyphPages::Tidy()
{
    _newLetters = 0;
    float rows = 0;
    for (const Texture& page : _pages)
        rows += page.Size().y;
    if (std::exchange(_device, Device::Number()) != Device::Number() || rows > MANY_ROWS)
        BeginAnew();
}

void GlyphPages::BeginAnew()
{
    std::erase_if(_pages, [](const Texture& page) { return page.Size().y > USUAL_HEIGHT; });
    _pages.resize(LASTING_PAGES);
    for (Texture& page : _pages)
    {
        if (!page)
            page = Texture::Target(SIDE, USUAL_HEIGHT);
        page.Write(0, 0, Image(1, 1)); // The page finds its room on the device now, and not in some motion.
    }
    _filled = 0;
    _isMakingPage = false; // A world that has ended doesn't finish it.
    _glyphs = decltype(_glyphs)();
    ++_number;
}
}
