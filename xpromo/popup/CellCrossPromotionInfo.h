#pragma once

#include "platform/data/NamedEnum.h"
#include "xpromo/widgets/UIMono.h"

#include <functional>
#include <string>

namespace platform
{
class Label;
class Object;
}

namespace game::CrossPromotion
{
class UrlPicture;

// One promotion in the popup: another app, what to do there, and what it brings.
class CellCrossPromotionInfo : public UIMono
{
public:
    using EVENT_CELL_SELECT = std::function<void(int idx)>;
    NAMED_MEMBER_ENUM(Status, int, None, Doing, Done);
    static constexpr int UNUSED = -1;

    struct Info
    {
        int idx = 0;
        int inDestAppId = 0;
        Status status = Status::None;
        std::string bannerUrl;
        std::string infoText;
        std::string rewardIcon; // Empty: the cell shows the button's label in place of a reward.
        std::string rewardValue;
        std::string buttonLabel;
    };
    void SetInfo(const Info& info);
    void Dispose(); // Gives its pictures back. The cell stays.

    EVENT_CELL_SELECT OnSelected;
    int index = UNUSED; // The cell's place in the popup's list.

    void OnButtonEvent(platform::Button& button) override;

private:
    void ShowReward(const std::string& value);

    platform::Ref<platform::Label> number;
    platform::Ref<platform::Label> target_name;
    platform::Ref<platform::Label> info;
    platform::Ref<platform::Label> reward_label;
    platform::Ref<platform::Label> reward_label_won; // The unit of a large amount.
    platform::Ref<platform::Label> confirm_label;
    platform::Ref<UrlPicture> banner;
    platform::Ref<UrlPicture> reward_icon;
    platform::Ref<platform::Object> doing;
    platform::Ref<platform::Object> confirm; // The plate on which the reward or the button's label stands.
};
}
