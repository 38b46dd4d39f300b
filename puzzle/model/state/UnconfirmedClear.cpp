/*
 * Keeps a cleared stage on the device until the server has confirmed it. Keep writes the clear to
 * the local cache, Find reads it back, and Report sends it and hands out an answer that several
 * callers can share. A success removes the stored clear and passes the stars to the events; a
 * refusal is counted in the stored clear, which is dropped after the third. The cache has one key
 * for this, so it holds one clear at a time.
 */
#include "puzzle/model/state/UnconfirmedClear.h"

#include "framework/core/files/LocalCacheHelper.h"
#include "framework/core/time/ServerTime.h"
#include "platform/data/JsonNode.h"
#include "platform/scene/Global.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/state/ResultPort.h"
#include "server/api/Server.h"
#include "server/api/calls/Surely.h"
#include "server/model/ServerModel.h"
#include "server/statics/story/Episode.h"

#include <algorithm>

namespace game
{
using platform::JsonNode;
using ServerStatics::Episode;

namespace
{
// {"star_cnt", "score", "stage"} as texts, and "refusals" if there were any.
constexpr std::string_view STAGE_CLEAR_INFO = "STAGE_CLEAR_INFO";

// Ties an answer to the clear it was asked for, so that Report can tell whether a running or
// finished report fits.
struct ClearReport
{
    UnconfirmedClear clear;
    AwaitedCallbacks answer;

    // An answer that is still awaited is no failure; otherwise Report would send the same clear
    // twice.
    bool HasFailed() const { return answer.HaveCome() && !answer.HaveSucceeded(); }
};

std::optional<ClearReport>& LatestReport()
{
    static platform::SessionGlobal<std::optional<ClearReport>> report;
    return *report;
}

JsonNode ScoreOf(const UnconfirmedClear& clear)
{
    return JsonNode::Object()
        .Set("star_cnt", std::to_string(clear.stars))
        .Set("score", std::to_string(clear.score));
}

void Store(const UnconfirmedClear& clear)
{
    JsonNode stored = ScoreOf(clear).Set("stage", std::to_string(clear.stage));
    if (clear.refusals > 0)
        stored.Set("refusals", std::to_string(clear.refusals));
    LocalCacheHelper::SetKey(STAGE_CLEAR_INFO, stored.ToText());
}

void Forget()
{
    LocalCacheHelper::RemoveKey<std::string>(STAGE_CLEAR_INFO);
}

// The server may stumble once. What it always refuses would else be told to the player at each arrival.
void KeepRefused(UnconfirmedClear clear)
{
    constexpr int FOR_GOOD = 3;
    // No answer has come, or none that could be read. Behind an alert, other calls may have succeeded since.
    if (ServerModel::Instance().latestErrorCode() < ServerModel::NOERROR)
        return;
    // With 0 refusals so far, the first and second are stored as 1 and 2; the third reaches
    // FOR_GOOD and removes the entry.
    if (++clear.refusals < FOR_GOOD)
        Store(clear);
    else
        Forget();
}

// The events keep it on the device before they ask the server. So it is counted once, whenever the program
// ends.
void Count(const UnconfirmedClear& clear, const std::function<void(bool)>& counted)
{
    Forget();
    ResultPort& events = ResultPort::Current();
    events.KeepClear();
    // The events' own result is ignored: the server has confirmed the clear by now, so the report
    // succeeds either way.
    events.CollectStars(ServerModel::Instance().currentStage(), clear.stars,
                        request::Surely([counted](bool) { counted(true); }));
}

// The newest stage also takes the player on to the next.
JsonNode CallsFor(const UnconfirmedClear& clear)
{
    JsonNode attributes = ScoreOf(clear);
    attributes.Set("episode", std::to_string(Episode::GetEpisodeIDByStage(clear.stage)))
        .Set("current_time", std::to_string(static_cast<int64_t>(ServerTime::Now().UnixMilliseconds())));
    Server& server = Server::Instance();
    JsonNode calls = JsonNode::Array();
    calls.Add(server.stage_attr_set({}, clear.stage, attributes, true));
    const int next = clear.stage + 1;
    // If the player stands at stage 57, clearing 57 adds a second call that opens 58; a replay of
    // stage 12 sends just its attributes.
    if (clear.stage == ServerModel::Instance().currentStage())
        calls.Add(server.stage_info_set({}, next, Episode::GetEpisodeIDByStage(next), true, true));
    return calls;
}
}

UnconfirmedClear UnconfirmedClear::Keep(int bonus)
{
    using Result = IGData::Result;
    UnconfirmedClear clear{
        .stage = Result::StageNumber, .stars = Result::StarCount, .score = Result::Score + bonus};
    // Stars and score are compared separately: 2 stars with 9000 points, then 3 stars with 8000,
    // are kept as 3 stars and 9000. Earlier refusals aren't taken over.
    if (const auto earlier = Find(); earlier && earlier->stage == clear.stage)
    {
        clear.stars = std::max(clear.stars, earlier->stars);
        clear.score = std::max(clear.score, earlier->score);
    }
    Store(clear);
    // Without this, a clear equal to one already reported would get the old answer and never be
    // sent.
    LatestReport().reset();
    return clear;
}

std::optional<UnconfirmedClear> UnconfirmedClear::Find()
{
    if (!LocalCacheHelper::LoadDataFromFile())
        return std::nullopt;
    const std::string text = LocalCacheHelper::GetKey<std::string>(STAGE_CLEAR_INFO);
    const JsonNode stored = JsonNode::TryParse(text).value_or(JsonNode());
    const UnconfirmedClear clear{.stage = stored["stage"].Int(),
                                 .stars = stored["star_cnt"].Int(),
                                 .score = stored["score"].Int(),
                                 .refusals = stored["refusals"].Int()};
    // A stage number above 0 marks a usable entry; anything else counts as no clear.
    return clear.stage > 0 ? std::optional(clear) : std::nullopt;
}

AwaitedCallbacks UnconfirmedClear::Report() const
{
    std::optional<ClearReport>& report = LatestReport();
    // The same clear, while awaited or once confirmed, shares the existing answer. A different
    // clear or a failed report is sent anew.
    if (!report || report->clear != *this || report->HasFailed())
    {
        // Must come before Expect, which has to register with the new answer and not with the one
        // being replaced.
        report = {*this, {}};
        // The clear is captured as a copy, since this object may be gone when the server answers.
        const auto answered = [clear = *this, counted = report->answer.Expect()](bool success)
        {
            if (success)
                return Count(clear, counted);
            KeepRefused(clear);
            counted(false);
        };
        Server::Instance().batch(request::Surely(answered), CallsFor(*this));
    }
    return report->answer;
}

bool UnconfirmedClear::IsBeingReported()
{
    const std::optional<ClearReport>& report = LatestReport();
    // After a success this stays true until the events are done with the stars, because `counted`
    // is called only then.
    return report && !report->answer.HaveCome();
}
}
