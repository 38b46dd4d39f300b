// The chest of a guild. The event isn't held, so its numbers are written into what the server has sent.
#include "platform/data/Format.h"
#include "server/model/ServerModel.h"
#include "tests/server/FillModel.h"
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
void GuildChest(Visitor& visitor)
{
    visitor.Arrive();
    visitor.LookBehindTheScenes("PopupFamChest", "nobody");
    // His id becomes a key in the set below, so the stars filed under it count as his own.
    const std::string me = game::ServerModel::Instance().user_id().value_or("");
    // Format needs doubled braces for real ones, and only {0} is replaced. The sum fits the
    // members: 31 + 12 + 31 = 74, with the player and Olive level at 31.
    game::FillModel(platform::Format(R"(family_info: {{id: "7", name: Acorns, badge: "3", level: "4"}},
                                        adventure_user_profile_set: {{1: {{id: "1", nickname: Bramble}},
                                                                      2: {{id: "2", nickname: Olive}}}},
                                        family_treasure_sum: {{season: "202612", star_sum: "74"}},
                                        family_treasure_set: {{"{0}": {{star: "31"}}, 1: {{star: "12"}},
                                                               2: {{star: "31"}}}})",
                                     me));
    visitor.LookBehindTheScenes("PopupFamChest", "stars-arrive");
    // Only the sum rises, from 74 to 180. The members' own stars stay as they were.
    game::FillModel(R"(family_treasure_sum: {season: "202612", star_sum: "180"})");
    // Filling up takes a while, so the picture waits 14 seconds more.
    visitor.LookBehindTheScenes("PopupFamChest", "full", {}, [&] { visitor.player.Wait(14); });
    visitor.LookBehindTheScenes("PopupFamChestDetail", "help");
}

const Stop GUILD_CHEST("guild-chest", GuildChest);
}
}
