/*
 * Reacts to the app's gaining and losing the focus. A return after a long absence looks for an
 * announced break, and the account manager hears of both changes once it is initialised. Its
 * answer to a return matters in one case, an expired token, which leads through an alert to the
 * title.
 */
#include "app/session/MaintenanceController.h"

#include "account/AccountManager.h"
#include "app/navigation/AppManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/time/ServerTime.h"
#include "framework/ui/popups/PopupSimple.h"
#include "platform/scene/Global.h"
#include "server/statics/Statics.h"
#include "server/statics/service/Maintenance.h"

namespace game
{
using ProjectExtensions::Locale;
using ServerStatics::Maintenance;

namespace
{
constexpr int WATCHED_ROW = 1;
constexpr float LONG_ABSENCE = 600; // seconds

void OnResumed(const QelAccount::ResultData& result)
{
    // Success and all other errors pass without a word to the player.
    if (result.IsSuccess || !result.Is(QelAccount::EErrorCode::EXPIRED_TOKEN))
        return;
    PopupSimple::Alert(Locale("POPUP_SETTING_SNS_LINK_ACCOUNT_EXPIRED_2"), {},
                       [](const HashtablePtr&) { AppManager::GotoTitle(); });
}
}

bool MaintenanceController::CheckMaintenance()
{
    auto& table = Statics::Instance().maintenance;
    const auto row = table.Find(WATCHED_ROW);
    if (!row)
        return false;
    // Emptied before the row is judged, so a row that announces no break isn't looked at a second
    // time either.
    table.Clear();

    const auto start = ServerTime::ParseUtc(row->start);
    if (!start || row->GetStatus() != Maintenance::EStatus::MAINTENANCE)
        return false;
    // The duration is in minutes: a start at 10:00 with 90 gives an end at 11:30.
    const ServerTime end = *start + platform::TimeSpan::FromMinutes(row->duration);
    PopupSimple::Alert(Locale(row->msg, start->ToText(), end.ToText("MM-dd HH:mm:ss")));
    return true;
}

void MaintenanceController::OnEnterFocus(float inElapsedTime)
{
    // Exactly 600 seconds count as long, 599 don't.
    if (inElapsedTime >= LONG_ABSENCE)
        CheckMaintenance();
    if (AccountManager::Instance().IsInited())
        AccountManager::Instance().OnChangedFocus(true, platform::WithinSession(OnResumed));
}

void MaintenanceController::OnLeaveFocus()
{
    if (AccountManager::Instance().IsInited())
        AccountManager::Instance().OnChangedFocus(false);
}
}
