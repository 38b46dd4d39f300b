/*
 * Keeps one entry per session for each question, filed under its first record, so that several
 * askers share a single call. Ask notes the caller and starts the call if none is under way;
 * TakeAnswer marks the records as known and tells the waiting callers. A new period drops the old
 * records, refuses the old callers and starts afresh.
 */
#include "server/model/Asking.h"

#include "platform/scene/Global.h"
#include "platform/scene/Guard.h"
#include "server/api/calls/Surely.h"
#include "server/api/transport/ServerRequestManager.h"
#include "server/model/ServerModel.h"

#include <map>

namespace game
{
namespace
{
struct Asked
{
    std::string period;
    bool isUnderWay = false;
    std::vector<request::Callback> callers;
};

Asked& LatestAsked(const Question& question)
{
    static platform::SessionGlobal<std::map<EServerModelUpdateEventKey, Asked>> questions;
    return (*questions)[question.records.front()];
}

void ForgetRecords(const Question& question)
{
    for (const EServerModelUpdateEventKey record : question.records)
        ServerModel::Instance().Forget(record);
}

void TakeAnswer(const Question& question, bool success)
{
    Asked& asked = LatestAsked(question);
    if (asked.period != question.period) // The next one has begun meanwhile, and is asked for.
        return ForgetRecords(question);
    asked.isUnderWay = false;
    if (success)
        for (const EServerModelUpdateEventKey record : question.records)
            ServerModel::Instance().Learn(record);
    // The list is emptied and isUnderWay cleared before anyone hears, so a callback may Ask again
    // without disturbing this loop.
    for (const request::Callback& heard : std::exchange(asked.callers, {}))
        platform::Guarded(heard.target_type(), [&] { heard(success); });
}
}

void Ask(const Question& question, const AskingCall& call, request::Callback heard)
{
    Asked& asked = LatestAsked(question);
    if (asked.period != question.period)
    {
        if (!asked.period.empty()) // Else the sign-in may have told of it already.
            ForgetRecords(question);
        for (const request::Callback& earlier : std::exchange(asked.callers, {}))
            ServerRequestManager::Instance().Refuse(earlier);
        asked.period = question.period;
        asked.isUnderWay = false;
    }
    if (heard)
        asked.callers.push_back(std::move(heard));
    // Sets the mark and reads the old one in a single step: the second of two callers finds true
    // and only waits.
    if (std::exchange(asked.isUnderWay, true))
        return;
    // Holds a copy, as the caller's question may be gone when the answer comes.
    const auto answered = [question](bool success) { TakeAnswer(question, success); };
    request::Callback callback = request::Surely(answered);
    callback.failure = request::Failure::ASKED_AGAIN;
    call(callback);
}
}
