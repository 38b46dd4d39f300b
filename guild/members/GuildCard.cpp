// The guild that the rankings show.
#include "guild/members/PopupFamilyInfo.h"
#include "shell/ports/GuildCardPort.h"

namespace game
{
namespace
{
// Passes the request on to PopupFamilyInfo, so that users of the port can show a guild without
// including that popup.
class GuildCard final : public GuildCardPort
{
    void Show(platform::Behaviour& caller, const std::string& guildId, std::function<void()> ended) override
    {
        PopupFamilyInfo::ShowOther(caller, guildId, ended);
    }
};
}

ANSWERS(GuildCardPort, GuildCard)
}
