#pragma once

#include <string_view>

namespace game::QELYAD
{
// Names a module of the framework and its version, for developers.
// Given by the interface, not used by the game.
struct QELPluginInfoAttribute
{
    std::string_view pluginName;
    std::string_view version;
};

inline constexpr QELPluginInfoAttribute PLUGIN_INFOS[]{
    {"FileManager", "2018.0.0"},  {"QelLocalCache", "2018.0.1"},          {"QelNetwork", "2018.0.0"},
    {"QelCommon", "2018.0.0"},    {"QelServerStatusChecker", "2018.0.0"}, {"YadSessionManager", "2018.0.0"},
    {"QelUrlImage", "2018.0.0"},  {"PublicNotification", "2018.0.3"},     {"QelAccount", "2018.0.0"},
    {"QelFootPrint", "2018.0.0"}, {"LogCollector", "2018.0.0"},           {"QelApplication", "1.0.0"},
};
}
