/*
 * Signs in through AccountManager and sorts the answer: success and DIFF_PID_CONTINUE call
 * `linked`, NOT_AUTHORIZED shows an alert, and other errors pass silently here.
 */
#include "lobby/settings/LinkAccount.h"

#include "account/AccountManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/popups/ScreenCover.h"

namespace game
{
void LinkAccount(const std::function<void()>& linked)
{
    using enum QelAccount::EErrorCode;
    // The cover belongs to the callback, and so lasts until that is let go.
    const auto answered = [linked, cover = ScreenCover(ScreenCover::UNSEEN)](const auto& result)
    {
        if (result.IsSuccess || result.Is(DIFF_PID_CONTINUE))
            linked();
        else if (result.Is(NOT_AUTHORIZED)) // The game server tells of its own refusals.
            PopupSimple::Alert({ProjectExtensions::Locale("HOST_SIGN_IN_FAILED"), EAlertPicture::Trouble});
    };
    AccountManager::Instance().Login(EAccountType::PLUMO, answered);
}
}
