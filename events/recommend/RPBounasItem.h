#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "server/statics/events/EventReward.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
class CommonButton;
class PopupRecommendPoint;
struct RewardData;

// A reward for so many points. They are claimed in their order.
class RPBounasItem final : public QelUI
{
public:
    using Row = ServerStatics::RowPtr<ServerStatics::EventReward>;

    void SetUI(PopupRecommendPoint& popup, const Row& reward, const Row& previous, bool isLarge);

private:
    void SetPointUI();
    void ShowReward(const RewardData& reward, bool isLarge);
    void OnReward();
    void OnClaimed();

    platform::Ref<platform::Object> IMG_BG;
    platform::Ref<platform::Picture> IMG_Item;
    platform::Ref<platform::Object> OBJ_Item;
    platform::Ref<platform::Object> OBJ_Target; // Shows the points that the player still needs.
    platform::Ref<platform::Object> OBJ_Clear;
    platform::Ref<platform::Label> TXT_Count;
    platform::Ref<platform::Label> TXT_LimitTime;
    platform::Ref<platform::Label> TXT_PointDec;
    platform::Ref<platform::Label> TXT_TargetPoint;
    platform::Ref<CommonButton> BTN_Get;

    platform::Ref<PopupRecommendPoint> _popup;
    Row _eventReward;
    Row _preEventReward; // None for the first reward.
};
}
