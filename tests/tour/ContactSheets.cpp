/*
 * Pictures are halved as they are added and wait in order until Save cuts them into runs of ten.
 * Compose lays out each run as one sheet, five to a row, with a caption strip under each picture.
 * The captions are drawn by a real label in a window, captured from the screen and cut out. That
 * takes a world, so Compose ends the running globals before it sets any type.
 */
#include "tests/tour/ContactSheets.h"

#include "platform/data/Files.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/output/Screen.h"
#include "platform/draw/output/Window.h"
#include "platform/scene/Global.h"
#include "platform/scene/World.h"
#include "platform/ui/Label.h"

namespace tour
{
using namespace platform;

namespace
{
constexpr int COLUMNS = 5;
constexpr int ROWS = 2;
constexpr int GAP = 8;
constexpr int CAPTION = 32;
constexpr int CHANNELS = 4;

// Averages each block of two by two pixels, channel by channel: 10, 11, 12 and 14 give 47 / 4 =
// 11. The sum is an int, so four times 255 does not overflow. An odd last row or column is
// dropped, so a width of 1235 becomes 617.
Image Halved(const Image& picture)
{
    Image half(picture.width / 2, picture.height / 2);
    uint8_t* to = half.pixels.data();
    for (int y = 0; y < half.height; ++y)
    {
        // Looked up anew for each row, because with an odd width the pointers stop one pixel short
        // of the row's end.
        const uint8_t* upper = picture.At(0, 2 * y);
        const uint8_t* lower = picture.At(0, 2 * y + 1);
        for (int x = 0; x < half.width; ++x, upper += 2 * CHANNELS, lower += 2 * CHANNELS)
        {
            for (int i = 0; i < CHANNELS; ++i)
                *to++ = (upper[i] + upper[CHANNELS + i] + lower[i] + lower[CHANNELS + i]) / 4;
        }
    }
    return half;
}

// Writes names with the game's own letters.
class Typesetter
{
public:
    Typesetter()
    {
        Object& canvas = Object::Create("Captions");
        canvas.Add<Canvas>();
        _label = &Object::Create("Caption", &canvas).Add<Label>();
        _label->style.Change([](TextStyle& style) { FromText("20 white", style); });
    }

    // The world steps between the new text and the capture, so that the strip shows this name and
    // not the one before.
    Image Set(const std::string& name, int width)
    {
        _label->text = name;
        _world.Step();
        const Image screen = Screen::Capture();
        return screen.Part((screen.width - width) / 2, (screen.height - CAPTION) / 2, width, CAPTION);
    }

private:
    // World and window have to be members ahead of the constructor's body, which already creates
    // objects.
    World _world;
    Window _window{{.title = "Captions"}};
    Label* _label;
};
}

void ContactSheets::Add(const std::string& name, const Image& picture)
{
    _prints.push_back({name, Halved(picture)});
}

void ContactSheets::Save(const std::string& folder) const
{
    constexpr size_t ON_A_SHEET = COLUMNS * ROWS;
    for (size_t first = 0; first < _prints.size(); first += ON_A_SHEET)
    {
        const size_t number = first / ON_A_SHEET + 1;
        // With 23 prints, `first` is 0, 10 and 20, and the sheets get 10, 10 and 3. The zero keeps
        // sheet-09 ahead of sheet-10 when sorted by name.
        SavePng(Compose(std::span(_prints).subspan(first, std::min(ON_A_SHEET, _prints.size() - first))),
                folder + (number < 10 ? "/sheet-0" : "/sheet-") + std::to_string(number) + ".png");
    }
}

Image ContactSheets::Compose(std::span<const Print> prints)
{
    // The first print sets the size of every cell, so all should be equally large, and there has
    // to be one. Prints of 360 by 640 make a sheet of 1832 by 1344, even if the run is short.
    const int width = prints.front().picture.width;
    const int height = prints.front().picture.height;
    Image sheet(COLUMNS * (width + GAP) - GAP, ROWS * (height + CAPTION));
    // Makes gaps and unfilled cells opaque.
    for (size_t alpha = CHANNELS - 1; alpha < sheet.pixels.size(); alpha += CHANNELS)
        sheet.pixels[alpha] = UINT8_MAX;

    Globals::EndAll();
    Typesetter typesetter;
    for (int i = 0; i < std::ssize(prints); ++i)
    {
        // Print 7 goes to column 2 of row 1: with cells for 360 by 640, that is 736 from the left
        // and 672 from the top.
        const int left = i % COLUMNS * (width + GAP);
        const int top = i / COLUMNS * (height + CAPTION);
        sheet.Put(left, top, prints[i].picture);
        sheet.Put(left, top + height, typesetter.Set(prints[i].name, width));
    }
    return sheet;
}

void SavePng(const Image& picture, const std::string& file)
{
    const std::vector<uint8_t> png = picture.EncodePng();
    Files::Write(file, {reinterpret_cast<const char*>(png.data()), png.size()});
}
}
