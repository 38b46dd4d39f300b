/*
 * Decides whether the package offer stands for this player and when it ends. The state lies in one
 * user flag with the end time: empty means his days have not begun, and UpdateData writes it. The
 * other checks combine that flag with his stage, the event's row and the products on sale.
 */
#include "events/packages/OpenPackageHelper.h"

#include "events/EventController.h"
#include "events/EventPeriod.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/records/player/EUserFlag.h"
#include "server/statics/service/Systems.h"
#include "server/statics/shop/Payment.h"

namespace game::OpenPackageHelper
{
using platform::TimeSpan;
using ServerStatics::Payment;

namespace
{
std::string EndFlag()
{
    return ServerModel::Instance().GetUserFlag(EUserFlag::OPEN_PACKAGE_END_TIME);
}

bool IsBundle(const ServerStatics::RowPtr<Payment>& product)
{
    return product->market_item_id == Payment::OPEN_PACKAGE_ALL_MARKET_ID;
}
}

bool HasBegun()
{
    return !QelExtensionMethod::IsNullOrEmpty(EndFlag());
}

int GetMinStage()
{
    return EventPeriod::MinStageOfLatest(EVENT_ID);
}

bool IsFirstShow()
{
    return ServerModel::Instance().currentStage() < GetMinStage() ||
           UserConfig::Instance().GetKey(WAS_ANNOUNCED);
}

ServerTime GetEndDate()
{
    return ServerTime::FromCalendarStamp(QelExtensionMethod::ToDouble(EndFlag()));
}

TimeSpan GetRemainTime()
{
    return GetEndDate() - ServerTime::Now();
}

bool IsCheckEvent()
{
    const auto products =
        Payment::GetAvailablePayment(ServerStatics::Category::open_package, {.purchaseLimit = true});
    const auto bundles = std::ranges::count_if(products, IsBundle);
    // The bundle must be there with at least one other product: a bundle and two packages give 1 <
    // 3, but a bundle alone gives 1 < 1 and ends the offer.
    return bundles > 0 && bundles < std::ssize(products);
}

bool IsEnabled()
{
    if (ServerModel::Instance().currentStage() < GetMinStage())
        return false;
    // Once the flag is set, the event's row no longer counts, so his days run on even if the event
    // closes.
    const bool isOn = HasBegun() ? GetRemainTime().ticks > 0 : EventController::Running(EVENT_ID) != nullptr;
    return isOn && IsCheckEvent();
}

bool IsUpdate()
{
    // A flag whose time has passed still counts as begun, which keeps the days from starting
    // twice.
    return !HasBegun() && IsEnabled();
}

void UpdateData(const request::Callback& callback)
{
    // In minutes, 4320, for when the table has no value.
    constexpr int THREE_DAYS = 3 * 24 * 60;
    const int minutes = ServerStatics::Systems::GetValue("open_package_term", THREE_DAYS);
    const ServerTime end = ServerTime::Now() + TimeSpan::FromMinutes(minutes);
    Server::Instance().userflag_update(request::Unseen(callback), EUserFlag::OPEN_PACKAGE_END_TIME,
                                       std::to_string(static_cast<int64_t>(end.CalendarStamp())));
}
}
