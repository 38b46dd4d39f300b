/*
 * Runs two stopwatches, one for the app and one for stages, and lets the focus drive them. Losing
 * it notes the time; on return the absence is compared with a limit from the server's settings.
 * Past the limit the game goes to the title at once if the device is online, or else the verdict
 * waits in _isTitleDue until OnFrame finds the lobby idle and a network. Apart from this, callers
 * can have the server's session renewed, one request at a time, and collect the recorded times.
 */
#include "app/session/SessionManager.h"

#include "account/profile/PlayersOwn.h"
#include "app/navigation/AppManager.h"
#include "framework/core/behaviours/Singletons.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/waits/Answer.h"
#include "framework/ui/calls/CoroutineStarter.h"
#include "framework/ui/popups/ScreenCover.h"
#include "lobby/scene/LobbyScene.h"
#include "native/NetworkHelper.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"
#include "platform/time/Clock.h"
#include "platform/time/Timers.h"
#include "server/api/Server.h"
#include "server/api/calls/Surely.h"
#include "server/statics/service/Systems.h"

#include <ranges>

namespace game
{
using platform::Format;
using platform::JsonNode;

namespace
{
double Now()
{
    return platform::Clock::Current().Seconds();
}

// Ends with the player: whoever leaves gets no answer any more, and the next update must not wait for his.
struct SessionUpdate
{
    ~SessionUpdate() { starter.Stop(); }

    CoroutineStarter starter;
};
platform::SessionGlobal<SessionUpdate> sessionUpdate;

// A key without a value gives the fallback, so the limits below hold even if the server sets none.
float Setting(std::string_view key, float fallback)
{
    const std::string text = ServerStatics::Systems::GetValue(key);
    return text.empty() ? fallback : QelExtensionMethod::FloatValue(text);
}

float backgroundOutSec()
{
    // The fallback is 4 hours: 4 * 3,600 seconds.
    return Setting("background_out_sec", 14'400);
}

float couninuousPlayingSec()
{
    // The fallback is 24 hours, counted from the last Reset.
    return Setting("continuous_playing_sec", 86'400);
}

float sessionUpdateIntervalSec()
{
    return Setting("session_update_interval_sec", 5);
}

// Turns "1767268800000:42,1767272400000:7" into {"1767268800000": "42", "1767272400000": "7"}. An
// empty text gives an empty object. An entry without exactly one colon is logged and left out, and
// the rest are still read.
JsonNode TimesOf(const SessionUpdater& updater)
{
    const std::string text = updater.GetSessionTimeData();
    JsonNode times = JsonNode::Object();
    for (const auto letters : std::views::split(text, ','))
    {
        const std::string entry(letters.begin(), letters.end());
        if (std::ranges::count(entry, ':') == 1)
            times.Set(entry.substr(0, entry.find(':')), entry.substr(entry.find(':') + 1));
        else
            platform::Log::Error(Format("SessionManager Index Problem \n value:{0} \n pair:{1}/{2}", entry,
                                        updater.DataKey(), text));
    }
    return times;
}
}

SessionManager& SessionManager::Instance()
{
    return QelSingletonManager::Get<SessionManager>(); // It counts whoever plays, from the first title on.
}

void SessionManager::OnCreated()
{
    // Taken from the world, so that OnFocus compares its first report with the true state.
    _focusStatus = platform::World::Current().HasFocus();
    _appSessionUpdater.Init("app_session_time", "app_session_time_data");
    _appSessionUpdater.Play();
    _ingameSessionUpdater.Init("ingame_playing_time", "ingame_playing_time_data");
    platform::Timers::After(1, *this,
                            [this]
                            {
                                _appSessionUpdater.StampTime();
                                _ingameSessionUpdater.StampTime();
                            });
}

// ---- Being away

void SessionManager::OnFocus(bool gained)
{
    // A report that changes nothing is dropped. Otherwise a second loss in a row would move the
    // noted time forward and make the absence look shorter.
    if (std::exchange(_focusStatus, gained) == gained)
        return;
    if (!gained)
    {
        // The app's session ends here and is recorded, and the return begins a new one. A stage is
        // merely paused, so that its time before and after the absence adds up to one session.
        _appSessionUpdater.Stop();
        _ingameSessionUpdater.Pause();
        _lastApplicationFocusOutTime = Now();
        return;
    }
    _appSessionUpdater.Play();
    _ingameSessionUpdater.Resume();
    _isTitleDue |= WasAwayTooLong(); // A glance at the phone's settings doesn't change that.
    // Online, Reboot clears the flag just set. Offline this is false, and the flag stays for
    // OnFrame.
    if (CheckRebootByBackgroundOutSec())
        Reboot();
}

// Who comes back without a network goes to the title when there is one. A game that he has gone on with
// meanwhile ends first, and so does the arrival that reports its result.
void SessionManager::OnFrame()
{
    // The lobby is looked up just when the title is due; in other frames the null pointer ends the
    // check.
    const LobbyScene* lobby = _isTitleDue ? LobbyScene::Instance() : nullptr;
    if (lobby && lobby->CurrSceneType() == EScene::LOBBY && !lobby->IsProgressChange() &&
        NetworkHelper::IsOnline())
        Reboot();
}

bool SessionManager::WasAwayTooLong() const
{
    return Now() - _lastApplicationFocusOutTime >= backgroundOutSec();
}

void SessionManager::Reset()
{
    _isTitleDue = false;
    // Both start from the same moment. It also replaces the initial 0, which
    // CheckSessionUpdateGapSec takes to mean that no time has been noted.
    _lastApplicationFocusOutTime = _lastContinuousPlayingStartTime = Now();
}

void SessionManager::Reboot()
{
    // Clears _isTitleDue before leaving. If it stayed set, OnFrame could ask for the title again
    // as long as the lobby is there.
    Reset();
    AppManager::GotoTitle();
}

bool SessionManager::CheckRebootByBackgroundOutSec() const
{
    return NetworkHelper::IsOnline() && WasAwayTooLong();
}

bool SessionManager::CheckRebootByContinuosPlayingTime() const
{
    return NetworkHelper::IsOnline() && Now() - _lastContinuousPlayingStartTime >= couninuousPlayingSec();
}

bool SessionManager::CheckSessionUpdateGapSec() const
{
    const LobbyScene* lobby = LobbyScene::Instance();
    return NetworkHelper::IsOnline() && lobby && lobby->CurrSceneType() == EScene::LOBBY &&
           _lastApplicationFocusOutTime != 0 &&
           Now() - _lastApplicationFocusOutTime > sessionUpdateIntervalSec() && !PlayersOwnId().empty();
}

// ---- The server's session

void SessionManager::RefreshSession(const Callback& callback)
{
    // With the fallback of 5 seconds, a call 3 seconds after the last renewal sends nothing and
    // calls back at once, and one after 6 seconds asks the server. The age counts from this
    // object's creation at first, so a call right after the start is ignored, too.
    const double spent = _latestUpdatedSession.Age().TotalSeconds();
    if (spent > sessionUpdateIntervalSec())
        return ForceUpdate(callback);
    if (callback)
        callback();
    platform::Log::Info(Format("[SessionManager] Request's Ignored: spent {0} second(s)", spent));
}

void SessionManager::ForceUpdate(const Callback& callback)
{
    // A second request during the first isn't queued, and its caller doesn't wait for the running
    // one.
    if (!sessionUpdate->starter.IsRun())
        sessionUpdate->starter.Start(this, Co_UpdateSession(), callback);
    else if (callback)
        callback();
}

platform::Routine SessionManager::Co_UpdateSession()
{
    // A local of the routine, so the cover lasts until the answer has come, and goes as well if
    // the routine is destroyed before.
    const ScreenCover cover(ScreenCover::DIMMED);
    const Answer<> answer;
    Server::Instance().init_session(request::Surely(answer));
    co_await answer.WaitForGame();
    // Set after the answer, so the interval counts from the end of a renewal. A routine stopped
    // while it waits leaves the old time, and the next RefreshSession may ask again.
    _latestUpdatedSession = platform::RunningTime::Now();
}

// ---- The measured times

JsonNode SessionManager::GetSessionTimeData()
{
    JsonNode data = JsonNode::Object();
    data.Set("st", TimesOf(_appSessionUpdater)).Set("pt", TimesOf(_ingameSessionUpdater));
    // Has to follow the reading of both records. The caller then holds the sole copy. Seconds of a
    // session still running lie under another key and aren't touched.
    RemoveSessionTimeData();
    return data;
}

void SessionManager::RemoveSessionTimeData()
{
    _appSessionUpdater.RemoveSessionTimeData();
    _ingameSessionUpdater.RemoveSessionTimeData();
}
}
