/*
 * Resizes the pictures on its own object, by itself on the first frame or when ProcessScaleAll is
 * called. Each size comes from the sprite's proportions and either the design's screen or a
 * target, depending on ScaleType.
 */
#include "framework/ui/screen/CanvasImageScaler.h"

#include "platform/draw/output/Screen.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Picture.h"

namespace game
{
using platform::Picture;
using platform::Screen;
using platform::Vec2;

FIELDS(CanvasImageScaler, IsAutoScale, ScaleType, TargetTransform)

void CanvasImageScaler::OnFirstFrame()
{
    if (IsAutoScale)
        ProcessScaleAll();
}

void CanvasImageScaler::ProcessScaleAll()
{
    for (platform::Behaviour* behaviour : GetObject().Behaviours())
    {
        if (auto* picture = dynamic_cast<Picture*>(behaviour))
            ProcessScale(*picture);
    }
}

void CanvasImageScaler::ProcessScale(Picture& picture) const
{
    // Without a sprite there are no proportions to divide by, so the size stays.
    if (!*picture.sprite)
        return;
    const Vec2 sprite = picture.sprite->Size();
    picture.GetRect().SetSize(ScaleType == EType::Expand ? ProcessScaleExpand(sprite)
                                                         : ProcessScaleBrisvel4Page(sprite));
}

Vec2 CanvasImageScaler::ProcessScaleBrisvel4Page(Vec2 sprite) const
{
    const Vec2 screen = Screen::Size();
    const float proportion = sprite.x / sprite.y;
    // On a screen wider than the design the width is fixed and the height follows, otherwise the
    // reverse.
    if (screen.x / screen.y > Screen::DESIGN.x / Screen::DESIGN.y)
    {
        const float width = screen.x / screen.y * Screen::DESIGN.y;
        return {width, width / proportion};
    }
    const float height = screen.y / screen.x * Screen::DESIGN.x;
    return {proportion * height, height};
}

Vec2 CanvasImageScaler::ProcessScaleExpand(Vec2 sprite) const
{
    const Vec2 target = TargetTransform ? TargetTransform->Size() : Screen::Size();
    // The larger factor covers both sides: 100 by 200 on 300 by 400 gives 3 and 2, so it becomes
    // 300 by 600.
    return sprite * std::max(target.x / sprite.x, target.y / sprite.y);
}
}
