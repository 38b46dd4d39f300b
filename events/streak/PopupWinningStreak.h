#pragma once

#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/ISecondUpdatable.h"
#include "framework/core/files/Setting.h"
#include "framework/ui/popups/QelPopup.h"
#include "platform/draw/pictures/Sprite.h"
#include "server/statics/events/Events.h"

namespace platform
{
class Label;
class Object;
}

namespace game
{
// What stages cleared in a row bring along, step by step, and the way into the next one.
class PopupWinningStreak final : public QelPopup, public BaseController, public ISecondUpdatable
{
public:
    static constexpr Setting<std::string> SEEN_EVENT{"PREV_WINNIGSTREAK_STAR_TIME"};

    void OnCreated() override;
    void PrevOpen() override;
    void PostOpen() override;
    void LastClose() override;

    void OnNewSecond() override;

private:
    void ShowStep(int step);
    void OnStart();

    platform::Ref<platform::Label> TXT_RemainTime;
    platform::Ref<platform::Label> TXT_Finish;
    std::vector<platform::Ref<platform::Object>> OBJ_Item; // A figure, its light and its lamp for each step.
    std::vector<platform::Sprite> _lampSprite;             // off, on

    ServerStatics::RowPtr<ServerStatics::Events> _staticData;
    int _winCnt = 0;
    bool _isPlay = false;
};
}
