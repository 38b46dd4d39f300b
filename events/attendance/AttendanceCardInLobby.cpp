#include "events/attendance/CardAttendanceManager.h"
#include "platform/time/MessageBus.h"
#include "server/model/components/EServerModelUpdateEventKey.h"
#include "shell/features/LobbyFeature.h"
#include "shell/lobby/Lobby.h"

namespace game
{
namespace
{
class AttendanceCardInLobby final : public LobbyFeature
{
    // The first answer after midnight brings new boxes, wherever the player is then.
    void Refresh(AwaitedCallbacks&) override
    {
        _newDays.End();
        _newDays = platform::MessageBus::Of<EServerModelUpdateEventKey>().Subscribe(
            *Lobby::Instance(),
            [](EServerModelUpdateEventKey key)
            {
                if (key == EServerModelUpdateEventKey::attend_info)
                    LobbyFeature::RefreshIcon(ESideUIType::ATTEND);
            });
    }
    bool ShowsIcon() override { return CardAttendanceManager::it().isAttendable(); }

    platform::Subscription _newDays;
};

JOINS_LOBBY(AttendanceCardInLobby,
            {.icon = ESideUIType::ATTEND, .iconPath = "Prefab/MainUI/Side/OfferAttend"})
}
}
