/*
 * Deletes the account, signs out, or links a guest to an account, each after the player has
 * confirmed. All three ways end in GotoTitle, which closes the popup if it is still there and then
 * goes to the title. Callbacks hold a Ref to the popup, since it may be gone when they run.
 */
#include "account/AccountManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/popups/ScreenCover.h"
#include "lobby/settings/LinkAccount.h"
#include "lobby/settings/PopupSetting.h"
#include "platform/ui/Button.h"
#include "server/api/Server.h"
#include "server/api/ServerAppPort.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"

namespace game
{
using namespace platform;
using ProjectExtensions::Locale;
using QelAccount::ResultData;

void PopupSetting::ShowAccountButtons()
{
    const EAccountType type = AccountManager::Instance().AccountType();
    // For another type the three buttons stay as they are. For these types exactly one of them is
    // shown.
    if (type != EAccountType::QEL_GUEST && type != EAccountType::PLUMO && type != EAccountType::APPLE_LOGIN)
        return;
    BTN_Logout->GetObject().SetActive(type == EAccountType::PLUMO);
    BTN_AppleLogout->GetObject().SetActive(type == EAccountType::APPLE_LOGIN);
    BTN_LinkAccount->GetObject().SetActive(type == EAccountType::QEL_GUEST);
}

void PopupSetting::OnClickUnregister()
{
    const bool isAtOnce = AccountManager::Instance().IsGuest(); // An account could still be kept for a while.
    const char* question = isAtOnce ? "POPUP_UNREGISTER_WARNING_DESC" : "POPUP_UNREGISTER_ACCOUNT_DESC";
    PopupSimple::Confirm({Locale(question), EAlertPicture::Farewell},
                         [self = Ref(this)] { Unregister(self); });
}

void PopupSetting::Unregister(const Ref<PopupSetting>& popup)
{
    // The cover is made before the request goes out and copied into the answer, and from there
    // into the sign-out, so it lasts across both.
    const auto answered = [popup, cover = ScreenCover(ScreenCover::DIMMED)](bool success)
    {
        // The account is deleted by now, so the result of the sign-out is ignored and the title
        // follows either way.
        if (success)
            return AccountManager::Instance().Logout([popup, cover](const ResultData&) { GotoTitle(popup); });
        const ServerModel& model = ServerModel::Instance();
        if (model.latestErrorCode() < 0) // It is the game's own: no answer that can be read has come.
            return OnUnregisterUnanswered(popup);
        // The server's message is used as the key of the text, with E_BAD_REQUEST where there is
        // none.
        const std::string reason = model.latestErrorMessage().value_or("");
        PopupSimple::Alert({Locale(reason.empty() ? "E_BAD_REQUEST" : reason), EAlertPicture::Trouble});
    };
    Server::Instance().register_un(request::Unseen(answered), AccountManager::Instance().ServerPID());
}

// The account may be deleted or not. Who doesn't try again starts anew, for a start learns that from the
// server.
void PopupSetting::OnUnregisterUnanswered(const Ref<PopupSetting>& popup)
{
    // A retry runs the whole deletion again under a new cover, and comes back here if that isn't
    // answered either.
    PopupSimple::ConfirmOneButton(
        {Locale("POPUP_UNREGISTER_UNKNOWN"), EAlertPicture::Offline}, [popup] { Unregister(popup); },
        [popup] { GotoTitle(popup); }, {}, false, "BT_RETRY");
}

void PopupSetting::OnLogout()
{
    if (AccountManager::Instance().IsGuest())
        return;
    const auto signOut = [self = Ref(this)]
    {
        // Made only after the player has agreed, so it doesn't lie over the question.
        const ScreenCover cover(ScreenCover::UNSEEN);
        cover.ShowSignLater();
        const auto answered = [self, cover](const ResultData& result)
        {
            // A failure leaves the popup open; only success goes to the title.
            if (result.IsSuccess)
                GotoTitle(self);
            else
                PopupSimple::Alert({Locale("POPUP_SETTING_SNS_LOGOUT_FAIL"), EAlertPicture::Trouble});
        };
        AccountManager::Instance().Logout(answered);
    };
    PopupSimple::Confirm({Locale("POPUP_SETTING_SNS_LOGOUT"), EAlertPicture::SeeYou}, signOut);
}

void PopupSetting::OnLinkAccount()
{
    if (!AccountManager::Instance().IsGuest())
        return;
    // Nothing is closed beforehand: the popup stays until LinkAccount calls back.
    const auto link = [self = Ref(this)] { LinkAccount([self] { GotoTitle(self); }); };
    PopupSimple::Confirm({Locale("POPUP_SETTING_SNS_LINK_ACCOUNT"), EAlertPicture::Keep}, link);
}

void PopupSetting::GotoTitle(const Ref<PopupSetting>& popup)
{
    if (popup)
        popup->Close();
    ServerAppPort::Current().GotoTitle();
}
}
