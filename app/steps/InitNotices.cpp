/*
 * Takes a signed-in player through the age gate and then loads and shows the public notices;
 * guests pass straight through. The order matters: the gate's age goes into the request for
 * notices, and the market kept in _publicNotificationMarket while loading is read at each showing.
 * A gate that can't be set up ends the start, while notices never do.
 */
#include "account/AccountManager.h"
#include "app/startup/Context.h"
#include "app/steps/ProcessMachine_Init.h"
#include "framework/core/waits/Answer.h"
#include "platform/device/Log.h"
#include "server/records/identity/IQelAppServerModel_UserInfo.h"
#include "services/agegate/IAgeGateManager.h"
#include "services/notices/BasePublicNotificationManager.h"
#include "xpromo/XPromoController.h"
#include "xpromo/manager/Manager.h"

namespace game
{
using CrossPromotion::Manager;
using Result = ProcessMachine_Init::Result;

namespace
{
constexpr int NOTICE_TIMEOUT_SECONDS = 10;

// A deploy other than SERVICE and STAGE gets the DEV notices, and so would a newly added one until
// it is mapped here.
QELYAD::EDeploy NoticeDeploy(EDeploy deploy)
{
    if (deploy == EDeploy::SERVICE)
        return QELYAD::EDeploy::SERVICE;
    return deploy == EDeploy::STAGE ? QELYAD::EDeploy::STAGE : QELYAD::EDeploy::DEV;
}

QELYAD::EMarket NoticeMarket(EMarket market)
{
    switch (market)
    {
    case EMarket::google:
        return QELYAD::EMarket::GOOGLE;
    case EMarket::apple:
        return QELYAD::EMarket::APPLE;
    case EMarket::onestore:
        return QELYAD::EMarket::ONESTORE;
    case EMarket::galaxy:
        return QELYAD::EMarket::GALAXY;
    // A market without a counterpart doesn't stop the start; its notices are asked for as UNKNOWN.
    default:
        return QELYAD::EMarket::UNKNOWN;
    }
}
}

Result ProcessMachine_Init::Show_AgeGate()
{
    if (AccountManager::Instance().IsGuest())
        co_return true;
    const auto& context = Context();
    IAgeGateManager& gate = *context.GetAgeGateManager();
    // Needs the game server's login before it, since UserInfo throws without a user.
    if (!gate.Init(context.AgeGateScreenStyle, context.AppId, UserInfo()->Id(), context.AgeGateIsSkipable))
    {
        platform::Log::Error("[QelApplication.ProcessMachine_Init] Failed to initialize AgeGate");
        co_return Fail(ErrorCode::FAILED_TO_INIT_AGEGATE);
    }

    gate.SetRegulation(context.AgeGateRegulation);
    // Whoever has passed before sees no popup. Otherwise the wait makes sure that the age is read
    // after he has closed it.
    if (!gate.IsPassed())
    {
        Answer<> hidden;
        gate.ShowPopup({}, hidden);
        co_await hidden.WaitForPlayer();
    }
    // Reached on both ways, so cross promotion learns the age of those who passed earlier too.
    Manager::Instance().SetAge(gate.Age());
    co_return true;
}

Result ProcessMachine_Init::Init_PublicNotification()
{
    if (AccountManager::Instance().IsGuest())
        co_return true;
    BasePublicNotificationManager& notices = *Context().PublicNotification;
    // The clock function is copied into the lambda and called at each use, so the notices get the
    // current time and not that of the set-up.
    notices.Initialize([now = Context().GetClientTimeNow] { return now().Calendar(); },
                       XPromoController::CheckXpromo, XPromoController::OpenXPromo);

    // The answer carries no value: the step waits for the loading to end and goes on whatever it
    // brought.
    Answer<> loaded;
    notices.LoadData(loaded, NoticeDeploy(Context().Deploy), NOTICE_TIMEOUT_SECONDS);
    co_await loaded.WaitForGame();
    _publicNotificationMarket = NoticeMarket(Context().Market);
    co_return true;
}

// Shows the notices of one placement and ends when they are closed. Guests must leave first, since
// for them the notices were never initialized.
Result ProcessMachine_Init::_ShowPublicNotification(int placement)
{
    if (AccountManager::Instance().IsGuest())
        co_return true;
    const auto& context = Context();
    // The filter is set again before each showing, because the placement differs from one call to
    // the next.
    context.PublicNotification->Reset({.market = _publicNotificationMarket,
                                       .clientVersion = context.AppVersion,
                                       .tiers = {""},
                                       .age = context.GetAgeGateManager()->Age(),
                                       .appId = context.AppId,
                                       .placement = placement,
                                       .countryCode = Country()});
    Answer<> shown;
    context.PublicNotification->ShowNotification(shown);
    co_await shown.WaitForPlayer();
    co_return true;
}
}
