#pragma once

#include "framework/core/behaviours/QelUI.h"

namespace platform
{
class Label;
}

namespace game
{
class Gauge;

// A member's own guild: its level, his places of the week, and what its members do together.
class TabMenuController final : public QelUI
{
public:
    void UpdateUI(); // Called after every change of membership, and when the player has attended.

    void OnButtonEvent(platform::Button& button) override;

private:
    void ShowLevel();
    void ShowPlaces();
    void OnClickAttend();
    void OnAttended();
    void OnClickLuckyBag();

    platform::Ref<platform::Button> BTN_Attend;
    platform::Ref<platform::Button> BTN_Benfit;
    platform::Ref<platform::Button> BTN_FamShop;
    platform::Ref<platform::Button> BTN_LuckyBag; // Shows only to those who lead the guild.
    platform::Ref<platform::Button> BTN_CoinGift;
    platform::Ref<Gauge> GaugeExp;
    platform::Ref<platform::Label> TXT_Exp;
    platform::Ref<platform::Label> TXT_CurGrade;
    platform::Ref<platform::Label> TXT_NextGrade;
    platform::Ref<platform::Label> TXT_RankCP;
    platform::Ref<platform::Label> TXT_PointCP;
    platform::Ref<platform::Label> TXT_RankStar;
    platform::Ref<platform::Label> TXT_PointStar;
};
}
