#pragma once

#include "framework/core/controllers/IControllable.h"
#include "framework/core/controllers/ISecondUpdatable.h"
#include "framework/core/files/Setting.h"
#include "framework/ui/popups/QelPopup.h"
#include "guild/chest/ChestProgress.h"
#include "platform/time/Routine.h"
#include "server/statics/events/Events.h"

namespace platform
{
class Label;
class Picture;
class Skeleton;
}

namespace game
{
class FamChestScrollView;
class Gauge;

// The chest that a guild fills together. Whoever opens it sees the stars arrive that have come since he last
// looked, then who has brought them.
class PopupFamChest final : public QelPopup, public IControllable, public ISecondUpdatable
{
public:
    // The chest that the player has seen last: when it began, and how many stars it held.
    static constexpr Setting<std::string> SEEN_CHEST{"PREV_FAMCHEST_START_TIME"};
    static constexpr Setting<int> SEEN_STARS{"PREV_FAMCHEST_STAR_CNT"};

    void OnCreated() override;
    void PrevOpen() override;
    void OnButtonEvent(platform::Button& button) override;

    void OnNewSecond() override;

private:
    void SetUI();
    void Rest(const ChestProgress& progress);
    void ShowGauge(const ChestProgress& progress);
    void Leave(); // Its icon on the home page may have to go, too.
    void OnRewarded();
    int NextReward() const; // The grade whose reward the player can take; 0 for none.
    platform::Routine Co_AddStars(int shown, int all);
    platform::Routine Co_Idle(int grade);

    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Button> BTN_Reward;
    platform::Ref<platform::Button> BTN_Info;
    platform::Ref<platform::Label> TXT_FamName;
    platform::Ref<platform::Label> TXT_Gauge;
    platform::Ref<platform::Label> TXT_Timer;
    platform::Ref<platform::Object> TXT_Exit; // Shows instead of the timer once the chest is closed.
    platform::Ref<platform::Object> IMG_TimerBG;
    platform::Ref<platform::Picture> IMG_Badge;
    platform::Ref<Gauge> OBJ_Gauge;
    platform::Ref<platform::Skeleton> ANI_Chest;
    platform::Ref<FamChestScrollView> _scrollView;

    ServerStatics::RowPtr<ServerStatics::Events> _staticData;
    ChestProgress::Needs _stepCountArray{};
    int _totalCnt = 0;
    bool _isMotion = false; // Stars are arriving.
};
}
