#pragma once

#include "server/api/ServerError.h"
#include "server/api/transport/IQelServerRequestManagerBase.h"
#include "server/api/transport/QelServerRequestManager.h"

namespace game
{
namespace ServerStatics
{
struct ErrorMsgs;
}
struct AlertText;

// The game's transport. The table `error_msgs` decides what the player sees of a failed call.
class ServerRequestManager final : public QelServerRequestManager, public IQelServerRequestManagerBase
{
public:
    static ServerRequestManager& Instance();

    // Called at every start from the title.
    void Init(EDeploy deploy, EOSKey osKey, std::string deviceUniqueId) override;

    // A call whose error is only to be confirmed never calls back. While this is set, it hears that it has
    // failed when the alert has gone: a start-up waits for every answer. The player looks at nothing yet, so
    // what he may leave fails unseen meanwhile.
    bool FailsAfterAlert = false;

private:
    bool CheckError(const ServerRequestData& call) override;
    std::string GetDetourUrl(EServerMethod api) const override { return {}; }

    // True if the call fails now. Else what he answers decides, or nobody hears of it any more.
    bool TellPlayer(const ServerRequestData& call, const ServerDatas::Error& error,
                    const ServerStatics::ErrorMsgs& row);
    void AskForRetry(const ServerRequestData& call, const AlertText& text);
    void OfferRetry(const ServerRequestData& call, const AlertText& text);
    void Confirm(const ServerRequestData& call, const AlertText& text);
    void EndSession(const ServerRequestData& call, ServerDatas::ErrorMsgs::Type type, const AlertText& text);

    // The callbacks of calls whose errors end the session, or come as it ends. They are kept until Init:
    // dropped, they would let their callers go on behind the alert (request::Surely).
    std::vector<Callback> _endedCalls;
};
}
