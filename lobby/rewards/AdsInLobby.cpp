#include "framework/core/waits/AwaitedCallbacks.h"
#include "server/model/ServerModel.h"
#include "services/ads/AdManager.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
namespace
{
// How often he has watched each ad comes as he signs in, unless that call has failed.
class AdsInLobby final : public LobbyFeature
{
    void Refresh(AwaitedCallbacks& answers) override
    {
        if (!ServerModel::Instance().user_ad_info_set())
            AdManager::LoadViews(answers.Expect());
    }
};

JOINS_LOBBY(AdsInLobby, {})
}
}
