#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "framework/core/news/EObserverEventKey.h"
#include "shell/home/IHomeSideUI.h"

namespace platform
{
class Skeleton;
}

namespace game
{
// The icon of an event at the side of the home page. It knows its place from the table `home_icon`; what
// it counts down to and what a tap opens are the event's business. It only draws: whether it shows is asked
// of the event's LobbyFeature. The button is on the icon itself.
class OfferIcon : public QelUI, public IHomeSideUI
{
public:
    explicit OfferIcon(ESideUIType iconKind = ESideUIType::ALL) : kind(iconKind) {}

    platform::Object& GetGameObj() const override { return GetObject(); }
    void SetSideUIInfo() override;
    int GetSortNum() const override { return _sortNum; }
    bool IsLeft() const override { return _isLeft; }
    void SetUI() override {}

protected:
    // From now on the figure moves by chance: mostly "idle1", now and then "idle2".
    static void IdleByChance(platform::Skeleton& figure);

    ESideUIType kind;

private:
    int _sortNum = -1;
    bool _isLeft = false;
};
}
