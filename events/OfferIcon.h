#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "framework/core/news/EObserverEventKey.h"
#include "shell/home/IHomeSideUI.h"

namespace game
{
// The icon of an event at the side of the home page. It knows its place from the table `home_icon`; what
// it counts down to and what a tap opens are the event's business.
class OfferIcon : public QelUI, public IHomeSideUI
{
public:
    platform::Object& GetGameObj() const override { return GetObject(); }
    void SetSideUIInfo() override;
    int GetSortNum() const override { return _sortNum; }
    bool IsLeft() const override { return _isLeft; }
    void SetUI() override {}

private:
    ESideUIType kind = ESideUIType::ALL;
    int _sortNum = -1;
    bool _isLeft = false;
};
}
