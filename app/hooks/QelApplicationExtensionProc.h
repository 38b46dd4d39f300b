#pragma once

#include "app/startup/IExtensionProc.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <optional>

namespace game
{
class TitleMain;

// The game's own work in one start-up. Some of it runs beside the later steps, and the last hook waits
// for that. No hook gives false; one that must not let the player in never ends.
class QelApplicationExtensionProc final : public IExtensionProc,
                                          public std::enable_shared_from_this<QelApplicationExtensionProc>
{
public:
    // Whether the player has agreed to the terms, in the device's preferences.
    static constexpr std::string_view ID_POLICY_AGREED = "POLICY_AGREED";
    static constexpr int POLICY_AGREED_NOTHING = 0;
    static constexpr int POLICY_AGREED_JUST = 1; // The server hasn't been told yet.
    static constexpr int POLICY_AGREED_ALREADY = 2;

    explicit QelApplicationExtensionProc(const platform::Ref<TitleMain>& titleMain) : _titleMain(titleMain) {}

    platform::Task<bool> ProcCustomStepBegan() override;
    platform::Task<bool> ProcCustomStep2() override;
    platform::Task<bool> ProcCustomStep4() override { return AfterLogin(); }
    platform::Task<bool> ProcCustomStep5() override { return UpdateGameData(); }
    platform::Task<bool> ProcCustomStepEnded() override;

private:
    // ---- QelApplicationExtensionProc.cpp: before the player has signed in, and at the end
    platform::Task<> Start();
    static platform::Task<> ShowAgreement();
    platform::Task<> RunBeside(platform::Task<> work); // What it throws is only logged.

    // ---- AfterLogin.cpp
    static platform::Task<bool> AfterLogin();
    static void ProcAfterLogin();

    // ---- GameData.cpp
    platform::Task<bool> UpdateGameData();
    platform::Task<> UpdateServerModel() const;
    static void UpdateEventController();
    static platform::Task<> InitBannedWorkds();
    static platform::Task<> UpdateInBackground();
    static platform::Task<> PostUpdateServerModel();
    static platform::Task<> UpdateFriends();
    static platform::Task<> UpdateFamily();

    platform::Ref<TitleMain> _titleMain;
    std::optional<platform::Task<>> _sounds; // They are loaded from the first hook on.
    int _unfinishedWork = 0;
};
}
