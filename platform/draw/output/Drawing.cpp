/*
 * Gathers the world's renderers, cameras and masks into _list and draws from it, or searches it
 * for the renderer under a touch. DrawAll first bakes the lettering of each view, then draws the
 * cameras that have a texture, then the screen. BakeTexts, DrawView and FindIn share IsSeen, so
 * what is baked, drawn and touched follows one rule. A null camera stands throughout for the
 * canvases that lie over all cameras. _painter collects what is drawn, so it is flushed before the
 * target changes or anything goes to SDL directly.
 */
#include "platform/draw/output/Drawing.h"

#include "platform/draw/Camera.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/Lifted.h"
#include "platform/draw/output/Device.h"
#include "platform/draw/output/Screen.h"
#include "platform/draw/text/GlyphPages.h"
#include "platform/scene/Guard.h"
#include "platform/scene/World.h"

#include <SDL.h>

namespace platform
{
namespace
{
// Fills the picture, but not the bars that a window may have around it.
void FillWith(const Color& color)
{
    // The colour is multiplied by its alpha and written without blending, so a half transparent
    // background leaves its own alpha in the picture.
    SDL_SetRenderDrawColor(Device::Current(), Color::ToByte(color.r * color.a),
                           Color::ToByte(color.g * color.a), Color::ToByte(color.b * color.a),
                           Color::ToByte(color.a));
    SDL_SetRenderDrawBlendMode(Device::Current(), SDL_BLENDMODE_NONE);
    SDL_RenderFillRect(Device::Current(), nullptr);
}

void ClearAll()
{
    SDL_SetRenderDrawColor(Device::Current(), 0, 0, 0, SDL_ALPHA_OPAQUE);
    // SDL_RenderClear ignores the viewport, so the bars around the picture turn black too.
    SDL_RenderClear(Device::Current());
}
}

void Drawing::Run()
{
    if (Device::Current())
        DrawAll(nullptr);
}

void Drawing::DrawScreen(const Texture& target)
{
    if (SDL_Texture* texture = target.OnDevice())
        DrawAll(texture);
    // DrawAll leaves the texture as the target; later drawing is meant for the window again.
    if (Device::Current())
        SDL_SetRenderTarget(Device::Current(), nullptr);
}

void Drawing::DrawAll(SDL_Texture* screen)
{
    Device::FreeDiscarded();
    GlyphPages::Current().Tidy();
    _list.Gather(World::Current().Roots());
    _painter.Begin(Device::Current());
    // A picture that was asked for is drawn whole even while drawsFrames is off.
    const bool drawsScreen = screen || drawsFrames;
    // Only frames of the game leave out what is late.
    const auto seenBy = [screen](const Camera* camera)
    {
        // Set anew before each view is baked or drawn: true for a picture that was asked for or a
        // camera with a texture, false for what goes straight to the window.
        Device::SetAwaitsPictures(screen || (camera && camera->target));
        return camera;
    };
    for (const Camera* camera : _list._cameras)
    {
        if (drawsScreen || camera->target)
            BakeTexts(seenBy(camera));
    }
    if (drawsScreen)
        BakeTexts(seenBy(nullptr));

    size_t next = 0;
    // Relies on the list having the cameras with a texture in front. The loop stops at the first
    // one without, and the screen's part goes on from there.
    for (; next < _list._cameras.size() && _list._cameras[next]->target; ++next)
    {
        const Camera* camera = seenBy(_list._cameras[next]);
        SDL_SetRenderTarget(Device::Current(), camera->target.OnDevice());
        DrawView(camera);
        // Flushed while this camera's texture is still the target; otherwise the rest would land
        // in the next one.
        _painter.Flush();
    }
    SDL_SetRenderTarget(Device::Current(), screen);
    if (drawsScreen)
    {
        ClearAll();
        for (; next < _list._cameras.size(); ++next)
            DrawView(seenBy(_list._cameras[next]));
        DrawView(seenBy(nullptr));
        _painter.Flush();
    }
    Device::SetAwaitsPictures(true);
}

bool Drawing::IsSeen(const Camera* camera, const DrawList::Item& item)
{
    // The order of the tests matters: being lifted outweighs the canvas, and a canvas outside
    // WORLD mode outweighs the layer. A lifted item without a camera is seen over all of them.
    if (item.group.lifted)
        return item.group.lifted->camera == camera;
    const Canvas* canvas = item.group.canvas;
    if (!camera)
        return canvas && canvas->IsOverAll();
    if (canvas && canvas->mode != Canvas::Mode::WORLD)
        return canvas->DrawnBy() == camera;
    return camera->Shows(item.layer);
}

Affine Drawing::LookThrough(const Camera* camera)
{
    const Rect part = camera ? camera->View() : Screen::View();
    const Vec2 pixels = camera ? camera->Pixels() : Screen::Size();
    const float scale = pixels.y / part.height;
    // The zoom of the moment doesn't count: letters would be drawn anew in each of its frames.
    _painter.SetScreenScale(camera && camera->target ? scale : pixels.y / Screen::View().height);
    // Flips y, as SDL counts from the top. With a view 1280 high from y 0 on 2560 pixels the scale
    // is 2: the world's (100, 1280) goes to (200, 0), and y 0 goes to 2560.
    return {scale, 0, 0, -scale, {-part.x * scale, part.Top() * scale}};
}

// Comes before anything is drawn: a new letter on a page in use waits until the device has caught up.
void Drawing::BakeTexts(const Camera* camera)
{
    const Affine view = LookThrough(camera);
    for (const DrawList::Item& item : _list._items)
    {
        const TextBlock* text = IsSeen(camera, item) ? item.renderer->Lettering() : nullptr;
        // The same test on alpha as in DrawView: what stays invisible needs no letters.
        if (!text || item.renderer->GetColor().a * item.group.tint.a <= 0)
            continue;
        _painter.SetPlace(view * item.renderer->GetObject().World());
        Guarded(*item.renderer, "Draw", [this, text] { _painter.BakeText(*text); });
    }
}

void Drawing::DrawView(const Camera* camera)
{
    if (camera && camera->background)
    {
        // The fill goes to SDL at once. Without the flush, what earlier cameras left in the
        // painter would come out on top of this background.
        _painter.Flush();
        FillWith(*camera->background);
    }
    const Affine view = LookThrough(camera);
    // The masks are kept in pixels of one view, so each view needs its own.
    PrepareMasks(view);
    for (const DrawList::Place& place : _list._order)
    {
        const DrawList::Item& item = _list._items[place.item];
        if (!IsSeen(camera, item))
            continue;
        const auto& [renderer, group, layer] = item;
        const Color color = renderer->GetColor() * group.tint;
        if (color.a <= 0)
            continue;
        _painter.SetColor(color);
        _painter.SetBlend(renderer->GetBlend());
        _painter.SetPlace(view * renderer->GetObject().World());
        _painter.SetMask(group.mask < 0 ? nullptr : &_masks[static_cast<size_t>(group.mask)]);
        Guarded(*renderer, "Draw", [this, renderer] { renderer->Draw(_painter); });
    }
}

void Drawing::PrepareMasks(const Affine& view)
{
    _masks.clear();
    for (const DrawList::MaskArea& mask : _list._masks)
    {
        _masks.emplace_back(view * mask.object->World(), mask.area, mask.radius);
        // An outer mask must come before its inner ones in the list. It has already been cut by
        // its own outer one, so a single step covers any depth.
        if (mask.outer >= 0)
            _masks.back().Intersect(_masks[static_cast<size_t>(mask.outer)]);
    }
}

// ---- Touches

Renderer* Drawing::FindAt(Vec2 pixel)
{
    // Gathered afresh, so that a touch meets the world as it stands now and not as it was last
    // drawn.
    _list.Gather(World::Current().Roots());
    Renderer* found = FindIn(nullptr, pixel);
    // The reverse of drawing: the canvases over all come first, then the camera drawn last.
    // Cameras with a texture are passed over, as they aren't on the screen themselves.
    for (size_t i = _list._cameras.size(); i > 0 && !found; --i)
    {
        if (!_list._cameras[i - 1]->target)
            found = FindIn(_list._cameras[i - 1], pixel);
    }
    return found;
}

// Searches from the front to the back.
Renderer* Drawing::FindIn(const Camera* camera, Vec2 pixel)
{
    const Vec2 point = camera ? camera->ToWorld(pixel) : Screen::ToWorld(pixel);
    const auto isMasked = [this, point](int mask)
    {
        // Climbs from the innermost mask outwards; a point outside any one of them is hidden.
        for (; mask >= 0; mask = _list._masks[static_cast<size_t>(mask)].outer)
        {
            const DrawList::MaskArea& area = _list._masks[static_cast<size_t>(mask)];
            if (!area.area.Contains(area.object->World().Inverse() * Vec3(point)))
                return true;
        }
        return false;
    };
    for (size_t i = _list._order.size(); i > 0; --i)
    {
        const DrawList::Item& item = _list._items[_list._order[i - 1].item];
        // Something lifted that takes no touch lets it through to what lies behind.
        const bool takesTouch = !item.group.lifted || item.group.lifted->takesTouch;
        if (takesTouch && IsSeen(camera, item) && item.renderer->IsTouchedAt(point) &&
            !isMasked(item.group.mask))
            return item.renderer;
    }
    return nullptr;
}
}
