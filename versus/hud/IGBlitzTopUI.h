#pragma once

#include "puzzle/hud/IGBaseUI.h"
#include "puzzle/ports/VersusHudPort.h"
#include "versus/match/BlitzPlayers.h"

#include <string_view>
#include <vector>

namespace game
{
class BlitzKoBonus;
class EnemyContainer;
class IGBlitzMarqueeText;
class IGBlitzTopRemainFiveEffect;
class IGBlitzTopUIToast;

// The bar above the board: the player's own clock, how many are left, the opponents' bubbles and the news.
class IGBlitzTopUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/Blitz/IGBlitzTopUI"};
    using EEffectMeType = VersusHudPort::EEffectMeType;
    using EEffectUIType = VersusHudPort::EEffectUIType;

    // ---- Its parts
    platform::Ref<EnemyContainer> TargetContainer;
    platform::Ref<IGBlitzMarqueeText> OBJ_Marquee;
    platform::Ref<IGBlitzTopRemainFiveEffect> OBJ_RemainFive;
    platform::Ref<BlitzKoBonus> OBJ_KoBonus;
    platform::Ref<IGBlitzTopUIToast> OBJ_Toast;

    void Refresh(const StageData* stage) {} // for a new game
    void Clear() override { IGBaseUI::Clear(); }

    void UpdateTimeGauge(int seconds) {}
    void UpdateEnemyInfo(const std::vector<BlitzPlayers::UserDataPtr>& users, int seconds) {}
    void SetTargeted(bool targeted) {}
    float PlayUIEffect(EEffectUIType effect) { return 0; } // answers the seconds that it takes
    float PlayMeEffect(EEffectMeType effect) { return 0; }
    platform::Vec2 MePos() const { return {}; }
    bool IsCollided() const { return true; }
    void SetTXTReadyActive(bool active) {}

    // ---- The mission of a lesson
    void ActiveTutoMission(bool active) {}
    void SetTutorialMission(std::string_view text) {}
    void SetTutorialMissionDesc(std::string_view text) {}
};
}
