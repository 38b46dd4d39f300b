/*
 * Turns an SVG file into sprites, one for each element that has both an id and a frame.
 * ReadDrawing loads the document, and Sheet rebuilds it so that a single element can be shown at a
 * time. For each element ReadSprite reads the attributes, has librsvg and cairo draw it alone, and
 * trims the result unless it has a border. All sprites share the one document, which is changed
 * before each drawing, so they have to be drawn one after another.
 */
#include "Drawing.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <librsvg/rsvg.h>
#include <memory>
#include <pugixml.hpp>
#include <sstream>
#include <stdexcept>

namespace art
{
namespace
{
// Makes a C library's release function part of a deleter's type, so that a unique_ptr calls it
// without having to store a pointer to it.
template <class T, void (*Free)(T*)>
struct Freer
{
    void operator()(T* thing) const { Free(thing); }
};
using Surface = std::unique_ptr<cairo_surface_t, Freer<cairo_surface_t, cairo_surface_destroy>>;
using Context = std::unique_ptr<cairo_t, Freer<cairo_t, cairo_destroy>>;

// Needed because g_object_unref takes an untyped pointer and so does not fit the parameter of
// Freer.
void FreeHandle(RsvgHandle* handle)
{
    g_object_unref(handle);
}
using Handle = std::unique_ptr<RsvgHandle, Freer<RsvgHandle, FreeHandle>>;

template <size_t N>
std::array<double, N> ReadNumbers(const pugi::xml_node& node, const char* attribute)
{
    // The numbers are separated by white space: "0 0 64 32" gives four. A missing attribute, too
    // few numbers or a comma between them end in the exception, while anything after the Nth
    // number is ignored.
    std::array<double, N> numbers;
    std::istringstream text(node.attribute(attribute).value());
    for (double& number : numbers)
    {
        if (!(text >> number))
            throw std::runtime_error(std::string(node.attribute("id").value()) + ": " + attribute +
                                     " wants " + std::to_string(N) + " numbers");
    }
    return numbers;
}

// Turns a file's content into definitions, of which one at a time is drawn.
class Sheet
{
public:
    explicit Sheet(pugi::xml_node root) : _root(root)
    {
        pugi::xml_node definitions = root.prepend_child("defs");
        // Takes whatever follows the definitions until nothing does, which keeps the elements in
        // their order.
        while (pugi::xml_node child = definitions.next_sibling())
            definitions.append_move(child);
        // Added after the loop, which would otherwise move it into the definitions, where it would
        // draw nothing.
        _use = root.append_child("use");
        _use.append_attribute("href");
        // Without a size of its own the document fills the viewport given to Render, and the view
        // box alone picks the part shown.
        for (const char* size : {"width", "height", "viewBox"})
            root.remove_attribute(size);
        root.append_attribute("viewBox");
    }

    std::string DrawnAlone(const std::string& id, const char* frame)
    {
        // Overwrites what the call before has set, then prints the whole document, so that the
        // element can still refer to any other definition.
        _root.attribute("viewBox") = frame;
        _use.attribute("href") = ("#" + id).c_str();
        std::ostringstream text;
        _root.print(text, "", pugi::format_raw);
        return text.str();
    }

private:
    pugi::xml_node _root, _use;
};

Picture FromSurface(cairo_surface_t* surface)
{
    // Cairo wants this before its pixels are read directly, as drawing may still be pending.
    cairo_surface_flush(surface);
    Picture picture{cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface), {}};
    picture.pixels.resize(size_t(4) * picture.width * picture.height);
    const int stride = cairo_image_surface_get_stride(surface);
    const uint8_t* rows = cairo_image_surface_get_data(surface);
    for (int y = 0; y < picture.height; ++y)
    {
        // Rows are found by the stride, which may be larger than the width times four.
        const uint32_t* row = reinterpret_cast<const uint32_t*>(rows + size_t(y) * stride);
        uint8_t* out = picture.At(0, y);
        for (int x = 0; x < picture.width; ++x, out += 4)
        {
            const uint32_t alpha = row[x] >> 24;
            // Cairo stores colours multiplied by alpha, and this divides it out again with
            // rounding: 64 at alpha 128 becomes (64 * 255 + 64) / 128 = 128. At alpha 0 the colour
            // stays 0 and the division is left out. The shifts 16, 8 and 0 fetch red, green and
            // blue.
            for (int channel = 0; channel < 3 && alpha; ++channel)
                out[channel] =
                    uint8_t(std::min(255u, ((row[x] >> (16 - 8 * channel) & 255) * 255 + alpha / 2) / alpha));
            out[3] = uint8_t(alpha);
        }
    }
    return picture;
}

Picture Render(const std::string& svg, double width, double height)
{
    GError* error = nullptr;
    const Handle handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error));
    // Rounded up, so that a width of 10.5 gets 11 pixels and nothing is cut off.
    const Surface surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, int(std::ceil(width)), int(std::ceil(height))));
    const Context context(cairo_create(surface.get()));
    const RsvgRectangle viewport{0, 0, width, height};
    if (!handle || !rsvg_handle_render_document(handle.get(), context.get(), &viewport, &error))
    {
        // Copied before the error is cleared, which frees the text.
        const std::string message = error ? error->message : "not drawable";
        g_clear_error(&error);
        throw std::runtime_error(message);
    }
    return FromSurface(surface.get());
}

// Cuts transparent borders off, but for one pixel that keeps turned and scaled edges soft.
void Trim(Sprite& sprite)
{
    const Picture& whole = sprite.picture;
    // The limits start out reversed, so that the first visible pixel sets all four; right stays at
    // -1 if there is none.
    int left = whole.width, right = -1, top = whole.height, bottom = -1;
    for (int y = 0; y < whole.height; ++y)
    {
        for (int x = 0; x < whole.width; ++x)
        {
            if (!whole.At(x, y)[3])
                continue;
            left = std::min(left, x), right = std::max(right, x);
            top = std::min(top, y), bottom = std::max(bottom, y);
        }
    }
    if (right < 0)
        throw std::runtime_error(sprite.name + " is empty");
    left = std::max(left - 1, 0), right = std::min(right + 1, whole.width - 1);
    top = std::max(top - 1, 0), bottom = std::min(bottom + 1, whole.height - 1);

    Picture cut{right - left + 1, bottom - top + 1, {}};
    cut.pixels.reserve(size_t(4) * cut.width * cut.height);
    for (int y = top; y <= bottom; ++y)
        cut.pixels.insert(cut.pixels.end(), whole.At(left, y), whole.At(left, y) + size_t(4) * cut.width);
    // Offsets are in units of the drawing and count from the lower left corner. With scale 2,
    // height 32 and 59 as the last row kept, the lower offset is 32 - 60 / 2 = 2.
    sprite.offsetX = left / sprite.scale;
    sprite.offsetY = sprite.height - (bottom + 1) / sprite.scale;
    // Comes last, because whole refers to this very picture.
    sprite.picture = std::move(cut);
}

Sprite ReadSprite(const pugi::xml_node& node, Sheet& sheet, double sheetScale)
{
    const double scale = node.attribute("data-scale").as_double(sheetScale);
    const auto [x, y, width, height] = ReadNumbers<4>(node, "data-frame");
    Sprite sprite{node.attribute("id").value(), scale, width, height, 0, 0, 0.5, 0.5, {}, {}, {}};
    if (node.attribute("data-pivot"))
    {
        const auto pivot = ReadNumbers<2>(node, "data-pivot");
        // The pivot becomes a fraction of the frame, with y turned round since SVG counts it
        // downwards. In the frame 10 20 40 40 the pivot 20 30 gives 0.25 and 0.75.
        sprite.pivotX = (pivot[0] - x) / width;
        sprite.pivotY = 1 - (pivot[1] - y) / height;
        // Subtracting from 0 also turns y over, but a pivot at 0 stays 0, where a minus sign would
        // make it -0.
        sprite.at = Point{pivot[0], 0 - pivot[1]};
    }
    // The element's own page name goes first, then that of the whole drawing.
    sprite.group =
        node.attribute("data-page").as_string(node.root().child("svg").attribute("data-page").value());
    sprite.picture = Render(sheet.DrawnAlone(sprite.name, node.attribute("data-frame").value()),
                            width * scale, height * scale);
    // A sprite with a border keeps its whole frame, so that the border's widths still count from
    // the frame's edges; its offset stays 0.
    if (node.attribute("data-border"))
    {
        const auto border = ReadNumbers<4>(node, "data-border");
        sprite.border = Border{border[0], border[1], border[2], border[3]};
    }
    else
        Trim(sprite);
    return sprite;
}
}

std::vector<Sprite> ReadDrawing(const std::filesystem::path& file)
try
{
    pugi::xml_document document;
    if (const auto result = document.load_file(file.c_str(), pugi::parse_full); !result)
        throw std::runtime_error(result.description());
    const pugi::xml_node root = document.child("svg");
    // Pixels per unit for elements without a scale of their own: by default a frame 32 wide is
    // drawn 64 pixels wide.
    const double scale = root.attribute("data-scale").as_double(2);
    Sheet sheet(root);

    std::vector<Sprite> sprites;
    for (const pugi::xpath_node& found : root.select_nodes("//*[@id and @data-frame]"))
        sprites.push_back(ReadSprite(found.node(), sheet, scale));
    return sprites;
}
catch (const std::exception& error)
{
    // Puts the file in front of any message from above, such as that a sprite is empty, since
    // those name the element at most.
    throw std::runtime_error(file.string() + ": " + error.what());
}
}
