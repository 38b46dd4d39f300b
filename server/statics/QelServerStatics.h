#pragma once

#include "platform/data/JsonNode.h"
#include "server/api/IServerStatic.h"
#include "server/statics/StaticTables.h"

#include <memory>
#include <string>
#include <string_view>

namespace game
{
class LocaleUrl;

// Takes tables as the server sends them: { "stage": { "version": 7, "data": [ rows ] }, ... }
class QelServerStatics : public ServerStatics::StaticTables, public IServerStatic
{
public:
    QelServerStatics();
    ~QelServerStatics() override;

    // Tables that don't come, or come without rows, keep those that they have.
    void Parse(const platform::JsonNode& in) override;

    // Makes `locale` where there is none yet.
    LocaleUrl& AllocLocale();

    std::unique_ptr<LocaleUrl> locale;
    // Holds only the tables of the last parse.
    platform::OrderedMap<std::string, int> versions;

    // ---- Given by the interface, not used by the game
    // "attend_reward_s2" as "AttendRewardS2", the name of its row.
    static std::string ConvertClassString(std::string_view tableName);

protected:
    // The newest of every table that ever came, as it came: what the cache holds.
    platform::JsonNode _jsonClass = platform::JsonNode::Object();

private:
    void ParseTable(const std::string& name, const platform::JsonNode& node);
};
}
