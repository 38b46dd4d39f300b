#pragma once

#include "shell/pages/Page.h"

namespace game
{
class LockCover;

// The lobby's page of games against others. There are none to play, so its cover stays.
class PageBlitz final : public Page
{
public:
    void OnCreated() override;
    void OnFirstFrame() override;
    void CheckPageUnLock() override;

    void SetTalentAlarm() {} // the badge of talents that can be raised

private:
    platform::Ref<LockCover> IMG_CloseBG;
};
}
