#include "events/streak/WinningHelper.h"

#include "events/EventController.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "platform/scene/Global.h"
#include "puzzle/model/state/IGDataPort.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/model/state/UnconfirmedClear.h"
#include "server/api/Server.h"
#include "server/api/calls/Refused.h"
#include "server/api/calls/Unseen.h"
#include "server/model/Asking.h"
#include "server/model/ServerModel.h"
#include "server/records/events/UserWinningStreak.h"
#include "server/statics/service/Systems.h"

namespace game
{
using platform::JsonNode;
using QelExtensionMethod::ToInt;
using StringHelper::Split;

namespace
{
struct ItemsOfStreak
{
    std::string_view key; // A key of the table `systems`.
    std::string_view usual;
};
constexpr ItemsOfStreak ITEMS_OF_STREAK[] = {{"winning_streak_first_items", "1:1"},
                                             {"winning_streak_second_items", "1:1, 2:1"},
                                             {"winning_streak_third_items", "3001:1, 2:1, 3:1"}};

int& CountBeforeResult()
{
    static platform::SessionGlobal<int> count;
    return *count;
}

int StreakSeason()
{
    const auto event = WinningHelper::GetEnableEventData();
    return event ? event->GetSeasonNumber() : 0;
}

bool IsResultDue()
{
    const auto streak = ServerModel::Instance().user_winning_streak();
    return WinningHelper::IsShowOffer() && streak && streak->state() == "1";
}

// While the streak is unknown, the server may wait for a result.
bool MayResultBeDue()
{
    return WinningHelper::IsShowOffer() && (IsResultDue() || !ServerModel::Instance().user_winning_streak());
}

// No stage has been played since he signed in, but the last one before that was cleared. Nobody has told the
// server yet, because the program ended or the network was gone.
bool WasCutOffAtClear()
{
    return IGData::Result::StageNumber == 0 && UnconfirmedClear::Find();
}

// Whether the last game was cleared, as long as the server hasn't confirmed that. Kept on the device.
constexpr Setting<bool> UNCONFIRMED_RESULT{"STREAK_UNCONFIRMED"};

// A lost game has ended the streak, though the server may have yet to hear of it.
bool IsLossUntold()
{
    return IsResultDue() && UserConfig::Instance().Find(UNCONFIRMED_RESULT) == false;
}

// What is kept comes first, for a match since then has put its own result in the place of the stage's.
int ResultOfLastGame()
{
    if (const std::optional<bool> kept = UserConfig::Instance().Find(UNCONFIRMED_RESULT))
        return *kept ? 1 : 0;
    return IGData::Result::ResultType == "clear" || WasCutOffAtClear() ? 1 : 0;
}
}

ServerStatics::RowPtr<ServerStatics::Events> WinningHelper::GetEnableEventData()
{
    return EventController::Running(EVENT_ID);
}

bool WinningHelper::IsShowOffer()
{
    return GetEnableEventData() != nullptr;
}

std::string WinningHelper::GetStartTime()
{
    const auto event = GetEnableEventData();
    return event ? event->strStart() : "";
}

// ---- The streak

int WinningHelper::GetWinCnt()
{
    const auto streak = ServerModel::Instance().user_winning_streak();
    return streak && IsShowOffer() && !IsLossUntold() ? ToInt(streak->win()) : 0;
}

int WinningHelper::GetPrevCnt()
{
    return CountBeforeResult();
}

JsonNode WinningHelper::GetSpecialBlocks(int winCount)
{
    if (winCount <= 0)
        return {};
    const ItemsOfStreak& items = ITEMS_OF_STREAK[std::min(winCount, MAX_WIN_COUNT) - 1];
    const std::string text = ServerStatics::Systems::GetValue(items.key, std::string(items.usual));
    JsonNode blocks = JsonNode::Object();
    for (const std::string_view pair : Split(text, ','))
    {
        const auto parts = Split(pair, ':');
        if (parts.size() == 2)
            blocks.Set(std::string(parts[0]), std::string(parts[1]));
    }
    return blocks;
}

// ---- What the server is told

void WinningHelper::UpdateData(JsonNode& calls)
{
    if (IsShowOffer())
        calls.Add(Server::Instance().winningstreak({}, StreakSeason(), true));
}

void WinningHelper::ReportBeforeStart(const request::Callback& callback)
{
    const bool isKept = UserConfig::Instance().Find(UNCONFIRMED_RESULT).has_value();
    if (!MayResultBeDue() || (!isKept && !WasCutOffAtClear()))
        return callback(true);
    const auto answered = [callback](bool success) { callback(success || request::WasRefused()); };
    Server::Instance().winningstreak_complete(request::Unseen(answered), StreakSeason(), ResultOfLastGame());
}

void WinningHelper::WinReady(JsonNode& calls)
{
    if (IsShowOffer())
        calls.Add(Server::Instance().winningstreak_ready({}, StreakSeason(), true));
}

void WinningHelper::OnReady()
{
    UserConfig::Instance().RemoveKey(UNCONFIRMED_RESULT);
}

void WinningHelper::KeepClear()
{
    if (MayResultBeDue())
        UserConfig::Instance().SetKey(UNCONFIRMED_RESULT, true);
}

void WinningHelper::WinComplete(JsonNode& calls)
{
    if (!MayResultBeDue())
        return;
    calls.Add(Server::Instance().winningstreak_complete({}, StreakSeason(), ResultOfLastGame(), true));
    CountBeforeResult() = GetWinCnt();
}

void WinningHelper::WinComplete(const std::function<void()>& callback)
{
    if (PlayedGame::Current().IsVersus() || IGDataPort::Current().IsVersusPlaying() || !IsResultDue())
    {
        callback();
        return;
    }
    const int count = GetWinCnt();
    const int result = ResultOfLastGame();
    UserConfig::Instance().SetKey(UNCONFIRMED_RESULT, result == 1);
    const auto answered = [callback](bool success)
    {
        if (success)
            UserConfig::Instance().RemoveKey(UNCONFIRMED_RESULT);
        callback();
    };
    Server::Instance().winningstreak_complete(request::Unseen(answered), StreakSeason(), result);
    CountBeforeResult() = count;
}

void WinningHelper::Refresh(const request::Callback& callback)
{
    if (IsResultDue())
        WinComplete([callback] { callback(!IsResultDue()); });
    else if (IsShowOffer())
        Ask(
            {{EServerModelUpdateEventKey::user_winning_streak}, GetStartTime()}, [](const auto& answered)
            { Server::Instance().winningstreak(answered, StreakSeason()); }, callback);
    else
        callback(true);
}
}
