/*
 * Posts calls to the promotion server one after the other. RequestAPI seals the form and queues
 * the call, CallNextAPI sends the front of the queue when nothing is under way, Receive judges the
 * answer, and Finish tells the callback and starts the next call. Initialize has to come first,
 * because a form takes the device id when it is queued and answers go to the handler set there. A
 * call that fails is reported and dropped, and the queue goes on.
 */
#include "xpromo/server/Request.h"

#include "framework/core/settings/SettingsResource.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "platform/scene/Guard.h"
#include "platform/time/Random.h"
#include "server/api/wire/RequestForm.h"
#include "server/api/wire/ScrambleKeys.h"
#include "xpromo/helpers/TimeManager.h"
#include "xpromo/helpers/Util.h"
#include "xpromo/manager/Manager.h"
#include "xpromo/server/PromotionSettings.h"

using platform::HttpAnswer;
using platform::HttpRequest;

namespace game::CrossPromotion
{
namespace
{
constexpr std::chrono::seconds ANSWER_TIMEOUT{15};
// 8 << 20 is 8,388,608, thus 8 MiB.
constexpr size_t LONGEST_ANSWER = 8 << 20;

platform::HttpForm MakePromotionForm(const std::string& deviceId, const Request::Parameters& parameters)
{
    RequestForm::Content content;
    content.dummy = TimeManager::GetUtcNow().Ticks();
    content.deviceId = deviceId;
    for (const auto& [name, value] : parameters)
        if (value)
            content.parameters.emplace_back(platform::EnumName(name), *value);

    const int keyIndex = platform::Random::ForLooks().Range(0, ScrambleKeys::COUNT);
    platform::HttpForm form = RequestForm::Seal(content, keyIndex);
    // The field is the game server's alone.
    std::erase_if(form, [](const auto& field) { return field.first == "_ca"; });
    return form;
}
}

void Request::Initialize(std::string deviceId, Handler handler)
{
    // Finish compares this number after a callback, so it has to change even when the queue was
    // already empty.
    ++_generation;
    _queue.clear();
    _call.Cancel();
    _isProcessing = false;
    _error.reset();
    _deviceId = std::move(deviceId);
    _handler = std::move(handler);
}

void Request::RequestAPI(Callback callback, API api, const Parameters& parameters)
{
    // The form is sealed now, not when the call is sent: its time and device id are those of the
    // asking, however long the call waits. The address is only made at sending.
    _queue.push_back({api, MakePromotionForm(_deviceId, parameters), std::move(callback)});
    CallNextAPI();
}

// ---- Addresses

std::string Request::URL()
{
    // An unknown deploy level is logged and gets the development address. Without settings all
    // three addresses are empty, and so is the result.
    const Manager& manager = Manager::Instance();
    const PromotionSettings settings = LoadSettings<PromotionSettings>().value_or(PromotionSettings{});
    const std::string* url = &settings.developmentUrl;
    if (manager.Deploy() == DEPLOY::SERVICE)
        url = &settings.serviceUrl;
    else if (manager.Deploy() == DEPLOY::STAGE)
        url = &settings.stagingUrl;
    else if (manager.Deploy() != DEPLOY::DEV)
        platform::Log::Warning(
            platform::Format("[CrossPromotion.Request.URL] Invalid Deploy type. {0}", manager.Deploy()));
    return platform::Format(*url, manager.Language());
}

std::optional<std::string> Request::GetURL(API api)
{
    if (api == API::none)
        return std::nullopt;
    int version = 1;
    if (api == API::getAllUserPromo)
    {
        // A value of 1 asks for v2 and any other value for v1. Without the row there is no
        // address, and CallNextAPI lets the call fail without sending it.
        const auto isSecond = Manager::Instance().GetSystemValue(CSystemID::enable_get_all_user_promo_v2);
        if (!isSecond)
            return std::nullopt;
        version = isSecond->intValue() == 1 ? 2 : 1;
    }
    return platform::Format("{0}{1}/v{2}.json", URL(), api, version);
}

// ---- One call after the other

void Request::CallNextAPI()
{
    // A call under way brings the queue back here through Finish, so nothing is lost by leaving.
    if (_isProcessing || _queue.empty())
        return;
    _isProcessing = true;
    _error.reset();
    RequestData call = std::move(_queue.front());
    _queue.pop_front();

    const std::optional<std::string> url = GetURL(call.api);
    if (!url)
    {
        // This fails at once: on an idle queue the callback runs before RequestAPI has returned.
        _error = {.code = std::string(Server::Error::NO_USABLE_ANSWER)};
        return Finish(call.callback, false);
    }
    // The request has to take the form before the call is moved into the answer's callback below.
    HttpRequest request = HttpRequest::Post(*url, call.formData, ANSWER_TIMEOUT);
    request.timeoutByFrames = true;
    request.bodyLimit = LONGEST_ANSWER;
    _call = platform::HttpClient::Send(std::move(request), *this,
                                       [this, call = std::move(call)](const HttpAnswer& answer)
                                       { Receive(call, answer); });
}

void Request::Receive(const RequestData& call, const HttpAnswer& answer)
{
    // Stays false unless the parsing runs to its end and accepts the answer. An answer without a
    // Content-Type isn't parsed at all.
    bool isUsable = false;
    platform::Guarded(*this, "ParseServerResponse",
                      [&]
                      {
                          isUsable = answer.IsSuccess() && answer.headers.Has("Content-Type") &&
                                     ParseServerResponse(call.api, answer.body);
                      });
    // A timeout counts as no usable answer, other failures to get one as no connection. An error
    // that the server tells of passes both branches and is kept, yet makes the call fail in the
    // last line. If the handler refuses the answer, our own code replaces the server's.
    if (!answer.IsSuccess() && !answer.timedOut)
        _error = {.code = std::string(Server::Error::NO_CONNECTION), .msg = answer.error};
    else if (!isUsable)
        _error = {.code = std::string(Server::Error::NO_USABLE_ANSWER)};
    Finish(call.callback, isUsable && !_error);
}

// The callback may queue more calls, which go behind those that wait, or begin anew with Initialize.
void Request::Finish(const Callback& callback, bool success)
{
    const int generation = _generation;
    if (callback)
        platform::Guarded(callback.target_type(), [&] { callback(success); });
    // After Initialize the state belongs to the new queue. Clearing _isProcessing here could let a
    // second call start beside one that is already under way.
    if (generation != _generation)
        return;
    // Only cleared after the callback, so that calls asked for in it are queued and not sent at
    // once.
    _isProcessing = false;
    CallNextAPI();
}

bool Request::ParseServerResponse(API api, std::string_view text)
{
    if (Util::IsNullOrEmpty(text))
        return false;
    const auto response = platform::JsonNode::TryParse(text);
    if (!response || !response->IsObject())
    {
        platform::Log::Warning(platform::Format(
            "Request::ParseServerResponse()-> jc is null. api : {0}, jsonString : {1}", api, text));
        return false;
    }
    _error.reset();
    // The field alone makes it an error, even if nothing in it can be decoded. The handler still
    // gets the whole answer, and without a handler the answer is accepted.
    if (response->Has("error"))
        Util::DecodeTo((*response)["error"], _error.emplace());
    return !_handler || _handler(*response);
}
}
