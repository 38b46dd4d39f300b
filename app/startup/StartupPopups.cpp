/*
 * Shows the alerts and questions of the start-up and turns the player's answer into the next step.
 * An alert that ends the run leads back to the title, signing out first if the account itself is
 * refused. The offline alert and the questions instead hand an answer to the waiting step through
 * its callback. Popups answer after these functions have returned, so their handlers hold copies
 * of the callbacks.
 */
#include "app/startup/StartupPopups.h"

#include "app/navigation/AndroidBackKeyManager.h"
#include "app/navigation/AppManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/time/ServerTime.h"
#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/popups/ScreenCover.h"
#include "platform/data/Format.h"
#include "platform/time/PhoneTime.h"
#include "server/model/ServerModel.h"
#include "server/records/identity/IQelAppServerModel_UserInfo.h"

namespace game
{
using ProjectExtensions::Locale;
using QelAccount::EDiffPIDChoice;

namespace
{
// Builds the date from the time of the user record's last update, in the phone's calendar, so
// players in different time zones may read different days. Without a user, or with a time that
// can't be parsed, the text is empty.
std::string DeletionText()
{
    const auto user = ServerModel::Instance().UserInfo();
    const auto asked = ServerTime::ParseUtc(user ? user->Updated() : "");
    if (!asked)
        return {};
    const platform::DateTime day =
        platform::PhoneTime::FromUnixMilliseconds(asked->UnixMilliseconds()).Calendar();
    return Locale("ALERT_DELETE_PROGRESS_USER_DESC",
                  platform::Format("{0}{1} {2}{3} {4}{5}", day.Year(), Locale("TIME_SUFFIX_YEAR"),
                                   day.Month(), Locale("TIME_SUFFIX_MONTH"), day.Day(),
                                   Locale("TIME_SUFFIX_DAY")));
}

std::string TextOf(EConfirmType type)
{
    if (type == EConfirmType::DELETE_PROGRESS_USER)
        return DeletionText();
    // The token questions share one text: expired, invalid and unknown all tell the player that
    // the linked account has expired.
    return Locale(type == EConfirmType::CHANGED_DEVICE ? "E_CHANGED_DEVICE"
                                                       : "POPUP_SETTING_SNS_LINK_ACCOUNT_EXPIRED");
}

std::string TextOf(EAlertType type)
{
    switch (type)
    {
    case EAlertType::NETWORK_IS_OFFLINE:
        return Locale("E_NETWORK_ERROR");
    case EAlertType::FAILED_CANCEL_DELETE_USER:
        return Locale("ALERT_FAILED_CANCEL_DELEETE_USER");
    case EAlertType::BANNED_USER:
        return Locale("E_USER_BANNED");
    default:
        return {};
    }
}

// Called for an account that doesn't let him in. The next start would sign him in with it once more, and end
// here again, so he chooses anew.
void SignOutAndStartAnew()
{
    // The cover is owned by the callback and so lasts at least until the logout has answered. The
    // result is ignored: the title follows even if the logout has failed.
    const auto signedOut = [cover = ScreenCover(ScreenCover::DIMMED)](const QelAccount::ResultData&)
    { AppManager::GotoTitle(); };
    AccountManager::Instance().Logout(signedOut);
}

// The next start may end in the same alert, before the loading screen lets the back key through. So the
// key offers the way out here.
void AlertAndStartAnew(const AlertText& text, const std::function<void()>& startAnew = AppManager::GotoTitle)
{
    AndroidBackKeyManager::it()->Initialize(); // The run may have failed before it came to that.
    // Replaces the alert's own reaction to the back key with the exit popup, so the key doesn't
    // start the game anew.
    const auto created = [](PopupSimple& alert)
    { alert.SetBackKeyAction([] { AndroidBackKeyManager::it()->ShowExitPopup(); }); };
    PopupSimple::Alert(text, created, [startAnew](const HashtablePtr&) { startAnew(); });
}
}

void StartupPopups::OnShowAlertPopup(EAlertType type, const std::function<void()>& done)
{
    // The step's callback isn't called here. The run stays unanswered, and the next title begins a
    // new one.
    if (type == EAlertType::BANNED_USER)
        return AlertAndStartAnew({TextOf(type), EAlertPicture::Locked}, SignOutAndStartAnew);
    if (type != EAlertType::NETWORK_IS_OFFLINE)
        return AlertAndStartAnew({TextOf(type)});
    // The one alert after which the run itself goes on: closing it calls done, and the title isn't
    // loaded again.
    PopupSimple::Alert({TextOf(type), EAlertPicture::Offline}, {},
                       [done](const HashtablePtr&)
                       {
                           if (done)
                               done();
                       });
}

void StartupPopups::ShowFailure(const ErrorCodeList& codes)
{
    constexpr int NO_CODE = -1;
    // Just the first code reaches the player, and the log has the whole list. Without codes the
    // text gets -1.
    const int code = codes.empty() ? NO_CODE : static_cast<int>(codes.front());
    AlertAndStartAnew({Locale("TITLE_PROC_ERROR", code), EAlertPicture::Trouble});
}

// A yes goes to the waiting step. A no, or the exit button, signs out and returns to the title, so
// done isn't called with false.
void StartupPopups::OnShowConfirmPopup(EConfirmType type, const std::function<void(bool yes)>& done)
{
    const auto picture = type == EConfirmType::CHANGED_DEVICE ? EAlertPicture::Keep : EAlertPicture::Usual;
    PopupSimple::Confirm(
        {TextOf(type), picture}, [done] { done(true); }, SignOutAndStartAnew, {}, {}, {},
        SignOutAndStartAnew);
}

// The exit button declines too: the sign-in waits for one answer or the other.
void StartupPopups::OnShowAlertDiffAccount(const std::function<void(EDiffPIDChoice choice)>& choose)
{
    // The outer lambda refers to choose, which is enough as it is used within this call. The
    // handlers it returns copy choose, because a button is pressed after this function has
    // returned and the reference may be gone.
    const auto answer = [&choose](EDiffPIDChoice choice) { return [choose, choice] { choose(choice); }; };
    const auto declined = answer(EDiffPIDChoice::DIFF_PID_CANCELED);
    PopupSimple::Confirm(Locale("POPUP_SETTING_SNS_LINK_ACCOUNT_EXIST"),
                         answer(EDiffPIDChoice::DIFF_PID_CONTINUE), declined, {}, {}, {}, declined);
}
}
