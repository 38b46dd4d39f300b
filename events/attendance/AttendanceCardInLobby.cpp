#include "events/attendance/CardAttendanceManager.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
namespace
{
// The server's first answer after midnight brings new boxes.
class AttendanceCardInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return CardAttendanceManager::it().isAttendable(); }
};

JOINS_LOBBY(AttendanceCardInLobby,
            {.icon = ESideUIType::ATTEND, .iconPath = "Prefab/MainUI/Side/OfferAttend"})
}
}
