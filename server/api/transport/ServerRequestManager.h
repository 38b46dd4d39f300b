#pragma once

#include "server/api/transport/IQelServerRequestManagerBase.h"
#include "server/api/transport/QelServerRequestManager.h"

namespace game
{
// The game's transport. The table `error_msgs` decides what the player sees of a failed call.
class ServerRequestManager final : public QelServerRequestManager, public IQelServerRequestManagerBase
{
public:
    static ServerRequestManager& Instance();

    // At every start from the title, with the game's tables and model.
    void Init(EDeploy deploy, EOSKey osKey, std::string deviceUniqueId) override;

private:
    bool CheckError(const ServerRequestData& call) override;
    std::string GetDetourUrl(EServerMethod api) const override { return {}; }

    void Retry(const ServerRequestData& call, const std::string& text, bool wasLoading);
    void Confirm(const std::string& text);
};
}
