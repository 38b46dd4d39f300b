#pragma once

#include "platform/data/JsonNode.h"
#include "platform/data/NamedEnum.h"
#include "platform/data/OrderedMap.h"
#include "platform/net/HttpClient.h"
#include "platform/scene/Behaviour.h"
#include "platform/time/Routine.h"
#include "xpromo/server/Error.h"

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace game::CrossPromotion
{
// The way to the promotion server: one call at a time, in the order in which they were asked for.
class Request final : public platform::Behaviour
{
public:
    NAMED_MEMBER_ENUM(API, int, none, getStatics, getUserPromos, getAllUserPromo, requestUserPromos,
                      requestCompleteUserPromos, requestCancelUserPromos, updateUserPromoVals,
                      updateUserPromoTypes);
    NAMED_MEMBER_ENUM(Parameter, int, app_id, static_versions, user_promo_ids, platform_id, xpromo_ids,
                      app_ids, types, vals, paths, c_v, tier);

    using Callback = std::function<void(bool success)>;
    using Handler = std::function<bool(const platform::JsonNode& response)>;
    using Parameters =
        platform::OrderedMap<Parameter, std::optional<std::string>>; // those without value stay here

    static constexpr float TIMEOUT = 15; // seconds

    // Forgets all calls, the one under way too: nobody hears of them any more.
    void Initialize(std::string deviceId, Handler handler);
    // The callback may be empty.
    void RequestAPI(Callback callback, API api, const Parameters& parameters);

    std::string URL() const;                          // of the deploy level
    std::optional<std::string> GetURL(API api) const; // none while the tables don't tell the call's version
    bool IsWaitingForServerResponse() const { return _isProcessing || !_queue.empty(); }
    int CallQueueCount() const { return static_cast<int>(_queue.size()); }

    // Of the last call; none if it went well.
    const std::optional<Server::Error>& GetError() const { return _error; }
    // Whether an answer is one, also if it tells of an error. Hands it to the handler.
    bool ParseServerResponse(API api, std::string_view text);

private:
    struct RequestData
    {
        API api = API::none;
        platform::HttpForm formData;
        Callback callback;
    };

    void CallNextAPI();
    platform::Routine Co_Request(RequestData call);
    bool ParseResponse(API api, const platform::HttpAnswer& answer);

    std::string _deviceId;
    Handler _handler;
    std::deque<RequestData> _queue;
    std::optional<Server::Error> _error;
    platform::RoutineHandle _running;
    bool _isProcessing = false;
};
}
