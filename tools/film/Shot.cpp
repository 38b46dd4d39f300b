/*
 * Draws the film's frames with Cairo straight into vectors of pixels. Shoot paints the scenes
 * whose time holds the frame, in the order of the script, so that a later one fades in over an
 * earlier one. For each scene the skeleton is posed at that time and the sprites of its visible
 * slots are painted one by one. WriteSheet has Shoot make frames from all through the film and
 * shrinks them into one picture.
 */
#include "Shot.h"

#include "platform/motion/SkeletonPose.h"

#include <cairo.h>

#include <algorithm>
#include <cmath>

namespace film
{
namespace
{
constexpr double UNITS_ACROSS = 720;
constexpr uint32_t BLACK = 0xff000000;

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;
using Pen = std::unique_ptr<cairo_t, decltype(&cairo_destroy)>;

// The surface borrows the pixels and does not copy them, so their vector must outlive it and must
// not grow meanwhile.
Surface SurfaceOn(const Pixels& pixels)
{
    auto* bytes = reinterpret_cast<unsigned char*>(const_cast<uint32_t*>(pixels.values.data()));
    return {cairo_image_surface_create_for_data(bytes, CAIRO_FORMAT_ARGB32, pixels.width, pixels.height,
                                                pixels.width * 4),
            cairo_surface_destroy};
}

Pixels Blank(int width, int height)
{
    return {width, height, std::vector<uint32_t>(static_cast<size_t>(width) * height, BLACK)};
}

// Scales red, green and blue and keeps alpha. Cairo's colors are already multiplied by their
// alpha, and a share of at most 1 keeps them from rising above it: 0x80 at a share of 0.5 becomes
// 0x40.
Pixels Tinted(Pixels pixels, const platform::Color& tint)
{
    for (uint32_t& value : pixels.values)
    {
        const auto part = [value](int shift, float share)
        {
            return static_cast<uint32_t>(static_cast<float>(value >> shift & 0xff) *
                                         std::clamp(share, 0.f, 1.f))
                   << shift;
        };
        value = (value & BLACK) | part(16, tint.r) | part(8, tint.g) | part(0, tint.b);
    }
    return pixels;
}

// The pen stands at the prop's pivot, y up.
void Paint(cairo_t* pen, const Props::Prop& prop, const platform::Color& color)
{
    cairo_matrix_t place;
    cairo_get_matrix(pen, &place);
    // The longer axis tells how many pixels a unit of the prop covers. The loop counts each next
    // size as half the one before and stops while there are still enough pixels: from a scale of 4
    // with 1.5 wanted it goes to 2, but not to 1.
    const double wanted = std::max(std::hypot(place.xx, place.yx), std::hypot(place.xy, place.yy));
    size_t size = 0;
    double scale = prop.scale;
    for (; size + 1 < prop.sizes.size() && scale / 2 >= wanted; ++size)
        scale /= 2;

    const bool isTinted = color.r != 1 || color.g != 1 || color.b != 1;
    const Pixels tinted = isTinted ? Tinted(prop.sizes[size], color) : Pixels{};
    const Surface picture = SurfaceOn(isTinted ? tinted : prop.sizes[size]);
    cairo_translate(pen, prop.left, prop.top);
    // The rows of a picture run downwards while the pen's y points up, so the negative scale sets
    // the picture upright.
    cairo_scale(pen, 1 / scale, -1 / scale);
    cairo_set_source_surface(pen, picture.get(), 0, 0);
    cairo_pattern_set_filter(cairo_get_source(pen), CAIRO_FILTER_BILINEAR);
    cairo_paint_with_alpha(pen, color.a);
}

platform::SkeletonPose PoseAt(const Script::Scene& scene, double time)
{
    platform::SkeletonPose pose;
    pose.Rest(*scene.figure);
    for (const platform::ClipTrack& track : scene.clip->tracks)
    {
        size_t key = 0;
        pose.Apply(*scene.figure, track, track.Sample(static_cast<float>(time), key));
    }
    pose.Settle(*scene.figure);
    return pose;
}

void Paint(cairo_t* pen, const Script::Scene& scene, double time, const Props& props)
{
    constexpr float FLAT = 1e-5f; // Cairo refuses a place without area.
    const platform::SkeletonPose pose = PoseAt(scene, time);
    for (size_t i = 0; i < pose.slots.size(); ++i)
    {
        const platform::SkeletonData::Slot& slot = scene.figure->Slots()[i];
        const platform::Affine at = pose.bones[slot.bone] * slot.joint.Place();
        const auto& [color, sprite] = pose.slots[i];
        if (sprite->empty() || color.a <= 0 || std::abs(at.a * at.d - at.b * at.c) < FLAT)
            continue;
        const cairo_matrix_t place{at.a, at.b, at.c, at.d, at.origin.x, at.origin.y};
        // The prop's own shift and scale change the pen as well, and the restore undoes them
        // together with the slot's place.
        cairo_save(pen);
        cairo_transform(pen, &place);
        Paint(pen, props.Get(*sprite), color);
        cairo_restore(pen);
    }
}
}

Pixels Shoot(const Script& script, const Props& props, int frame)
{
    Pixels shot = Blank(script.width, script.height);
    const Surface surface = SurfaceOn(shot);
    const Pen pen(cairo_create(surface.get()), cairo_destroy);
    cairo_translate(pen.get(), script.width / 2.0, script.height / 2.0);
    // With the origin in the middle and y up, 720 units fill the width: a film 360 pixels wide has
    // half a pixel to a unit. The height uses the same scale, so nothing is stretched.
    cairo_scale(pen.get(), script.width / UNITS_ACROSS, -script.width / UNITS_ACROSS);
    for (const Script::Scene& scene : script.scenes)
    {
        const double time = static_cast<double>(frame) / script.rate - scene.start;
        if (time < 0 || time > scene.clip->length)
            continue;
        // The scene becomes one picture before it is faded; fading sprite by sprite would let
        // those behind show through those in front. At 0.1 seconds into a fade of 0.5 its alpha is
        // 0.2. Without a fade the division is not reached.
        cairo_push_group(pen.get());
        Paint(pen.get(), scene, time, props);
        cairo_pop_group_to_source(pen.get());
        cairo_paint_with_alpha(pen.get(), time < scene.fade ? time / scene.fade : 1);
    }
    // Cairo keeps an error in the pen and ignores the calls after it, so one check at the end is
    // enough.
    if (const cairo_status_t status = cairo_status(pen.get()))
        throw std::runtime_error("frame " + std::to_string(frame) + ": " + cairo_status_to_string(status));
    return shot;
}

void WriteSheet(const Script& script, const Props& props, const std::filesystem::path& file)
{
    constexpr int COLUMNS = 8;
    constexpr int ROWS = 3;
    constexpr double WIDTH = 240;
    const double scale = WIDTH / script.width;
    const Pixels sheet =
        Blank(static_cast<int>(COLUMNS * WIDTH), static_cast<int>(ROWS * script.height * scale));
    const Surface surface = SurfaceOn(sheet);
    const Pen pen(cairo_create(surface.get()), cairo_destroy);
    cairo_scale(pen.get(), scale, scale);
    for (int i = 0; i < COLUMNS * ROWS; ++i)
    {
        // The first cell gets the first frame and the last cell the last: of 240 frames, cell 1
        // shows 1 * 239 / 23 = 10.
        const Pixels shot = Shoot(script, props, i * (script.FrameCount() - 1) / (COLUMNS * ROWS - 1));
        const int row = i / COLUMNS;
        // The pen holds its own reference to the surface, so the temporary may go, but the pixels
        // in shot have to last until the paint.
        cairo_set_source_surface(pen.get(), SurfaceOn(shot).get(), i % COLUMNS * script.width,
                                 row * script.height);
        cairo_paint(pen.get());
    }
    if (cairo_surface_write_to_png(surface.get(), file.c_str()))
        throw std::runtime_error("cannot write " + file.string());
}
}
