/*
 * Drives the row of chests and the countdown to the end of their set. A beat each second, and one
 * more after enabling, runs UpdateTimer first and then the chests' own timers. The end is worked
 * out from the creation text of the first chest and kept in ExpireDateTime. Once it has passed,
 * the shared set is emptied and asked for again; the beats then show a placeholder until new
 * chests bring a new end, which redraws the row.
 */
#include "versus/league/RoyalChestView.h"

#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Stream.h"
#include "platform/time/Timers.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/api/Server.h"
#include "server/model/Asking.h"
#include "server/model/ServerModel.h"
#include "versus/league/RoyalChestItem.h"

namespace game
{
using platform::DateTime;
using platform::Ref;
using platform::TimeSpan;

FIELDS(RoyalChestView, TXT_ChestTimer, Chests, BTN_Quest, IMG_QueseDesc)

namespace
{
constexpr std::string_view NO_CHESTS_YET = "99:99:99";

// A set is replaced at the server's midnight. None for what is no day.
std::optional<ServerTime> EndOfSet(const std::string& created)
{
    // The first eight characters are the day: 20250314 splits into 2025, 3 and 14. The length is
    // checked as well, because a shorter text of digits would still parse as a number.
    const auto day = platform::ParseNumber<int>(std::string_view(created).substr(0, 8));
    if (!day || created.size() < 8)
        return std::nullopt;
    try
    {
        return ServerTime::FromCalendar(DateTime(*day / 10000, *day / 100 % 100, *day % 100)).Midnight(1);
    }
    catch (const std::exception&)
    {
        return std::nullopt;
    }
}
}

void RoyalChestView::OnCreated()
{
    QelUI::OnCreated();
    IMG_QueseDesc->SetActive(false);
    BTN_Quest->Clicks().Subscribe(*this,
                                  [this](platform::Button*)
                                  {
                                      // Clicks are ignored while the explanation is up, so just
                                      // one timer is pending and an older one can't hide it early.
                                      if (IMG_QueseDesc->IsActiveSelf())
                                          return;
                                      IMG_QueseDesc->SetActive(true);
                                      platform::Timers::After(1, *this,
                                                              [this] { IMG_QueseDesc->SetActive(false); });
                                  });
}

// The chests awake right after it.
void RoyalChestView::OnEnabled()
{
    platform::Timers::After(0, *this, [this] { OnNewSecond(); });
}

void RoyalChestView::OnFirstFrame()
{
    for (const auto& chest : Chests)
        chest->OnClickChestItem.Subscribe(*this, [this](RoyalChestItem::EType) { UpdateView(); });
    UpdateView();
    platform::Interval(1, true).Subscribe(*this, [this](int) { OnNewSecond(); });
}

// ---- The server's chests

void RoyalChestView::RequestRoyalChestData(const std::function<void(bool success)>& inCallback)
{
    Ask(
        {{EServerModelUpdateEventKey::royal_chest_set}},
        [](const auto& answered) { Server::Instance().royal_chest(answered); }, inCallback);
}

// ---- What it shows

void RoyalChestView::UpdateView(const std::function<void()>& inCallback)
{
    for (const auto& chest : Chests)
        chest->UpdateView();
    if (inCallback)
        inCallback();
}

void RoyalChestView::UpdateChestCnt(const std::function<void()>& inCallback)
{
    // Only the first chest that holds progress plays its count. Where there is none, or the page
    // isn't active, the callback runs at once, so that the caller isn't left waiting.
    const auto filling =
        std::ranges::find_if(Chests, [](const auto& chest) { return !chest->ObjChestDataIsDefault(); });
    if (filling != Chests.end() && IsActive())
        StartRoutine((*filling)->CO_PlayUpdateChestCnt(inCallback));
    else if (inCallback)
        inCallback();
}

void RoyalChestView::OnNewSecond()
{
    if (!GetObject().IsActive())
        return;
    UpdateTimer();
    for (const auto& chest : Chests)
        chest->UpdateTimer();
}

void RoyalChestView::UpdateTimer()
{
    // Taken by reference, because ClearFromServer below has to empty the shared set itself.
    auto& chests = ServerModel::Instance().royal_chest_set();
    // The lobby may have fetched the new day's set already.
    if (const auto end = chests.Count() > 0 ? EndOfSet(chests.begin()->second->created()) : std::nullopt;
        end && end != ExpireDateTime)
    {
        // Storing the end makes the comparison fail from the next second on, so the chests are
        // redrawn once for each new set and not at every beat.
        ExpireDateTime = end;
        UpdateView();
    }
    if (chests.Count() == 0 || !ExpireDateTime) // The lobby asks for what doesn't come.
    {
        TXT_ChestTimer->text = std::string(NO_CHESTS_YET);
        return;
    }
    const TimeSpan remaining = *ExpireDateTime - ServerTime::Now();
    if (remaining <= TimeSpan{})
    {
        // Both have to go before the request. If the old chests stayed, the next beat would read
        // the same past end from them and ask again every second.
        ExpireDateTime.reset();
        chests.ClearFromServer();
        RequestRoyalChestData({});
        return;
    }
    // Hours come from the total and not from the hour of the day, so that a full day or more would
    // still show: 24 hours and 5 seconds give 24:00:05.
    TXT_ChestTimer->text = platform::Format("{0:D2}:{1:D2}:{2:D2}", static_cast<int>(remaining.TotalHours()),
                                            remaining.Minutes(), remaining.Seconds());
}
}
