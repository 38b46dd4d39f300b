#pragma once

#include "framework/core/settings/BuildEnums.h"
#include "platform/data/JsonNode.h"
#include "platform/data/OrderedMap.h"
#include "platform/net/HttpForm.h"
#include "platform/time/Subscription.h"
#include "server/api/calls/Arguments.h"

#include <chrono>
#include <deque>

namespace platform
{
struct HttpAnswer;
}

namespace game
{
enum class EServerMethod : int;
enum class EServerRequestParameter : int;
class IServerData;
class IServerStatic;

// Carries the calls to the game server: one at a time, in the order in which they were requested, but what is
// asked again anyway lets all others go first. Each answer goes into the model, and each callback runs,
// before the next call leaves.
class QelServerRequestManager
{
public:
    using Callback = request::Callback;

    struct ServerRequestData
    {
        EServerMethod api;
        platform::HttpForm parameters;
        platform::HttpForm form; // They travel in it. A retry sends the same bytes.
        Callback callback;
        bool ignoreSendingOfflineData = false;
        int retryCount = 0;
        // No answer came in time, or the call before it has found no server, either.
        bool isHopeless = false;
    };

    QelServerRequestManager() = default;
    QelServerRequestManager(const QelServerRequestManager&) = delete;
    QelServerRequestManager& operator=(const QelServerRequestManager&) = delete;
    virtual ~QelServerRequestManager();

    // Begins anew: nothing that was queued, sent or waiting for its retry is heard of again. Until the
    // first time there is no server, and every call is refused.
    void Initialize(IServerStatic& statics, IServerData& model, EDeploy deploy, EOSKey osKey,
                    std::string deviceUniqueId);
    void ForgetCalls(); // Begins anew with the same server.

    // ---- A builder's three steps
    void ClearParam();
    // One without a value is left out. Throws if the call has that parameter already.
    void AddParam(EServerRequestParameter name, std::optional<std::string> value);
    // With `isBatch` it only returns the call's entry for a batch.
    platform::JsonNode RequestAPI(Callback callback, EServerMethod api, bool isBatch);
    // For a call that can't be made: its callback hears false in the next frame.
    void Refuse(Callback callback);

    bool IsWaitingForServerResponse() const { return _currentRequst.IsOpen() || !_serverCallQue.empty(); }
    void ParseStaticData(const platform::JsonNode& statics);
    std::optional<std::string> userId() const;
    EOSKey osKey() const { return _osKey; }

    // Gives up the call that is in flight or waits for its retry, without a callback.
    void StopRequest();

    bool IgnoreSendingOfflineData = false;

protected:
    virtual bool CheckApiToIgnoreSendingOfflineData(EServerMethod api) const { return true; }
    // What follows from the model's error. True: the call fails and the queue moves on. False: the
    // handling has taken it over.
    virtual bool CheckError(const ServerRequestData& call) = 0;
    // An address in place of the game server's; empty for none.
    virtual std::string GetDetourUrl(EServerMethod api) const = 0;

    // Keeps all other calls back until StopRequest; the link ends then.
    platform::Subscription::LinkPtr HoldLine();
    // Holds the line, and sends the call again with more time after so much frame time.
    void AsyncRetryRequest(ServerRequestData call, float delaySeconds);
    void StartNextCall();

    IServerData* _modelData = nullptr;
    // Ends with the next Initialize.
    platform::Subscription::LinkPtr _session = std::make_shared<platform::Subscription::Link>();

private:
    static constexpr std::chrono::seconds TIME_OUT{30};
    static constexpr std::chrono::seconds TIME_OUT_OF_EXTRAS{10}; // Of what he can do without.
    static constexpr std::chrono::seconds TIME_OUT_RISE{5};       // Added with each retry.

    platform::HttpForm StoredParameters() const;
    platform::HttpForm MakeForm() const;
    ServerRequestData TakeNextCall();
    bool TakeOfflineData(ServerRequestData& call);
    std::string UrlOf(EServerMethod api) const;
    std::chrono::seconds PatienceFor(const ServerRequestData& call) const;
    void Send(const ServerRequestData& call);
    void Finish(ServerRequestData call, const platform::HttpAnswer& answer);
    void FailLikewise(const ServerRequestData& silent);
    bool ParseResponse(EServerMethod api, const platform::HttpAnswer& answer);
    void SetTransportError(const std::string& errorText);
    bool LetsFail(const ServerRequestData& call);

    bool _isLineBroken = false; // The latest call has found no server, and at once.
    std::chrono::seconds _currentTimeOutSec = TIME_OUT;
    double _sentAt = 0; // On the device's clock.
    std::chrono::seconds _latestAnswerTook{0};
    std::deque<ServerRequestData> _serverCallQue;
    platform::OrderedMap<EServerRequestParameter, std::optional<std::string>> _reqParamDic;
    IServerStatic* _static = nullptr;
    EDeploy _deploy = EDeploy::SERVICE;
    EOSKey _osKey = EOSKey::e;
    std::string _deviceUniqueIdentifier;
    platform::Subscription _currentRequst; // Open while a call is in flight or waits for its retry.
};
}
