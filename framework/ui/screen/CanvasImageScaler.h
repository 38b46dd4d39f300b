#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/data/NamedEnum.h"

namespace platform
{
class Picture;
class UiRect;
}

namespace game
{
// Makes the picture on its object cover the screen, whatever its proportions; the picture's own stay.
// Given by the interface, not used by the game.
class CanvasImageScaler final : public QELBehaviour
{
public:
    // Brisvel4Page covers a screen that is scaled to the reference, Expand a target or the screen's pixels.
    NAMED_MEMBER_ENUM(EType, int, Brisvel4Page, Expand);

    bool IsAutoScale = true;
    EType ScaleType = EType::Brisvel4Page;
    platform::OptionalRef<platform::UiRect> TargetTransform;

    void ProcessScaleAll();
    void OnFirstFrame() override;

private:
    void ProcessScale(platform::Picture& picture) const;
    platform::Vec2 ProcessScaleBrisvel4Page(platform::Vec2 sprite) const;
    platform::Vec2 ProcessScaleExpand(platform::Vec2 sprite) const;
};
}
