#pragma once

#include "server/api/transport/IQelServerRequestManagerBase.h"
#include "server/api/transport/QelServerRequestManager.h"

namespace game
{
struct AlertText;

// The game's transport. The table `error_msgs` decides what the player sees of a failed call.
class ServerRequestManager final : public QelServerRequestManager, public IQelServerRequestManagerBase
{
public:
    static ServerRequestManager& Instance();

    // At every start from the title, with the game's tables and model.
    void Init(EDeploy deploy, EOSKey osKey, std::string deviceUniqueId) override;

    // A call whose error is only to be confirmed never calls back. While this is set it does: when the
    // alert has gone, this is called, and then the call hears that it has failed.
    std::function<void()> FailAfterAlert;

private:
    bool CheckError(const ServerRequestData& call) override;
    std::string GetDetourUrl(EServerMethod api) const override { return {}; }

    void AskForRetry(const ServerRequestData& call, const AlertText& text);
    void Confirm(const ServerRequestData& call, const AlertText& text);

    // Of the call whose error ends the game. It is kept until Init: dropped, it would let its caller go on
    // behind the alert (request::Surely).
    Callback _endedCall;
};
}
