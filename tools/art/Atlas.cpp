/*
 * Packs sprites into pages and writes these as compressed files beside a JSON index that tells
 * where everything lies. WriteAtlas checks the names, has the sprites arranged, sizes the pages
 * and pastes the pictures in. Then it removes old pages and writes each new one together with its
 * entry, and the sprites' entries last. Sprites and places run in parallel: place i belongs to
 * sprite i throughout. Failures leave as exceptions.
 */
#include "Atlas.h"

#include "Layout.h"
#include "Tiles.h"

#include <algorithm>
#include <cctype>
#include <fstream>
#include <memory>
#include <png.h>
#include <set>
#include <stdexcept>
#include <zstd.h>

namespace art
{
namespace
{
constexpr int COMPRESSION = 9;
// An exponent: 2 to the power of 18 is 262144 bytes, or 256 KB.
constexpr int WINDOW_BITS = 18; // Whoever unpacks a page has to remember this much of it.

// Makes each page just large enough for the sprites on it and the padding to their right and
// below, with all pixels transparent. With a padding of 2, a sprite 100 wide at x 10 needs a page
// of at least 112.
std::vector<Picture> MakePages(const std::vector<Sprite>& sprites, const std::vector<Place>& places)
{
    std::vector<Picture> pages;
    for (size_t i = 0; i < sprites.size(); ++i)
    {
        pages.resize(std::max(pages.size(), size_t(places[i].page) + 1));
        // Taken after the resize, which may move the pages and would leave an earlier reference
        // dangling.
        Picture& page = pages[places[i].page];
        page.width = std::max(page.width, places[i].x + sprites[i].picture.width + PADDING);
        page.height = std::max(page.height, places[i].y + sprites[i].picture.height + PADDING);
    }
    for (Picture& page : pages)
        page.pixels.resize(size_t(4) * page.width * page.height);
    return pages;
}

// Repeats the outermost pixels in the padding, so that a tile's edge stays opaque when it is scaled.
void Paste(const Picture& picture, Picture& page, const Place& place)
{
    // The place is the corner of the sprite and not of its padding, so it has to lie at least
    // PADDING away from the page's upper and left edges. Clamping maps column -1 to 0 and column
    // width to width - 1; this needs a picture of at least one pixel.
    for (int y = -PADDING; y < picture.height + PADDING; ++y)
    {
        for (int x = -PADDING; x < picture.width + PADDING; ++x)
        {
            const uint8_t* from =
                picture.At(std::clamp(x, 0, picture.width - 1), std::clamp(y, 0, picture.height - 1));
            std::copy_n(from, 4, page.At(place.x + x, place.y + y));
        }
    }
}

// Gives transparent pixels the colour of the picture beside them.
void SpreadColours(Picture& page)
{
    const Picture before = page;
    // The outermost rows and columns are left out, so that all nine pixels read around a point lie
    // on the page. Alpha is not changed, so the new colour counts only where scaling blends it
    // into an edge.
    for (int y = 1; y < page.height - 1; ++y)
    {
        for (int x = 1; x < page.width - 1; ++x)
        {
            if (before.At(x, y)[3])
                continue;
            // The mean is weighted by alpha, so faint pixels count for little: a red of 200 at
            // alpha 255 and one of 100 at alpha 85 give (51000 + 8500) / 340 = 175.
            int sum[3] = {}, weight = 0;
            for (int neighbour = 0; neighbour < 9; ++neighbour)
            {
                // Counts through a square of three by three: neighbour 5 is one to the right (5 %
                // 3 - 1 = 1) in the same row (5 / 3 - 1 = 0).
                const uint8_t* pixel = before.At(x + neighbour % 3 - 1, y + neighbour / 3 - 1);
                weight += pixel[3];
                for (int channel = 0; channel < 3; ++channel)
                    sum[channel] += pixel[channel] * pixel[3];
            }
            // A weight of 0 means that all around is transparent too; the pixel then stays as it
            // is and nothing is divided by 0.
            for (int channel = 0; channel < 3 && weight; ++channel)
                page.At(x, y)[channel] = uint8_t(sum[channel] / weight);
        }
    }
}

void WritePage(const Picture& page, const std::filesystem::path& file)
{
    // The bound covers the worst case, so packing cannot run out of room even if the pixels do not
    // shrink.
    std::vector<char> packed(ZSTD_compressBound(page.pixels.size()));
    const std::unique_ptr<ZSTD_CCtx, decltype(&ZSTD_freeCCtx)> packer(ZSTD_createCCtx(), ZSTD_freeCCtx);
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_compressionLevel, COMPRESSION);
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_windowLog, WINDOW_BITS);
    const size_t size =
        ZSTD_compress2(packer.get(), packed.data(), packed.size(), page.pixels.data(), page.pixels.size());
    // After a failed packing the size is an error code and no length, so it is tested first and
    // the file is then not even opened.
    if (ZSTD_isError(size) ||
        !std::ofstream(file, std::ios::binary).write(packed.data(), std::streamsize(size)))
        throw std::runtime_error("cannot write " + file.string());
}

// Removes the pages of an earlier drawing, which may have had more.
void RemovePages(const std::filesystem::path& target)
{
    const std::string start = target.filename().string() + '-';
    // Gathered first and removed afterwards, so that the directory does not change while it is
    // being read.
    std::vector<std::filesystem::path> old;
    for (const auto& file : std::filesystem::directory_iterator(target.parent_path()))
    {
        const std::string name = file.path().filename();
        // After the start, digits and dashes have to reach up to the ending. For the target "ui"
        // this takes ui-0.page and ui-0-3.page, but leaves ui-big-0.page, which belongs to another
        // atlas.
        if (name.starts_with(start) &&
            name.find_first_not_of("-0123456789", start.size()) == name.find(".page"))
            old.push_back(file);
    }
    for (const std::filesystem::path& file : old)
        std::filesystem::remove(file);
}

// Writes files that begin with that name, and an entry that names them.
void WriteFiles(std::ostream& out, const Picture& page, const std::filesystem::path& name, bool mayBeCut)
{
    const auto writeSize = [&] { out << "\"width\": " << page.width << ", \"height\": " << page.height; };
    // Without tiles, the page becomes one file; otherwise each tile gets its own file and a nested
    // entry.
    const std::vector<Tile> tiles = mayBeCut ? CutOutOpaque(page) : std::vector<Tile>();
    if (tiles.empty())
    {
        const std::filesystem::path file = name.string() + ".page";
        WritePage(page, file);
        // A path is streamed with quotes of its own, so none are written around it.
        out << "{\"file\": " << file.filename() << ", ";
        writeSize();
        out << (IsOpaque(page) ? ", \"opaque\": true}" : "}");
        return;
    }
    out << '{';
    writeSize();
    out << ", \"tiles\": [";
    for (size_t i = 0; i < tiles.size(); ++i)
    {
        const auto& [drawn, held] = tiles[i];
        out << (i ? ",\n  " : "\n  ") << "{\"drawn\": [" << drawn.x << ", " << drawn.y << ", " << drawn.width
            << ", " << drawn.height << "], \"x\": " << held.x << ", \"y\": " << held.y << ", \"page\": ";
        // The last argument ends the recursion: a tile is not cut again. Tile 2 of ui-0 goes to
        // ui-0-2.page, a name that RemovePages recognises.
        WriteFiles(out, Part(page, held), name.string() + '-' + std::to_string(i), false);
        out << '}';
    }
    out << "]}";
}

void WriteSprite(std::ostream& out, const Sprite& sprite, const Place& place)
{
    // The rectangle is in pixels of the page, size and offset are in units of the drawing, and
    // scale is the number of pixels per unit.
    out << "{\"name\": \"" << sprite.name << "\", \"page\": " << place.page << ", \"rect\": [" << place.x
        << ", " << place.y << ", " << sprite.picture.width << ", " << sprite.picture.height
        << "], \"scale\": " << sprite.scale << ", \"size\": [" << sprite.width << ", " << sprite.height
        << "], \"offset\": [" << sprite.offsetX << ", " << sprite.offsetY << "], \"pivot\": ["
        << sprite.pivotX << ", " << sprite.pivotY << ']';
    if (sprite.at)
        out << ", \"at\": [" << sprite.at->x << ", " << sprite.at->y << ']';
    if (const auto& border = sprite.border)
        out << ", \"border\": [" << border->left << ", " << border->bottom << ", " << border->right << ", "
            << border->top << ']';
    out << '}';
}

// Sprites are asked for without regard to letter case.
void CheckNames(const std::vector<Sprite>& sprites)
{
    std::set<std::string> names;
    for (const Sprite& sprite : sprites)
    {
        std::string name = sprite.name;
        // The letters pass as unsigned char because tolower is not defined for most negative
        // values, which a plain char may hold.
        std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::tolower(letter); });
        if (!names.insert(name).second)
            throw std::runtime_error("two sprites are named " + sprite.name);
    }
}
}

void WritePicture(const Picture& picture, const std::filesystem::path& file)
{
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = png_uint_32(picture.width);
    image.height = png_uint_32(picture.height);
    image.format = PNG_FORMAT_RGBA;
    // The 0 after the pixels is the row stride, by which libpng takes the rows to follow one
    // another without gaps, as they do in a Picture.
    if (!png_image_write_to_file(&image, file.c_str(), 0, picture.pixels.data(), 0, nullptr))
        throw std::runtime_error("cannot write " + file.string());
}

void WriteAtlas(const std::vector<Sprite>& sprites, const std::filesystem::path& target, bool pictures)
{
    // Comes first, so that a duplicate name is reported before any file is touched. The old pages
    // are removed only after all new ones have been put together in memory.
    CheckNames(sprites);
    const std::vector<Place> places = Arrange(sprites);
    std::vector<Picture> pages = MakePages(sprites, places);
    for (size_t i = 0; i < sprites.size(); ++i)
        Paste(sprites[i].picture, pages[places[i].page], places[i]);

    std::filesystem::create_directories(target.parent_path());
    RemovePages(target);
    std::ofstream index(target.string() + ".json");
    index << "{\n\"pages\": [";
    for (size_t i = 0; i < pages.size(); ++i)
    {
        const std::filesystem::path name = target.string() + '-' + std::to_string(i);
        // Only a page that holds a single sprite may be cut into tiles; one shared by several
        // stays in one file.
        const bool isOfOne = std::ranges::count(places, int(i), &Place::page) == 1;
        // Has to follow the pasting, since it fills in around the sprites, and precede the
        // writing, so that the PNG and the page get the same pixels.
        SpreadColours(pages[i]);
        if (pictures)
            WritePicture(pages[i], name.string() + ".png");
        index << (i ? ",\n" : "\n");
        WriteFiles(index, pages[i], name, isOfOne);
    }
    index << "\n],\n\"sprites\": [";
    for (size_t i = 0; i < sprites.size(); ++i)
        WriteSprite(index << (i ? ",\n" : "\n"), sprites[i], places[i]);
    index << "\n]\n}\n";
    // A stream keeps its failed state, so this one test also catches an index that could not be
    // opened and any write that failed before.
    if (!index.flush())
        throw std::runtime_error("cannot write " + target.string() + ".json");
}
}
