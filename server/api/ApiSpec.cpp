/*
 * Holds the settings that decide which server a build talks to and in which version it makes each
 * call. Load fetches them as a resource, or falls back to the built-in defaults, for the one
 * shared Instance. FromNode fills the lists and then the versions, from which PathOf builds a
 * call's path. The address isn't chosen while loading: InitServerUrl or UseServerUrl has to be
 * called before ServerUrl has anything to return.
 */
#include "server/api/ApiSpec.h"

#include "framework/core/settings/SettingsResource.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"
#include "server/api/calls/EServerMethod.h"
#include "server/api/wire/CallPath.h"

using namespace platform;

namespace game
{
namespace
{
[[noreturn]] void ThrowUnknown(const std::string& name)
{
    throw std::invalid_argument("ApiSpec: \"" + name + "\" is unknown");
}

// Appends to `values` and throws at the first name that the enum doesn't have, so a misspelt
// setting stops the reading instead of quietly matching no build.
template <NamedEnum E>
void ReadNames(const JsonNode& names, std::vector<E>& values)
{
    for (const JsonNode& name : names.Items())
    {
        const std::optional<E> value = EnumValue<E>(name.Text());
        if (!value)
            ThrowUnknown(name.Text());
        values.push_back(*value);
    }
}

template <class List, class T>
bool Lists(const List& list, const T& value)
{
    return std::ranges::find(list, value) != list.end();
}

ApiSpec Load()
{
    // Without the resource the game goes on with a default spec; the log entry is what tells this
    // case apart.
    if (std::optional<ApiSpec> spec = LoadSettings<ApiSpec>())
        return std::move(*spec);
    Log::Error("The resource ApiSpec is missing: no call will reach the server");
    return {};
}
}

void ApiSpec::ServerUrlData::FromNode(const JsonNode& node)
{
    url = node["url"].Text();
    ReadNames(node["deployList"], deployList);
    ReadNames(node["marketList"], marketList);
    ReadNames(node["buildGroupList"], buildGroupList);
}

ApiSpec& ApiSpec::Instance()
{
    static Global<ApiSpec> instance(Load);
    return *instance;
}

// The table of calls starts empty. Until it is sized, operator[] throws for every method, while
// PathOf falls back to version 0.
ApiSpec::ApiSpec()
    : _serverModelUserDataArr{{"user_attr",
                               {{"cash", "long"},
                                {"coin", "long"},
                                {"heart", "long"},
                                {"tie", "int"},
                                {"heart_last_changed", "double"}}},
                              {"item", {{"count", "long"}, {"item_id", "int"}}}},
      _exceptAutoUpdatedServerModelOnClient{"user_attr", "item_set"}
{
}

void ApiSpec::FromNode(const JsonNode& settings)
{
    _urlPostfix = settings["urlPostfix"].Text();
    // The `game::` is needed: inside this class the plain name finds the member FromNode, which
    // hides the free functions.
    game::FromNode(settings["serverUrls"], _serverUrlDataArr);
    game::FromNode(settings["serverModels"], _serverModelUserDataArr);
    game::FromNode(settings["staticModels"], _staticModelUserDataArr);
    game::FromNode(settings["exceptAutoUpdatedServerModelOnClient"], _exceptAutoUpdatedServerModelOnClient);
    game::FromNode(settings["autoCastServerModelOnClient"], _autoCastServerModelOnClient);
    ReadVersions(settings);
}

void ApiSpec::ReadVersions(const JsonNode& settings)
{
    // Sized first, because operator[] checks its index and doesn't grow the list. The values of
    // EServerMethod must therefore run from 0 to below the number of calls.
    InitServerMethod(ServerCall::All().size());
    // Every call gets the common version before the exceptions below overwrite it. With `version`
    // 1 and one call set to 3 in `versions`, that call uses 3 and all others 1.
    for (const ServerCall& call : ServerCall::All())
        (*this)[call.method] = {call.method, call.Path(), settings["version"].Int()};
    for (const auto& [name, version] : settings["versions"].Members())
    {
        const ServerCall* call = ServerCall::Named(name);
        if (!call)
            ThrowUnknown(name);
        (*this)[call->method].version = version.Int();
    }
}

void ApiSpec::InitServerUrl(EDeploy deploy, EMarket market, EBuildGroup buildGroup)
{
    // The result is stored even when it is empty, so a build that no entry fits loses an address
    // set earlier.
    _serverUrl = FindServerUrl(deploy, market, buildGroup);
}

void ApiSpec::SetServerUrl(EDeploy deploy, EMarket market, EBuildGroup buildGroup)
{
    Instance().InitServerUrl(deploy, market, buildGroup);
}

std::string ApiSpec::GetSeverUrl(EDeploy deploy, EMarket market, EBuildGroup buildGroup)
{
    // Just looks the address up; unlike SetServerUrl it leaves the stored one alone.
    return Instance().FindServerUrl(deploy, market, buildGroup);
}

std::string ApiSpec::FindServerUrl(EDeploy deploy, EMarket market, EBuildGroup buildGroup) const
{
    // The first entry that lists all three values wins, so the order of the entries matters where
    // they overlap. An empty list matches nothing; it doesn't stand for "any".
    for (const ServerUrlData& entry : _serverUrlDataArr)
    {
        if (Lists(entry.deployList, deploy) && Lists(entry.marketList, market) &&
            Lists(entry.buildGroupList, buildGroup))
            return entry.url;
    }
    return {};
}

std::string ApiSpec::PathOf(EServerMethod method) const
{
    // A negative value turns into a huge index here, so it fails the range check and gets version
    // 0, as any other value beyond the table does.
    const auto place = static_cast<size_t>(method);
    return CallPath{method, place < _serverMethods.size() ? _serverMethods[place].version : 0}.ToText();
}

bool ApiSpec::CheckServerModelAutoUpdateEnable(std::string_view component) const
{
    // The list names the exceptions, so a component that it doesn't mention is enabled. With the
    // built-in list, "user_attr" gives false and "item" gives true.
    return !Lists(_exceptAutoUpdatedServerModelOnClient, component);
}

const ApiSpec::ServerModelUserData* ApiSpec::GetServerModelUserData(std::string_view name) const
{
    // The pointer leads into the list itself, so it must not be kept across a change of that list.
    // It is null for an unknown name.
    return Named(_serverModelUserDataArr, name);
}

const ApiSpec::StaticModelUserData* ApiSpec::GetStaticModelUserData(std::string_view name) const
{
    return Named(_staticModelUserDataArr, name);
}

std::optional<std::string> ApiSpec::GetServerModelAutoCastTypeName(std::string_view type) const
{
    // The first cast with this source counts; its target is returned as a copy.
    const auto cast = std::ranges::find(_autoCastServerModelOnClient, type, &ServerModelCastData::source);
    return cast == _autoCastServerModelOnClient.end() ? std::nullopt : std::optional(cast->target);
}
}
