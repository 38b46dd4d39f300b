/*
 * Gets the profiles and guilds behind a ranking into the model's cache, and reads guilds back for
 * the rows. Load asks the cache which calls are needed and sends them to the server as one batch.
 * GuildOf only looks up what is there, so a list should be drawn after Load has called back.
 */
#include "shell/rank/RankedPlayers.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/model/cache/ServerModelCacheController.h"
#include "server/records/guild/FamilyInfo.h"

namespace game
{
namespace
{
std::vector<std::string> EachOnce(const std::vector<std::string>& ids)
{
    std::vector<std::string> found;
    // Empty ids and "0" stand for nobody: {"7", "0", "7", ""} leaves {"7"}.
    for (const std::string& id : ids)
        if (!id.empty() && id != "0" && std::ranges::count(found, id) == 0)
            found.push_back(id);
    return found;
}
}

void RankedPlayers::Load(const std::vector<std::string>& userIds, const std::vector<std::string>& guildIds,
                         const request::Callback& callback)
{
    ServerModelCacheController& cache = ServerModelCacheController::GetController();
    request::Callback profilesCame;
    request::Callback guildsCame;
    platform::JsonNode calls = platform::JsonNode::Array();
    // The cache hands back a listener if there is something to fetch; if it stays empty, the call
    // is left out of the batch.
    if (const platform::JsonNode call = cache.LoadProfileInfoInBatch({}, EachOnce(userIds), profilesCame);
        profilesCame)
        calls.Add(call);
    if (const platform::JsonNode call = cache.LoadFamilyInfoInBatch({}, EachOnce(guildIds), guildsCame);
        guildsCame)
        calls.Add(call);
    // With nothing to fetch, the callback runs before Load returns, so the caller must be ready
    // for it by then.
    if (calls.Size() == 0)
    {
        callback(true);
        return;
    }
    // The cache's listeners hear of the answer before the caller does, so that the caller can rely
    // on what they have done with it.
    const auto answered = [listeners = std::array{profilesCame, guildsCame, callback}](bool success)
    {
        for (const request::Callback& listener : listeners)
            if (listener)
                listener(success);
    };
    Server::Instance().batch(request::Unseen(answered), calls);
}

RankLine::Guild RankedPlayers::GuildOf(const std::string& guildId)
{
    const ServerModel& model = ServerModel::Instance();
    // Of others' guilds the cache may hold an older card.
    const bool isOwn = model.family_info()->id() == guildId;
    const auto guild = isOwn ? model.family_info() : model.family_info_set().Find(guildId);
    // The default guild has no id either, so a row for an unknown guild can't open a card.
    if (!guild || QelExtensionMethod::IsNullOrEmpty(guild->name()))
        return {};
    return {.id = guildId, .name = guild->name(), .badge = QelExtensionMethod::ToInt(guild->badge())};
}
}
