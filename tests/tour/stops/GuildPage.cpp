// The guild's page: its rules, the ways into a guild, and a member's own.
#include "guild/page/PageFamilyManager.h"
#include "tests/server/FillModel.h"
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
constexpr int OPEN_STAGE = 31;

void GuildPage(Visitor& visitor)
{
    visitor.Arrive(OPEN_STAGE).Tap("FamButtom");
    visitor.Look("rules");
    game::FillModel(R"(user_flag_list: [{key: FAM_OPERATIONAL_POLICY, value: "true"}])");
    game::PageFamilyManager& page = *game::PageFamilyManager::Instance();
    page.CheckPageUnLock();
    page.UpdatePageFamily(0);
    visitor.Look("none");
    game::FillModel(
        R"(family_info: {id: "7", name: Acorns, badge: "3", level: "4", exp: "1200", left_member_cnt: "9"})");
    page.UpdatePageFamily(0);
    visitor.Look("chat");
    page.UpdatePageFamily(1);
    visitor.Look("home");
}

const Stop GUILD_PAGE("guild-page", GuildPage);
}
}
