/*
 * Takes calls from builders, sends them through ServerLine and hands each answer to the model. A
 * builder fills the parameter store, then RequestAPI copies it into a queue entry and
 * StartNextCall sends an entry as soon as the line is free. Two links steer all that happens
 * later: `_currentRequst` is open while the line is held, and `_session` binds the timers that
 * only have to tell a callback something. Finish parses the answer, lets CheckError judge a
 * failure, runs the callback and starts the next call.
 */
#include "server/api/transport/QelServerRequestManager.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/data/Numbers.h"
#include "platform/data/Text.h"
#include "platform/scene/Guard.h"
#include "platform/time/Clock.h"
#include "platform/time/Random.h"
#include "platform/time/Timers.h"
#include "server/api/ApiSpec.h"
#include "server/api/Batch.h"
#include "server/api/IOfflineData.h"
#include "server/api/IServerData.h"
#include "server/api/IServerStatic.h"
#include "server/api/calls/EServerMethod.h"
#include "server/api/calls/EServerRequestParameter.h"
#include "server/api/transport/ServerLine.h"
#include "server/api/wire/AnswerBody.h"
#include "server/api/wire/RequestForm.h"
#include "server/api/wire/ScrambleKeys.h"

using namespace platform;

namespace game
{
namespace
{
using request::Failure;

constexpr const char* CONTENT_TYPE = "CONTENT-TYPE";

bool UploadsOfflineData(EServerMethod api)
{
    return api == EServerMethod::OFFLINE_HB_LOG || api == EServerMethod::OFFLINE_VALIDATE_LOG;
}

// The model's flag may be that of an older answer.
bool ConfirmsUpload(std::string_view answer, const IServerData& model)
{
    // The answer itself must have the field `data.success`, so a flag that an earlier upload left
    // behind isn't enough.
    return !model.error() && model.offlineSuccess() && JsonNode::Parse(answer)["data"].Has("success");
}

// A callback that throws must not stop the queue.
void Tell(const request::Callback& callback, bool success)
{
    if (callback)
        Guarded(callback.target_type(), [&] { callback(success); });
}
}

QelServerRequestManager::~QelServerRequestManager()
{
    // The answer's lambda and the retry timer hold `this`. Once both links have ended, a late
    // answer finds its link closed and returns before it touches the manager.
    _session->ended = true;
    _currentRequst.End();
}

void QelServerRequestManager::Initialize(IServerStatic& statics, IServerData& model, EDeploy deploy,
                                         EOSKey osKey, std::string deviceUniqueId)
{
    // Both are only pointed to, so they must live until the next Initialize or the end of the
    // manager.
    _static = &statics;
    _modelData = &model;
    _deploy = deploy;
    _osKey = osKey;
    _deviceUniqueIdentifier = std::move(deviceUniqueId);
    ForgetCalls();
}

void QelServerRequestManager::ForgetCalls()
{
    _currentTimeOutSec = TIME_OUT;
    // The old link has to end before it is replaced. Whoever still holds it, such as a pending
    // refusal, stays silent, while new timers get the fresh link.
    _session->ended = true;
    _session = std::make_shared<Subscription::Link>();
    _serverCallQue.clear();
    ClearParam();
    StopRequest();
}

std::optional<std::string> QelServerRequestManager::userId() const
{
    return _modelData ? _modelData->user_id() : std::nullopt;
}

void QelServerRequestManager::ParseStaticData(const JsonNode& statics)
{
    if (_static)
        _static->Parse(statics);
}

// ---- Requesting

void QelServerRequestManager::ClearParam()
{
    // RequestAPI leaves the store as it is, so each builder starts here. IgnoreSendingOfflineData
    // is reset too, and must therefore be set between this step and RequestAPI.
    _reqParamDic.Clear();
    IgnoreSendingOfflineData = false;
}

void QelServerRequestManager::AddParam(EServerRequestParameter name, std::optional<std::string> value)
{
    // A name that was added without a value counts as well, so adding it again throws.
    if (_reqParamDic.Contains(name))
        throw std::logic_error("The parameter " + std::string(EnumName(name)) + " was added twice");
    _reqParamDic.Set(name, std::move(value));
}

JsonNode QelServerRequestManager::RequestAPI(Callback callback, EServerMethod api, bool isBatch)
{
    // A batch entry is neither queued nor sent: the callback goes unused, and no model is needed.
    if (isBatch)
        return Batch{'/' + ApiSpec::Instance().PathOf(api), StoredParameters()}.PublishToJsonClass();
    if (!_modelData)
    {
        Refuse(std::move(callback));
        return {};
    }
    // The plain parameters are kept beside the form because FailLikewise compares them. Forms
    // can't be compared, since each is sealed with its own time and a drawn key.
    _serverCallQue.push_back({.api = api,
                              .parameters = StoredParameters(),
                              .form = MakeForm(),
                              .callback = std::move(callback),
                              .ignoreSendingOfflineData = IgnoreSendingOfflineData});
    StartNextCall();
    return {};
}

void QelServerRequestManager::Refuse(Callback callback)
{
    // The delay of 0 keeps the callback from running inside the caller's own request. Bound to the
    // session, it is dropped by ForgetCalls.
    Timers::After(0, _session, [callback = std::move(callback)] { Tell(callback, false); });
}

HttpForm QelServerRequestManager::StoredParameters() const
{
    HttpForm parameters;
    for (const auto& [name, value] : _reqParamDic)
    {
        // Only a missing value is left out; an empty text still travels as a parameter.
        if (value)
            parameters.emplace_back(ToLower(EnumName(name)), *value);
    }
    return parameters;
}

HttpForm QelServerRequestManager::MakeForm() const
{
    // Calls come at any time, and must not change what the rules of a stage draw.
    const int keyIndex = Random::ForLooks().Range(0, ScrambleKeys::COUNT);
    return RequestForm::Seal({.dummy = Clock::Current().UtcTicks(),
                              .deviceId = _deviceUniqueIdentifier,
                              .parameters = StoredParameters(),
                              .osKey = std::string(EnumName(_osKey))},
                             keyIndex);
}

// ---- Sending

void QelServerRequestManager::StartNextCall()
{
    // Send holds the line and so ends the loop. An upload without data leaves the line free, and
    // the loop goes on to the next call.
    while (!_currentRequst.IsOpen() && !_serverCallQue.empty())
    {
        ServerRequestData call = TakeNextCall();
        if (!UploadsOfflineData(call.api) || TakeOfflineData(call))
            Send(call);
        else // There is nothing to upload.
            Timers::After(0, _session, [callback = std::move(call.callback)] { Tell(callback, true); });
    }
}

// On a slow line what the player does would wait for minutes behind all that the lobby asks. Those questions
// may be answered at any time.
QelServerRequestManager::ServerRequestData QelServerRequestManager::TakeNextCall()
{
    const auto isUrgent = [](const ServerRequestData& call)
    { return call.callback.OnFailure() != Failure::ASKED_AGAIN; };
    const auto urgent = std::ranges::find_if(_serverCallQue, isUrgent);
    // The queue must not be empty here. With A asked again anyway and B and C not, the queue A, B,
    // C leaves as B, C, A.
    const auto next = urgent == _serverCallQue.end() ? _serverCallQue.begin() : urgent;
    ServerRequestData call = std::move(*next);
    _serverCallQue.erase(next);
    return call;
}

// An upload carries what has gathered by the time that it leaves. False if that is nothing.
bool QelServerRequestManager::TakeOfflineData(ServerRequestData& call)
{
    using enum EServerRequestParameter;
    // The model is set here, because RequestAPI queues nothing without one.
    const std::shared_ptr<const IOfflineData> offline = _modelData->GetOfflineData();
    if (!offline || !offline->IsVailed())
        return false;
    // The call's own parameters were copied when it was queued, so the shared store can be
    // refilled. Without clearing it, AddParam could throw on a name that is still there.
    ClearParam();
    AddParam(USER_ID, userId());
    AddParam(LOGS, offline->goodsActionLog());
    AddParam(TIMESTAMP, NumberText(offline->timeStamp()));
    AddParam(LOG_IDX, std::to_string(offline->logIndex()));
    AddParam(HEART_TM, NumberText(offline->heartTM()));
    AddParam(C_DATA, offline->GetBase64CompressedString());
    // Only the form is replaced. A retry goes straight to Send, so it carries this same snapshot
    // and not what has gathered since.
    call.form = MakeForm();
    return true;
}

std::string QelServerRequestManager::UrlOf(EServerMethod api) const
{
    const ApiSpec& spec = ApiSpec::Instance();
    // A detour replaces only the server's address; path and postfix stay the same.
    const std::string detour = GetDetourUrl(api);
    return (detour.empty() ? spec.ServerUrl() : detour) + spec.PathOf(api) + spec.URL_POSTFIX();
}

// A server that keeps silent must not hold up the player for what he can do without. One that answers, but
// slowly, gets the time that it needs.
std::chrono::seconds QelServerRequestManager::PatienceFor(const ServerRequestData& call) const
{
    if (call.callback.OnFailure() == Failure::STOPS_GAME)
        return _currentTimeOutSec;
    // If the latest answer took 8 seconds, a first try gets 16 and a second retry 16 + 10 = 26.
    // After 2 seconds it gets the lower limit of 10, after 20 the upper one of 30.
    return std::clamp(2 * _latestAnswerTook, TIME_OUT_OF_EXTRAS, TIME_OUT) + call.retryCount * TIME_OUT_RISE;
}

void QelServerRequestManager::Send(const ServerRequestData& call)
{
    HttpRequest request = HttpRequest::Post(UrlOf(call.api), call.form, PatienceFor(call));
    request.headers.Add(AnswerBody::COMPRESS_HEADER, AnswerBody::COMPRESSION);
    _sentAt = Clock::Current().Seconds();
    // HoldLine runs while the lambda is built, so the line is taken before the request leaves. The
    // lambda has its own copy of the call, which is no longer in the queue.
    ServerLine::Current().Send(std::move(request),
                               [this, call, hold = HoldLine()](const HttpAnswer& answer)
                               {
                                   if (hold->IsOpen())
                                       Finish(call, answer);
                               });
}

Subscription::LinkPtr QelServerRequestManager::HoldLine()
{
    // Each hold gets a link of its own. Ending the previous one silences whoever held the line
    // before, such as the timer or alert that led to this retry.
    _currentRequst.End();
    auto hold = std::make_shared<Subscription::Link>();
    _currentRequst = Subscription(hold);
    return hold;
}

void QelServerRequestManager::StopRequest()
{
    // This doesn't start the next call; whoever stops a request and wants the queue to move on
    // calls StartNextCall.
    if (_currentRequst.IsOpen())
        ServerLine::Current().Cancel();
    _currentRequst.End();
}

void QelServerRequestManager::AsyncRetryRequest(ServerRequestData call, float delaySeconds)
{
    if (delaySeconds > 0)
    {
        // The wait holds the line too, so no queued call slips in before the retry. Only the
        // second pass, with delay 0, counts as a retry.
        Timers::After(delaySeconds, HoldLine(),
                      [this, call = std::move(call)] { AsyncRetryRequest(call, 0); });
        return;
    }
    ++call.retryCount;
    // Calls that stop the game get 35 seconds on the first retry and 40 on the second, until a
    // success in Finish sets the time back to 30.
    _currentTimeOutSec = TIME_OUT + call.retryCount * TIME_OUT_RISE;
    Send(call);
}

// ---- Answers

void QelServerRequestManager::Finish(ServerRequestData call, const HttpAnswer& answer)
{
    // The line is held meanwhile, so the model's listeners can only queue calls.
    const Subscription hold = _currentRequst;
    const bool isRead = answer.IsSuccess() && ParseResponse(call.api, answer);
    if (!hold.IsOpen()) // A listener has dropped all calls.
        return;
    // The line is released before the error check and the callback: CheckError may hold it anew
    // for a retry, and a call made by the callback can leave at once.
    _currentRequst.End();

    if (answer.IsSuccess())
        _latestAnswerTook = std::chrono::seconds(std::llround(Clock::Current().Seconds() - _sentAt));
    if (!isRead)
        SetTransportError(answer.error);
    // The exchange stores the new state and returns the old one. A first break isn't hopeless yet,
    // but a second one in a row is, even if it is a retry of the same call.
    const bool wasLineBroken =
        std::exchange(_isLineBroken, answer.outcome == HttpOutcome::NO_ANSWER && !answer.timedOut);
    call.isHopeless = answer.timedOut || (wasLineBroken && _isLineBroken);
    if (answer.timedOut)
    {
        // After an answer of 12 seconds, silent first tries wait 24, then 12, then 10 seconds.
        _latestAnswerTook /= 2; // It may not be slow, but dead.
        FailLikewise(call);
    }
    // Transport errors were put into the model above, beside those found in the answer, so this
    // one check covers both.
    const bool success = !_modelData->error();
    if (success)
        _currentTimeOutSec = TIME_OUT;
    else if (!LetsFail(call))
        return;
    Tell(call.callback, success);
    // This does nothing if the callback's own request has already taken the line.
    StartNextCall();
}

// Who has waited in vain for an answer needn't wait once more for each other call of that function, if it can
// fail unseen and either asks the same or is made again anyway.
void QelServerRequestManager::FailLikewise(const ServerRequestData& silent)
{
    const auto failsToo = [&silent](const ServerRequestData& call)
    {
        const Failure failure = call.callback.OnFailure();
        return call.api == silent.api &&
               (failure == Failure::ASKED_AGAIN ||
                (failure == Failure::UNSEEN && call.parameters == silent.parameters));
    };
    // Refuse only sets timers, so no callback can change the queue during the loop. The callbacks
    // must be taken before the calls are erased.
    for (const ServerRequestData& call : _serverCallQue)
        if (failsToo(call))
            Refuse(call.callback);
    std::erase_if(_serverCallQue, failsToo);
}

bool QelServerRequestManager::ParseResponse(EServerMethod api, const HttpAnswer& answer)
{
    const std::optional<std::string> text = AnswerBody::Unpack(answer.headers.Get(CONTENT_TYPE), answer.body);
    // It stays false if parsing throws, and the answer then counts as unreadable. An exception
    // after the parsing leaves it true.
    bool isRead = false;
    Guarded(*_modelData, "ParseServerResponse",
            [&]
            {
                isRead = text && _modelData->ParseServerResponse(api, *text);
                if (isRead && UploadsOfflineData(api) && ConfirmsUpload(*text, *_modelData))
                    _modelData->DoAfterOfflineDataUpdated();
            });
    return isRead;
}

void QelServerRequestManager::SetTransportError(const std::string& errorText)
{
    using ServerDatas::Error;
    // Without an error text, an answer has come but couldn't be unpacked or parsed.
    if (errorText.empty())
    {
        _modelData->SetError(Error{.code = Error::UNREADABLE_ANSWER});
        return;
    }
    // Lower case makes the search find "java.net.SocketTimeoutException" in any spelling. Such
    // texts are replaced in every deploy, others only in SERVICE.
    const bool isHidden =
        _deploy == EDeploy::SERVICE || ToLower(errorText).find("java.net.") != std::string::npos;
    _modelData->SetError(Error{.code = Error::NO_ANSWER,
                               .msg = isHidden ? ProjectExtensions::Locale("E_LOCAL_TIMEOUT") : errorText});
}

// A call whose alert can't be shown fails, so that nobody waits for it.
bool QelServerRequestManager::LetsFail(const ServerRequestData& call)
{
    std::optional<bool> fails;
    Guarded(*this, "CheckError", [&] { fails = CheckError(call); });
    // An exception leaves `fails` empty. CheckError may have held the line before it threw, and
    // the queue would then stand still.
    if (!fails.has_value())
        StopRequest();
    return fails.value_or(true);
}
}
