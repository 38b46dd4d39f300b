// The ports of the features that the game doesn't have yet. A feature that arrives answers its own,
// and takes its lines out of here.
#include "assets/download/TitlePort.h"
#include "native/reminders/AttendancePort.h"
#include "platform/device/DeviceInfo.h"
#include "platform/scene/World.h"
#include "puzzle/model/state/IGDataPort.h"
#include "puzzle/ports/PlayLogPort.h"
#include "puzzle/ports/ResultPort.h"
#include "puzzle/ports/TutorialPort.h"
#include "puzzle/ports/VersusHudPort.h"
#include "puzzle/ports/VersusPort.h"
#include "server/api/ServerAppPort.h"
#include "server/model/ports/AdTierPort.h"
#include "server/records/ports/GuildRecordsPort.h"
#include "server/records/ports/RewardPopupPort.h"
#include "server/statics/ports/UpdatePopupPort.h"

#include <stdexcept>

// The port's own answers: there is nothing to offer.
#define ABSENT(Port) ANSWERS(Port, Port)

namespace game
{
namespace
{
[[noreturn]] void Lacks(const std::string& what)
{
    throw std::logic_error("The game has no " + what + " yet");
}

struct AppWithoutTitle final : ServerAppPort, UpdatePopupPort
{
    std::string Country() const override { return platform::DeviceInfo::Current().country; }
    void Quit() override { platform::World::Current().Quit(); }
    void GotoTitle() override { Lacks("title"); }
    void GotoMarket() override { Lacks("page in a store"); }
    void ShowMaintenance(const std::string&, std::function<void()>) override { Lacks("maintenance popup"); }
    void ShowComingSoon() override { Lacks("popup for stages to come"); }
    void AskForUpdate(std::function<void()>) override { Lacks("popup for updates"); }
};
}

// Start-up
ANSWERS(ServerAppPort, AppWithoutTitle)
ANSWERS(UpdatePopupPort, AppWithoutTitle)
ABSENT(TitlePort)

// Lobby
ABSENT(RewardPopupPort)

// Versus mode and top league
ABSENT(VersusPort)
ABSENT(VersusHudPort)
ABSENT(IGDataPort)

// Guilds, events, tutorials, ads, analytics
ABSENT(GuildRecordsPort)
ABSENT(TutorialPort)
ABSENT(AdTierPort)
ABSENT(AttendancePort)
ABSENT(ResultPort)

// The map tool
ABSENT(PlayLogPort)
}
