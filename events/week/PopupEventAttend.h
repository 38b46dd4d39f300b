#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "framework/ui/rewards/RewardData.h"

namespace platform
{
class Button;
class Label;
}

namespace game
{
class EventAttendItem;

// The seven days of gifts. Today's is stamped as soon as the player has seen where he stands.
class PopupEventAttend final : public QelPopup
{
public:
    void PrevOpen() override;
    void LastOpen() override;
    void OnButtonEvent(platform::Button& button) override;

    void OfferReward(); // Offers the reward of the day that was stamped.

private:
    void CreateCells();
    void ShowCoupons();
    void OnClaimed(const HashtablePtr& result);
    void ShowLastGift();
    void Advance();

    platform::Ref<platform::Label> TXT_Date;
    platform::Ref<platform::Label> TXT_CouponNum;
    platform::Ref<platform::Button> BTN_Coupon;
    platform::Ref<platform::Object> BTN_OK; // Comes once the day's gift was offered, or if none is due.
    platform::Ref<platform::Object> IMG_Desc;
    platform::Ref<platform::Object> OBJ_ItemList;
    std::vector<platform::Ref<EventAttendItem>> itemList;
    int day = 0; // The next one to be rewarded, from 0.
    bool needReward = false;
};
}
