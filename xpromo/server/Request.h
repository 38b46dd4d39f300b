#pragma once

#include "platform/data/JsonNode.h"
#include "platform/data/NamedEnum.h"
#include "platform/net/HttpClient.h"
#include "platform/scene/Ref.h"
#include "xpromo/server/Error.h"

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace game::CrossPromotion
{
// The way to the promotion server: one call at a time, in the order in which they were asked for. None is
// made twice.
class Request final : public platform::Mortal
{
public:
    NAMED_MEMBER_ENUM(API, int, none, getStatics, getUserPromos, getAllUserPromo, requestUserPromos,
                      requestCompleteUserPromos, requestCancelUserPromos, updateUserPromoVals,
                      updateUserPromoTypes);
    NAMED_MEMBER_ENUM(Parameter, int, app_id, static_versions, user_promo_ids, platform_id, xpromo_ids,
                      app_ids, types, vals, paths, c_v, tier);

    using Callback = std::function<void(bool success)>;
    using Handler = std::function<bool(const platform::JsonNode& response)>;
    // They are sent in this order. Those without a value are left out.
    using Parameters = std::vector<std::pair<Parameter, std::optional<std::string>>>;

    // Forgets all calls, the one under way too: nobody hears of them any more.
    void Initialize(std::string deviceId, Handler handler);
    // The callback may be empty.
    void RequestAPI(Callback callback, API api, const Parameters& parameters);

    static std::string URL(); // The address for the deploy level.
    // None while the tables don't tell which version of the call to make.
    static std::optional<std::string> GetURL(API api);

    // Hands an answer to the handler. False for a text that is no answer; one that tells of an error is one.
    bool ParseServerResponse(API api, std::string_view text);

    // ---- Given by the interface, not used by the game
    bool IsWaitingForServerResponse() const { return _isProcessing || !_queue.empty(); }
    // The error of the last call; none if that went well.
    const std::optional<Server::Error>& GetError() const { return _error; }
    int CallQueueCount() const { return static_cast<int>(_queue.size()); }

private:
    struct RequestData
    {
        API api = API::none;
        platform::HttpForm formData;
        Callback callback;
    };

    void CallNextAPI();
    void Receive(const RequestData& call, const platform::HttpAnswer& answer);
    void Finish(const Callback& callback, bool success);

    std::string _deviceId;
    Handler _handler;
    std::deque<RequestData> _queue;
    std::optional<Server::Error> _error;
    platform::HttpCall _call;
    bool _isProcessing = false;
    int _generation = 0; // Tells a call of this queue from one that Initialize has forgotten.
};
}
