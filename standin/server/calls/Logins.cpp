// Which player is behind a login of a platform.
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
using Login = Ledger::Login;

Login LoginOf(const Call& call)
{
    return {call.RequiredText("platform"), call.RequiredText("platform_id")};
}

std::optional<Player> OwnerOf(Call& call, const Login& login)
{
    return call.books.Open(call.books.ledger.OwnerOf(login));
}

JsonNode ShowLogin(Call& call, const Login& login, const Player& owner)
{
    JsonNode record =
        Record({{"platform", login.platform}, {"platform_id", login.id}, {"server_pid", owner.pid}});
    call.AnswerInSet("yad_platform_set", login.id, record);
    return record;
}

void FindLogin(Call& call)
{
    const Login login = LoginOf(call);
    if (const auto owner = OwnerOf(call, login))
        ShowLogin(call, login, *owner);
}

void ListLogins(Call& call)
{
    Ledger& ledger = call.books.ledger;
    JsonNode list = JsonNode::Array();
    if (const auto player = ledger.Find(ledger.IdOfPid(call.RequiredText("server_pid"))))
        for (const Login& login : ledger.LoginsOf(player->id))
            list.Add(ShowLogin(call, login, *player));
    call.Answer("yad_platform_list", std::move(list));
}

void Join(Call& call)
{
    const Login login = LoginOf(call);
    std::optional<Player> owner = OwnerOf(call, login);
    if (!owner)
    {
        owner = call.books.Join();
        call.books.ledger.Link(login, owner->id);
    }
    ShowLogin(call, login, *owner);
}

void AddLogin(Call& call)
{
    const Login login = LoginOf(call);
    const auto player =
        OwnerOf(call, {call.RequiredText("platform_old"), call.RequiredText("platform_id_old")});
    Require(player.has_value(), "the old login is nobody's");
    if (const auto owner = OwnerOf(call, login))
        Require(owner->id == player->id, "the login is another player's");
    else
        call.books.ledger.Link(login, player->id);
    ShowLogin(call, login, *player);
}

void ShowOwner(Call& call)
{
    const auto owner = OwnerOf(call, LoginOf(call));
    Require(owner.has_value(), "the login is nobody's");
    call.Answer("exist_attr", Record({{"cash", owner->coins}, {"heart", owner->hearts}}));
    call.Answer("exist_stage", Record({{"current_stage", owner->stage}}));
}

void RemoveGuest(Call& call)
{
    const Login login = LoginOf(call);
    Require(login.platform == Login::GUEST, "it is no guest's login");
    Ledger& ledger = call.books.ledger;
    Require(ledger.LoginsOf(ledger.OwnerOf(login)).size() != 1, "it is the only way to his account");
    ledger.Unlink(login);
}

void FindPlayers(Call& call)
{
    const std::string platform = call.RequiredText("platform");
    for (const std::string& id : call.List("platform_ids"))
        if (const auto owner = OwnerOf(call, {platform, id}))
            call.AnswerInSet(
                "server_platform_info_set", id,
                Record({{"server_pid", owner->pid}, {"status", static_cast<int>(owner->status)}}));
}

const Handlers LOGINS{
    {YAD_PLATFORM, FindLogin},     {YAD_PLATFORM_LIST, ListLogins},    {YAD_PLATFORM_NEW, Join},
    {YAD_PLATFORM_ADD, AddLogin},  {YAD_PLATFORM_USERINFO, ShowOwner}, {YAD_GUEST_DEL, RemoveGuest},
    {YAD_SERVER_PID, FindPlayers},
};
}
}
