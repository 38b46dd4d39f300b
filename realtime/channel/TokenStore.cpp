/*
 * Keeps the realtime token and the addresses that go with it. GetTokenAsync answers from memory
 * while both are usable; otherwise it has the server issue a token, and TakeFromModel copies the
 * result out of ServerModel before the callback runs.
 */
#include "realtime/channel/TokenStore.h"

#include "framework/core/collections/CollectionExtension.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/ServerTime.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/records/versus/RoyalServer.h"
#include "server/records/versus/RoyalToken.h"

namespace game
{
using QelExtensionMethod::IsNullOrEmpty;
using ServerDatas::RoyalServer;

namespace
{
std::vector<std::string> HostsOf(std::string_view type)
{
    std::vector<std::string> hosts;
    for (const auto& server : ServerModel::Instance().royal_server_list())
    {
        if (server->type() == type)
            hosts.push_back(server->url());
    }
    return hosts;
}
}

void TokenStore::GetTokenAsync(Callback callback)
{
    if (!CheckExpire() && _address && _address->IsValid())
        return callback(_wsToken, false);
    PublishToken(
        [this, callback = std::move(callback)](bool succeeded)
        {
            // The old token goes whatever the outcome, so after a failure the callback gets an
            // empty one, though isNew is true.
            InitExpire();
            if (succeeded)
                TakeFromModel();
            callback(_wsToken, true);
        });
}

void TokenStore::PublishToken(std::function<void(bool succeeded)> callback)
{
    Server::Instance().royal_token(request::Unseen(std::move(callback)));
}

void TokenStore::TakeFromModel()
{
    const auto issued = ServerModel::Instance().royal_token();
    if (!issued)
        return;
    _expire = QelExtensionMethod::ToLong(issued->expired_timestamp());
    // Without a time of expiry the token is not taken over, and CheckExpire goes on asking for a
    // new one.
    if (_expire == 0)
        return;
    _wsToken = issued->token();
    const std::vector<std::string> guildHosts = HostsOf(RoyalServer::TYPE_FAMILY_GAME);
    // Each new token draws a quick game host at random but takes the first guild host. Without a
    // guild host the address is invalid, so the next GetTokenAsync asks the server again.
    _address.emplace(QelCollectionExtension::RandomElement(HostsOf(RoyalServer::TYPE_QUICK_GAME)),
                     guildHosts.empty() ? "" : guildHosts.front(), QelBuildSettings::Deploy());
}

void TokenStore::InitExpire()
{
    _expire = 0;
    _wsToken.clear();
}

bool TokenStore::CheckExpire() const
{
    // A token that expires at second 100 still holds at 100 and is refused at 101.
    return _expire == 0 || IsNullOrEmpty(_wsToken) ||
           static_cast<double>(_expire) < ServerTime::Now().UnixSeconds();
}
}
