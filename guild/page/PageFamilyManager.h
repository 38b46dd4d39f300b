#pragma once

#include "server/statics/service/ESystem.h"
#include "shell/pages/Page.h"

namespace game
{
class LockCover;

// The lobby's page of the player's guild. There is none to join, so its cover stays.
class PageFamilyManager final : public Page
{
public:
    static constexpr std::string_view UNLOCK_KEY = ESystem::FAMILY_UNLOCK_LEVEL;

    void OnCreated() override;
    void OnFirstFrame() override;
    void CheckPageUnLock() override;
    int WaitingMessages() const override;

    int CheckEnableSpecialMessageCount() const { return 0; } // chat lines that wait for the player

private:
    platform::Ref<LockCover> OBJ_Lock;
};
}
