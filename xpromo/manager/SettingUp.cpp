// How the promotions of a player are loaded, and what every answer brings.
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Preferences.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"
#include "xpromo/helpers/TimeManager.h"
#include "xpromo/helpers/Util.h"
#include "xpromo/images/UrlImageLoader.h"
#include "xpromo/manager/Manager.h"

namespace game::CrossPromotion
{
using API = Request::API;
using Parameter = Request::Parameter;
using platform::JsonNode;
using platform::Preferences;

namespace
{
constexpr std::string_view KEY_SHOWED_PROMO_LIST = "ShowedPromoList";
constexpr std::string_view KEY_DATA = "data";
constexpr std::string_view KEY_STM = "_stm";
constexpr std::string_view KEY_XPROMOL_SET = "xpromo_set";

// The list holds its ids without quotes.
JsonNode ReadShownList(const std::string& text)
try
{
    return JsonNode::ParseRelaxed(text);
}
catch (const platform::JsonError&)
{
    // Damaged text becomes an empty node, which LoadShowedPromoList then treats as no list and
    // deletes.
    return {};
}
}

Manager& Manager::Instance()
{
    static platform::SessionGlobal<Manager> instance;
    return *instance;
}

// True only after the latest load has brought both tables and promotions. A later Load that fails
// makes it false again.
bool Manager::IsInitialized()
{
    return Instance()._isInitDone;
}

// The order matters: the settings must be in place before Load, which sends the app id and version
// from them, and the handler for answers must be set before the first request goes out.
void Manager::Init(InitCallback onInit, Settings settings)
{
    UrlImageLoader::it().Init({});
    _onInit = std::move(onInit);
    _settings = std::move(settings);
    // iOS has no choice of Android market, so whatever was passed is replaced by one fixed value.
    if (_settings.isIos)
        _settings.aos_market = ANDROID_MARKET::GOOGLE;
    _isSetUp = true;
    _isInitDone = false;
    _currentStage = 0;
    _model = {};
    _statics = {};
    _userPromoSetByType.clear();
    _serverRequest.Initialize(_settings.deviceId,
                              [this](const JsonNode& response) { return ParseServerResponse(response); });
    LoadShowedPromoList();
    // A load for the player before may still be under way; without this reset, Load would take it
    // for the new one and do nothing.
    _isLoading = false;
    Load();
    platform::Log::Info(
        "CrossPromotion::Manager::Init()->크프 라이브러리가 초기화 되었습니다. v2.0.1(01.12)");
}

void Manager::Load()
{
    // The exchange sets the flag and gives its old value in one step, so a second call during a
    // load sends nothing. OnGetStaticDone clears the flag however the load ends.
    if (!std::exchange(_isLoading, true))
        GetStatics([this](bool success) { OnGetStaticDone(success); });
}

// Second step of loading: the player's promotions are asked for only once the tables have arrived.
// If either step fails, the listener hears false.
void Manager::OnGetStaticDone(bool success)
{
    const auto finish = [this](bool isDone)
    {
        // Both flags are set before the listener is called, so it sees the final state and may
        // call Load again from inside.
        _isLoading = false;
        _isInitDone = isDone;
        if (_onInit)
            _onInit(isDone);
    };
    if (success)
        GetAllUserPromo(finish);
    else
        finish(false);
}

void Manager::AddListener_ShowCompletePopup(ShowCompletePopup listener)
{
    if (_isSetUp)
        _onShowCompletePopup = std::move(listener);
}

void Manager::AddListener_SessionCallback(SessionCallback listener)
{
    if (_isSetUp)
        _onSessionCallback = std::move(listener);
}

// ---- What the server sends

void Manager::GetStatics(const Callback& listener)
{
    // This doesn't go through SendAsPlayer, so tables can be loaded without a platform id. The
    // promotions then fail for want of one, and Init reports false.
    _serverRequest.RequestAPI(listener, API::getStatics,
                              {{Parameter::static_versions, _statics.GetLocalSavedVersions()},
                               {Parameter::app_id, std::to_string(_settings.appId)},
                               {Parameter::c_v, _settings.clientVersion}});
}

void Manager::GetAllUserPromo(const Callback& listener)
{
    SendAsPlayer("GetAllUserPromo", listener, API::getAllUserPromo, {});
}

bool Manager::ParseServerResponse(const JsonNode& response)
{
    if (!response.IsObject())
        return false;
    // A time outside the calendar's range leaves the server clock as it was.
    if (const double time = response[KEY_STM].Double(); TimeManager::IsInCalendar(time))
    {
        TimeManager::SetServerTimeStamp(time);
        TimeManager::OnServerTmChanged();
    }
    const JsonNode& data = response[KEY_DATA];
    _statics.Parse(data, true);
    // Many answers may carry no promotions. Parsing only when the key is there keeps such an
    // answer from touching those already loaded.
    if (data.Has(KEY_XPROMOL_SET))
        _model.Parse(data[KEY_XPROMOL_SET]);
    return true;
}

// Puts what identifies the player and the app around a request's own parameters. For
// RequestUserPromos the order becomes platform_id, xpromo_ids, app_ids, types, paths, app_id, c_v,
// tier. The parameters are taken by value because they are extended here.
void Manager::SendAsPlayer(std::string_view operation, const Callback& callback, API api,
                           Request::Parameters parameters, const Request::Parameters& last)
{
    // Without a platform id nothing is sent; the operation's name serves only this warning.
    if (Util::IsNullOrEmpty(_settings.platformId))
    {
        platform::Log::Warning(platform::Format("Manager::{0}()-> _platformID is empty.", operation));
        if (callback)
            callback(false);
        return;
    }
    parameters.insert(parameters.begin(), {Parameter::platform_id, _settings.platformId});
    parameters.emplace_back(Parameter::app_id, std::to_string(_settings.appId));
    parameters.emplace_back(Parameter::c_v, _settings.clientVersion);
    parameters.insert(parameters.end(), last.begin(), last.end());
    _serverRequest.RequestAPI(callback, api, parameters);
}

// ---- Completions that this device has shown, as a list of the promotions' own ids: [12,15]

void Manager::LoadShowedPromoList()
{
    _showPromoReward.clear();
    if (!Preferences::Current().Has(KEY_SHOWED_PROMO_LIST))
        return;
    const JsonNode list = ReadShownList(Preferences::Current().Text(KEY_SHOWED_PROMO_LIST));
    // A list that is broken or empty is removed from the preferences, so the next start finds
    // none.
    if (!list.IsArray() || list.Size() == 0)
        return Preferences::Current().Delete(KEY_SHOWED_PROMO_LIST);
    for (const JsonNode& id : list.Items())
        _showPromoReward.push_back(id.Text());
}

// The whole list is written anew at each call, so the stored text matches the one in memory. With
// 12 already shown, adding 15 stores [12,15].
void Manager::RegistShowedPromo(const std::string& id)
{
    _showPromoReward.push_back(id);
    Preferences::Current().Set(KEY_SHOWED_PROMO_LIST,
                               "[" + QelExtensionMethod::Join(_showPromoReward, ",") + "]");
}
}
