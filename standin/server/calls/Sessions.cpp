// The start of a session, the player's device, his consent, and the end of his account.
#include "standin/server/books/Calendar.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;

void ShowNewerTables(Call& call)
{
    const JsonNode versions = call.Json("v_s");
    const JsonNode events = Calendar::Table(call.tables, call.now);
    for (const auto& [name, packaged] : call.tables.All().Members())
    {
        const JsonNode& table = name == "events" ? events : packaged;
        if (versions[name].Text() != table["version"].Text())
            call.AnswerInSet("statics", name, table);
    }
    call.books.upToDate.insert(call.Asked().deviceId);
}

void ShowAccount(Call& call)
{
    const Player& me = call.Me();
    call.Answer("user_info", Record({{"id", me.id},
                                     {"platform_id", me.pid},
                                     {"player_id", call.Text("player_id")},
                                     {"device_id", me.deviceId},
                                     {"status", static_cast<int>(me.status)},
                                     {"created", Moment::Utc(me.created).ToText()},
                                     {"updated", Moment::Utc(me.statusChanged).ToText()}}));
}

std::optional<Player> PlayerOfPid(Call& call)
{
    return call.books.Open(call.books.ledger.IdOfPid(call.RequiredText("platform_id")));
}

Player& BecomePlayerOfPid(Call& call)
{
    std::optional<Player> player = PlayerOfPid(call);
    Require(player.has_value(), "nobody has that platform_id", Refusal::UNKNOWN_PLAYER);
    Require(player->status != Player::BANNED, "he is banned", Refusal::BANNED);
    return call.Become(std::move(*player));
}

// Whoever is banned, leaving or on another device gets his answer too: the game reads that from it.
// A test user brings a pid of his own.
void Begin(Call& call)
{
    std::optional<Player> known = PlayerOfPid(call);
    Player& me = call.Become(known ? std::move(*known) : call.books.Join(call.Text("platform_id")));
    if (me.deviceId.empty())
        me.deviceId = call.Asked().deviceId;
    ShowNewerTables(call);
    for (const Handlers::Handler show : {ShowAccount, ShowSettings, ShowProfile, ShowFlags, ShowProgress,
                                         ShowFailures, ShowGoods, ShowChest, ShowMailCount, ShowAttendance})
        show(call);
}

void SetStatus(Call& call, Player::Status status)
{
    Player& me = call.Me();
    if (std::exchange(me.status, status) != status)
        me.statusChanged = call.now.time;
}

// Who is on this device already takes back the deletion of his account. Whoever moves here is asked about
// that next.
void MoveToThisDevice(Call& call)
{
    const std::string& device = call.Asked().deviceId;
    if (std::exchange(BecomePlayerOfPid(call).deviceId, device) == device)
        SetStatus(call, Player::ACTIVE);
    ShowAccount(call);
}

// Who tries again, for he has missed the answer, may be gone by now. No guest can come back to an account, so
// his is deleted at once, and he starts over.
void Leave(Call& call)
{
    if (!PlayerOfPid(call))
        return;
    Player& me = BecomePlayerOfPid(call);
    const auto isGuests = [](const Ledger::Login& login) { return login.platform == Ledger::Login::GUEST; };
    if (std::ranges::all_of(call.books.ledger.LoginsOf(me.id), isGuests))
        call.books.Delete(me);
    else
        SetStatus(call, Player::LEAVING);
}

// Its answer, as every one, tells the time.
void KeepAlive(Call& call)
{
    if (!call.Text("v_s").empty())
        ShowNewerTables(call);
}

void SetPush(Call& call)
{
    Player& me = call.Me();
    me.wantsPush = !call.Flag("disabled");
    if (call.Flag("push_agree") && me.agreed == 0)
        me.agreed = call.now.time;
    ShowSettings(call);
}

const Handlers SESSIONS{
    {INIT, Begin},
    {INIT_RE, MoveToThisDevice},
    {INIT_SESSION, KeepAlive},
    {INIT_STATIC, ShowNewerTables},
    {REGISTER_UN, Leave},
    {REGISTER_PUSHTOKEN_DISABLE, SetPush},
    {USERDATA, ShowSettings},
};
}

void ShowSettings(Call& call)
{
    const Player& me = call.Me();
    call.Answer("user_data",
                Record({{"push_disabled", me.wantsPush ? 0 : 1}, {"invite_count", me.invitations}}));
}
}
