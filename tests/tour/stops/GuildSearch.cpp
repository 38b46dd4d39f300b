// The ways into a guild, a guild's card in all its states, and the ranking of guilds.
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "guild/members/PopupFamilyInfo.h"
#include "guild/model/GuildState.h"
#include "guild/page/PageFamilyManager.h"
#include "platform/data/Format.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "tests/server/FillModel.h"
#include "tests/server/FillTable.h"
#include "tests/tour/Visitor.h"

namespace tour
{
using game::FillModel;

namespace
{
constexpr int OPEN_STAGE = 31;

// Three guilds that differ where a card can: 8 has no place left, asks for stage 20 and has a
// Korean name, while 9 has no description and a badge with a much higher number.
void FillGuilds()
{
    FillModel(R"(family_info_set: {
        7: {id: "7", name: "Acorns", desc: "We are fond of nuts, and of each other. Come and see!", badge: "3", level: "4", left_member_cnt: "9", type: "1"},
        8: {id: "8", name: "달빛마을", desc: "천천히 즐겁게 하는 패밀리예요. 누구나 환영!", badge: "12", level: "3", left_member_cnt: "0", type: "2", req_user_stage: "20"},
        9: {id: "9", name: "Nightingales", desc: "", badge: "13002", level: "1", left_member_cnt: "28", type: "1"}})");
    game::GuildState& state = game::GuildState::Current();
    // Emptied first, so that a second call or earlier recommendations don't leave a guild in the
    // list twice.
    state.recommended.clear();
    for (const auto& [id, guild] : game::ServerModel::Instance().family_info_set())
        state.recommended.push_back(guild);
}

// The player with the rank `own`, followed by eight others, as entries parted by commas. The
// square brackets are left to the caller.
std::string Members(const char* guild, const char* own)
{
    std::string members = platform::Format(
        R"({{"user_id": "{1}", "family_info_id": "{0}", "member_type": "{2}", "current_stage": "31", "w_contrib": "40"}})",
        guild, game::ServerModel::Instance().user_id().value_or(""), own);
    // Member 1 is the master, 2 and 3 are his deputies, 4 to 8 plain members. Stages fall from 71
    // to 8. The contributions go 137, 274 and so on to 822 for member 6, then wrap to 59 for
    // member 7, so the two orders differ.
    for (int i = 1; i < 9; ++i)
        members += platform::Format(
            R"(, {{"user_id": "{1}", "family_info_id": "{0}", "member_type": "{2}", "current_stage": "{3}", "w_contrib": "{4}"}})",
            guild, i,
            i == 1  ? "MASTER"
            : i < 4 ? "SUB_MASTER"
                    : "MEMBER",
            80 - 9 * i, i * 137 % 900);
    return members;
}

void WaysIn(Visitor& visitor)
{
    visitor.Arrive(OPEN_STAGE).Tap("FamButtom");
    visitor.player.Wait(2);
    // Marks the rules as agreed to. Otherwise the page would ask for that first, and the ways into
    // a guild would stay hidden behind it.
    FillModel(R"(user_flag_list: [{key: FAM_OPERATIONAL_POLICY, value: "true"}])");
    game::PageFamilyManager& page = *game::PageFamilyManager::Instance();
    page.CheckPageUnLock();
    page.UpdatePageFamily(0);
    visitor.Look("none-recommended");
    FillGuilds();
    // Filling the model doesn't draw anything, so the page is updated once more for the guilds to
    // appear.
    page.UpdatePageFamily(0);
    visitor.Look("recommended").Tap("CreateTab/Off").Wait(1).Tap("BTN_Create");
    // BTN_Create was tapped with no name typed. The hint is caught after 0.6 seconds and given two
    // more to go before the form is filled in.
    visitor.Look("name-missing", 0.6)
        .Wait(2)
        .Type("_inputFamName", "Hazelnuts")
        .Type("_inputFamDec", "We are fond of hazelnuts, and of each other!");
    visitor.Look("form").Tap("BTN_Look");
    visitor.LookAt("PopupBadgeChange", "badges").Tap("BTN_Done").Wait(1).Tap("SearchTab/Off");
    visitor.Look("search").Type("_inputName", "Owls").Tap("BTN_Search").Wait(1);
    visitor.Look("not-found");
}

// Runs from outsider to master. The order matters: the cards of guild 8 are shown while he has no
// guild, and from then on the model holds one of his own.
void Card(Visitor& visitor)
{
    using Card = game::PopupFamilyInfo;
    // What the popup needs to show a guild that isn't the player's, with the way to join it.
    const auto other = [](const char* id)
    {
        return game::QELCommon::Hash(Card::KEY_JOIN, true, Card::KEY_OTHER, true, Card::HASH_KEY_FAMILY_ID,
                                     id);
    };
    visitor.Arrive(OPEN_STAGE);
    FillModel(R"(user_flag_list: [{key: FAM_OPERATIONAL_POLICY, value: "true"}])");
    FillGuilds();
    FillModel(
        "family_member_info_set: {1: {user_id: 1, family_info_id: 8, member_type: MASTER, current_stage: 40, "
        "w_contrib: 12}}");
    visitor.LookBehindTheScenes("PopupFamilyInfo", "to-join", other("8"));
    // The flag family_stand_by carries the id of guild 8, the one whose card is opened next, so
    // that his application there counts as pending.
    FillModel(
        R"(user_flag_list: [{key: FAM_OPERATIONAL_POLICY, value: "true"}, {key: family_stand_by, value: "8"}])");
    visitor.LookBehindTheScenes("PopupFamilyInfo", "applied", other("8"),
                                [&] { visitor.player.Tap("BTN_Join").Wait(0.5); });

    FillModel(
        R"(family_info: {id: "7", name: "Acorns", desc: "We are fond of nuts, and of each other. Come and see!",
                               badge: "3", level: "4", left_member_cnt: "9", type: "1"})");
    // The rank serves twice, as the player's own in the list and as the picture's name. The list
    // is filled anew each time, so the card shows just that rank.
    for (const char* rank : {"MEMBER", "SUB_MASTER", "MASTER"})
    {
        FillModel("family_member_info_list: [" + Members("7", rank) + "]");
        visitor.LookBehindTheScenes("PopupFamilyInfo", rank, game::QELCommon::Hash(Card::KEY_JOIN, false));
    }
    // Relies on the last round of the loop, which left the player as MASTER. The menu and the edit
    // popup are thus seen with a master's rights.
    visitor.LookBehindTheScenes("PopupFamilyInfo", "menu", game::QELCommon::Hash(Card::KEY_JOIN, false),
                                [&] { visitor.player.Tap("Comet").Wait(0.5); });
    visitor.LookBehindTheScenes("PopupFamilyEdit", "edit");
}

void Ranking(Visitor& visitor)
{
    // Opens the guilds' ranking once and goes back to the players', so that the tap further down
    // opens it anew with the numbers filled in meanwhile.
    visitor.Arrive(OPEN_STAGE).Tap("RankButton").Wait(1).Tap("BTN_Fam/Off").Wait(1).Tap("BTN_Player/Off");
    // 60000 milliseconds are a minute, far longer than the waits below, so the page doesn't ask
    // the server again and lose the ranking filled in here.
    game::FillTable("systems", R"({key: req_page_info_cooltime_msec, value: "60000"})");
    FillGuilds();
    // By stage the order is 10, 8, 7, 9, 11, so his own guild comes third with 811. Guilds 10 and
    // 11 are ranked without being among those FillGuilds describes.
    FillModel(R"(family_info: {id: "7", name: "Acorns", badge: "3", level: "4", left_member_cnt: "9"},
                 user_family_ranking_info: {stage: "811"},
                 family_ranking_info_set: {7: {family_info_id: "7", stage: "811"}, 8: {family_info_id: "8", stage: "1204"},
                                           9: {family_info_id: "9", stage: "64"}, 10: {family_info_id: "10", stage: "1500"},
                                           11: {family_info_id: "11", stage: "7"}})");
    // The name FillGuilds gives guild 8. Both must stay the same for the tap to find it.
    visitor.player.Wait(1).Tap("BTN_Fam/Off").Wait(1).Tap("달빛마을");
    visitor.Look("guilds");
}

const Stop WAYS_IN("guild-search", WaysIn);
const Stop CARD("guild-card", Card);
const Stop RANKING("guild-rank", Ranking);
}
}
