#pragma once

#include "framework/core/json/JsonMapping.h"
#include "server/api/IQelApiSpecBase.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game
{
enum class EServerMethod : int;

// Tells which server a build talks to, and in which version of each call: `resources/ApiSpec.json`.
class ApiSpec final : public IQelApiSpecBase
{
public:
    static constexpr std::string_view configAssetName = "ApiSpec";
    static constexpr std::string_view SettingsAssetName = configAssetName;

    struct ServerUrlData
    {
        std::string url;
        std::vector<EDeploy> deployList;
        std::vector<EMarket> marketList;
        std::vector<EBuildGroup> buildGroupList;
        void FromNode(const platform::JsonNode& node);
    };
    struct ServerMethodSetting
    {
        EServerMethod method{};
        std::string url; // The call's path.
        int version = 0;
    };

    struct ServerModelFieldData
    {
        std::string name;
        std::string type;
        JSON_FIELDS(name, type)
    };
    struct StaticModelFieldData
    {
        std::string name;
        std::string type;
        bool getterDisabled = false;
        JSON_FIELDS(name, type, getterDisabled)
    };
    // The fields of one component of the model, or of one table.
    template <class Field>
    struct UserData
    {
        std::string name;
        std::vector<Field> fieldDataArr;
        JSON_FIELDS(name, fieldDataArr)

        // ---- Given by the interface, not used by the game
        const Field* GetFieldData(std::string_view field) const { return Named(fieldDataArr, field); }
    };
    using ServerModelUserData = UserData<ServerModelFieldData>;
    using StaticModelUserData = UserData<StaticModelFieldData>;
    struct ServerModelCastData
    {
        std::string source;
        std::string target;
        JSON_FIELDS(source, target)
    };

    static ApiSpec& Instance();
    // What stands in for a missing resource: it knows no server, so all calls fail.
    ApiSpec();
    // Throws for a deploy level, market, group or call that the game doesn't know.
    void FromNode(const platform::JsonNode& settings);

    // ---- The server's address; empty where no entry fits the build
    void InitServerUrl(EDeploy deploy, EMarket market, EBuildGroup buildGroup) override;
    // For a server on this machine, whose port is only known once it runs.
    void UseServerUrl(std::string url) { _serverUrl = std::move(url); }
    const std::string& ServerUrl() const { return _serverUrl; }
    const std::string& URL_POSTFIX() const { return _urlPostfix; }

    // ---- Calls
    ServerMethodSetting& operator[](EServerMethod method)
    {
        return _serverMethods.at(static_cast<size_t>(method));
    }
    void InitServerMethod(size_t count) { _serverMethods.assign(count, {}); }
    // "stage/info/v1"; in version 0 where the call has no setting.
    std::string PathOf(EServerMethod method) const;

    // ---- The model and the tables
    // False for a component whose changes on the client are not kept for an offline upload.
    bool CheckServerModelAutoUpdateEnable(std::string_view component) const;

    // ---- Given by the interface, not used by the game
    static void SetServerUrl(EDeploy deploy, EMarket market, EBuildGroup buildGroup);
    static std::string GetSeverUrl(EDeploy deploy, EMarket market, EBuildGroup buildGroup);
    const ServerModelUserData* GetServerModelUserData(std::string_view name) const;
    const StaticModelUserData* GetStaticModelUserData(std::string_view name) const;
    std::optional<std::string> GetServerModelAutoCastTypeName(std::string_view type) const;

private:
    template <class T>
    static const T* Named(const std::vector<T>& list, std::string_view name)
    {
        const auto found = std::ranges::find(list, name, &T::name);
        return found == list.end() ? nullptr : &*found;
    }

    void ReadVersions(const platform::JsonNode& settings);
    std::string FindServerUrl(EDeploy deploy, EMarket market, EBuildGroup buildGroup) const;

    std::vector<ServerUrlData> _serverUrlDataArr;
    std::vector<ServerModelUserData> _serverModelUserDataArr;
    std::vector<StaticModelUserData> _staticModelUserDataArr;
    std::vector<std::string> _exceptAutoUpdatedServerModelOnClient;
    std::vector<ServerModelCastData> _autoCastServerModelOnClient;
    std::string _urlPostfix;
    std::string _serverUrl;
    std::vector<ServerMethodSetting> _serverMethods; // Indexed by EServerMethod.
};
}
