#pragma once

#include "server/api/calls/Arguments.h"
#include "server/statics/service/ESystem.h"
#include "shell/pages/Page.h"

namespace platform
{
class Button;
}

namespace game
{
class FamTabs;
class HasFamPage;
class LockCover;
class NoFamPage;

// The lobby's page of the player's guild. It opens at a stage, and once he has agreed to its rules; then it
// shows the tabs of a member, or those of a player without a guild.
class PageFamilyManager final : public Page
{
public:
    static constexpr std::string_view UNLOCK_KEY = ESystem::FAMILY_UNLOCK_LEVEL;

    static PageFamilyManager* Instance(); // None without a lobby.

    void OnCreated() override;
    void OnFirstFrame() override;
    bool IsAlarm() const override;
    int WaitingMessages() const override { return IsAlarm() ? CheckEnableSpecialMessageCount() : 0; }
    void CheckPageUnLock() override;

    // Called after every change of membership. The number is a tab of the side that shows then.
    void UpdatePageFamily(int inInitPage);
    // Asks the server in any case, and shows what it answers.
    void LoadFamilyData(const request::Callback& inAction = {});
    int CheckEnableSpecialMessageCount() const; // Chat lines that wait for the player with a reward.

    platform::Ref<NoFamPage> NoFamilyTabContainer;
    platform::Ref<HasFamPage> FamilyTabContainer;

private:
    FamTabs& Tabs() const; // The side that the player sees.
    int PresentTab() const;
    void WriteOnSign(std::string_view key) const;
    void OnClickAgree();
    void OnAgreed();
    void OnWillPageChange(int inPageNum);

    platform::Ref<platform::Object> OBJ_TapPanel;
    platform::Ref<platform::Object> OBJ_Waiting; // Shows until the first answer.
    platform::Ref<LockCover> OBJ_Lock;
    platform::Ref<platform::Object> OBJ_OS; // The rules, until the player has agreed to them.
    platform::Ref<platform::Button> BTN_Agree;

    mutable bool _isChatMessageDirty = true;
    mutable int _enableSpecialMC = 0;
};
}
