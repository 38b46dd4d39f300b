// The guild that the rankings show.
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupSimple.h"
#include "guild/members/PopupFamilyInfo.h"
#include "guild/model/FamilyInfoUtil.h"
#include "server/model/ServerModel.h"
#include "shell/calls/CoverCall.h"
#include "shell/ports/GuildCardPort.h"

namespace game
{
namespace
{
// Once its members have been fetched.
void ShowGuild(const std::string& guildId)
{
    if (ServerModel::Instance().family_member_info_set().Count() == 0)
        return PopupSimple::Confirm(ProjectExtensions::Locale("FAMILY_INFO_EMPTY"));
    PopupManager::Instance().Show<PopupFamilyInfo>(
        {}, {},
        QELCommon::Hash("isJoin", true, "isOther", true, PopupFamilyInfo::HASH_KEY_FAMILY_ID, guildId));
}

class GuildCard final : public GuildCardPort
{
    void Show(platform::Behaviour& caller, const std::string& guildId, std::function<void()> ended) override
    {
        const auto answered = [guildId, ended = std::move(ended)](bool)
        {
            ended();
            ShowGuild(guildId);
        };
        FamilyInfoUtil::GetOtherFamily(QelExtensionMethod::ToLong(guildId), CoverCall(caller, answered));
    }
};
}

ANSWERS(GuildCardPort, GuildCard)
}
