/*
 * Shows the outcome of attending: whoever opens the popup passes KEY_IS_COMPLETE, PrevOpen gathers
 * today's members and fills the labels, and two of the buttons lead on to the list of members and
 * the lucky bag.
 */
#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "guild/model/FamilyHelper.h"

namespace platform
{
class Label;
}

namespace game
{
// What the player's attendance is worth, and how many members have come today.
class PopupFamilyAttendConfirm final : public QelPopup
{
public:
    // Read as a bool; true picks the second text.
    static constexpr std::string_view KEY_IS_COMPLETE = "IsComplete"; // Whether he had attended before.

    void PrevOpen() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    void UpdateView();
    void OnClickLuckyBag();

    platform::Ref<platform::Label> TXT_AttendConfirm;
    platform::Ref<platform::Label> TXT_RewardCP;
    platform::Ref<platform::Label> TXT_RewardFamCoin;
    platform::Ref<platform::Object> OBJ_Rewarded;
    platform::Ref<platform::Label> TXT_TodayFamCount;
    platform::Ref<platform::Button> BTN_TodayFamCount;
    platform::Ref<platform::Label> TXT_TodayFamCoin;
    platform::Ref<platform::Button> BTN_TodayFamCoin;
    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Button> BTN_Confirm;
    // Kept from the opening on, so that the count, the sum and the list behind BTN_TodayFamCount
    // match.
    FamilyHelper::Members _todayAttendMembers;
};
}
