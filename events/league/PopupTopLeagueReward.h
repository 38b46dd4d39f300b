#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "framework/ui/rewards/RewardData.h"

namespace platform
{
class Label;
class Object;
class Picture;
class Skeleton;
}

namespace game
{
// The player's place at the end of a season, and what it brings. When it closes, he leaves the league's
// stages.
class PopupTopLeagueReward final : public QelPopup
{
public:
    static constexpr std::string_view KEY_REWARD = "Reward"; // A RewardData.
    static constexpr std::string_view KEY_RANK = "Rank";     // A number.

    void PrevOpen() override;
    void PrevClose() override;
    void OnLateFrame() override;

private:
    void ShowReward(const RewardData& reward);
    void ShowRank(int rank);

    platform::Ref<platform::Label> TXT_Reward;
    platform::Ref<platform::Label> TXT_Desc; // Shown to who gets nothing.
    platform::Ref<platform::Label> TXT_Rank;
    platform::Ref<platform::Picture> IMG_Reward;
    platform::Ref<platform::Skeleton> ANI_Icon;

    bool _hasNumber = false; // A number, unlike a medal, has to follow its bone.
};
}
