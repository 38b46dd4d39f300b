#pragma once

#include "framework/core/controllers/IControllable.h"
#include "framework/core/controllers/ISecondUpdatable.h"
#include "framework/core/time/ServerTime.h"
#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Label;
class Skeleton;
}

namespace game
{
// The coins that a guild's members have gathered by attending. Whoever leads the guild shares them out, once.
// It also shows what today has brought so far.
class PopupLuckybag final : public QelPopup, public IControllable, public ISecondUpdatable
{
public:
    static constexpr std::string_view KEY_IS_TODAY = "KEY_IS_TODAY"; // True for today's bag.

    void OnCreated() override;
    void PrevOpen() override;
    void OnButtonEvent(platform::Button& button) override;

    void OnNewSecond() override;

private:
    void ShowToday();
    void ShowBag();
    void Share();

    platform::Ref<platform::Label> TXT_RemainTime; // The time until there is a new bag.
    platform::Ref<platform::Label> TXT_Coin;
    platform::Ref<platform::Label> TXT_MemberInfo;
    platform::Ref<platform::Label> TXT_LuckyBagInfo;
    platform::Ref<platform::Button> BTN_Luckybag; // Shares the bag.
    platform::Ref<platform::Object> BTN_ShareDim; // Shows once the bag has been shared.
    platform::Ref<platform::Button> BTN_OK;
    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Skeleton> IMG_Luckybag;
    ServerTime _openedAt; // The next day has a new bag.
    bool _isCompleted = false;
};
}
