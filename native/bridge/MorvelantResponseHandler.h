#pragma once

#include "framework/core/settings/BuildEnums.h"
#include "native/bridge/MorvelantPluginBase.h"
#include "native/messages/EQelNativeAction.h"
#include "native/messages/QelNativeResult_Base.h"
#include "platform/scene/Behaviour.h"

#include <functional>
#include <map>
#include <set>

namespace game
{
// The one channel to the phone's plugin. One request is awaited at a time: whatever comes next is its answer,
// and until its callback has returned all other requests are refused. One that the phone has left without an
// answer for ten seconds gives way to the next request, and its late answer is dropped.
class MorvelantResponseHandler : public platform::Behaviour
{
public:
    using ResponseDelegate = std::function<void(const std::string& json)>;
    // It gets null for a refusal, and for an answer that can't be read.
    template <class T>
    using OnResponse = std::type_identity_t<std::function<void(const T*)>>;

    static MorvelantResponseHandler& Instance();

    // Takes the plugin of the editor or of Android. The first one stays.
    bool InitPlugin(EPlatformType platform);
    std::string GetNetworkStatus() const;

    // Awaits nothing: tells at once whether the request was handed on.
    void SendRequest(const IQelNativeCall& call, const std::function<void(bool)>& doneCallback);
    template <class T>
    void SendRequest(const IQelNativeCall& call, OnResponse<T> onResponseCallback);
    // Belongs to the last awaited answer, also if that was a good one.
    const QelNativeResult_Base& LastError() const { return _lastError; }

    // One listener an action, for answers that come while nothing is awaited.
    void AddListener(EQelNativeAction action, ResponseDelegate listener);
    void RemoveListener(EQelNativeAction action);
    void RemoveAllListeners() { _listeners.clear(); }

    void OnResponseCallback(const std::string& json);

private:
    class IResponseHandle
    {
    public:
        virtual ~IResponseHandle() = default;

        virtual const QelNativeResult_Base* Parse(const std::string& json) = 0;
        virtual void Invoke() = 0;
        virtual void Clear() = 0;
    };

    template <class T>
    class ResponseHandle final : public IResponseHandle
    {
    public:
        explicit ResponseHandle(OnResponse<T> callback) : _callback(std::move(callback)) {}

        const QelNativeResult_Base* Parse(const std::string& json) override
        {
            _result = ReadNativeResult<T>(json);
            return Result();
        }
        void Invoke() override { _callback(Result()); }
        void Clear() override
        {
            _result.reset();
            _callback = nullptr;
        }

    private:
        const T* Result() const { return _result ? &*_result : nullptr; }

        std::optional<T> _result;
        OnResponse<T> _callback;
    };

    bool CanSend(std::string_view busyError);
    void GiveUpSilentRequest();
    bool BelongsToGivenUp(const std::string& json);
    // False if it is refused.
    bool Await(const IQelNativeCall& call, const std::type_info& answer,
               std::unique_ptr<IResponseHandle> handle);
    void TakeAwaited(const std::string& json);
    void TellListener(const std::string& json);

    std::unique_ptr<MorvelantPluginBase> _plugin;
    std::map<std::string, ResponseDelegate> _listeners;
    std::unique_ptr<IResponseHandle> _pending;
    std::string _pendingFunction; // The name that the log shows.
    std::string _pendingAction;
    double _pendingUntil = 0;       // In seconds of the game's running. From then on it may be given up.
    std::set<std::string> _givenUp; // Actions whose answer may still come.
    QelNativeResult_Base _lastError;
};

template <class T>
void MorvelantResponseHandler::SendRequest(const IQelNativeCall& call, OnResponse<T> onResponseCallback)
{
    auto handle = onResponseCallback ? std::make_unique<ResponseHandle<T>>(onResponseCallback) : nullptr;
    if (!Await(call, typeid(T), std::move(handle)) && onResponseCallback)
        onResponseCallback(nullptr);
}
}
