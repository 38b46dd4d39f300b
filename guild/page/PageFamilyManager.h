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

    static PageFamilyManager* Instance(); // none without a lobby

    void OnCreated() override;
    void OnFirstFrame() override;
    bool IsAlarm() const override;
    int WaitingMessages() const override { return IsAlarm() ? CheckEnableSpecialMessageCount() : 0; }
    void CheckPageUnLock() override;

    // After every change of membership; the number is a tab of the side that shows then.
    void UpdatePageFamily(int inInitPage);
    // Asks the server in any case, and shows what it answers.
    void LoadFamilyData(const request::Callback& inAction = {});
    int CheckEnableSpecialMessageCount() const; // chat lines that wait for the player with a reward

    platform::Ref<NoFamPage> NoFamilyTabContainer;
    platform::Ref<HasFamPage> FamilyTabContainer;

private:
    FamTabs& Tabs() const; // of the side that he sees
    int PresentTab() const;
    void OnClickAgree();
    void OnAgreed();
    void OnWillPageChange(int inPageNum);

    platform::Ref<platform::Object> OBJ_TapPanel;
    platform::Ref<platform::Object> OBJ_Waiting; // until the first answer
    platform::Ref<LockCover> OBJ_Lock;
    platform::Ref<platform::Object> OBJ_OS; // the rules
    platform::Ref<platform::Button> BTN_Agree;

    mutable bool _isChatMessageDirty = true;
    mutable int _enableSpecialMC = 0;
};
}
